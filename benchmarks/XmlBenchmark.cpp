#include "Figure.hpp"

#include "base/Files.hpp"
#include "base/Xml.hpp"

#include <pugixml.hpp>

#include <cstdlib>
#include <malloc.h>

/// Our reader beside the bare parser that it stands on, with 1.5 MB of our art.
int main(int argc, char** argv) {
    if (!isWanted(argc, argv, "xml")) return 0;
    // Freed memory stays in the process, so that neither side pays for fresh pages in every run.
    mallopt(M_MMAP_MAX, 0);
    mallopt(M_TRIM_THRESHOLD, -1);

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
    // The goal is one frame, so that even a large answer of the service causes no stutter.
    printFigure("xml", ours, 33, Yardstick {"one thread each, beside pugixml", yardstick}.remark(ours));
}
