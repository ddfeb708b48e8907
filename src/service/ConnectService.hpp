#pragma once

/// Makes the client ready, once, at the start of the program: requests time out and, if the build asks for it, are
/// reported; and ServiceLog and the player's data, which stand below this library, can make their calls.
void connectService();
