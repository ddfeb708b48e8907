/*
 * Joins two lists of names from ProjectSettings into one pet name, in a window with buttons for
 * closing, random choice and OK. The constructor builds the frame, the wheels, the buttons and the
 * plate, in that order. From then on update() asks both wheels and rewrites the plate when one of
 * them returns true. OK gives the callback the two selected indexes, while closing the window or
 * tapping outside it only hides it and calls nothing back.
 */
#include "screens/shop/names/PetNamePicker.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Strings.hpp"
#include "drawing/SharedArt.hpp"
#include "screens/shop/ShopArt.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"
#include "widgets/panels/DialogueBacking.hpp"

#include <utility>

namespace {

constexpr Rect PANEL {80, 80, 480, 320};
constexpr Rect PLATE_AREA {135, 96, 370, 44};
constexpr Point PICKER_CLOSE_MIDDLE {538, 102};
constexpr Point FIRST_WHEEL_MIDDLE {175, 262};
constexpr Point LAST_WHEEL_MIDDLE {465, 262};
constexpr Point BAR_MIDDLE {320, 262};
constexpr Point RANDOM_MIDDLE {320, 222};
constexpr Point OK_MIDDLE {320, 352};

} // namespace

bool PetNamePicker::hasNames() {
    const ProjectSettings& settings = ProjectSettings::getInstance();
    return !settings.petNamesA.empty() && !settings.petNamesC.empty();
}

PetNamePicker::PetNamePicker(ButtonGroup& buttons, std::function<void(PetName)> chosen) {
    setName("namePicker");
    // The frame goes in before the wheels, because later children lie on top of earlier ones and
    // the panel would otherwise cover them.
    addFrame(buttons);
    addWheels(buttons);

    // Leaves the plate alone. The new name reaches it through update().
    const auto spin = [this] {
        _firstNameWheel->selectRandom();
        _lastNameWheel->selectRandom();
    };
    // Hiding does not touch the wheels, so their selection can still be read after remove().
    const auto accept = [this, chosen = std::move(chosen)] {
        remove();
        chosen({_firstNameWheel->selectedIndex(), _lastNameWheel->selectedIndex()});
    };
    center(buttons.add(*this, "store_petNameRandom", 91, 32, spin), RANDOM_MIDDLE);
    center(buttons.add(*this, "store_petNameOk", 134, 51, accept), OK_MIDDLE);

    _plate = &add<TextRing>();
    _plate->setName("petName");
    // Needs the plate and both wheels, so it comes after all three are made.
    setNameText();
    remove();
}

void PetNamePicker::addFrame(ButtonGroup& buttons) {
    _outsideTaps = addTappableVeil(*this, [this] { remove(); });

    auto& backing = add<DialogueBacking>(toInt(PANEL.width), toInt(PANEL.height));
    backing.setPosition(PANEL.x, PANEL.y);
    backing.displayOpen();

    const auto closeArt = artLibrary().buttonCancel();
    center(buttons.add(*this, "closePicker", closeArt, [this] { remove(); }), PICKER_CLOSE_MIDDLE);
}

void PetNamePicker::addWheels(ButtonGroup& buttons) {
    const ProjectSettings& settings = ProjectSettings::getInstance();
    center(addArt(*this, artLibrary().namePickerBar()), BAR_MIDDLE);

    _firstNameWheel = &add<NameWheel>(buttons, settings.petNamesA, settings.petIndexesA);
    _firstNameWheel->setName("firstName");
    center(*_firstNameWheel, FIRST_WHEEL_MIDDLE);

    _lastNameWheel = &add<NameWheel>(buttons, settings.petNamesC, settings.petIndexesC);
    _lastNameWheel->setName("lastName");
    center(*_lastNameWheel, LAST_WHEEL_MIDDLE);
}

void PetNamePicker::update() {
    if (!visible()) return;
    if (_firstNameWheel->update()) setNameText();
    if (_lastNameWheel->update()) setNameText();
}

void PetNamePicker::setNameText() {
    // A pet without a first name has a blank in its place.
    _plate->setText(trim(_firstNameWheel->selectedName() + " " + _lastNameWheel->selectedName()));
    // The width changes with the name, so the text is fitted to the plate again after each change.
    scaleInto(*_plate, PLATE_AREA);
}
