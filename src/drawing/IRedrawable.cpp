/*
 * Visits a display tree depth first, redrawing each IRedrawable before the children it holds.
 */
#include "drawing/IRedrawable.hpp"

#include "platform/display/Container.hpp"

void redrawAll(DisplayObject& root) {
    if (auto* redrawable = dynamic_cast<IRedrawable*>(&root)) redrawable->redraw();
    if (const auto* container = dynamic_cast<Container*>(&root)) {
        for (int i = 0; i < container->childCount(); ++i) redrawAll(*container->childAt(i));
    }
}
