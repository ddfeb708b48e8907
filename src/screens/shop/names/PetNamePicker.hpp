#pragma once

#include "screens/shop/names/NameWheel.hpp"
#include "widgets/TextRing.hpp"

#include <functional>

/// The indexes by which the service knows the two parts of a pet's name.
struct PetName {
    int firstIndex = 0;
    int lastIndex = 0;
};

/// The window in which a new pet gets its name from two wheels. It hides itself when the player is done, and keeps
/// the wheels as they are for the next time.
class PetNamePicker final : public Container {
public:
    /// Whether the service has sent names for both wheels. Without them no picker may be made.
    static bool hasNames();

    /// It is hidden at first. Its buttons join the group.
    PetNamePicker(ButtonGroup& buttons, std::function<void(PetName)> chosen);

    void display() { setVisible(true); }
    void remove() { setVisible(false); }
    void update();

private:
    void addFrame(ButtonGroup& buttons);
    void addWheels(ButtonGroup& buttons);
    void setNameText();

    TextRing* _plate = nullptr;
    NameWheel* _firstNameWheel = nullptr;
    NameWheel* _lastNameWheel = nullptr;
    Listening _outsideTaps;
};
