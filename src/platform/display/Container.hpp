#pragma once

#include "platform/display/DisplayObject.hpp"

/// Holds other display objects, in drawing order from back to front.
///
/// Adding moves a child: out of its old parent, or to the top when it is here already.
class Container : public DisplayObject {
public:
    ~Container() override;

    void addChild(std::shared_ptr<DisplayObject> child);
    /// Index 0 is the back. The index is counted after the child has left its old position, and is clamped.
    void addChildAt(std::shared_ptr<DisplayObject> child, int index);
    /// Does nothing when the object is not a child.
    void removeChild(DisplayObject& child);
    /// Removes them from the last to the first.
    void removeChildren();

    int childCount() const { return static_cast<int>(_children.size()); }
    const std::shared_ptr<DisplayObject>& childAt(int index) const {
        return _children.at(static_cast<std::size_t>(index));
    }
    /// Returns -1 when the object is not a child.
    int indexOf(const DisplayObject& child) const;
    /// Returns the first child of that name, or null.
    std::shared_ptr<DisplayObject> childNamed(std::string_view name) const;

    /// Constructs a child and adds it: `auto& title = panel.add<TextField>();`
    template <class T, class... Arguments> T& add(Arguments&&... arguments) {
        auto child = std::make_shared<T>(std::forward<Arguments>(arguments)...);
        T& made = *child;
        addChild(std::move(child));
        return made;
    }

    Rect ownBounds() const override;
    /// A container can be hit only through its children.
    bool isHitAt(Point) const override { return false; }
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    static void sendAddedToStage(DisplayObject& object);
    Matrix snappedPlace(const Matrix& place) const;
    std::vector<std::shared_ptr<DisplayObject>> _children;
};
