#include "Figure.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "platform/Files.hpp"

#include <pugixml.hpp>

/// A thousand requests for the largest clip, beside reading its file once.
int main(int argc, char** argv) {
    if (!isWanted(argc, argv, "art-objects")) return 0;
    const std::string file = Files::read(Files::resource("art/guardians.svg")).value();
    pugi::xml_document document;
    const double yardstick = bestOf(50, [&] { document.load_buffer(file.data(), file.size()); });

    BrackleLibraryProxy& library = BrackleLibraryProxy::getInstance();
    const double ours = bestOf(50, [&] {
        for (int i = 0; i < 1000; ++i) library.getTower("Tower-Myth-05");
    });
    printFigure("art-objects", ours, yardstick, 1);
}
