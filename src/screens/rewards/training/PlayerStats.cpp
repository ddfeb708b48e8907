/*
 * Draws one stat bar from a background, a fill and a gain layer, with an icon, a label and a
 * number, and lets a gain hop out as a plus sign with digits. New values and gains pass through
 * measureBar(), which decides how many pixel columns of the coloured layers are shown. Set the
 * gain after the value, because setting a value makes the number regular again. The gain stays
 * hidden until update() runs, and a flag shared by the bars decides which one plays the sound.
 */
#include "screens/rewards/training/PlayerStats.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/SharpArt.hpp"
#include "platform/display/Shape.hpp"
#include "widgets/Layout.hpp"
#include "widgets/UiSounds.hpp"

#include <algorithm>
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace {

constexpr double WIDTH = 240;
constexpr double HEIGHT = 36;
constexpr double ICON_LEFT = -15;
constexpr double LABEL_LEFT = 21;
constexpr double VALUE_RIGHT = WIDTH - 6;
constexpr TextStyle TEXT_STYLE {.size = 18};
/// The gain hops within its art, and comes to rest 20 units below this place, level with the bar.
constexpr Point GAIN_PLACE {WIDTH, -11};
constexpr double GAIN_SIZE = 0.8;
constexpr double PLUS_DROP = 2;

struct BarLayer {
    std::string_view cacheKey;
    /// How far it stays inside the bar's edge.
    double inset;
    double radius;
    std::uint32_t rgb;
};

constexpr BarLayer BACKGROUND {"statBarBackground", 0, 12, 0xDFF7F6};
constexpr BarLayer FILL {"statBarFill", 1, 10, 0x96D4D1};
constexpr BarLayer GAIN {"statBarGain", 1, 10, 0x4EFF00};

/// Set by every new gain, and cleared by the first bar that plays the sound.
bool isSoundDue = false;

// Bars can share one drawing per key because its size depends only on constants. With an inset of
// 1 it measures 238 by 34 units.
Picture pictureOf(const BarLayer& layer) {
    return drawOnce(std::string(layer.cacheKey), [&] {
        Shape shape;
        const Rect area {0, 0, WIDTH - 2 * layer.inset, HEIGHT - 2 * layer.inset};
        shape.addRectangle(area, Paint::flat(layer.rgb), 2 * layer.radius, 2 * layer.radius);
        return drawSharp(shape);
    })[0];
}

/// Shows some columns of pixels of a layer, in their place.
void showColumns(BitmapDisplay& display, const BarLayer& layer, int first, int count) {
    const Picture picture = pictureOf(layer);
    display.setBitmap(count > 0 ? picture->part(first, 0, count, picture->pixelHeight()) : nullptr);
    // Columns are counted in pixels but positions in units. At a density of 2, column 50 of a
    // layer with inset 1 starts at 1 + 25 = 26.
    display.setPosition(layer.inset + first / picture->density(), layer.inset);
}

/// It has no picture until there is a gain to show.
VectorBitmapMatchMover& addGainAnimation(Container& to) {
    const std::vector<AnimationName> animations {{"idle"}};
    const std::shared_ptr<Clip> art = artLibrary().statBonusAnimation();
    return to.add<VectorBitmapMatchMover>(*art, "display", DrawOptions {}, animations, Picture {});
}

} // namespace

// A value of 50 out of 200 with a gain of 25 on 400 pixels gives a fill of 100 and a gain of 50,
// which showFill() puts on columns 50 to 99.
BarWidths measureBar(int value, int maximum, int gain, int pixelWidth) {
    if (value <= 0) return {};
    const auto widthOf = [&](int amount) {
        const double share = std::min(static_cast<double>(amount) / maximum, 1.);
        return std::max(toInt(pixelWidth * share), 1);
    };
    // Without a maximum above 0 there is no share to divide out, so the bar is full and a gain
    // gets a single pixel.
    const int fill = maximum > 0 ? widthOf(value) : pixelWidth;
    if (gain <= 0) return {.fill = fill};
    return {.fill = fill, .gain = maximum > 0 ? std::min(widthOf(gain), fill) : 1};
}

