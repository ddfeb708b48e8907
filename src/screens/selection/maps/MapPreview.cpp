/*
 * Builds one tile of the map list out of layers: a picture that can hop, a score row, marks at the
 * corners and a banner. setMapDisplay() fills the tile and leaves the score row hidden, so
 * setSelected() has to follow it before a score can be seen. The banner's visibility is the
 * selection state itself; there is no separate flag. update() advances the hop, and for a selected
 * tile the unrolling of the banner as well.
 */
#include "screens/selection/maps/MapPreview.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/FrameDisplay.hpp"
#include "drawing/SharedArt.hpp"
#include "drawing/animation/VectorBitmapMatchMover.hpp"
#include "platform/display/Shape.hpp"
#include "widgets/Layout.hpp"

#include <algorithm>
#include <cstdint>
#include <memory>
#include <vector>

namespace {

constexpr double FRAME_WIDTH = 2;
constexpr std::uint32_t FRAME_RGB = 0x3B2340;
constexpr double SELECTED_FRAME_WIDTH = 6;
constexpr std::uint32_t SELECTED_FRAME_RGB = 0xFFC12E;
constexpr Rect PREVIEW_BANNER {-5, -20, 170, 30};
constexpr double NAME_WIDTH = 134;
constexpr Rect SCORE_PLATE {10, 87, 140, 26};
constexpr double SCORE_PLATE_ROUNDING = 12;
constexpr double SCORE_PLATE_ALPHA = 0.6;
constexpr double SCORE_TEXT_SIZE = 16;
constexpr double MEDAL_SIZE = 0.5;
/// This share of a mark's size stands out of its corner of the picture.
constexpr double MARK_OVERHANG = 0.2;

VectorBitmapMatchMover& addMover(Container& parent) {
    const std::shared_ptr<Clip> movement = artLibrary().mapSelectedAnimation();
    const std::vector<AnimationName> animations {{"selected"}};
    auto& mover = parent.add<VectorBitmapMatchMover>(*movement, "graphic", DrawOptions {}, animations, Picture {});
    // The movement rests at its end, so that a new preview stands still until bounce() restarts
    // it.
    mover.goToEnd();
    return mover;
}

// The strips lie inside the picture: with a width of 6 the lower one starts at 120 - 6 = 114.
void addBorder(Shape& shape, double width, std::uint32_t rgb) {
    const Rect edges[] {
        {0, 0, MapPreview::WIDTH, width},
        {0, MapPreview::HEIGHT - width, MapPreview::WIDTH, width},
        {0, 0, width, MapPreview::HEIGHT},
        {MapPreview::WIDTH - width, 0, width, MapPreview::HEIGHT},
    };
    for (const Rect& edge : edges) shape.addRectangle(edge, Paint::flat(rgb));
}

/// The picture with a line of ink along its edges. A selected one has a golden border too, because a banner between
/// two rows does not show to which of them it belongs.
Picture framed(const Picture& picture, bool isSelected) {
    Container whole;
    whole.add<BitmapDisplay>(picture);
    auto& frame = whole.add<Shape>();
    if (isSelected) addBorder(frame, SELECTED_FRAME_WIDTH, SELECTED_FRAME_RGB);
    // The ink goes on last and covers the outer 2 of the 6 golden units, which leaves 4 of gold in
    // view.
    addBorder(frame, FRAME_WIDTH, FRAME_RGB);
    return draw(whole, {.canvasWidth = MapPreview::WIDTH, .canvasHeight = MapPreview::HEIGHT});
}

/// Adds a mark at the right edge of the picture.
ArtDisplay& addMark(Container& parent, std::string_view name, const std::shared_ptr<Clip>& art, double factor) {
    auto& mark = addArt(parent, stillOf(art, factor));
    mark.setName(name);
    // A mark 40 wide starts at 160 - 0.8 * 40 = 128 and reaches 8 beyond the picture.
    mark.setX(MapPreview::WIDTH - (1 - MARK_OVERHANG) * mark.width());
    return mark;
}

} // namespace

