#pragma once

#include "screens/common/FadingScreen.hpp"

class Title;

/// The base of the title's five variants, with the pieces that several of them show. Each piece goes into the view.
class TitleVariant : public FadingScreen {
protected:
    /// The size of a captioned button.
    struct ButtonSize {
        double width;
        double height;
    };
    static constexpr ButtonSize PLAY_SIZE {180, 74};

    TitleVariant(std::string_view name, Title& title, ScreenTraits traits = {})
        : FadingScreen(name, traits), _title(title) {}

    Title& title() const { return _title; }

    /// Adds a centred button that stays lit after a tap and leads to the map selection.
    IButton& addPlayButton(std::string_view id, ButtonSize size, double top);
    /// Adds a centred button that opens the login.
    IButton& addLoginButton(ButtonSize size, double top);
    /// Adds the round button in the bottom right corner.
    void addHelpButton();

    /// The pieces of the title that a newcomer sees, for a variant to add its own buttons to.
    struct Welcome {
        IButton& login;
        DisplayObject& callout;
    };
    /// Adds the two doodles, a large play button, and a small login button from which the callout hangs.
    Welcome addWelcome(std::shared_ptr<class Clip> calloutArt);

    /// Makes the action of a button that opens an overlay above the title.
    static ButtonGroup::Action opening(std::string_view overlay, std::string_view init = {});

private:
    void addDoodles();

    Title& _title;
};
