/*
 * Finds pieces by name in a catalogue and builds them from the drawing files of one folder.
 * piece() and file() remember their results, so later requests skip the work, and a drawing that
 * refers to another file gets it through a callback to file().
 */
#include "assets/ArtFolder.hpp"

#include "assets/ArtCard.hpp"
#include "base/Files.hpp"

// _folder must be set before _catalogue, because read() already uses it.
ArtFolder::ArtFolder(std::filesystem::path folder) : _folder(std::move(folder)), _catalogue(read("art.tsv")) {
    _styles.read(read("art.css"), "art.css");
}

const std::shared_ptr<const ClipDefinition>& ArtFolder::piece(std::string_view name) {
    if (const auto known = _pieces.find(name); known != _pieces.end()) return known->second;
    // When readPiece() throws, no entry is made and the next request tries again.
    return _pieces[std::string(name)] = readPiece(name);
}

std::shared_ptr<const ClipDefinition> ArtFolder::readPiece(std::string_view name) {
    const ArtEntry* const entry = _catalogue.find(name);
    if (!entry) throw ArtError("art.tsv: There is no piece " + std::string(name));
    if (std::filesystem::exists(_folder / entry->file)) {
        ArtFile& drawings = file(entry->file);
        for (const XmlNode* const piece : drawings.pieces())
            if (piece->attribute("id") == name) return drawings.read(*piece);
    }
    return makeCard(*entry);
}

std::set<std::string> ArtFolder::fileNames() const {
    std::set<std::string> names;
    for (const ArtEntry& entry : _catalogue.entries()) names.emplace(entry.file);
    for (const auto& entry : std::filesystem::directory_iterator(_folder))
        if (entry.path().extension() == ".svg") names.insert(entry.path().filename());
    return names;
}

ArtFile& ArtFolder::file(std::string_view name) {
    if (const auto known = _files.find(name); known != _files.end()) return *known->second;
    const auto findFile = [this](std::string_view other) -> ArtFile& { return file(other); };
    // Each file gets its own copy of the shared styles, so its `style` elements do not affect
    // other files. The callback holds this, so the folder must stay where it is.
    return *(_files[std::string(name)] = std::make_unique<ArtFile>(std::string(name), read(name), _styles, findFile));
}

std::string ArtFolder::read(std::string_view name) const {
    std::optional<std::string> text = Files::isSafeName(name) ? Files::read(_folder / name) : std::nullopt;
    if (!text) throw ArtError(std::string(name) + ": The file cannot be read");
    return *std::move(text);
}
