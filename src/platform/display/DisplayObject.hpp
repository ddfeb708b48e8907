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
    Button,    // Like OneTarget, and the cursor becomes a hand.
    None,      // Taps go through it and all that it holds.
};

/// Changes colours and adds a glow. Filters show in drawn pictures only, not on the stage: see draw().
struct Filter {
    /// Four rows of five numbers, for red, green, blue and alpha. The fifth number of a row is an offset from 0 to 255.
    /// An empty matrix keeps the colours.
    std::vector<double> colorMatrix;
    std::uint32_t glowRgb = 0;
    /// How far the glow reaches, in units. The picture needs that much room around the art.
    double glowBlur = 0;
    double glowStrength = 1;
    bool operator==(const Filter&) const = default;
};

/// The base of everything that can be shown. Position and size are in the units of the parent.
///
/// Measuring, laying out and drawing into bitmaps also work off the stage. Setting a value that the object has already
/// causes no repaint.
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
    /// A negative scale mirrors the object, which then lies to the left of its x.
    double scaleX() const { return _scaleX; }
    void setScaleX(double scale);
    double scaleY() const { return _scaleY; }
    void setScaleY(double scale);
    void setScale(double scale);
    /// In degrees, clockwise around the object's own origin.
    double rotation() const { return _rotation; }
    void setRotation(double degrees);
    const Matrix& matrix() const;
    /// The matrix may have shear. The scales and the rotation then return the nearest values.
    void setMatrix(const Matrix& matrix);

    /// The alpha is clamped only when the object is drawn. It is multiplied by that of the parents.
    double alpha() const { return _alpha; }
    void setAlpha(double alpha);
    bool visible() const { return _visible; }
    void setVisible(bool visible);

    /// The size of the box around the object, hidden children included, in the parent's units. It is 0 for an empty
    /// object. Setting it changes the scale of that axis and keeps its sign; an empty object is not changed.
    virtual double width() const;
    virtual void setWidth(double width);
    virtual double height() const;
    virtual void setHeight(double height);
    /// The box around the object in its own units, before scale and rotation.
    virtual Rect ownBounds() const = 0;

    /// Whether a tap at this place, in own units, hits the object itself; its children are asked before it.
    virtual bool isHitAt(Point place) const { return ownBounds().contains(place); }
    PointerMode pointerMode() const { return _pointerMode; }
    void setPointerMode(PointerMode mode);
    /// Whether taps count although they may be the second half of a double tap on what was here before. That suits
    /// objects that are tapped fast, and where a tap too many does no harm.
    bool takesEveryTap() const { return _takesEveryTap; }
    void setTakesEveryTap(bool takes) { _takesEveryTap = takes; }
    const Filter& filter() const { return _filter; }
    void setFilter(Filter filter);

    /// Returns null when the object has no parent.
    Container* parent() const { return _parent; }
    /// Does nothing when the object has no parent.
    void removeFromParent();
    bool isOnStage() const;
    /// Returns (0, 0) when the object's scale is 0.
    Point toLocal(Point stagePoint) const;
    Point toStage(Point localPoint) const;
    Matrix matrixToStage() const;

    /// Adds what the object shows to the list. `place` maps the object's own units to pixels, and `alpha` is the
    /// product of its own alpha and that of its parents.
    virtual void paintInto(PaintList& list, const Matrix& place, double alpha) const = 0;

    /// A counter that grows whenever any display object changes. While it stays the same, nothing needs painting.
    static std::uint64_t changes();

protected:
    static void noteChange();
    EventSource* bubbleParent() const override;

private:
    friend class Container;
    std::string _name;
    double _x = 0, _y = 0, _scaleX = 1, _scaleY = 1, _rotation = 0, _alpha = 1;
    /// The shear: how many degrees further the y axis is rotated than the x axis.
    double _skew = 0;
    mutable Matrix _matrix;
    mutable bool _matrixStale = false;
    bool _visible = true;
    PointerMode _pointerMode = PointerMode::Normal;
    bool _takesEveryTap = false;
    Container* _parent = nullptr;
    Filter _filter;
};
