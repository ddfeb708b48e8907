#pragma once

#include "screens/common/FadingScreen.hpp"
#include "service/ServiceCall.hpp"

#include <memory>
#include <string>
#include <string_view>
#include <utility>

class Clip;
class Reward;
class TextField;

/// The base of the reward screen's four sub-screens. They come and go without a fade.
class RewardSubState : public FadingScreen {
public:
    /// A payout that is displayed with this makes no call, because restore() follows.
    static constexpr std::string_view FROM_RECORD = "fromRecord";

    /// The player has tapped MAIN MENU or PLAY AGAIN, which lead to the screen of this name.
    virtual void leaveByChoice(std::string_view name) { leaveFor(name); }
    /// Only the payouts have something to store.
    XmlNode restoreXML() const override { return {}; }

protected:
    RewardSubState(std::string_view name, Reward& host);

    Reward& host() const { return _host; }

private:
    Reward& _host;
};

/// The base of the sub-screens' views. It has the two leaving buttons, and makes the pieces that several of them show.
/// Each piece is centred across the screen.
class RewardView : public ScreenView {
public:
    static constexpr double HEADER_TOP = 6;
    /// Where the leaving buttons begin. Everything else stays above.
    static constexpr double BUTTONS_TOP = 393;
    static constexpr double TEXT_LEFT = 50;
    static constexpr double TEXT_WIDTH = 540;

    explicit RewardView(RewardSubState& screen);

    /// "Score: " and the score of the finished map.
    static std::string currentScoreLine();

    DisplayObject& addArt(std::shared_ptr<Clip> art, double top);
    void addHeader(std::shared_ptr<Clip> art) { heading = &addArt(std::move(art), HEADER_TOP); }
    TextField& addScoreLine(std::string_view line, double top);
    /// Adds the header "Congratulations!" and the score between two cheering children. Returns where they end.
    double addCongratulations(std::string_view scoreLine);
    TextField& addMessage(std::string_view text, double top);

    /// A failure without a handler of its own leads to the error screen.
    ServiceCall call;
};
