#pragma once

#include "platform/display/Container.hpp"

/// Something that plays for a while and then goes away.
class Transient : public Container {
public:
    /// The step is in frames: 1 at normal speed, 2 at double speed.
    virtual void update(double step) = 0;
    virtual bool isOver() const = 0;
};

/// Plays transients, the newest on top, and drops each when it is over.
class EffectLayer : public Container {
public:
    template <class Kind, class... Arguments> Kind& start(Point place, Arguments&&... arguments) {
        Kind& transient = add<Kind>(std::forward<Arguments>(arguments)...);
        transient.setPosition(place.x, place.y);
        return transient;
    }

    void update(double step);
};
