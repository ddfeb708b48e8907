/*
 * Cuts a table into rows of views without copying the cells. The views point into _table, which
 * therefore has to be in place first and never changes.
 */
#include "assets/ArtCatalogue.hpp"

#include <algorithm>

namespace {

// Returns the text before the mark and removes both from `text`. Without a mark it takes all that
// is left, so the missing cells of a short row come out empty.
std::string_view takeUntil(std::string_view& text, char end) {
    const std::size_t size = std::min(text.find(end), text.size());
    const std::string_view taken = text.substr(0, size);
    text.remove_prefix(std::min(size + 1, text.size()));
    return taken;
}

} // namespace

ArtCatalogue::ArtCatalogue(std::string table) : _table(std::move(table)) {
    std::string_view lines = _table;
    takeUntil(lines, '\n'); // The heads of the columns.
    while (!lines.empty()) {
        std::string_view line = takeUntil(lines, '\n');
        ArtEntry entry;
        for (std::string_view* cell :
             {&entry.name, &entry.kind, &entry.file, &entry.width, &entry.height, &entry.sizeFixed, &entry.frames,
              &entry.labels, &entry.loops, &entry.children, &entry.words, &entry.shows})
            *cell = takeUntil(line, '\t');
        _entries.push_back(entry);
    }
}

const ArtEntry* ArtCatalogue::find(std::string_view name) const {
    const auto found = std::ranges::find(_entries, name, &ArtEntry::name);
    return found == _entries.end() ? nullptr : &*found;
}
