/*
 * Breaks styled text into lines with Pango and turns the result into vector shapes and caret
 * positions. The constructor hands text and formats to a Pango layout, measures it, and only then
 * aligns it. drawing() walks the finished layout run by run and copies the letter paths into
 * outlines, while byteAt(), caretAt() and caret() ask the same layout about places. Pango works at
 * 16 times the real size, so values are scaled up on the way in and down on the way out.
 */
#include "platform/text/TextLayout.hpp"

#include "base/Files.hpp"
#include "platform/text/Fonts.hpp"

#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

#include <algorithm>
#include <cmath>

#ifdef __SANITIZE_ADDRESS__
/// Fontconfig stores offsets instead of pointers, which the leak checker mistakes for leaks.
/// D-Bus, which SDL opens with a real window, keeps a block until the process ends.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig\nleak:libdbus-1";
}
extern "C" const char* __lsan_default_options() {
    return "print_suppressions=0";
}
#endif

namespace {

/// Pango rounds places to 1/1024 and letters to 1/64 of a pixel: text is laid out this much larger than it is.
constexpr double OVERSAMPLING = 16;
// One layout unit is 16 * 1024 = 16384 Pango units.
constexpr double TO_UNITS = 1 / (OVERSAMPLING * PANGO_SCALE);

// The clamp keeps the result within an int: 100000 * 16384 is about 1.64 billion, below the limit
// of 2.15 billion.
int toPango(double units) {
    return static_cast<int>(std::lround(std::clamp(units, -1e5, 1e5) / TO_UNITS));
}

template <class T> struct Unref {
    void operator()(T* object) const { g_object_unref(object); }
};

/// Knows only the fonts that come with the game, so that text looks the same on every machine.
PangoContext* context() {
    // Built on the first call and kept until the process ends, so the font folder is read once.
    static PangoContext* made = [] {
        FcConfig* fonts = FcConfigCreate();
        for (const auto& file : std::filesystem::directory_iterator(Files::resource("fonts"))) {
            FcConfigAppFontAddFile(fonts, reinterpret_cast<const FcChar8*>(file.path().c_str()));
        }
        PangoFontMap* map = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
        pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(map), fonts);
        pango_cairo_font_map_set_resolution(PANGO_CAIRO_FONT_MAP(map), 72);
        PangoContext* context = pango_font_map_create_context(map);
        cairo_font_options_t* options = cairo_font_options_create();
        // Hinting would fit letters and their widths to a pixel grid, and line breaks would then
        // depend on the size of that grid.
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        pango_cairo_context_set_font_options(context, options);
        cairo_font_options_destroy(options);
        pango_context_set_round_glyph_positions(context, FALSE);
        return context;
    }();
    return made;
}

// Limits the attribute to the bytes from `start` up to, not including, `end`. It returns the same
// attribute, which the list then owns.
PangoAttribute* within(PangoAttribute* attribute, std::size_t start, std::size_t end) {
    attribute->start_index = static_cast<guint>(start);
    attribute->end_index = static_cast<guint>(end);
    return attribute;
}

