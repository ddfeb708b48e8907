#pragma once

#include "platform/display/DisplayObject.hpp"

/// Holds other display objects, in drawing order from back to front.
///
/// Adding moves a child: out of its old parent, or to the top when it is here already.
class Container : public DisplayObject {
public:
    ~Container() override;

    void addChild(std::shared_ptr<DisplayObject> child);
    void addChildAt(std::shared_ptr<DisplayObject> child, int index); // Counted after it was taken out; 0 is the back.
    void removeChild(DisplayObject& child);                           // Harmless when it is not here.
    void removeChildren();                                            // From the last to the first.

    int childCount() const { return static_cast<int>(_children.size()); }
    const std::shared_ptr<DisplayObject>& childAt(int index) const {
        return _children.at(static_cast<std::size_t>(index));
    }
    int indexOf(const DisplayObject& child) const;                          // -1 when it is not here.
    std::shared_ptr<DisplayObject> childNamed(std::string_view name) const; // None when there is none.

    /// A child made in place: `auto& title = panel.add<TextField>();`
    template <class T, class... Arguments> T& add(Arguments&&... arguments) {
        auto child = std::make_shared<T>(std::forward<Arguments>(arguments)...);
        T& made = *child;
        addChild(std::move(child));
        return made;
    }

    Rect ownBounds() const override;
    bool isHitAt(Point) const override { return false; } // There is nothing between its children.
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

private:
    static void tellAddedToStage(DisplayObject& object);
    Matrix settledPlace(const Matrix& place) const;
    std::vector<std::shared_ptr<DisplayObject>> _children;
};
