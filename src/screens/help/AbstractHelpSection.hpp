#pragma once

#include "platform/display/Container.hpp"

/// A page of the help. It is built when its tab is first chosen, and lives until the help closes.
class AbstractHelpSection : public Container {
public:
    /// One frame of the page that is on show.
    virtual void update() {}
};
