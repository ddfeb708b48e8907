/*
 * Turns UTF-8 text into one vector outline, or measures its width, with FreeType. Both functions
 * take a cached Face and walk through the code points, adding up the same unrounded advances, so
 * the width agrees with where the letters are placed. Loading leaves the letter in the face, so
 * trace must come right after the load of its letter.
 */
#include "base/Strings.hpp"
#include "platform/painting/Vector.hpp"
#include "platform/text/Fonts.hpp"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <map>
#include <stdexcept>

namespace {

/// A font file whose letters are read in its own units, so that they scale without rounding.
class Face {
public:
    explicit Face(const std::filesystem::path& file) {
        // The first Face makes the library and all later ones share it.
        static FT_Library library = [] {
            FT_Library made;
            if (FT_Init_FreeType(&made)) throw std::runtime_error("Letters: no FreeType");
            return made;
        }();
        if (FT_New_Face(library, file.c_str(), 0, &_face)) {
            throw std::runtime_error("Letters: cannot read the font " + file.string());
        }
    }

    static Face& of(std::string_view font, bool bold) {
        static std::map<std::filesystem::path, Face> faces;
        const auto file = Fonts::file(font, bold);
        // The font is opened only when its path is new. Entries of a map do not move, so the
        // reference stays valid as others are added.
        return faces.try_emplace(file, file).first->second;
    }

    double load(char32_t letter, double size) {
        // A letter that cannot be loaded adds no width. With 2048 units per em, an advance of 1024
        // at size 12 gives 1024 * 12 / 2048 = 6.
        if (FT_Load_Char(_face, letter, FT_LOAD_NO_SCALE)) return 0;
        return static_cast<double>(_face->glyph->advance.x) * size / _face->units_per_EM;
    }

    /// Adds the loaded letter with its origin at x on the base line.
    void trace(Outline& to, double x, double size) {
        struct Pen {
            Outline& to;
            double x, scale;
            bool open = false;
            Point at(const FT_Vector* point) const {
                // In the font y grows upward, in the outline downward.
                return {x + static_cast<double>(point->x) * scale, -static_cast<double>(point->y) * scale};
            }
        } pen {to, x, size / _face->units_per_EM};
        // Zero for shift and delta leaves the font's coordinates unchanged.
        FT_Outline_Funcs trace {};
        trace.move_to = [](const FT_Vector* end, void* user) {
            Pen& own = *static_cast<Pen*>(user);
            // FreeType does not report the end of a contour, so the next one closes it, and the
            // last is closed after the walk.
            if (own.open) own.to.close();
            own.open = true;
            const Point point = own.at(end);
            own.to.moveTo(point.x, point.y);
            return 0;
        };
        trace.line_to = [](const FT_Vector* end, void* user) {
            Pen& own = *static_cast<Pen*>(user);
            const Point point = own.at(end);
            own.to.lineTo(point.x, point.y);
            return 0;
        };
        trace.conic_to = [](const FT_Vector* control, const FT_Vector* end, void* user) {
            Pen& own = *static_cast<Pen*>(user);
            const Point from = own.to.end();
            const Point middle = own.at(control);
            const Point point = own.at(end);
            // A quadratic curve becomes a cubic one whose control points lie two thirds of the way
            // from each end to the old one. From 0 over 3 to 6, they are 2 and 4.
            own.to.curveTo(
                from.x + (middle.x - from.x) * 2 / 3, from.y + (middle.y - from.y) * 2 / 3,
                point.x + (middle.x - point.x) * 2 / 3, point.y + (middle.y - point.y) * 2 / 3, point.x, point.y);
            return 0;
        };
        trace.cubic_to = [](const FT_Vector* first, const FT_Vector* second, const FT_Vector* end, void* user) {
            Pen& own = *static_cast<Pen*>(user);
            const Point one = own.at(first);
            const Point two = own.at(second);
            const Point point = own.at(end);
            own.to.curveTo(one.x, one.y, two.x, two.y, point.x, point.y);
            return 0;
        };
        FT_Outline_Decompose(&_face->glyph->outline, &trace, &pen);
        if (pen.open) to.close();
    }

private:
    FT_Face _face = nullptr; // Kept for the whole run.
};

} // namespace

Outline Letters::outline(std::string_view utf8, std::string_view font, bool bold, double size) {
    Face& face = Face::of(font, bold);
    Outline all;
    double x = 0;
    for (const char32_t letter : toCodePoints(utf8)) {
        const double advance = face.load(letter, size);
        face.trace(all, x, size);
        x += advance;
    }
    return all;
}

double Letters::advance(std::string_view utf8, std::string_view font, bool bold, double size) {
    Face& face = Face::of(font, bold);
    double width = 0;
    for (const char32_t letter : toCodePoints(utf8)) width += face.load(letter, size);
    return width;
}
