#include "framework/GameStateManager.hpp"

#include "base/ErrorReporter.hpp"
#include "base/ErrorTrap.hpp"
#include "framework/GameStateEvent.hpp"
#include "framework/SharedObjectManager.hpp"
#include "platform/device/Device.hpp"

#include <utility>

namespace {

constexpr std::string_view STORED_STATE = "storedState";
constexpr std::string_view STATE_NAME = "stateName";

[[noreturn]] void fail(const std::string& message) {
    ErrorReporter::getInstance().reportError("GameStateManager." + message);
}

/// Brings the overlay to the front when the other one would cover it.
void bringForward(AbstractGameState& overlay, AbstractGameState& other) {
    Container* parent = overlay.parent();
    if (!parent || parent != other.parent()) return;
    const int below = parent->indexOf(overlay);
    const int above = parent->indexOf(other);
    if (below >= above) return;
    const std::shared_ptr<DisplayObject> first = parent->childAt(below);
    const std::shared_ptr<DisplayObject> second = parent->childAt(above);
    parent->addChildAt(first, above);
    parent->addChildAt(second, below);
}

} // namespace

GameStateManager& GameStateManager::getInstance() {
    static auto& instance = *new GameStateManager;
    return instance;
}

void GameStateManager::addState(std::shared_ptr<AbstractGameState> state) {
    const auto [place, isNew] = _allGameStates.emplace(state->stateName(), state);
    if (!isNew && place->second != state)
        fail("isDuplicate: stateName -" + state->stateName() + " is already in use with another GameState object.");
}

void GameStateManager::removeState(AbstractGameState& state) {
    const auto place = _allGameStates.find(state.stateName());
    if (place == _allGameStates.end()) fail("removeState: unable to remove a state that hasn't been added yet.");
    const std::shared_ptr<AbstractGameState> kept = place->second;
    stopListening(state);
    state.removeFromParent();
    _allGameStates.erase(place);
}

void GameStateManager::addUpdater(std::shared_ptr<IUpdater> updater) {
    _allUpdaters.push_back(std::move(updater));
}

void GameStateManager::setStage(Stage& stage) {
    _stage = &stage;
    stage.setFrameRate(_currentFrameRate);
    stop();
    restart();
}

void GameStateManager::initializeState(std::string_view name, std::string_view init, bool quick) {
    if (!_stage) fail("initializeState: can not initialize state until GameStateManager.stage is set.");
    const std::shared_ptr<AbstractGameState> state = find(name);
    const bool isFirst = !_currentState;
    if (!isFirst && !_currentState->isOverlay()) _previousState = _currentState;
    makeCurrent(state);
    if (isFirst) restart();
    state->display(init, quick);
    applyFrameRate();
}

void GameStateManager::overlay(std::string_view name, std::string_view init, bool quick) {
    const std::shared_ptr<AbstractGameState> state = find(name);
    if (!state->isOverlay()) fail("overlay: can not overlay a game state whose isOverlay property is false");
    if (_currentState) {
        if (!_currentState->isOverlay()) {
            stopListening(*_currentState);
            _currentState->pause(true);
        }
        bringForward(*state, *_currentState);
    }
    initializeState(name, init, quick);
}

void GameStateManager::goToPreviousState(std::string_view init, bool quick) {
    std::shared_ptr<AbstractGameState> state = _previousState;
    std::string ownInit(init);
    if (_tempPreviousState) {
        state = std::exchange(_tempPreviousState, nullptr);
        if (!_initReturnState.empty()) ownInit = std::exchange(_initReturnState, {});
    }
    if (!state) fail("goToPreviousState: there was no state before this one.");
    if (!state->paused()) {
        initializeState(state->stateName(), ownInit, quick);
        return;
    }
    stopListening(*_currentState);
    makeCurrent(state);
    state->pause(false, ownInit);
}

void GameStateManager::closeOverlay(std::string_view init, bool quick) {
    if (!_currentState || !_currentState->isOverlay()) return;
    stopListening(*_currentState);
    _tempPreviousState = nullptr;
    _initReturnState.clear();
    goToPreviousState(init, quick);
}

void GameStateManager::registerOverlayAsPreviousState(AbstractGameState& state, std::string_view init) {
    if (!state.isOverlay()) return;
    _tempPreviousState = find(state.stateName());
    _initReturnState = init;
}

std::string GameStateManager::previousStateName() const {
    return _previousState ? _previousState->stateName() : "";
}

