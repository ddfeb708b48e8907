/*
 * Runs a text box of one line, with caret, selection, clipboard and unfinished input. TextInput
 * hands its calls to a Line, which holds the text and gets keys from the keyboard and presses from
 * its owner. Edits replace the selection through insert and end in changed, which drops the layout
 * and the drawing, and both are made again from shown() when needed. The caret and the selection
 * count code points but the layout counts UTF-8 bytes, so byteOf and point convert between them.
 */
#include "platform/text/TextInput.hpp"

#include "base/Strings.hpp"
#include "platform/device/Device.hpp"
#include "platform/device/Timer.hpp"
#include "platform/input/Keyboard.hpp"
#include "platform/painting/PaintList.hpp"
#include "platform/text/TextLayout.hpp"

#include <algorithm>
#include <cmath>

namespace {

constexpr std::size_t MAX_CHARACTERS = 250;
constexpr double BOX_MARGIN = 2;
constexpr double CARET_WIDTH = 1;
constexpr double BLINK = 530;
constexpr std::uint32_t SELECTION_RGB = 0x8ec5ff;

std::shared_ptr<const VectorPart> filled(const Rect& area, std::uint32_t rgb) {
    auto outline = std::make_shared<Outline>();
    outline->addRectangle(area);
    auto shape = std::make_shared<VectorShape>();
    shape->outline = std::move(outline);
    shape->fill = Paint::flat(rgb);
    auto part = std::make_shared<VectorPart>();
    part->shape = std::move(shape);
    return part;
}

} // namespace

/// The text as it is edited, and what it looks like. Places in it count code points.
class TextInput::Line : public Typing {
public:
    explicit Line(TextInput& owner) : _owner(owner) {
        _blinking = _blink.on(EventType::TIMER, [this] {
            _caretShows = !_caretShows;
            noteChange();
        });
        _pressed = owner.on(EventType::PRESS, [this](PointerEvent& event) { press(event); });
    }
    // The keyboard may still refer to this line, so it must let go first.
    ~Line() override { Device::current().keyboard().unfocus(*this); }

    // ---- What happens to the keys

    void pressKey(KeyEvent& key) override {
        // The edit comes first, so the owner's listeners find the text already changed.
        edit(key);
        // Apart from Enter, a key is passed on only if it has a printable character and is no
        // shortcut.
        if (key.code != Key::ENTER && (key.character < U' ' || key.isShortcut())) return;
        KeyEvent copy = key;
        _owner.send(copy);
    }

    void typeText(std::string_view utf8) override {
        // Finished text takes the place of the unfinished, which would otherwise be shown beside
        // it.
        _unfinished.clear();
        if (editable) insert(toCodePoints(utf8));
        changed();
    }

    void showUnfinished(std::string_view utf8, int caretInIt) override {
        if (!editable) return;
        // Unfinished letters stay out of the text, and shown() merely lays them in at the caret.
        // The caret in them is kept between 0 and their length.
        _unfinished = toCodePoints(utf8);
        _unfinishedCaret =
            std::clamp<std::size_t>(static_cast<std::size_t>(std::max(caretInIt, 0)), 0, _unfinished.size());
        changed();
    }

    void loseFocus() override {
        _blink.stop();
        _unfinished.clear();
        changed();
    }

    void focusIn() {
        if (hasFocus()) return;
        Device::current().keyboard().focus(*this);
        changed();
        // Sent last, so a listener finds the focus already here.
        _owner.send(EventType::FOCUS_IN);
    }

    std::optional<Rect> caretOnStage() const override {
        // A hidden parent hides the line too, so the whole chain is checked.
        for (const DisplayObject* object = &_owner; object; object = object->parent())
            if (!object->visible()) return std::nullopt;
        if (!_owner.isOnStage()) return std::nullopt;
        return textPlace().then(_owner.matrixToStage()).boxOf(layout().caret(caretByte()));
    }

    bool hasFocus() const { return Device::current().keyboard().hasFocus(*this); }

    void setText(std::u32string letters) {
        text.clear();
        // Both ends must be back at 0 before insert, which would otherwise use places that the
        // emptied text no longer has.
        _caret = _anchor = 0;
        insert(std::move(letters));
        changed();
    }

    void selectAll() {
        _anchor = 0;
        _caret = text.size();
        changed();
    }

    void changed() { // The caret shows at once after every change.
        _layout.reset();
        _drawing.reset();
        _caretShows = true;
        if (hasFocus()) _blink.start();
        noteChange();
    }

