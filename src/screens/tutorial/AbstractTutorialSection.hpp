#pragma once

#include "platform/display/Container.hpp"
#include "screens/phase/IGameHost.hpp"
#include "widgets/buttons/ButtonGroup.hpp"

#include <string_view>

/// What the tutorial shows around one of its steps.
struct SectionFraming {
    /// What Quillby says. Without a text his box is hidden.
    std::string_view dialogText {};
    bool gameUIVisible = false;
    bool helpButtonVisible = false;
    /// Whether the map is dimmed.
    bool overlayVisible = true;
    bool panControlsActive = true;
};

/// One step of a tutorial, laid over the live map. It asks for the step after it by sending EVENT_NEXT, and for the one
/// before it by sending EVENT_PREVIOUS. It is cleared inside that call, so nothing may follow the sending.
///
/// A step can be visited any number of times: display(), restoreToInitialState() if the player has come back, one
/// update() a frame, clear(). Between two visits it keeps only what it needs to undo the player's work.
class AbstractTutorialSection : public Container {
public:
    const SectionFraming& framing() const { return _framing; }

    /// The section must be on the stage already.
    void display();
    /// Undoes what the player did to the game in the last visit.
    virtual void restoreToInitialState() {}
    void update();
    /// Removes everything that the visit has shown, and gives back what it has taken over.
    void clear();

    /// A section is paused while the question about skipping or an overlay covers it. It gets no taps meanwhile.
    bool paused() const { return _paused; }
    void setPaused(bool paused);

protected:
    /// Walkthroughs find the section by its name.
    AbstractTutorialSection(IGameHost& game, std::string_view name, SectionFraming framing);

    virtual void build() = 0;
    /// One frame, also while the section is paused.
    virtual void step() {}
    /// A finger or the mouse was released anywhere on the screen, and the game's own listeners have heard of it. The
    /// point is in the units of the map.
    virtual void tapped([[maybe_unused]] Point tap) {}
    /// The section has been paused or resumed.
    virtual void pauseChanged() {}
    /// The visit ends. The children are still there.
    virtual void released() {}

    /// Adds the button that leads on, in the bottom right corner.
    IButton& addForwardButton(std::string_view id);
    /// Adds the button that leads back, left of the forward button if there is one.
    IButton& addBackButton(const IButton* forward = nullptr);
    /// While the menus are locked, no tap opens one. clear() unlocks them.
    void lockMenus();
    /// The player has done what was asked. For the rest of the visit, taps and the section's buttons do nothing.
    void conclude();
    bool isConcluded() const { return _isConcluded; }
    bool takesInput() const { return !_paused && !_isConcluded; }

    IGameHost& _game;

private:
    IButton& addButton(std::string_view id, EventKind<Event> event);

    const SectionFraming _framing;
    ButtonGroup _buttons;
    Listening _releases;
    bool _paused = false;
    bool _isConcluded = false;
};
