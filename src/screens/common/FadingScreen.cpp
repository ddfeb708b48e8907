/*
 * Runs a screen's life from display() to the hand-over to the next screen, in the stages Hidden,
 * Entering, Open and Leaving. display() waits for fresh account data, has the view built and
 * starts the way in; update() then drives the fades, the buttons and the screen's own step().
 * leaveFor() notes the target and begins the way out, and finishLeaving() clears the screen before
 * it tells anyone. Each showing has its own _view, so a changed pointer means that the showing has
 * ended.
 */
#include "screens/common/FadingScreen.hpp"

#include "base/Memory.hpp"
#include "base/PlayArea.hpp"
#include "drawing/IRedrawable.hpp"
#include "framework/GameStateEvent.hpp"
#include "framework/GameStateManager.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"

#include <stdexcept>
#include <utility>

namespace {

/// The last screen's pictures outlive the hand-over: its running update() and the painter's last frame hold them.
constexpr double MEMORY_RETURN_DELAY = 100; // Milliseconds.

/// Sub-screens leave this to their host, because they may open in the middle of play.
void returnMemoryOfLastScreen(const FadingScreen& screen, ScreenView* view) {
    if (view && GameStateManager::getInstance().currentState() == &screen)
        view->after(MEMORY_RETURN_DELAY, returnFreedMemory);
}

} // namespace

FadingScreen::FadingScreen(std::string_view name, ScreenTraits traits) : _traits(traits) {
    _stateName = name;
    _isOverlay = traits.isOverlay;
    _frameRate = ProjectSettings::defaultFrameRate();
    setVisible(false);
}

void FadingScreen::display(std::string_view init, bool quick) {
    // Ends a showing that is still under way, so that the same object can be displayed again.
    clear();
    isDisplayed = true;
    _nextState.clear();
    _nextInit.clear();
    _drawnScale = drawingScale();
    setStage(Stage::Entering);
    setVisible(true);
    watchSession();
    // The init text is copied, because begin() may run long after the caller's text is gone.
    whenAccountIsFresh([this, init = std::string(init), quick] { begin(init, quick); });
}

// Runs next at once if the account data is fresh, otherwise after a refresh under a cover. When
// the refresh fails, a screen that spends goes to the error screen, while others carry on with the
// old data.
void FadingScreen::whenAccountIsFresh(std::function<void()> next) {
    AccountSync& account = AccountSync::getInstance();
    if (!account.isOutdated(_traits.accountParts)) {
        next();
        return;
    }
    _waitingCover = std::make_shared<WaitingCover>("Checking Your Account...");
    addChild(_waitingCover);
    if (_view) _view->buttons.setEnabled(false);
    const auto goOn = [this, &account, waiting = std::weak_ptr(_waitingCover), next = std::move(next)] {
        // The cover stands for this one wait. If the screen has left or been cleared since,
        // endWaiting() has dropped the cover and the late answer is ignored.
        if (waiting.expired()) return;
        endWaiting();
        if (_traits.accountUse == AccountUse::Spend && account.isOutdated(_traits.accountParts)) {
            leaveInDoubt();
        } else {
            next();
        }
    };
    account.refresh(_traits.accountParts, _traits.accountUse, goOn);
}

void FadingScreen::leaveInDoubt() {
    ErrorTracker& error = ErrorTracker::getInstance();
    // By its code alone, a failure in transport would log the player out and offer no other try.
    error.overrideErrorHandling = ErrorCodes::isTransportError(error.errorCode());
    error.forceToTitleScreen = false;
    // No error is set here, unlike in leaveWithError(): the tracker already holds the one whose
    // code was read above.
    leaveForErrorScreen();
}

void FadingScreen::endWaiting() {
    if (!_waitingCover) return;
    _waitingCover->removeFromParent();
    _waitingCover = nullptr;
    // The screen may have been paused or begun to leave during the wait, so takesInput() decides
    // afresh.
    if (_view) _view->buttons.setEnabled(takesInput());
}

