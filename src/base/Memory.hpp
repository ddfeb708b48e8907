#pragma once

/// Gives memory that has been freed back to the system. Left alone, the C library keeps nearly all that the process has
/// ever needed. It can take some milliseconds, so call it while nothing moves.
void returnFreedMemory();

/// Makes the heaps of all threads shrink when their ends become free, which returnFreedMemory() does for the main
/// thread only. Call it once, at the start.
void letHeapsShrink();
