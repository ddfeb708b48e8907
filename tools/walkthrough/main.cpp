#include "walkthrough/Walkthrough.hpp"

#include "base/Files.hpp"
#include "base/Numbers.hpp"

#include <cstdio>
#include <cstdlib>
#include <exception>
#include <utility>

int main(int argc, char** argv) {
    if (argc < 2 || argc == 4 || argc > 5) {
        std::fprintf(stderr, "usage: %s FILE [FOLDER FOR PICTURES [WIDTH HEIGHT]]\n", argv[0]);
        return EXIT_FAILURE;
    }
    const auto text = Files::read(argv[1]);
    if (!text) {
        std::fprintf(stderr, "%s cannot be read\n", argv[1]);
        return EXIT_FAILURE;
    }
    try {
        Device::Options options = Device::quiet();
        if (argc == 5) {
            options.width = parseInt(argv[3]);
            options.height = parseInt(argv[4]);
        }
        const Walkthrough walkthrough(argv[1], *text);
        walkthrough.play(*makeWalkthroughApplication(), argc > 2 ? argv[2] : ".", std::move(options));
        return EXIT_SUCCESS;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return EXIT_FAILURE;
    }
}
