#include "walkthrough/Walkthrough.hpp"

#include "platform/Files.hpp"

#include <cstdio>
#include <cstdlib>
#include <exception>

int main(int argc, char** argv) {
    if (argc < 2 || argc > 3) {
        std::fprintf(stderr, "usage: %s FILE [FOLDER FOR PICTURES]\n", argv[0]);
        return EXIT_FAILURE;
    }
    const auto text = Files::read(argv[1]);
    if (!text) {
        std::fprintf(stderr, "%s cannot be read\n", argv[1]);
        return EXIT_FAILURE;
    }
    try {
        const Walkthrough walkthrough(argv[1], *text);
        walkthrough.play(*makeWalkthroughApplication(), argc == 3 ? argv[2] : ".");
        return EXIT_SUCCESS;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return EXIT_FAILURE;
    }
}