// The members add their displays in the order of declaration, which puts the bar layers under the
// texts. The label needs its place before writeValue(), which measures the room to the right of
// it.
PlayerStats::PlayerStats(std::string_view label, int value, int maximum, std::shared_ptr<Clip> icon)
    : _value(value), _maximum(maximum), _label(addLabel(*this, label, TEXT_STYLE)),
      _valueText(addLabel(*this, "", TEXT_STYLE)), _gainAnimation(addGainAnimation(*this)) {
    _background.setBitmap(pictureOf(BACKGROUND));
    auto& iconDisplay = add<ArtDisplay>(std::move(icon));
    iconDisplay.setX(ICON_LEFT);
    centerY(iconDisplay, HEIGHT / 2);
    _label.setX(LABEL_LEFT);
    centerY(_label, HEIGHT / 2);
    writeValue(toText(value), Weight::Regular);
    _gainAnimation.setName("gain");
    _gainAnimation.setPosition(GAIN_PLACE.x, GAIN_PLACE.y);
    _gainAnimation.setVisible(false);
}

void PlayerStats::setStatValue(int value, int maximum) {
    _value = value;
    if (maximum > 0) _maximum = maximum;
    writeValue(hideStatDivider ? toText(value) : toText(value) + "/" + toText(_maximum), Weight::Regular);
    showFill();
}

void PlayerStats::setStatChangeAmount(int gain) {
    _gain = gain;
    writeValue(std::string(_valueText.text()), gain > 0 ? Weight::Bold : Weight::Regular);
    showFill();
    _gainAnimation.setVisible(false);
    if (gain <= 0) return;
    _gainAnimation.setBitmapData(drawGain());
    _gainAnimation.restart();
    isSoundDue = true;
}

void PlayerStats::update() {
    if (_gain <= 0) return;
    // setStatChangeAmount() hides the animation, so a hidden one here means the first frame of a
    // new gain.
    if (!_gainAnimation.visible()) {
        _gainAnimation.setVisible(true);
        if (std::exchange(isSoundDue, false)) playSound("statBonus");
    }
    _gainAnimation.moveNext();
}

void PlayerStats::redraw() {
    _background.setBitmap(pictureOf(BACKGROUND));
    showFill();
    if (_gain > 0) _gainAnimation.setBitmapData(drawGain());
}

void PlayerStats::writeValue(std::string_view text, Weight weight) {
    TextStyle style = TEXT_STYLE;
    style.bold = weight == Weight::Bold;
    _valueText.setDefaultFormat(style.format());
    _valueText.setText(text);
    // Shrinking can change the width, so the number is aligned to the right edge afterwards.
    shrinkToFit(_valueText, VALUE_RIGHT - rightOf(_label), HEIGHT);
    _valueText.setX(VALUE_RIGHT - _valueText.width());
    centerY(_valueText, HEIGHT / 2);
}

void PlayerStats::showFill() {
    const BarWidths widths = measureBar(_value, _maximum, _gain, pictureOf(FILL)->pixelWidth());
    showColumns(_fill, FILL, 0, widths.fill);
    showColumns(_gainSegment, GAIN, widths.fill - widths.gain, widths.gain);
}

// Sets each sign where the one before it ended. Both callers check that the gain is above 0, so no
// minus sign reaches the lookup by digit.
Picture PlayerStats::drawGain() const {
    BrackleLibraryProxy& library = artLibrary();
    Container row;
    double right = 0;
    const auto append = [&](const std::shared_ptr<Clip>& sign, double top) {
        sign->setPosition(right, top);
        right += sign->width();
        row.addChild(sign);
    };
    append(library.letterPlus(), PLUS_DROP);
    for (const char digit : toText(_gain)) append(library.getNumber(digit - '0'), 0);
    return draw(row, {.factor = GAIN_SIZE});
}
