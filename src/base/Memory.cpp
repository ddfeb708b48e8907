#include "base/Memory.hpp"

#include <cstdlib>

#ifdef __GLIBC__
#include <malloc.h>
#endif

void returnFreedMemory() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

void letHeapsShrink() {
#ifdef __GLIBC__
    constexpr int MAX_FREE_END_BYTES = 500'000;
    mallopt(M_TRIM_THRESHOLD, MAX_FREE_END_BYTES);

    // That setting also stops the library from raising this limit by itself, and mapping every picture anew is slow.
    constexpr int MAX_HEAP_BLOCK_BYTES = 32'000'000;
    mallopt(M_MMAP_THRESHOLD, MAX_HEAP_BLOCK_BYTES);
#endif
}
