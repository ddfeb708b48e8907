#pragma once

#include "assets/svg/ArtFile.hpp"

/// How an element of a drawing looks: what it inherits, and what its attributes, classes and own style say. Texts are
/// those of its files, which stay.
struct ElementStyle {
    /// That of an element which this one holds or uses. Throws std::invalid_argument for what is no part of the format.
    ElementStyle inside(const ArtFile::Place& element) const;

    Paint fillOf(const Outline& outline) const { return paint(fill, fillOpacity, outline); }
    Paint lineOf(const Outline& outline) const { return paint(line, lineOpacity, outline); }

    struct Color {
        std::string_view value;
        const ArtFile* file = nullptr; // Where it was set: gradients are described there.
    };
    Color fill {"#000000"}, line {"none"};
    double fillOpacity = 1, lineOpacity = 1;
    std::shared_ptr<const Palette> palette {};
    Stroke stroke {}; // Without its paint.
    bool evenOdd = false, lineFirst = false;
    double fontSize = 16, letterSpacing = 0;
    std::string_view anchor = "start";
    bool isContour = false; // Only lines are drawn, without those inside the figure.
    bool isLeftOut = false;
    int framesAhead = 0; // Of the piece that shows it.

    // What is not handed on.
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