PangoAttrList* attributes(const StyledText& text) {
    PangoAttrList* list = pango_attr_list_new();
    for (std::size_t i = 0; i < text.runs.size(); ++i) {
        const TextFormat& format = text.runs[i].format;
        const std::size_t start = text.runs[i].start;
        // A run reaches to the start of the next one. The last ends one past the text, so that an
        // empty text or an empty last line still gets its font. With 5 bytes and runs at 0 and 3,
        // the ranges are 0 to 3 and 3 to 6.
        const std::size_t end = i + 1 < text.runs.size() ? text.runs[i + 1].start : text.text.size() + 1;
        PangoFontDescription* font = pango_font_description_new();
        pango_font_description_set_family(font, Fonts::family(format.font).c_str());
        pango_font_description_set_absolute_size(font, std::clamp(format.size, 1., 1000.) * OVERSAMPLING * PANGO_SCALE);
        pango_font_description_set_weight(font, format.bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
        pango_font_description_set_style(font, format.italic ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL);
        pango_attr_list_insert(list, within(pango_attr_font_desc_new(font), start, end));
        // The attribute holds its own copy of the description.
        pango_font_description_free(font);
        // A change of colour divides the text into runs that are painted one by one.
        const auto channel = [&](int shift) { return static_cast<guint16>((format.rgb >> shift & 255) * 257); };
        // Pango's channels have 16 bits. Multiplying by 257 repeats the byte, so 0x80 becomes
        // 0x8080 and 255 becomes 65535.
        pango_attr_list_insert(
            list, within(pango_attr_foreground_new(channel(16), channel(8), channel(0)), start, end));
        // Splits the runs where underlining starts or stops, even if font and colour stay the
        // same. The bar itself is added in drawing(), because the glyph path holds letters only.
        if (format.underline) {
            pango_attr_list_insert(list, within(pango_attr_underline_new(PANGO_UNDERLINE_SINGLE), start, end));
        }
    }
    return list;
}

/// Cairo's own path, in layout units.
void append(Outline& to, const cairo_path_t& path) {
    const auto at = [](const cairo_path_data_t& data) {
        return Point {data.point.x / OVERSAMPLING, data.point.y / OVERSAMPLING};
    };
    // The length counts the header too: a curve takes 4 entries, the header and its three points.
    for (int i = 0; i < path.num_data; i += path.data[i].header.length) {
        const cairo_path_data_t* data = path.data + i;
        switch (data->header.type) {
        case CAIRO_PATH_MOVE_TO: to.moveTo(at(data[1]).x, at(data[1]).y); break;
        case CAIRO_PATH_LINE_TO: to.lineTo(at(data[1]).x, at(data[1]).y); break;
        case CAIRO_PATH_CURVE_TO:
            to.curveTo(at(data[1]).x, at(data[1]).y, at(data[2]).x, at(data[2]).y, at(data[3]).x, at(data[3]).y);
            break;
        case CAIRO_PATH_CLOSE_PATH: to.close(); break;
        }
    }
}

} // namespace

// Keeps the styled text beside the layout, because drawing() looks up formats by byte and
// caretAt() steps through the letters.
struct TextLayout::Lines {
    std::unique_ptr<PangoLayout, Unref<PangoLayout>> layout {pango_layout_new(context())};
    StyledText text;
};

TextLayout::TextLayout(const StyledText& text, double wrapWidth, double alignWidth)
    : _lines(std::make_unique<Lines>()) {
    _lines->text = text;
    PangoLayout* layout = _lines->layout.get();
    // The text needs at least one run. The first one decides line spacing and alignment for all
    // lines.
    const TextFormat& first = text.runs.front().format;
    pango_layout_set_text(layout, text.text.c_str(), static_cast<int>(text.text.size()));
    PangoAttrList* list = attributes(text);
    pango_layout_set_attributes(layout, list);
    pango_attr_list_unref(list);
    pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
    pango_layout_set_spacing(layout, toPango(first.lineSpacing));
    pango_layout_set_auto_dir(layout, FALSE);
    // Pango takes a negative width as no wrapping. The lower limit keeps a wrap width of 0 from
    // becoming a width of 0 units.
    if (wrapWidth >= 0) pango_layout_set_width(layout, std::max(toPango(wrapWidth), PANGO_SCALE));
    _lineCount = pango_layout_get_line_count(layout);
    PangoRectangle logical;
    pango_layout_get_extents(layout, nullptr, &logical);
    _width = logical.width * TO_UNITS;
    _height = logical.height * TO_UNITS;
    if (first.align == Align::Left) return;
    // Pango aligns within its wrap width, so the text is given the room that it is aligned in; no line breaks anew.
    pango_layout_set_alignment(layout, first.align == Align::Center ? PANGO_ALIGN_CENTER : PANGO_ALIGN_RIGHT);
    const double room = std::max(alignWidth, _width);
    // Wrapped text already has its width. The extra 1024 units, a sixteenth of a layout unit, keep
    // rounding from breaking the longest line.
    if (wrapWidth < 0) pango_layout_set_width(layout, toPango(room) + PANGO_SCALE);
}

