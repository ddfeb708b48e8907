#pragma once

#include "platform/text/TextField.hpp"

/// One line that the player types into, with caret, selection, clipboard and input methods. It has no background: what
/// lies below shows.
///
/// Sends focusIn, and keyDown for every key that writes something and for Enter (code 13). The action key of a soft
/// keyboard counts as Enter.
class TextInput : public DisplayObject {
public:
    explicit TextInput(const TextFormat& format = {});
    ~TextInput() override;

    std::string text() const;
    void setText(std::string_view text); // The caret goes to its end.
    void setFormat(const TextFormat& format);
    void setMostCharacters(int count); // 250 at first.
    void setMasked(bool masked);       // Shows dots, and nothing can be copied from it.
    void setEditable(bool editable);   // Else it can be read and copied only.
    void focus();                      // Takes the keyboard; the caret goes to the end of the text.
    void unfocus();
    bool hasFocus() const;

    void setWidth(double width) override; // Of the box; the scale stays.
    void setHeight(double height) override;
    Rect ownBounds() const override;
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    class Line;
    std::unique_ptr<Line> _line;
};
