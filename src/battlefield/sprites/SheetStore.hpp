#pragma once

#include "battlefield/sprites/Sheet.hpp"

#include <map>
#include <tuple>

/// All art of one battlefield. Whoever asks for the same piece gets the same sheet. Asking draws nothing, so asking
/// early is the way to have a piece drawn ahead of play.
class SheetStore {
public:
    /// See Sheet for the arguments.
    SharedSheet get(std::shared_ptr<Clip> clip, double factor = 1, const std::string& part = {});

    /// Draws every sheet that is not drawn yet, on all cores.
    void drawAll() const;
    /// Draws one sheet that is not drawn yet, which takes a small part of a frame.
    void drawNext() const;
    /// The number of sheets that would have to be drawn before they can be shown.
    int undrawnCount() const;

private:
    std::vector<const Sheet*> undrawn() const;

    std::map<std::tuple<const ClipDefinition*, double, std::string>, SharedSheet> _byPiece;
    /// The same sheets, in the order in which they were first asked for.
    std::vector<const Sheet*> _inOrder;
};

/// The factor at which to draw art that is shown at this scale: 1, 1/2 or 1/4. A picture that is shrunk to less than
/// half of its size loses its thin lines.
double detailFor(double scale);
inline constexpr double DETAILS[] = {0.25, 0.5, 1};