// Members are initialized in the order of their declaration, so _banner has to be declared before
// the picture and the label that are added to it.
MapPreview::MapPreview()
    : _mover(addMover(*this)), _bannerPicture(_banner.add<FrameDisplay>(artLibrary().mapTitleBack())),
      _name(addLabel(_banner, "", {.size = 17, .bold = true})) {
    setPointerMode(PointerMode::Button);
    addScoreRow();
    _bannerPicture.setPosition(PREVIEW_BANNER.x, PREVIEW_BANNER.y);
    setSelected(false);
}

void MapPreview::addScoreRow() {
    const auto shape = std::make_shared<Shape>();
    const Rect area {0, 0, SCORE_PLATE.width, SCORE_PLATE.height};
    shape->addRectangle(area, Paint::flat(0xFFFFFF), SCORE_PLATE_ROUNDING, SCORE_PLATE_ROUNDING);
    // Only the plate is translucent. The texts are added to the row beside it and keep their full
    // strength.
    _scoreRow.add<ArtDisplay>(shape).setAlpha(SCORE_PLATE_ALPHA);
    _scoreRow.setPosition(SCORE_PLATE.x, SCORE_PLATE.y);

    TextField& label = addLabel(_scoreRow, "Score:", {.size = SCORE_TEXT_SIZE, .bold = true});
    label.setX(2);
    centerY(label, SCORE_PLATE.height / 2);
    _score = &addLabel(_scoreRow, "0", {.size = SCORE_TEXT_SIZE, .align = Align::Left});
    _score->setPosition(rightOf(label), label.y());
}

void MapPreview::setMapDisplay(const MapDisplay& display) {
    _picture = display.picture;
    _mover.setBitmapData(framed(_picture(), selected()));

    _name.setText(display.name);
    shrinkToFit(_name, NAME_WIDTH, PREVIEW_BANNER.height);
    center(_name, {WIDTH / 2, PREVIEW_BANNER.y + PREVIEW_BANNER.height / 2});

    _hasScore = !display.medal.empty();
    _score->setText(toText(display.score));
    _scoreRow.setVisible(false);
    showMarks(display);
}

void MapPreview::showMarks(const MapDisplay& display) {
    BrackleLibraryProxy& library = artLibrary();
    // Without this the marks of the map shown before would stay among the new ones.
    _marks.removeChildren();
    // A mega upgrade hides an epic one: with both flags set, just the mega mark is added.
    if (display.hasMegaUpgrade || display.hasEpicUpgrade) {
        ArtDisplay& upgrade = display.hasMegaUpgrade ? addMark(_marks, "megaUpgrade", library.iconPetUpgrade_6(), 1)
                                                     : addMark(_marks, "epicUpgrade", library.iconPetUpgrade_5(), 1);
        upgrade.setY(-MARK_OVERHANG * upgrade.height());
    }
    if (!display.medal.empty()) {
        ArtDisplay& medal = addMark(_marks, display.medal, artLibrary().getMedal(display.medal), MEDAL_SIZE);
        medal.setY(HEIGHT - (1 - MARK_OVERHANG) * medal.height());
    }
}

void MapPreview::setSelected(bool selected) {
    // This must be read before the next line, since selected() is the banner's visibility. The
    // picture is drawn again only when its border has to change.
    const bool hasChanged = selected != _banner.visible();
    _banner.setVisible(selected);
    if (hasChanged && _picture) _mover.setBitmapData(framed(_picture(), selected));
    _scoreRow.setVisible(selected && _hasScore);
    _bannerFrame = 0;
    showBanner();
    if (selected) bounce();
}

void MapPreview::bounce() {
    _mover.restart();
}

void MapPreview::update(double offset) {
    _mover.moveNextBy(offset);
    if (!selected()) return;
    _bannerFrame += offset;
    showBanner();
}

void MapPreview::redraw() {
    if (_picture) _mover.setBitmapData(framed(_picture(), selected()));
}

void MapPreview::showBanner() {
    const double lastFrame = _bannerPicture.lastFrame();
    // The clamp yields lastFrame itself, so the exact comparison below works: with 9 as the last
    // frame, 8.6 + 1 becomes 9 and the name appears.
    _bannerFrame = std::min(_bannerFrame, lastFrame);
    _bannerPicture.setFrame(toInt(_bannerFrame));
    _name.setVisible(_bannerFrame == lastFrame);
}