void FadingScreen::begin(std::string_view init, bool quick) {
    build(init);
    // build() may already have called leaveFor(), as Login does when the version is out of date.
    // The way in must not start then.
    if (_stage != Stage::Entering) return;
    if (quick || _traits.in == Fade::None) {
        open();
    } else {
        beginWayIn();
    }
}

void FadingScreen::open() {
    _fader = Fader(GAME_MODE_FADE_TARGET);
    _cover->removeFromParent();
    setStage(Stage::Open);
    returnMemoryOfLastScreen(*this, _view.get());
    // Comes last, because the hook may leave at once and so change the stage set above.
    opened();
}

void FadingScreen::update(double offset) {
    // During the wait nothing else moves: no fade, no buttons and no step().
    if (_waitingCover) {
        _waitingCover->update();
        return;
    }
    // Any hook may end this showing, or even begin the next one. The rest of the frame is then skipped.
    const std::shared_ptr<ScreenView> view = _view;
    // Without a view the screen was told to leave before it was built, so there is no way out to
    // play.
    if (!view) {
        if (_stage == Stage::Leaving && !_paused) finishLeaving();
        return;
    }
    if (_stage == Stage::Entering && stepWayIn(offset)) open();
    // The local copy keeps the old view alive through the frame, so a new view can't turn up at
    // the same address and pass for it.
    if (_view != view || _paused) return;
    view->buttons.update(offset);
    if (_view != view || _paused) return;
    step(offset);
    if (_view != view || _paused) return;
    if (_stage == Stage::Leaving && (readyToExit || stepWayOut(offset))) finishLeaving();
}

void FadingScreen::pause(bool pause, std::string_view init) {
    _paused = pause;
    if (_view) _view->buttons.setEnabled(takesInput());
    if (_view && _view->heading) _view->heading->setVisible(!pause);
    // A screen that still waits for the account is built or resumed at the end of that.
    if (pause || !isShown() || isLeaving() || _waitingCover) return;
    // Another screen may have registered for the session's end during the pause, so this one
    // registers again.
    watchSession();
    returnMemoryOfLastScreen(*this, _view.get());
    whenAccountIsFresh([this, init = std::string(init)] { resumed(init); });
}

void FadingScreen::remove(bool quick) {
    // A paused screen is only cleared. It plays no way out and names no next screen.
    if (_paused) {
        clear();
        return;
    }
    leaveFor(std::string(_nextState), std::string(_nextInit));
    // The leaving() hook may already have ended the showing. The flag must then stay off, or it
    // would cut short the way out of the next one.
    readyToExit = quick && isShown();
}

void FadingScreen::clear() {
    if (!isShown()) return;
    endWaiting();
    setStage(Stage::Hidden);
    if (_view) {
        _view->stop();
        // Called while _view is still set, so the screen can reach its view one last time.
        released();
    }
    removeChildren();
    _view = nullptr;
    isDisplayed = false;
    readyToExit = false;
    _paused = false;
    _fader = Fader();
    // A way out by opacity ends with the screen transparent, and a next showing without a fade
    // would stay so.
    setAlpha(1);
    setVisible(false);
}

void FadingScreen::resize(int, int) {
    // The sizes passed in don't matter. Only a changed scale makes the pictures need drawing
    // again.
    if (!isShown() || _drawnScale == drawingScale()) return;
    _drawnScale = drawingScale();
    redrawAll(*this);
}

void FadingScreen::handleGameSessionExpired(int code, const std::string& message) {
    if (isShown()) leaveWithError(code, message);
}

void FadingScreen::leaveFor(std::string_view name, std::string_view init) {
    // The first target wins, except that an error may still replace it. After leaveFor("A"), a
    // call for "B" is ignored, while one for ERROR_STATE changes the target without starting the
    // way out again.
    if (!isShown() || (isLeaving() && name != ERROR_STATE)) return;
    _nextState = name;
    _nextInit = init;
    if (isLeaving()) return;
    endWaiting();
    setStage(Stage::Leaving);
    // A screen that is not built yet has nothing to take down. The next frame hands over.
    if (!_view) return;
    _view->stop();
    leaving();
    beginWayOut();
}

