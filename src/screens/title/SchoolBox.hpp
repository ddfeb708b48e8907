#pragma once

#include "platform/display/Container.hpp"
#include "platform/text/TextField.hpp"

#include <memory>
#include <string>
#include <string_view>

class Clip;
struct TextStyle;

/// The base of the framed cards that present somebody of a school of magic. A card is empty until it is selected.
class SchoolBox : public Container {
public:
    bool selected() const { return _face.visible(); }
    /// A selected box shows what has been set. Any other shows only its empty art.
    void setSelected(bool selected);

    /// The box is as large as its frame, whatever is written on it.
    Rect ownBounds() const override { return _emptyArt.ownBounds(); }

protected:
    /// The school's icon is centred on the given point.
    SchoolBox(std::shared_ptr<Clip> emptyArt, std::shared_ptr<Clip> selectedArt, Point iconMiddle);

    /// Holds all that a selected box shows.
    Container& face() const { return _face; }
    /// Shows the name, broken at its first blank.
    void setOwnerName(std::string_view name);
    /// Shows the school's icon, if the game has one, over a faint silhouette, which may be null.
    void setSchool(std::string_view school, std::shared_ptr<Clip> silhouetteArt);
    /// Adds an empty line of small text to the face.
    TextField& addLine();
    /// Centres the text at that height, in letters that are small enough for the frame.
    void writeLine(TextField& line, std::string_view text, double middleY) const;

private:
    TextField& addText(const TextStyle& style);
    void write(TextField& field, std::string_view text, double middleY, double height) const;

    const Point _iconMiddle;
    DisplayObject& _emptyArt;
    Container& _face;
    DisplayObject& _selectedArt;
    Container& _schoolArt;
    TextField& _ownerName;
};
