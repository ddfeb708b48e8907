/*
 * Turns the text of one file into a tree of clips, or into a message that says why it cannot.
 * makeRoot() builds a clip for each piece that is no preview, and makeClip() has the painting work
 * checked first. Faults rise as exceptions to read(), which makes them a text.
 */
#include "assets/ArtPackage.hpp"

#include "assets/svg/ArtFile.hpp"
#include "assets/svg/PaintingWork.hpp"

#include <new>

static std::shared_ptr<Clip> makeClip(ArtFile& file, const XmlNode& piece) {
    const auto definition = file.read(piece);
    try {
        spendOnPainting(file, *definition);
    } catch (const std::invalid_argument& fault) {
        throw ArtError(file.name(), piece.line(), fault.what());
    }
    return std::make_shared<Clip>(definition);
}

static std::shared_ptr<Clip> makeRoot(ArtFile& file) {
    std::vector<std::shared_ptr<Clip>> pieces;
    for (const XmlNode* const piece : file.pieces())
        if (!piece->attribute("id").starts_with('_')) // Such pieces are only previews for the artist.
            pieces.push_back(makeClip(file, *piece));
    if (pieces.empty()) throw ArtError(file.name(), 1, "There are no pieces");
    // A single still piece goes on to the container below, so it can be found by its name.
    if (pieces.size() == 1 && pieces[0]->frameCount() > 1) return pieces[0];

    auto root = std::make_shared<Clip>(std::make_shared<const ClipDefinition>());
    for (const auto& piece : pieces) {
        piece->setName(piece->definition().name);
        root->addChild(piece);
    }
    return root;
}

ArtPackage ArtPackage::read(std::string_view file, const std::string& name) {
    // Exactly 1048576 bytes are still accepted.
    if (file.size() > MAX_BYTES) return {nullptr, name + ": The file is too large"};
    try {
        ArtFile drawings(name, file);
        return {makeRoot(drawings), {}};
    } catch (const ArtError& fault) {
        return {nullptr, fault.what()};
    } catch (const std::bad_alloc&) {
        return {nullptr, name + ": There is not enough memory"};
    }
}
