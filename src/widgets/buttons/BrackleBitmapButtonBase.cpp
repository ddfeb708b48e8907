/*
 * Composes a button's art once, in the constructor, and then draws pictures of it on demand. The
 * height is settled first, since margins, corners and borders scale with it, then the width, and
 * last the size of the caption that has to fit between them. Plate, caption and gloss are added to
 * one container in that order, each over the one before. The lit and the plain state share this
 * art and differ only in the opacity of one highlight layer.
 */
#include "widgets/buttons/BrackleBitmapButtonBase.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Normalizer.hpp"
#include "base/Numbers.hpp"
#include "base/Strings.hpp"
#include "platform/painting/Draw.hpp"
#include "platform/painting/PaintList.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>

namespace {

constexpr Normalizer HEIGHTS {25, 100};
constexpr Normalizer TEXT_SIZES {10, 60};

/// The outlines of a caption. A picture of them tells its words, as a picture of a text field does.
class CaptionShape : public Shape {
public:
    explicit CaptionShape(std::string text) : _text(std::move(text)) {}

    void paintInto(PaintList& list, const Matrix& place, double alpha) const override {
        list.addText(_text);
        Shape::paintInto(list, place, alpha);
    }

private:
    std::string _text;
};

} // namespace

/// Words as outlines: centred lines whose middle lies on the origin.
class Caption {
public:
    Caption(const std::string& text, double size) : _text(text), _size(size) {
        for (const std::string& line : split(text, "\n")) _lines.push_back(toCodePoints(line));
    }

    const std::string& text() const { return _text; }
    double size() const { return _size; }
    int lineCount() const { return static_cast<int>(_lines.size()); }
    double width() const {
        double widest = 0;
        for (const std::u32string& line : _lines) widest = std::max(widest, widthOf(line));
        return widest;
    }
    // At size 20, one line is 13.6 high and two are 32.6.
    double height() const { return _size * (CAPITALS + LINE * (lineCount() - 1)); }
    void fit(double width, double height) {
        // Width and height both grow in step with the size, so one factor serves both, and it may
        // also enlarge. The floor of 1 keeps a caption without letters from dividing by zero.
        _size *= std::min(width / std::max(this->width(), 1.), height / this->height());
    }

    std::shared_ptr<const Outline> outline() const {
        auto all = std::make_shared<Outline>();
        // The first baseline lies one capital below the top edge: at size 20, a single line runs
        // from -6.8 to 6.8.
        double y = -height() / 2 + _size * CAPITALS;
        for (const std::u32string& line : _lines) {
            double x = -widthOf(line) / 2;
            for (const char32_t letter : line) {
                all->add(Letters::outline(toUtf8({&letter, 1}), FONT, true, _size), Matrix::translation(x, y));
                x += widthOf({&letter, 1}) + _size * GAP;
            }
            y += _size * LINE;
        }
        return all;
    }

private:
    static constexpr std::string_view FONT = "_embedComicSans";
    // These are multiples of the font size.
    static constexpr double CAPITALS = 0.68; // The height of a capital letter.
    static constexpr double LINE = 0.95;     // The distance between baselines.
    static constexpr double GAP = 0.05;      // Keeps the contours of letters apart.

    double widthOf(std::u32string_view line) const {
        // There is one gap fewer than there are letters: five letters at size 20 get four gaps of
        // 1.
        return Letters::advance(toUtf8(line), FONT, true, _size) + _size * GAP * (std::ssize(line) - 1.);
    }

    std::string _text;
    std::vector<std::u32string> _lines;
    double _size;
};

BrackleBitmapButtonBase::BrackleBitmapButtonBase(const CustomButtonDescriptor& descriptor, double width, double height)
    : _width(toInt(width)), _height(height > 0 ? toInt(std::clamp(height, HEIGHTS.minValue, HEIGHTS.maxValue)) : 0) {
    const bool fits = descriptor.textSize == 0;
    // A text size of 0 asks for a fitted caption; the 16 is only a start that fit scales.
    Caption caption(
        descriptor.text, fits ? 16 : std::clamp<double>(descriptor.textSize, TEXT_SIZES.minValue, TEXT_SIZES.maxValue));
    // One line at size 20 gives a height of 39. Only a height that was passed in is held to the
    // range.
    if (_height <= 0) _height = fits ? 32 : toInt(1.15 * caption.size() * caption.lineCount() + 16);
    _growth = HEIGHTS.getPercentage(_height);
    const int margin = toInt(10 + 20 * _growth);
    if (_width <= 0) _width = fits ? 100 : std::min(toInt(caption.width()) + 2 * margin, PLAY_WIDTH);

    // A caption with a size of its own may be higher than one that is fitted, but it never leaves the face.
    const double roomX = _width - 1.5 * margin;
    const double roomY = _height * (fits && caption.lineCount() == 1 ? 0.44 : 0.6);
    // A fitted caption may grow or shrink, while one with its own size can only shrink. On a 32
    // high pill with one fitted line, the room of 14.08 allows a size of about 20.7.
    if (fits || caption.width() > roomX || caption.height() > roomY) caption.fit(roomX, roomY);
    const Rect face = drawPlate(descriptor);
    drawCaption(caption, descriptor.darkColor);
    drawGloss(face);
}