void GameStateManager::resize(int pixelWidth, int pixelHeight) {
    for (const auto& [name, state] : _allGameStates) state->resize(pixelWidth, pixelHeight);
}

void GameStateManager::stop() {
    _frames.end();
}

void GameStateManager::restart() {
    if (!_stage || !_currentState) return;
    _previousTime = Device::current().frameTime();
    _frames = _stage->on(EventType::FRAME, [this] { tick(); });
}

void GameStateManager::storeState(const AbstractGameState& state) {
    const std::shared_ptr<LocalRecord> record = openRecord(STORED_GAME_STATE);
    if (!record) return;
    XmlNode stored = state.restoreXML();
    if (!stored) return;
    stored.setAttribute(STATE_NAME, state.stateName());
    record->set(STORED_STATE, {std::move(stored)});
    record->flush(); // The record must survive a crash.
}

bool GameStateManager::hasRestoreForState(std::string_view name) const {
    const std::shared_ptr<LocalRecord> record = openRecord(STORED_GAME_STATE);
    const XmlNode* stored = record ? record->get(STORED_STATE).as<XmlNode>() : nullptr;
    return stored && stored->attribute(STATE_NAME) == name;
}

void GameStateManager::restoreState(std::string_view name) {
    if (!hasRestoreForState(name)) return;
    const std::shared_ptr<AbstractGameState> state = find(name);
    const XmlNode stored = *openRecord(STORED_GAME_STATE)->get(STORED_STATE).as<XmlNode>();
    if (_currentState) {
        stopListening(*_currentState);
        if (_currentState->isOverlay() && _previousState) _previousState->clear();
    }
    makeCurrent(state);
    state->restore(stored);
}

void GameStateManager::clearStoredState(std::string_view name) {
    if (hasRestoreForState(name)) SharedObjectManager::getInstance().clearObject(STORED_GAME_STATE);
}

double GameStateManager::frameOffset(double milliseconds, double frameLength) {
    const double offset = milliseconds / frameLength;
    return offset > .95 && offset < 1.05 ? 1 : offset;
}

std::shared_ptr<AbstractGameState> GameStateManager::find(std::string_view name) const {
    const auto place = _allGameStates.find(name);
    if (place == _allGameStates.end())
        fail("initializeState: stateName - \"" + std::string(name) + "\" has not been added to the manager.");
    return place->second;
}

void GameStateManager::listenTo(AbstractGameState& state) {
    Listenings& listenings = _listenings[&state];
    listenings.clear();
    listenings.on(
        state, GameStateEvent::REMOVED, [this, &state](GameStateEvent& event) { handleRemoved(state, event); });
    listenings.on(state, GameStateEvent::TIMER_CHANGE, [this] { applyFrameRate(); });
}

void GameStateManager::stopListening(const AbstractGameState& state) {
    _listenings.erase(&state);
}

void GameStateManager::handleRemoved(AbstractGameState& state, const GameStateEvent& event) {
    stopListening(state);
    if (_currentState->isOverlay() && _previousState && _previousState->paused()) _previousState->remove(true);
    initializeState(event.nextState, event.initState, event.quickDisplay);
}

void GameStateManager::makeCurrent(std::shared_ptr<AbstractGameState> state) {
    _currentState = std::move(state);
    listenTo(*_currentState);
    // An overlay that wanted to come back has done so, or it belonged to the previous screen.
    if (_currentState->isOverlay() && _currentState != _tempPreviousState) return;
    _tempPreviousState = nullptr;
    _initReturnState.clear();
}

void GameStateManager::applyFrameRate() {
    const int wanted = _currentState->frameRate();
    if (wanted == _currentFrameRate) return;
    const bool stoodStill = _currentFrameRate <= 0;
    _currentFrameRate = wanted;
    if (wanted <= 0) {
        stop();
        return;
    }
    _stage->setFrameRate(wanted);
    if (stoodStill) restart();
}

void GameStateManager::tick() {
    const double now = Device::current().frameTime();
    const double offset = frameOffset(now - std::exchange(_previousTime, now), 1000. / _currentFrameRate);
    const std::shared_ptr<AbstractGameState> current = _currentState; // It may go while it is updated.
    // When the screen throws, the dialog must still move.
    ErrorTrap::run("screen", [&] { current->update(offset); });
    for (std::size_t i = _allUpdaters.size(); i-- > 0;) _allUpdaters[i]->update(offset);
}
