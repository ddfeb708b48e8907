/*
 * Holds styled text with the settings of its box, and derives a layout, a drawing and a cached
 * picture from them when they are needed. Changes to the text, the box or its modes go through
 * invalidate, which drops all three together, and laidOut makes the layout again at the next
 * question. Plain text, markup and new formats meet in setContent, which compares before it
 * replaces. Painting uses the picture on the stage, and the outlines elsewhere or for very large
 * text.
 */
#include "platform/text/TextField.hpp"

#include "platform/painting/Draw.hpp"
#include "platform/painting/PaintList.hpp"
#include "platform/text/TextLayout.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr double MARGIN = 2;               // Around the text, on each side.
constexpr double LONGEST_KEPT_SIDE = 8192; // Pixels. A larger text is painted from its outlines each time.

// Counts the bytes that begin a code point, which are those not of the form 10xxxxxx. In "aéb",
// code point 2 begins at byte 3. An index past the end gives the size of the text.
std::size_t byteOf(const std::string& utf8, int codePoint) {
    std::size_t byte = 0;
    for (; byte < utf8.size(); ++byte) {
        if ((utf8[byte] & 0xC0) != 0x80 && codePoint-- == 0) return byte;
    }
    return byte;
}

} // namespace

struct TextField::Content {
    // Even an empty text has a run at 0, since runAt and setFormat step back to the run before a
    // byte.
    StyledText styled {{}, {{0, {}, {}}}};
    TextFormat defaultFormat;
    double boxWidth = 100, boxHeight = 100;
    bool wordWrap = false, autoSize = false;

    // Derived, and made when somebody asks.
    mutable std::unique_ptr<TextLayout> layout;
    mutable std::shared_ptr<const VectorPart> drawing;
    mutable Picture live; // The cached picture that the stage shows.

    const TextLayout& laidOut() const {
        if (!layout) {
            const double room = std::max(boxWidth - 2 * MARGIN, 0.);
            const double wrapWidth = wordWrap ? room : -1;
            // A box that follows its text has no width of its own to align to. Otherwise a box of
            // 100 leaves 100 - 2 * 2 = 96.
            const double alignWidth = autoSize && !wordWrap ? 0 : room;
            layout = std::make_unique<TextLayout>(styled, wrapWidth, alignWidth);
        }
        return *layout;
    }
    // With word wrap the lines need a given width, so automatic size then changes only the height.
    double width() const { return autoSize && !wordWrap ? laidOut().width() + 2 * MARGIN : boxWidth; }
    double height() const { return autoSize ? laidOut().height() + 2 * MARGIN : boxHeight; }
};

TextField::TextField() : _content(std::make_unique<Content>()) {}

TextField::TextField(const TextFormat& format, std::string_view text) : TextField() {
    setDefaultFormat(format);
    setText(text);
}

TextField::~TextField() = default;

void TextField::invalidate() {
    _content->layout.reset();
    _content->drawing.reset();
    _content->live.reset();
    noteChange();
}

const std::string& TextField::text() const {
    return _content->styled.text;
}

void TextField::setText(std::string_view text) {
    setContent(StyledText::plain(text, _content->defaultFormat));
}

void TextField::setMarkup(std::string_view markup) {
    setContent(StyledText::markup(markup, _content->defaultFormat));
}

void TextField::setContent(StyledText styled) {
    // Setting the same text again keeps the layout and the picture.
    if (_content->styled.text == styled.text && _content->styled.runs == styled.runs) return;
    _content->styled = std::move(styled);
    invalidate();
}

const TextFormat& TextField::defaultFormat() const {
    return _content->defaultFormat;
}

void TextField::setDefaultFormat(const TextFormat& format) {
    _content->defaultFormat = format;
    if (text().empty()) setText({}); // An empty line is as high as the text that it waits for.
}

void TextField::setFormat(const TextFormat& format, int first, int end) {
    // The format goes into a copy, so that setContent can still compare it with the old content.
    StyledText styled = _content->styled;
    const std::size_t from = byteOf(styled.text, first);
    styled.setFormat(format, from, end < 0 ? styled.text.size() : byteOf(styled.text, end));
    setContent(std::move(styled));
}

TextFormat TextField::formatAt(int character) const {
    return _content->styled.runAt(byteOf(text(), character)).format;
}

void TextField::setWordWrap(bool wrap) {
    // The exchange returns the old value, so the layout is dropped only on a real change.
    if (std::exchange(_content->wordWrap, wrap) != wrap) invalidate();
}

void TextField::setAutoSize(bool followText) {
    if (std::exchange(_content->autoSize, followText) != followText) invalidate();
}

double TextField::textWidth() const {
    return _content->laidOut().width();
}

double TextField::textHeight() const {
    return _content->laidOut().height();
}

int TextField::lineCount() const {
    return _content->laidOut().lineCount();
}

std::string TextField::linkAt(Point local) const {
    const Point point {local.x - MARGIN, local.y - MARGIN};
    const TextLayout& layout = _content->laidOut();
    const Rect letter = layout.caret(layout.byteAt(point));
    // A point above or below the line of the letter that was found is on no link.
    if (point.y < letter.y || point.y > letter.bottom()) return {};
    return text().empty() ? std::string() : _content->styled.runAt(layout.byteAt(point)).link;
}

void TextField::setWidth(double width) {
    const double scale = std::abs(scaleX());
    // The negated comparison turns away NaN as well as negative widths. The scale is taken out of
    // the width, so 200 at scale 2 makes a box of 100, and a scale of 0 would divide by zero.
    if (!(width >= 0) || scale == 0 || width / scale == _content->boxWidth) return;
    _content->boxWidth = width / scale;
    invalidate();
}

void TextField::setHeight(double height) {
    const double scale = std::abs(scaleY());
    if (!(height >= 0) || scale == 0 || height / scale == _content->boxHeight) return;
    _content->boxHeight = height / scale;
    invalidate();
}

Rect TextField::ownBounds() const {
    return {0, 0, _content->width(), _content->height()};
}

void TextField::paintInto(PaintList& list, const Matrix& place, double alpha) const {
    if (text().empty()) return;
    // Pixels for each unit, as the root of the factor by which the matrix changes areas. Scales of
    // 2 and 8 give 4.
    const double density = std::sqrt(std::abs(place.a * place.d - place.b * place.c));
    if (list.isForStage() && std::max(_content->width(), _content->height()) * density <= LONGEST_KEPT_SIDE) {
        // A picture of the text is kept until the text or its size on the screen changes.
        if (!(density > 0)) return;
        Picture& live = _content->live;
        // The tolerance is relative, so tiny rounding differences in the matrix do not cause a new
        // picture. At density 2 it is 0.000002.
        if (!live || std::abs(live->density() - density) > 1e-6 * density) {
            live = draw(*this, {.density = density, .ownPlace = false});
        }
        list.addPicture(live, place, alpha);
        return;
    }
    if (!_content->drawing) _content->drawing = _content->laidOut().drawing();
    list.addText(text());
    // A box of fixed size may be smaller than its text, so what goes beyond it is cut off.
    list.beginClip(ownBounds(), place);
    list.addDrawing(_content->drawing, 1, Matrix::translation(MARGIN, MARGIN).then(place), alpha);
    list.endClip();
}
