#pragma once

#include "framework/GameStateEvent.hpp"
#include "screens/common/FadingScreen.hpp"

#include <map>
#include <memory>
#include <string>
#include <string_view>

/// A full screen whose content comes from sub-screens that take turns: the title, the game and the rewards.
///
/// The host adds its sub-screens in build() and drops them when it is cleared. The active one is updated, paused and
/// resumed with the host. It ends by leaving for a name, and the host then decides what that name means.
class HostScreen : public FadingScreen {
public:
    void pause(bool pause = true, std::string_view init = {}) override;
    void clear() override;
    void resize(int pixelWidth, int pixelHeight) override;
    std::string subStateName() const override;

protected:
    using FadingScreen::FadingScreen;

    /// Makes a sub-screen, hidden, as a child of the layer, and registers it under its state name.
    template <class SubScreen, class... Arguments> SubScreen& addSubScreen(Container& layer, Arguments&&... arguments) {
        auto made = std::make_shared<SubScreen>(std::forward<Arguments>(arguments)...);
        layer.addChild(made);
        _subScreens.insert_or_assign(made->stateName(), made);
        return *made;
    }
    bool hasSubScreen(std::string_view name) const { return _subScreens.contains(name); }
    /// Null between two sub-screens.
    FadingScreen* activeSubScreen() const { return _active.get(); }

    /// Displays the sub-screen, in place of the active one if there is one. An unknown name is a bug, and throws.
    void activate(std::string_view name, std::string_view init = {}, bool quick = false);
    /// Clears the active sub-screen at once, without a hand-over.
    void dismissSubScreen();

    /// The active sub-screen has left. By default the named sub-screen follows, or the host leaves for that name.
    virtual void subScreenLeft(const GameStateEvent& handOver);

    /// Updates the active sub-screen. An override calls this too.
    void step(double offset) override;
    void handOver(const std::string& name, const std::string& init, bool quick) override;

private:
    std::map<std::string, std::shared_ptr<FadingScreen>, std::less<>> _subScreens;
    std::shared_ptr<FadingScreen> _active;
    Listening _handOver;
};