    void paintInto(PaintList& list, const Matrix& place, double alpha) const {
        const Rect box = _owner.ownBounds();
        const Rect caret = layout().caret(caretByte());
        // One caret width is kept free, so that the caret still fits behind the last letter.
        const double room = std::max(box.width - 2 * BOX_MARGIN - CARET_WIDTH, 0.);
        // A box 100 wide has room for 100 - 4 - 1 = 95, so a caret at 150 moves a scroll of 0 to
        // 55.
        _scroll = std::clamp(_scroll, caret.x - room, std::max(caret.x, 0.)); // The caret stays in view.
        // After letters are deleted, this draws the text back to the right, so that no needless
        // gap stays behind its end.
        _scroll = std::clamp(_scroll, 0., std::max(layout().width() - room, 0.));
        // textPlace reads the scroll, so it must follow both corrections.
        const Matrix inner = textPlace().then(place);

        list.beginClip(box, place);
        // Drawn before the letters, so that they stand on top of the selection.
        if (hasFocus() && _caret != _anchor) {
            const double from = layout().caret(byteOf(std::min(_caret, _anchor))).x;
            const double to = layout().caret(byteOf(std::max(_caret, _anchor))).x;
            list.addDrawing(filled({from, caret.y, to - from, caret.height}, SELECTION_RGB), 1, inner, alpha);
        }
        if (!_drawing) _drawing = layout().drawing();
        list.addDrawing(_drawing, 1, inner, alpha);
        // A box that cannot be edited shows no caret, but its selection is still painted.
        if (hasFocus() && _caretShows && editable) {
            list.addDrawing(filled({caret.x, caret.y, CARET_WIDTH, caret.height}, format.rgb), 1, inner, alpha);
        }
        list.endClip();
    }

    std::u32string shown() const {
        // One dot stands for each code point, so places up to the caret are the same here as in
        // the text.
        std::u32string all = masked ? std::u32string(text.size(), U'•') : text;
        return all.insert(_caret, _unfinished);
    }

    TextFormat format;
    std::u32string text;
    bool masked = false, editable = true;
    double width = 100, height = 24;

private:
    void edit(const KeyEvent& key) {
        // std::minmax returns references, so these names follow _caret and _anchor when they move.
        // They are therefore read before any move, while `selected` keeps the state from before
        // the key.
        const auto [from, to] = std::minmax(_caret, _anchor);
        const bool selected = from != to;
        switch (key.code) {
        // Without shift, an arrow leaves a selection at its near side and takes no further step.
        case Key::LEFT: moveTo(selected && !key.shift ? from : step(-1, key.control), key.shift); break;
        case Key::RIGHT: moveTo(selected && !key.shift ? to : step(+1, key.control), key.shift); break;
        case Key::HOME:
        case Key::UP: moveTo(0, key.shift); break;
        case Key::END:
        case Key::DOWN: moveTo(text.size(), key.shift); break;
        case Key::BACKSPACE:
            // With nothing selected, the step itself is selected first, and inserting nothing then
            // erases it. At the start of the text the step is empty, and so nothing goes.
            if (editable && !selected) moveTo(step(-1, key.control), true);
            if (editable) insert({});
            break;
        case Key::DELETE_KEY:
            if (editable && !selected) moveTo(step(+1, key.control), true);
            if (editable) insert({});
            break;
        default:
            // A key that means nothing here returns early and leaves the layout in place.
            if (!key.isShortcut()) return;
            if (key.code == 'A') {
                selectAll();
            } else if ((key.code == 'C' || key.code == 'X') && selected && !masked) {
                // Masked text does not get this far, so it cannot be copied out. The copy must
                // come before the cut, which moves both ends.
                Device::current().keyboard().setClipboard(toUtf8(text.substr(from, to - from)));
                if (key.code == 'X' && editable) insert({});
            } else if (key.code == 'V' && editable) {
                insert(toCodePoints(Device::current().keyboard().clipboard()));
            }
        }
        changed();
    }

    /// The next place in a direction, or the beginning of the next word.
    std::size_t step(int direction, bool word) const {
        // In "ab cd", a word step to the left from 5 stops at 3, and one to the right from 0 stops
        // at 2, before the space.
        std::size_t at = _caret;
        const auto canGo = [&] { return direction < 0 ? at > 0 : at < text.size(); };
        const auto next = [&] { return text[direction < 0 ? at - 1 : at]; };
        const auto go = [&] { at = direction < 0 ? at - 1 : at + 1; };
        // Word steps in masked text would show where its spaces are, so it goes letter by letter.
        if (!word || masked) {
            if (canGo()) go();
            return at;
        }
        while (canGo() && next() == U' ') go();
        while (canGo() && next() != U' ') go();
        return at;
    }

    void moveTo(std::size_t place, bool select) {
        _caret = place;
        // While selecting, the anchor stays where it is and the selection reaches from there to
        // the caret.
        if (!select) _anchor = place;
    }

