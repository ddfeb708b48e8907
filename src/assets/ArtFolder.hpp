#pragma once

#include "assets/ArtCatalogue.hpp"
#include "assets/svg/ArtFile.hpp"

#include <filesystem>
#include <set>

/// The folder of everything that is drawn: files of drawings, the styles that they share ("art.css") and the catalogue
/// of all pieces ("art.tsv"). A file is read when somebody first asks for one of its pieces.
class ArtFolder {
public:
    /// Throws ArtError when the styles or the catalogue cannot be read.
    explicit ArtFolder(std::filesystem::path folder);

    /// Returns the piece, which is built only once. A piece that is in the catalogue but not drawn yet is a placeholder
    /// card. Throws ArtError.
    const std::shared_ptr<const ClipDefinition>& piece(std::string_view name);

    const ArtCatalogue& catalogue() const { return _catalogue; }
    /// This includes files that the catalogue names but that do not exist yet.
    std::set<std::string> fileNames() const;
    /// Throws ArtError when the file cannot be read.
    ArtFile& file(std::string_view name);

private:
    std::string read(std::string_view name) const;
    std::shared_ptr<const ClipDefinition> readPiece(std::string_view name);

    std::filesystem::path _folder;
    ArtCatalogue _catalogue;
    ArtStyles _styles;
    std::map<std::string, std::unique_ptr<ArtFile>, std::less<>> _files;
    std::map<std::string, std::shared_ptr<const ClipDefinition>, std::less<>> _pieces;
};
