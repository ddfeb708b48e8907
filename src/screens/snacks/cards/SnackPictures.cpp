/*
 * Looks up the art of snacks, shrinks it to fit a card and keeps the drawn pictures by template
 * id.
 */
#include "screens/snacks/cards/SnackPictures.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/PlayArea.hpp"
#include "downloads/SnackArtLoader.hpp"
#include "drawing/SharpArt.hpp"
#include "platform/painting/Draw.hpp"

#include <algorithm>

namespace {

Picture genericPicture() {
    return drawOnce(*artLibrary().genericSnack())[0];
}

Picture drawFitted(const SnackData& snack) {
    const std::shared_ptr<DisplayObject> art = SnackArtLoader::getInstance().getSnack(snack.templateId, snack.name);
    if (!art || art->ownBounds().isEmpty()) return genericPicture();
    const Rect size = art->ownBounds();
    // The 1 in the list keeps small art from growing. Art of 220 by 90 gets the factor 0.5.
    const double factor =
        std::min({1., SnackPictures::MAX_WIDTH / size.width, SnackPictures::MAX_HEIGHT / size.height});
    return draw(*art, {.factor = factor, .ownPlace = false});
}

} // namespace

Picture SnackPictures::pictureOf(const SnackData& snack) {
    // This generic picture is not stored, so the real art is looked up once the package is there.
    if (!SnackArtLoader::getInstance().available()) return genericPicture();
    Picture& picture = _byTemplateId[snack.templateId];
    // A picture drawn for another scale is replaced.
    if (!picture || picture->density() != drawingScale()) picture = drawFitted(snack);
    return picture;
}