    /// Puts letters in place of the selection, as many as fit. What cannot stand in one line is left out.
    void insert(std::u32string letters) {
        std::erase_if(letters, [](char32_t letter) { return letter < U' ' || letter == 0x7F; });
        const auto [from, to] = std::minmax(_caret, _anchor);
        text.erase(from, to - from);
        // The selection is already gone, so its room counts as free. With 248 letters left, only
        // the first 2 of 5 new ones fit. The inner minimum keeps the unsigned subtraction from
        // wrapping.
        letters.resize(std::min(letters.size(), MAX_CHARACTERS - std::min(MAX_CHARACTERS, text.size())));
        text.insert(from, letters);
        // The sum is taken before either place is assigned, which matters because `from` refers to
        // one of them.
        _caret = _anchor = from + letters.size();
    }

    void press(const PointerEvent& event) {
        focusIn();
        point(event, false);
        // Whoever selects may leave the box and let go anywhere.
        Stage& stage = Device::current().stage();
        // The first point set the anchor, and each move now takes only the caret along until the
        // release ends it.
        _dragged = stage.on(EventType::MOVE, [this](PointerEvent& move) { point(move, true); });
        _released = stage.on(EventType::RELEASE, [this] { _dragged.end(); });
    }

    void point(const PointerEvent& event, bool select) {
        const Point local = _owner.toLocal(event.stagePoint);
        // Takes back the shift of textPlace. Half the height is passed for y, so only the
        // horizontal position counts.
        const std::size_t byte = layout().caretAt({local.x - BOX_MARGIN + _scroll, layout().height() / 2});
        // The byte belongs to the shown text, where a dot takes three bytes, so the code points
        // before it are counted. Byte 6 of a masked text is place 2.
        moveTo(toCodePoints(toUtf8(shown()).substr(0, byte)).size(), select);
        changed();
    }

    std::size_t byteOf(std::size_t place) const { return toUtf8(shown().substr(0, place)).size(); }
    std::size_t caretByte() const { return byteOf(_caret + (_unfinished.empty() ? 0 : _unfinishedCaret)); }

    Matrix textPlace() const {
        // Centers the line, so a text 14 high in a box of 24 begins at 5. A taller one begins at
        // the top.
        return Matrix::translation(BOX_MARGIN - _scroll, std::max((height - layout().height()) / 2, 0.));
    }

    const TextLayout& layout() const {
        if (!_layout) {
            StyledText styled = StyledText::plain(toUtf8(shown()), format);
            if (!_unfinished.empty()) {
                TextFormat underlined = format;
                underlined.underline = true;
                // The unfinished letters begin at the caret in the shown text, and the underline
                // sets them apart.
                styled.setFormat(underlined, byteOf(_caret), byteOf(_caret + _unfinished.size()));
            }
            // The line is neither wrapped nor aligned to a width, since a long text scrolls
            // instead.
            _layout = std::make_unique<TextLayout>(styled, -1, 0);
        }
        return *_layout;
    }

    TextInput& _owner;
    std::size_t _caret = 0, _anchor = 0; // The selection lies between them.
    std::u32string _unfinished;
    std::size_t _unfinishedCaret = 0;
    bool _caretShows = true;
    Timer _blink {BLINK};
    Listening _blinking, _pressed, _dragged, _released;
    mutable double _scroll = 0; // How much of a long text has gone out at the left.
    mutable std::unique_ptr<TextLayout> _layout;
    mutable std::shared_ptr<const VectorPart> _drawing;
};

TextInput::TextInput(const TextFormat& format) : _line(std::make_unique<Line>(*this)) {
    _line->format = format;
    // The scroll is measured from the left edge, so another alignment in the given format is
    // overruled.
    _line->format.align = Align::Left;
}

TextInput::~TextInput() = default;

std::string TextInput::text() const {
    return toUtf8(_line->text);
}

std::string TextInput::shownText() const {
    return toUtf8(_line->shown());
}

void TextInput::setText(std::string_view text) {
    _line->setText(toCodePoints(text));
}

void TextInput::setMasked(bool masked) {
    _line->masked = masked;
    _line->changed();
}

void TextInput::setEditable(bool editable) {
    _line->editable = editable;
    _line->changed();
}

void TextInput::focus() {
    _line->focusIn();
}

void TextInput::unfocus() {
    if (!hasFocus()) return;
    // The focus must go first, since loseFocus calls changed(), which starts the blinking again
    // while the line has it.
    Device::current().keyboard().unfocus(*_line);
    _line->loseFocus();
}

void TextInput::selectAll() {
    _line->selectAll();
}

bool TextInput::hasFocus() const {
    return _line->hasFocus();
}

void TextInput::setWidth(double width) {
    if (!(width >= 0) || scaleX() == 0) return;
    _line->width = width / std::abs(scaleX());
    // The layout does not depend on the box, so it is kept, and painting corrects the scroll.
    noteChange();
}

void TextInput::setHeight(double height) {
    if (!(height >= 0) || scaleY() == 0) return;
    _line->height = height / std::abs(scaleY());
    noteChange();
}

Rect TextInput::ownBounds() const {
    return {0, 0, _line->width, _line->height};
}

void TextInput::paintInto(PaintList& list, const Matrix& place, double alpha) const {
    _line->paintInto(list, place, alpha);
}
