#pragma once

#include "platform/display/Container.hpp"

#include <string_view>

class TextField;

/// Quillby with the box in which he speaks, at its place near the bottom of the screen.
class QuillbyBox : public Container {
public:
    /// The opacity of the veil that dims the map while he speaks.
    static constexpr double DIMMING = 0.6;

    explicit QuillbyBox(std::string_view text = {});

    /// An empty text hides the box.
    void setText(std::string_view text);

private:
    TextField* _text = nullptr;
};
