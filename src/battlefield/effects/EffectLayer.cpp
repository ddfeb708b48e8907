#include "battlefield/effects/EffectLayer.hpp"

void EffectLayer::update(double step) {
    for (int i = childCount() - 1; i >= 0; --i) {
        auto& transient = dynamic_cast<Transient&>(*childAt(i));
        transient.update(step);
        if (transient.isOver()) removeChild(transient);
    }
}
