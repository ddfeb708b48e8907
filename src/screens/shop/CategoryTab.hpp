#pragma once

#include "drawing/FrameDisplay.hpp"
#include "drawing/IRedrawable.hpp"
#include "drawing/animation/VectorBitmapMatchMover.hpp"

#include <string>

/// The tab of one category, named "tab" and the category, such as "tabMAP". It rises while it is selected.
class CategoryTab final : public Container, public IRedrawable {
public:
    explicit CategoryTab(std::string_view category);

    const std::string& category() const { return _category; }
    void setSelected(bool selected) { _selected = selected; }

    void update(double offset);
    void redraw() override;

private:
    std::string _category;
    FrameDisplay& _plate;
    VectorBitmapMatchMover& _icon;
    bool _selected = false;
    /// From 0, the plain look, to the index of the last plate.
    double _frame = 0;
};
