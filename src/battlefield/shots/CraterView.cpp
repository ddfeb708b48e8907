#include "battlefield/shots/CraterView.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/Common.hpp"

using namespace Field;

namespace {

/// The art is drawn for a crater of this size. The rims reach this far left of it.
constexpr double DRAWN_SIZE = 96;
constexpr double BACK_LEFT = -20;
constexpr double FRONT_LEFT = -21;

constexpr double FADING = ProjectSettings::defaultFrameRate(); // Frames.
constexpr double CRATER_FADE = 0.03;                           // Alpha an update.

} // namespace

CraterView::CraterView(SheetStore& sheets, int size) {
    const double scale = size / DRAWN_SIZE;
    add<Sprite>(sheets.get(artLibrary().craterBack(), scale)).setX(BACK_LEFT * scale);
    _heat = &add<Effect>(sheets, EffectKind::CraterHeat, size);
    add<Sprite>(sheets.get(artLibrary().craterFront(), scale)).setX(FRONT_LEFT * scale);
    setName("crater");
}

void CraterView::update(double framesLeft, double step) {
    _heat->update(step);
    if (framesLeft < FADING) setAlpha(alpha() - CRATER_FADE);
}
