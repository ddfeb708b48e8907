#include "Figure.hpp"

#include "base/Files.hpp"
#include "base/Xml.hpp"

#include <pugixml.hpp>

#include <cstdlib>

/// Our reader beside the bare parser that it stands on, which keeps its memory from run to run, with 1.5 MB of our art.
int main(int argc, char** argv) {
    if (!isWanted(argc, argv, "xml")) return 0;
    std::string content = "<art>";
    while (content.size() < 1'500'000) {
        const std::size_t before = content.size();
        for (const auto& entry : std::filesystem::directory_iterator(ART_FOLDER))
            if (entry.path().extension() == ".svg") content += Files::read(entry.path()).value_or("");
        if (content.size() == before) return std::puts("xml: no art found"), EXIT_FAILURE;
    }
    content += "</art>";

    pugi::xml_document document;
    const double yardstick = bestOf(50, [&] { document.load_buffer(content.data(), content.size()); });
    const double ours = bestOf(50, [&] { readXml(content); });
    printFigure("xml", ours, yardstick, 3);
}
