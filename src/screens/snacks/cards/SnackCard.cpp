/*
 * Draws one snack and flips the card when its row turns a page. setNewSnackData() fills in the
 * texts and pictures, move() starts the flips, and update() advances them and then calls
 * showState(), which picks the frame and hides or shows the face. The card does not change its
 * snack by itself: when the flips are over, the row has to hand it the new one. Subclasses steer
 * the look through isLit(), isFaceDown() and showState().
 */
#include "screens/snacks/cards/SnackCard.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/ErrorReporter.hpp"
#include "base/Numbers.hpp"
#include "drawing/SharedArt.hpp"
#include "drawing/SharpArt.hpp"
#include "screens/snacks/cards/SnackCardRules.hpp"
#include "widgets/FittedText.hpp"
#include "widgets/Layout.hpp"

#include <algorithm>

namespace {

constexpr double MIDDLE = SnackCard::WIDTH / 2;
/// The plain frame ends here. Only its glow fills the whole width of the card.
constexpr double PLAIN_FRAME_RIGHT = 128;
constexpr Point STARBURST_PLACE {-8, -32};
constexpr double STARBURST_SIZE = 0.86;
constexpr Rect TITLE_ROWS[] {{7, 6, 115, 25}, {7, 24, 115, 25}};
constexpr TextStyle TEXT_STYLE {.size = 16};
constexpr Point PICTURE_MIDDLE {MIDDLE, 93};
constexpr double STATS_TOP = 136;
constexpr Point SCHOOL_PLACE {7, 211};
constexpr double SCHOOL_SIZE = 2.21;
constexpr Point BADGE_MIDDLE {105, 237};
constexpr double MAX_QUANTITY_WIDTH = 30;

constexpr std::string_view SNACK_SCHOOLS[] {"balance", "death", "fire", "ice", "life", "myth", "storm"};

bool hasIcon(std::string_view school) {
    return std::ranges::count(SNACK_SCHOOLS, school) > 0;
}

} // namespace

// The layers follow the order in which the parts are added. The starburst is declared before the
// frame and the face, and so lies behind both. The order of these members in the class therefore
// matters.
SnackCard::SnackCard(Slot slot)
    : _slot(slot), _frames(drawOnce(*artLibrary().snackSelctionBox())),
      _flip(readSpans(*artLibrary().snackSelctionBox(), {{"change"}, {"selected"}})),
      _starburst(addArt(*this, stillOf(artLibrary().megaSnackStarburst(), STARBURST_SIZE))) {
    _starburst.setName("starburst");
    _starburst.setPosition(STARBURST_PLACE.x, STARBURST_PLACE.y);
    _starburst.setPointerMode(PointerMode::None);
    for (std::size_t i = 0; i < _titleRows.size(); ++i)
        _titleRows[i] = &addParagraph(_face, "", TEXT_STYLE, TITLE_ROWS[i].width);
    _stats.setPosition(MIDDLE, STATS_TOP);
    _school.setName("school");
    _school.setPosition(SCHOOL_PLACE.x, SCHOOL_PLACE.y);
    // The badge is added before the number, which has to lie on top of it.
    center(addArt(_face, artLibrary().snackQuantityBack()), BADGE_MIDDLE);
    _quantity = &addLabel(_face, "", TEXT_STYLE);
    _quantity->setName("quantity");

    setPointerMode(PointerMode::OneTarget);
    // The stage point is kept rather than a local one, and statAt() gets it as it is.
    const auto follow = [this](PointerEvent& event) { _pointer = event.stagePoint; };
    _listenings.on(*this, EventType::ENTER, follow);
    _listenings.on(*this, EventType::MOVE, follow);
    _listenings.on(*this, EventType::LEAVE, [this] { _pointer.reset(); });

    // The first step of an animation only takes it up.
    _flip.stepForward(1);
}

void SnackCard::setNewSnackData(const SnackData& snack, int index) {
    _snack = snack;
    _snackIndex = index;
    // An unknown school is only reported. The card still shows the snack, but without a school
    // icon.
    if (!hasIcon(snack.school))
        ErrorReporter::getInstance().reportWarning(
            "ChooseSnackBox.setSchoolIcon: unable to set icon for school - " + snack.school);
    showTitle();
    showPictures();
    _stats.show(snack.attributeGains);
    showQuantity();
    showState();
}

