#pragma once

#include "assets/svg/ArtFile.hpp"

/// The computed style of an element: what it inherits, and what its attributes, classes and own style say. It holds
/// views into the files' texts, so the files must outlive it.
struct ElementStyle {
    /// Returns the style of an element that this one contains or uses. Throws std::invalid_argument for what the format
    /// does not support.
    ElementStyle inside(const ArtFile::Place& element) const;

    Paint fillOf(const Outline& outline) const { return paint(fill, fillOpacity, outline); }
    Paint lineOf(const Outline& outline) const { return paint(line, lineOpacity, outline); }

    struct Color {
        std::string_view value;
        /// The file in which the colour was set. Gradients are looked up there.
        const ArtFile* file = nullptr;
    };
    Color fill {"#000000"}, line {"none"};
    double fillOpacity = 1, lineOpacity = 1;
    std::shared_ptr<const Palette> palette {};
    /// Its `paint` is not set; lineOf() gives that.
    Stroke stroke {};
    bool evenOdd = false, lineFirst = false;
    double fontSize = 16, letterSpacing = 0;
    std::string_view anchor = "start";
    /// Only strokes are drawn, and elements of the class "inside" are left out.
    bool isContour = false;
    bool isLeftOut = false;
    /// The element's animations run this many frames ahead of the piece that shows it.
    int framesAhead = 0;

    // These properties are not inherited.
    struct Own {
        const ArtFile* file = nullptr;
        std::string_view transform {}, clip {};
        ArtFile::Movement movement {};
        double opacity = 1;
    } own {};

private:
    void set(std::string_view name, std::string_view value);
    void repaint(const Palette& with);
    Paint paint(const Color& color, double opacity, const Outline& outline) const;
};