TextLayout::~TextLayout() = default;

std::shared_ptr<const VectorPart> TextLayout::drawing() const {
    auto whole = std::make_shared<VectorPart>();
    // Cairo needs a surface to build paths. This one has no pixels, and nothing is painted on it.
    cairo_surface_t* nowhere = cairo_recording_surface_create(CAIRO_CONTENT_ALPHA, nullptr);
    cairo_t* pen = cairo_create(nowhere);
    PangoLayoutIter* lines = pango_layout_get_iter(_lines->layout.get());
    do {
        const PangoLayoutRun* run = pango_layout_iter_get_run_readonly(lines);
        // In a do-while loop, `continue` still runs the condition, so the iterator moves on.
        if (!run) continue; // The end of a line.
        PangoRectangle logical;
        pango_layout_iter_get_run_extents(lines, nullptr, &logical);
        const double baseline = pango_layout_iter_get_baseline(lines);
        // cairo_copy_path() returns the whole current path, so the letters of the run before must
        // be gone.
        cairo_new_path(pen);
        cairo_move_to(pen, logical.x / double {PANGO_SCALE}, baseline / PANGO_SCALE);
        pango_cairo_glyph_string_path(pen, run->item->analysis.font, run->glyphs);
        cairo_path_t* path = cairo_copy_path(pen);
        auto outline = std::make_shared<Outline>();
        append(*outline, *path);
        cairo_path_destroy(path);
        const TextFormat& format = _lines->text.runAt(static_cast<std::size_t>(run->item->offset)).format;
        if (format.underline) {
            // At size 20 the bar starts 2 units below the baseline and is 1.2 units thick.
            outline->addRectangle(
                {logical.x * TO_UNITS, baseline * TO_UNITS + format.size * 0.1, logical.width * TO_UNITS,
                 format.size * 0.06});
        }
        // Spaces have no outline, unless they are underlined.
        if (outline->isEmpty()) continue;
        auto shape = std::make_shared<VectorShape>();
        shape->outline = std::move(outline);
        shape->fill = Paint::flat(format.rgb);
        auto part = std::make_shared<VectorPart>();
        part->shape = std::move(shape);
        whole->parts.push_back(std::move(part));
    } while (pango_layout_iter_next_run(lines));
    pango_layout_iter_free(lines);
    cairo_destroy(pen);
    cairo_surface_destroy(nowhere);
    return whole;
}

// Ignores which half of the letter was hit: the result is where the letter starts.
std::size_t TextLayout::byteAt(Point point) const {
    int byte = 0, trailing = 0;
    pango_layout_xy_to_index(_lines->layout.get(), toPango(point.x), toPango(point.y), &byte, &trailing);
    return static_cast<std::size_t>(byte);
}

std::size_t TextLayout::caretAt(Point point) const {
    int byte = 0, trailing = 0;
    pango_layout_xy_to_index(_lines->layout.get(), toPango(point.x), toPango(point.y), &byte, &trailing);
    const std::string& text = _lines->text.text;
    auto caret = static_cast<std::size_t>(byte);
    // `trailing` is 0 on the leading half of a letter, otherwise the number of characters to step
    // over. Bytes of the form 10xxxxxx continue a UTF-8 character, so a click on the far half of a
    // two-byte letter at 0 gives 2.
    for (; trailing > 0 && caret < text.size(); --trailing) {
        do ++caret;
        while (caret < text.size() && (text[caret] & 0xC0) == 0x80);
    }
    return caret;
}

Rect TextLayout::caret(std::size_t byte) const {
    PangoRectangle place;
    pango_layout_get_cursor_pos(_lines->layout.get(), static_cast<int>(byte), &place, nullptr);
    return {place.x * TO_UNITS, place.y * TO_UNITS, 0, place.height * TO_UNITS};
}
