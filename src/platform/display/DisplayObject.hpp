#pragma once

#include "base/Event.hpp"
#include "base/Geometry.hpp"
#include "platform/input/InputEvents.hpp"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Container;
class PaintList;

namespace EventType {
inline constexpr EventKind<Event> ADDED_TO_STAGE {"addedToStage"};
} // namespace EventType

enum class PointerMode {
    Normal,
    OneTarget, // A hit on a child is a hit on this object: cards, tabs.
    Button,    // The same, and the mouse becomes a hand over it.
    None,      // Taps go through it and all that it holds.
};

/// Changes colours and adds a glow. Filters show in drawn pictures only, not on the stage: see draw().
struct Filter {
    /// 20 numbers, rows red, green, blue, alpha; the fifth of a row is added (0 to 255). Empty: colours stay.
    std::vector<double> colorMatrix;
    std::uint32_t glowRgb = 0;
    double glowBlur = 0; // How far the glow reaches, in units. The picture needs that much room around the art.
    double glowStrength = 1;
    bool operator==(const Filter&) const = default;
};

/// Whatever can be shown. Place and size are in the units of the parent.
///
/// Everything works off the display too: measuring, laying out, drawing into bitmaps. Setters that change nothing
/// cost nothing.
class DisplayObject : public EventSource {
public:
    ~DisplayObject() override;

    const std::string& name() const { return _name; }
    void setName(std::string_view name) { _name = name; }

    double x() const { return _x; }
    void setX(double x);
    double y() const { return _y; }
    void setY(double y);
    void setPosition(double x, double y);
    double scaleX() const { return _scaleX; } // Negative mirrors: the object then lies left of its x.
    void setScaleX(double scale);
    double scaleY() const { return _scaleY; }
    void setScaleY(double scale);
    void setScale(double scale);                  // Both.
    double rotation() const { return _rotation; } // Degrees, clockwise, about the object's own origin.
    void setRotation(double degrees);
    const Matrix& matrix() const;
    void setMatrix(const Matrix& matrix); // Also one with shear; scales and rotation then tell what comes nearest.

    double alpha() const { return _alpha; } // Kept as given, clamped only when drawn; multiplies with the parents'.
    void setAlpha(double alpha);
    bool visible() const { return _visible; }
    void setVisible(bool visible);

    /// The box around all that the object holds, hidden parts too, in the parent's units; 0 when it is empty.
    /// Writing one changes the scale of that axis and keeps its sign; an empty object stays as it is.
    virtual double width() const;
    virtual void setWidth(double width);
    virtual double height() const;
    virtual void setHeight(double height);
    virtual Rect ownBounds() const = 0; // The same box in the object's own units, before scale and rotation.

    /// Whether a tap at this place, in own units, hits the object itself; its children are asked before it.
    virtual bool isHitAt(Point place) const { return ownBounds().contains(place); }
    PointerMode pointerMode() const { return _pointerMode; }
    void setPointerMode(PointerMode mode);
    const Filter& filter() const { return _filter; }
    void setFilter(Filter filter);

    Container* parent() const { return _parent; } // None off the display tree.
    void removeFromParent();                      // Harmless without a parent.
    bool isOnStage() const;
    Point toLocal(Point stagePoint) const; // (0, 0) for an object that is scaled to nothing.
    Point toStage(Point localPoint) const;
    Matrix matrixToStage() const;

    /// Adds what the object shows to the list. `place` takes the object's own units to those of the list and `alpha`
    /// is what its parents and itself leave to be seen.
    virtual void paintInto(PaintList& list, const Matrix& place, double alpha) const = 0;

    /// Grows with every change of anything that is shown anywhere: equal values mean that nothing has changed.
    static std::uint64_t changes();

protected:
    static void noteChange();
    EventSource* bubbleParent() const override; // The parent.

private:
    friend class Container;
    std::string _name;
    double _x = 0, _y = 0, _scaleX = 1, _scaleY = 1, _rotation = 0, _alpha = 1;
    double _skew = 0; // By how many degrees the y axis turns further than the x axis: shear.
    mutable Matrix _matrix;
    mutable bool _matrixStale = false;
    bool _visible = true;
    PointerMode _pointerMode = PointerMode::Normal;
    Container* _parent = nullptr;
    Filter _filter;
};
