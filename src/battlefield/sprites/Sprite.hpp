#pragma once

#include "battlefield/sprites/Sheet.hpp"
#include "platform/display/DisplayObject.hpp"

/// Shows one frame of a sheet. It holds no picture of its own, so it stays sharp when the window changes its size, even
/// while nobody updates it.
class Sprite : public DisplayObject {
public:
    explicit Sprite(SharedSheet sheet) : _sheet(std::move(sheet)) {}

    const SharedSheet& sheet() const { return _sheet; }
    void setSheet(SharedSheet sheet);

    /// Indexes count from 0. Past the end, the last frame is held.
    int index() const { return _index; }
    void setIndex(int index);
    /// Shows where a labelled stretch is after this many frames, when it plays once and then holds its last frame.
    void showOnce(std::string_view label, double age);
    /// Shows where a labelled stretch is after this many frames, when it loops.
    void showLooped(std::string_view label, double age);
    /// Shows where the whole sheet is after this many frames, when it loops.
    void showLooped(double age);

    /// Centres the sprite on `middle`, with its lower edge at `bottom`. A mirrored one covers the same area.
    void standOn(double middle, double bottom, bool isMirrored = false);
    void centreOn(Point centre);

    Rect ownBounds() const override { return {0, 0, _sheet->width(), _sheet->height()}; }
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    SharedSheet _sheet;
    int _index = 0;
};
