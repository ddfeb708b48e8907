#pragma once

#include "drawing/IRedrawable.hpp"
#include "drawing/animation/VectorBitmapMatchMover.hpp"
#include "platform/text/TextField.hpp"

#include <memory>
#include <string_view>

/// How many pixels of a bar are filled, and how many at the end of the fill show the gain.
struct BarWidths {
    int fill = 0;
    int gain = 0;

    bool operator==(const BarWidths&) const = default;
};

/// A value above 0 fills at least one pixel, and so does a gain. The gain is never wider than the fill.
BarWidths measureBar(int value, int maximum, int gain, int pixelWidth);

/// A bar of 240 by 36 units for one of a pet's values. A gain turns the number bold, colours the end of the fill, and
/// lets a number with a plus hop out at the right.
class PlayerStats : public Container, public IRedrawable {
public:
    PlayerStats(std::string_view label, int value, int maximum, std::shared_ptr<Clip> icon);

    int statValue() const { return _value; }
    int maxStatValue() const { return _maximum; }
    /// A maximum that is not above 0 keeps the old one. The number is no longer bold afterwards.
    void setStatValue(int value, int maximum = 0);
    int statChangeAmount() const { return _gain; }
    /// A gain that is not above 0 is not shown.
    void setStatChangeAmount(int gain);

    /// Call it once a frame. Bars that got their gains before the same frame play one sound between them.
    void update();
    void redraw() override;

    /// Whether the next setStatValue() writes the value without its maximum.
    bool hideStatDivider = false;

private:
    enum class Weight { Regular, Bold };

    void writeValue(std::string_view text, Weight weight);
    void showFill();
    Picture drawGain() const;

    int _value;
    int _maximum;
    int _gain = 0;
    BitmapDisplay& _background = add<BitmapDisplay>();
    BitmapDisplay& _fill = add<BitmapDisplay>();
    BitmapDisplay& _gainSegment = add<BitmapDisplay>();
    TextField& _label;
    TextField& _valueText;
    VectorBitmapMatchMover& _gainAnimation;
};
