#include "walkthrough/Walkthrough.hpp"

#include "base/Numbers.hpp"

#include <cstdio>
#include <cstdlib>
#include <exception>

int main(int argc, char** argv) {
    if (argc < 2 || argc == 4 || argc > 5) {
        std::fprintf(stderr, "usage: %s FILE [FOLDER FOR PICTURES [WIDTH HEIGHT]]\n", argv[0]);
        return EXIT_FAILURE;
    }
    try {
        Device::Options options = Device::quiet();
        if (argc == 5) {
            options.width = parseInt(argv[3]);
            options.height = parseInt(argv[4]);
        }
        playWalkthrough(argv[1], *makeWalkthroughApplication(), argc > 2 ? argv[2] : ".", options);
        return EXIT_SUCCESS;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return EXIT_FAILURE;
    }
}
