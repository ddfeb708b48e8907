#pragma once

#include "framework/AbstractGameState.hpp"
#include "framework/Fader.hpp"
#include "framework/IBrackleGameState.hpp"
#include "player/session/AccountSync.hpp"
#include "screens/common/ScreenView.hpp"
#include "screens/common/WaitingCover.hpp"
#include "widgets/Veil.hpp"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

/// An overlay that leaves for this name goes back to the screen or overlay that it came from.
inline constexpr std::string_view PREVIOUS_SCREEN = "previous";
/// An overlay that leaves for this name goes straight back to the full screen below it.
inline constexpr std::string_view CLOSE_OVERLAY = "close";

/// How a screen comes or goes. A fade takes ten frames.
enum class Fade {
    None,
    /// The screen itself becomes opaque or transparent.
    Opacity,
    /// A black cover lifts from the screen, or falls over it.
    Black,
};

struct ScreenTraits {
    Fade in = Fade::Opacity;
    Fade out = Fade::Opacity;
    bool isOverlay = false;
    /// Each AccountPart that the screen shows or sells. While one of them is in doubt, the screen waits for the service
    /// under a cover before it is built or resumed.
    int accountParts = 0;
    /// When no answer comes, a screen that only shows these parts goes on with the old copy. One on which the player
    /// spends something gives way to the error screen, because the player might pay a second time.
    AccountUse accountUse = AccountUse::Show;
};

/// The base of all screens and sub-screens: their life from display() to the hand-over to the next one.
///
/// A screen overrides build(), in which it calls makeView(), and whichever other hooks it needs. It ends with one of
/// the leave functions. LogoState is the smallest example.
///
///     display: build, way in, opened; step in each frame; leaveFor: leaving, way out, released, hand-over
class FadingScreen : public AbstractGameState, public IBrackleGameState {
public:
    void display(std::string_view init = {}, bool quick = false) override;
    void update(double offset) override;
    void pause(bool pause = true, std::string_view init = {}) override;
    /// Leaves for the screen that was named last. A paused screen is only cleared, and tells nobody.
    void remove(bool quick = false) override;
    void clear() override;
    void reset() override {}
    /// Redraws the view's art and buttons when the drawing scale has changed (see IRedrawable).
    void resize(int pixelWidth, int pixelHeight) override;
    /// Leaves for the error screen. A paused screen does so when it resumes; a hidden one does nothing.
    void handleGameSessionExpired(int code, const std::string& message) override;

    /// Begins the way out. The screen that is named first wins, except that the error screen wins over all others.
    void leaveFor(std::string_view name, std::string_view init = {});
    /// Leaves inside this call, without a way out. The view is gone afterwards, so the caller must return.
    void leaveNowFor(std::string_view name, std::string_view init = {}, bool quick = false);
    /// Leaves for the error screen, which shows what ErrorTracker holds.
    virtual void leaveForErrorScreen();
    /// Records the error in ErrorTracker and leaves for the error screen.
    void leaveWithError(int code, std::string_view message);
    /// Makes a callback that calls leaveWithError(). Give it to the ServiceCall of the screen's view.
    std::function<void(int code, std::string_view message)> errorScreen();

    /// True from display() until the screen has gone.
    bool isShown() const { return _stage != Stage::Hidden; }
    bool isLeaving() const { return _stage == Stage::Leaving; }
    /// True between the way in and the way out, while no overlay lies above. Only then do the view's buttons work.
    bool takesInput() const { return _stage == Stage::Open && !_paused && !_waitingCover; }

protected:
    explicit FadingScreen(std::string_view name, ScreenTraits traits = {});

    /// Makes the view. It may also leave at once.
    virtual void build(std::string_view init) = 0;
    /// The way in has ended.
    virtual void opened() {}
    /// One frame, also during the ways in and out.
    virtual void step([[maybe_unused]] double offset) {}
    /// An overlay has closed, and the screen is in front again. A screen that is leaving is not told.
    virtual void resumed([[maybe_unused]] std::string_view init) {}
    /// The way out begins. The view has been stopped. A screen that leaves before it has a view is not told.
    virtual void leaving() {}
    /// The view is about to be dropped, however the screen ends.
    virtual void released() {}

    /// A screen with a transition of its own overrides these. Each step returns true when the transition is over.
    virtual void beginWayIn();
    virtual bool stepWayIn(double offset);
    virtual void beginWayOut();
    virtual bool stepWayOut(double offset);
    /// Shows the next screen. This one has been cleared by then.
    virtual void handOver(const std::string& name, const std::string& init, bool quick);

    /// Makes the screen's view, which is a View, and shows it.
    template <class View, class... Arguments> View& makeView(Arguments&&... arguments) {
        auto view = std::make_shared<View>(std::forward<Arguments>(arguments)...);
        showView(view);
        return *view;
    }
    /// Whether this showing has its view.
    bool isBuilt() const { return _view != nullptr; }
    /// Calls back at once, unless the service has to be asked for the account first. Leaving or clearing the screen
    /// ends the wait. Before a screen is built or resumed, this happens by itself.
    void whenAccountIsFresh(std::function<void()> next);
    /// The view of this showing. To ask for it before build() has made it, or as another type, is a bug, and throws.
    template <class View = ScreenView> View& viewAs() const { return dynamic_cast<View&>(currentView()); }
    virtual void showView(std::shared_ptr<ScreenView> view);

private:
    enum class Stage { Hidden, Entering, Open, Leaving };

    /// Leaves for the error screen, where the player can try again unless the session has ended.
    void leaveInDoubt();
    void endWaiting();
    void begin(std::string_view init, bool quick);
    ScreenView& currentView() const;
    void setStage(Stage stage);
    void open();
    void finishLeaving(bool quick = false);
    void watchSession();
    void showFade(Fade fade, double level);

    const ScreenTraits _traits;
    Stage _stage = Stage::Hidden;
    std::shared_ptr<ScreenView> _view;
    /// It is null except while the account is asked.
    std::shared_ptr<WaitingCover> _waitingCover;
    const std::shared_ptr<Veil> _cover = std::make_shared<Veil>();
    Fader _fader;
    std::string _nextInit;
    /// The drawing scale at which the view was last drawn.
    double _drawnScale = 0;
};
