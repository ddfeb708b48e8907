#pragma once

#include "walkthrough/Command.hpp"

/// The lines that lead from anywhere back to the title, and there to another login.
WalkthroughCommands titleCommands();