// Skips both the leaving() hook and the way out, and replaces a target noted earlier.
void FadingScreen::leaveNowFor(std::string_view name, std::string_view init, bool quick) {
    if (!isShown()) return;
    _nextState = name;
    _nextInit = init;
    finishLeaving(quick);
}

void FadingScreen::leaveForErrorScreen() {
    leaveFor(ERROR_STATE);
}

void FadingScreen::leaveWithError(int code, std::string_view message) {
    // Stored first, because an override of leaveForErrorScreen() may read it back, as Login does.
    ErrorTracker::getInstance().setError(code, message);
    leaveForErrorScreen();
}

std::function<void(int, std::string_view)> FadingScreen::errorScreen() {
    // The function holds a plain pointer to this screen, so it must not be called once the screen
    // is gone.
    return [this](int code, std::string_view message) { leaveWithError(code, message); };
}

void FadingScreen::finishLeaving(bool quick) {
    // Whoever is told may drop this screen, or show it again.
    const std::shared_ptr<EventSource> keptAlive = weak_from_this().lock();
    // Copies, because the hand-over may display this same screen again, and display() empties both
    // members.
    const std::string name = _nextState;
    const std::string init = _nextInit;
    // Must come before the hand-over, or it would wipe a showing that the hand-over has just
    // begun.
    clear();
    handOver(name, init, quick);
}

void FadingScreen::handOver(const std::string& name, const std::string& init, bool quick) {
    GameStateManager& manager = GameStateManager::getInstance();
    // The two special names count only for overlays. An overlay whose target is a full screen ends
    // in the last branch, like any other screen, and leaves the change to whoever hears REMOVED.
    if (_isOverlay && name == PREVIOUS_SCREEN) {
        manager.goToPreviousState(init, quick);
    } else if (_isOverlay && name == CLOSE_OVERLAY) {
        manager.closeOverlay(init, quick);
    } else if (_isOverlay && manager.isOverlay(name)) {
        manager.overlay(name, init, quick);
    } else {
        send(GameStateEvent(GameStateEvent::REMOVED, name, init, quick));
    }
}

void FadingScreen::beginWayIn() {
    // Applies level 0 at once, so that the new view isn't seen in full before the first step of
    // the fade.
    showFade(_traits.in, 0);
}

bool FadingScreen::stepWayIn(double offset) {
    showFade(_traits.in, _fader.fadeIn(offset));
    return _fader.isIn();
}

void FadingScreen::beginWayOut() {}

bool FadingScreen::stepWayOut(double offset) {
    if (_traits.out == Fade::None) return true;
    showFade(_traits.out, _fader.fadeOut(offset));
    return _fader.isOut();
}

void FadingScreen::showFade(Fade fade, double level) {
    if (fade == Fade::Opacity) {
        setAlpha(level);
        return;
    }
    // The cover works the other way round from opacity: at level 0.25 it is still 0.75 opaque. It
    // is added only when needed, and so lies over the view.
    _cover->setAlpha(1 - level);
    if (!_cover->parent()) addChild(_cover);
}

void FadingScreen::showView(std::shared_ptr<ScreenView> view) {
    // update() tells showings apart by their view, so a view may not be swapped within one
    // showing.
    if (_view) throw std::logic_error(_stateName + " has a view already");
    _view = std::move(view);
    _view->buttons.setEnabled(takesInput());
    addChild(_view);
}

ScreenView& FadingScreen::currentView() const {
    if (!_view) throw std::logic_error(_stateName + " has no view now");
    return *_view;
}

void FadingScreen::setStage(Stage stage) {
    _stage = stage;
    if (_view) _view->buttons.setEnabled(takesInput());
}

void FadingScreen::watchSession() {
    // The session timer talks to the screen in front, never to its sub-screens.
    if (GameStateManager::getInstance().currentState() != this) return;
    LoginInformation::getInstance().setSessionTimeoutGameState(*this);
}
