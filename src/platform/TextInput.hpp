#pragma once

#include "platform/TextField.hpp"

/// One line that the player types into. Sends focusIn, and keyDown for what may end the typing (Enter has code 13).
///
/// Caret, selection, clipboard and input methods are its own affair. It has no background: what lies below shows.
class TextInput : public DisplayObject {
public:
    explicit TextInput(const TextFormat& format = {});
    ~TextInput() override;

    const std::string& text() const;
    void setText(std::string_view text); // The caret goes to its end.
    void setMostCharacters(int count);   // 250 at first.
    void setMasked(bool masked);         // Shows dots, and nothing can be copied from it.
    void setEditable(bool editable);
    void setActionLabel(std::string_view label); // For the action key of a soft keyboard: "go", "next", "done".
    void focus();                                // Takes the keyboard; the stage has one focus.
    void unfocus();
    bool hasFocus() const;

    double width() const override;
    void setWidth(double width) override;
    double height() const override;
    void setHeight(double height) override;
    Rect ownBounds() const override;
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    struct Content;
    std::unique_ptr<Content> _content;
};
