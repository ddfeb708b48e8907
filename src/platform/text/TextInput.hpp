#pragma once

#include "platform/text/TextField.hpp"

/// One line that the player types into, with caret, selection, clipboard and input methods. It has no background: what
/// lies below shows. The player can type 250 characters at most.
///
/// Sends focusIn, and keyDown for every key that writes something and for Enter (code 13). The action key of a soft
/// keyboard counts as Enter.
class TextInput : public DisplayObject {
public:
    explicit TextInput(const TextFormat& format = {});
    ~TextInput() override;

    std::string text() const;
    /// What can be read on the screen: dots in a masked input.
    std::string shownText() const;
    /// Moves the caret to the end of the text.
    void setText(std::string_view text);
    /// A masked input shows dots, and its text cannot be copied.
    void setMasked(bool masked);
    /// The text of an input that is not editable can still be selected and copied.
    void setEditable(bool editable);
    /// Takes the keyboard's focus. The caret stays where it is.
    void focus();
    void unfocus();
    /// What is typed next replaces the text.
    void selectAll();
    bool hasFocus() const;

    /// Setting the width or height changes the box, never the scale.
    void setWidth(double width) override;
    void setHeight(double height) override;
    Rect ownBounds() const override;
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    class Line;
    std::unique_ptr<Line> _line;
};
