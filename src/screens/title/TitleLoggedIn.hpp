#pragma once

#include "screens/title/TitleVariant.hpp"

class SchoolBox;

/// The title of a player who is logged in: play and log out, between the selected character and the selected pet.
class TitleLoggedIn : public TitleVariant {
public:
    explicit TitleLoggedIn(Title& title);

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void resumed(std::string_view init) override;

    IButton& addButtonUnder(const SchoolBox& box, std::string_view id, std::string_view overlay);
    void addShopButton();
    void showSelection();
    void logOut();
};