Rect BrackleBitmapButtonBase::drawPlate(const CustomButtonDescriptor& colors) {
    // Corners are higher than any pill: both ends are half ellipses.
    const double cornerWidth = 20 + 20 * _growth;
    const double cornerHeight = 100 + 120 * _growth;
    const double edge = 1 + 3 * _growth;
    // A pill of height 25 gets an edge of 1 and an inset of 2, one of height 100 an edge of 4 and
    // an inset of 7.
    const double inset = edge + 1 + 2 * _growth;
    const auto within = [&](double border, double up) {
        return Rect {
            border, border - up, static_cast<double>(toInt(_width - 2 * border)),
            static_cast<double>(toInt(_height - 2 * border))};
    };
    const auto addPill = [&](Shape& to, const Rect& area, const Paint& paint) {
        // Inner pills get smaller corners, by half their inset: an inset of 7 takes off 3.
        const int less = toInt(area.x) / 2;
        to.addRectangle(area, paint, cornerWidth - less, cornerHeight - less);
    };
    const Rect all = within(0, 0);
    const Rect face = within(inset, 1);

    auto& plate = _art.add<Shape>();
    addPill(plate, all, Paint::flat(0xFFFFFF));
    addPill(plate, within(edge, 0), Paint::flat(colors.darkColor));
    addPill(plate, face, Paint::down({0, 0, face.width, face.height}, {{0, colors.lightColor}, {1, colors.color}}));
    addPill(*_overHighlight, face, Paint::flat(colors.highlightColor));
    _art.addChild(_overHighlight);
    // This fades from the button's colour in the middle to nothing outside, so the highlight below
    // it glows mostly at the rim.
    addPill(_art.add<Shape>(), face, Paint::outward(all, {{0, colors.color}, {1, colors.color, 0}}));
    return face;
}

void BrackleBitmapButtonBase::drawCaption(const Caption& caption, std::uint32_t contour) {
    const double size = TEXT_SIZES.getPercentage(caption.size());
    const auto outline = caption.outline();
    auto& shadow = _art.add<Shape>();
    shadow.add({.outline = outline, .fill = Paint::flat(0, 0.3)});
    shadow.setPosition(_width / 2. + 2 + 2 * size, _height / 2. + 2 * size);
    auto& words = _art.add<CaptionShape>(caption.text());
    const auto addLine = [&](std::uint32_t rgb, double width) {
        words.add(
            {.outline = outline,
             .fill = Paint::flat(rgb),
             .line = {.paint = Paint::flat(rgb), .width = caption.size() * width, .join = Stroke::Join::Round}});
    };
    // The wide contour must come first, as the white covers its middle: at size 20 the strokes are
    // 4.4 and 1 wide, which leaves 1.7 of contour around the letters.
    addLine(contour, 0.22);
    addLine(0xFFFFFF, 0.05);
    words.setPosition(_width / 2., _height / 2. - 1);
}

void BrackleBitmapButtonBase::drawGloss(const Rect& face) {
    BrackleLibraryProxy& library = artLibrary();
    const auto left = library.buttonHighlight_Left();
    const auto right = library.buttonHighlight_Right();
    const double size = 0.7 + 0.3 * _growth;
    const double margin = 5 + 10 * _growth;
    const double y = face.x + 3 * _growth;
    left->setPosition(face.x + margin, y);
    left->setScaleY(size);
    right->setScale(size);
    right->setPosition(face.right() - margin - right->width(), y);
    for (const auto& gloss : {left, right}) {
        gloss->setAlpha(0.8);
        _art.addChild(gloss);
    }
}

Picture BrackleBitmapButtonBase::drawWithHighlight(double alpha) const {
    // The layer keeps the opacity of the last drawing, so each drawing sets its own.
    _overHighlight->setAlpha(alpha);
    return draw(_art, {.canvasWidth = static_cast<double>(_width), .canvasHeight = static_cast<double>(_height)});
}