void SnackCard::move(PageDirection direction, int cycles) {
    _direction = direction;
    _cyclesLeft = cycles;
    rewindFlip();
    // This hides the face and the starburst at once, without waiting for the next update.
    showState();
}

void SnackCard::update(double offset) {
    if (isMoving()) flip(offset);
    showState();
}

std::string_view SnackCard::hoveredStat() const {
    // A hidden face has no stats to point at, so a card that flips or lies face down gives no
    // hint.
    if (!_pointer || !_face.visible()) return {};
    return _stats.statAt(*_pointer);
}

void SnackCard::redraw() {
    // The frames are bitmaps drawn for one scale, so they are drawn anew here, as are the
    // pictures.
    _frames = drawOnce(*artLibrary().snackSelctionBox());
    showFrame();
    showPictures();
}

void SnackCard::showState() {
    showFrame();
    _starburst.setVisible(!isMoving() && isMegaSnack(_snack));
    _face.setVisible(!isMoving() && !isFaceDown());
}

void SnackCard::flip(double offset) {
    bool isCycleOver = false;
    if (_direction == PageDirection::Next) {
        _flip.stepForward(offset);
        isCycleOver = _flip.currentFrame() >= _flip.finalFrame();
    } else {
        _flip.stepBack(offset);
        isCycleOver = _flip.currentFrame() <= _flip.firstFrame();
    }
    // One call ends one cycle at most, however large the offset is. Cards that get the same
    // offsets and cycles thus finish together.
    if (!isCycleOver) return;
    --_cyclesLeft;
    // This also runs after the last cycle, but then the card rests and showFrame() no longer reads
    // the flip's frame.
    rewindFlip();
}

void SnackCard::rewindFlip() {
    if (_direction == PageDirection::Next) {
        _flip.restart();
    } else {
        _flip.goToEnd();
    }
}

void SnackCard::showFrame() {
    const bool glows = isLit() && !isMoving();
    // A lit card at rest shows the last frame of the art, and any other card at rest the first.
    const int restingFrame = glows ? _frames.count() : 1;
    // Frame numbers start at 1 and the drawn pictures at 0, hence the subtraction.
    const Picture& picture = _frames[(isMoving() ? _flip.currentFrame() : restingFrame) - 1];
    _frame.setBitmap(picture);
    // The other cards show the whole picture, whose right end is the link to the next card.
    if (!_slot.isLast) return;
    // The window is in pixels of the bitmap. At a density of 2, a plain last card is cut at 256
    // pixels and a glowing one at 260.
    const double pixelWidth = pixelsRound((glows ? WIDTH : PLAIN_FRAME_RIGHT) * picture->density());
    _frame.setWindow({0, 0, pixelWidth, 1. * picture->pixelHeight()});
}

void SnackCard::showTitle() {
    const std::array<std::string, 2> rows = splitSnackName(_snack.name);
    // Both rows are set even if the name is a single word, so no second row remains from the snack
    // before.
    for (std::size_t i = 0; i < rows.size(); ++i) {
        _titleRows[i]->setAutoSize(true);
        _titleRows[i]->setText(rows[i]);
        fitInto(*_titleRows[i], TITLE_ROWS[i]);
    }
}

void SnackCard::showPictures() {
    _picture.setBitmap(_slot.pictures.pictureOf(_snack));
    // Pictures differ in size, so each new one has to be centred again.
    center(_picture, PICTURE_MIDDLE);
    _school.setVisible(hasIcon(_snack.school));
    // The icon is looked up only for a school in the list above.
    if (_school.visible()) _school.setBitmap(drawOnce(*artLibrary().getPetTowerIcon(_snack.school), SCHOOL_SIZE)[0]);
}

void SnackCard::showQuantity() {
    _quantity->setText(toText(_snack.quantity));
    shrinkToFit(*_quantity, MAX_QUANTITY_WIDTH, PLAY_HEIGHT);
    center(*_quantity, BADGE_MIDDLE);
}
