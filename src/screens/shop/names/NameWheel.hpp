#pragma once

#include "platform/display/Container.hpp"
#include "platform/text/TextField.hpp"
#include "screens/shop/names/NameWheelRun.hpp"
#include "widgets/buttons/ButtonGroup.hpp"

#include <array>
#include <string>
#include <vector>

/// One row of a wheel. It shows a name of any length within the wheel's width.
class NameWheelText final : public Container {
public:
    NameWheelText();

    void setText(const std::string& name);
    /// Puts the row's box at this height in the wheel, at this share of its full size.
    void place(double top, double size);

private:
    TextField& _label;
};

/// A drum of names with the arrows "up" and "down". It starts at a random name.
class NameWheel final : public Container {
public:
    /// There must be at least one name, and for each one the index by which the service knows it.
    NameWheel(ButtonGroup& buttons, std::vector<std::string> names, std::vector<int> indexes);

    const std::string& selectedName() const { return _names.at(static_cast<std::size_t>(_run.position())); }
    int selectedIndex() const { return _indexes.at(static_cast<std::size_t>(_run.position())); }

    void selectRandom();
    /// One frame. Returns true when the wheel has just stopped.
    bool update();

private:
    void addArrow(ButtonGroup& buttons, NameWheelRun::Direction direction);
    void showRows();

    std::vector<std::string> _names;
    std::vector<int> _indexes;
    NameWheelRun _run;
    std::array<NameWheelText*, 7> _rows {};
};
