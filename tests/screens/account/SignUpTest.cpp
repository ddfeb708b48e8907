#include "player/session/LoginInformation.hpp"
#include "screens/RunningGame.hpp"
#include "screens/account/LoginFieldsMobile.hpp"
#include "screens/account/LoginFlow.hpp"
#include "screens/account/SignUpRules.hpp"
#include "support/ScriptedServer.hpp"
#include "support/StandInProcess.hpp"
#include "support/VirtualScreen.hpp"

#include <cstdlib>

namespace {

TEST(SignUp, TheAddressTellsTheDeviceAndThePlatform) {
    EXPECT_EQ(
        signUpAddress("https://a.example/join", "", "Linux (x)_app"),
        "https://a.example/join?deviceId=localTest&platform=Linux%20%28x%29_app");
    EXPECT_EQ(
        signUpAddress("https://a.example/?l=en", "a&b", "p"), "https://a.example/?l=en&deviceId=a%26b&platform=p");
}

TEST(SignUp, OnlyTheMakersOwnSiteIsTrusted) {
    const std::pair<std::string_view, bool> cases[] {
        {"https://maker.example/done?x=1", true},
        {"https://accounts.maker.example/", true},
        {"http://maker.example/", false},
        {"https://notmaker.example/", false},
        {"https://maker.example.evil.example/", false},
        {"https://maker.example@evil.example/", false},
        {"about:blank", false},
        {"", false},
    };
    for (const auto& [location, isTrusted] : cases)
        EXPECT_EQ(isSignUpSite(location, "https://maker.example/join"), isTrusted) << location;
}

TEST(SignUp, OnlyAWellFormedAnswerIsAToken) {
    const auto tokenIn = [](const std::string& tail) {
        const std::string answer = CommunicationStageWebView::answerIn("https://a.example/" + tail).value_or("follow");
        return isSessionToken(answer) ? answer : "refused";
    };
    const std::pair<std::string, std::string> cases[] {
        {"%3CWebViewData%3Emerle%7C1%20%C3%A9%3C/WebViewData%3E", "merle|1 é"},
        {"<WebViewData>a&amp;b</WebViewData>", "a&b"},
        {"terms?save=100%", "follow"},
        {"<WebViewData>null</WebViewData>", "refused"},
        {"<WebViewData></WebViewData>", "refused"},
        {"<WebViewData>x|error=1</WebViewData>", "refused"},
        {"<WebViewData>unclosed", "refused"},
        {"<WebViewData>%E0%A4</WebViewData>", "refused"},
        {"<WebViewData>" + std::string(20'000, 'a') + "</WebViewData>", "refused"},
    };
    for (const auto& [tail, expected] : cases) EXPECT_EQ(tokenIn(tail), expected) << tail.substr(0, 60);
}

TEST(SignUp, APageThatStaysSilentTimesOutOnce) {
    unsetenv("DISPLAY");
    Device device(Device::quiet());
    CommunicationStageWebView view;
    std::vector<std::string> answers;
    const Listening listening = view.on(
        StageWebViewDataEvent::DATA_RECEIVED, [&](StageWebViewDataEvent& event) { answers.push_back(event.data); });
    view.executeJavascriptPageCallback("1");
    device.run(4900);
    EXPECT_TRUE(answers.empty());
    device.run(20'000);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_TRUE(answers[0].starts_with("error=408|"));
}

TEST(SignUp, WithoutAWebViewThePlayerIsToldSo) {
    unsetenv("DISPLAY");
    RunningGame game;
    game.open(LOGIN_STATE);
    game.tap("login_registration");
    EXPECT_TRUE(game.says("can't show the sign-up page", "loginMessage"));
    EXPECT_TRUE(game.has("username"));
}

Device::Options inRealTime() {
    Device::Options options = Device::quiet();
    options.clock = std::make_shared<RealClock>();
    return options;
}

TEST(SignUp, InTheRealWebViewItLogsTheNewPlayerIn) {
    const VirtualScreen screen;
    const StandInProcess service;
    RunningGame game(inRealTime(), {.serviceAddress = service.address});
    if (!screen.isRunning() || !WebView::isSupported()) GTEST_SKIP() << "web pages need WebKit and Xvfb here";
    LoginInformation& login = LoginInformation::getInstance();
    login.setUserName("somebodyElse");

    std::string outcome;
    LoginFieldsMobile fields;
    LoginFlow flow(
        fields, LoginFlow::Username::Free,
        {
            .showWaiting = [](std::string_view) {},
            .showForm = [&](const std::string& message) { outcome = "form " + message; },
            .loggedIn = [&] { outcome = "logged in"; },
            .unreachable = [&] { outcome = "unreachable"; },
            .failed = [&](const ServiceError& error) { outcome = error.message; },
        });
    const auto runOnPage = [&](const std::string& script, const std::string& nextTitle) {
        WebView& page = flow.signUpForm()->webView()->page();
        bool hasLoaded = false;
        const Listening loading = page.on(EventType::COMPLETE, [&] { hasLoaded = true; });
        page.runScript(script);
        EXPECT_TRUE(game.runUntil([&] { return hasLoaded && page.title() == nextTitle; })) << page.title();
    };
    const auto openPage = [&] {
        flow.signUp();
        runOnPage("", "Join the kitchen");
    };
    const auto closePage = [&] {
        outcome.clear();
        game.tap("registration_close");
        game.runUntil([&] { return !outcome.empty(); });
        EXPECT_FALSE(game.has("registration_close"));
        return outcome;
    };

    std::string& address = ProjectSettings::getInstance().mobileRegistrationURL;
    const std::string realAddress = std::exchange(address, ScriptedServer().address("/")); // It has gone already.
    flow.signUp();
    runOnPage("", "Not loaded");
    EXPECT_EQ(closePage(), "form ");
    address = realAddress;

    openPage();
    EXPECT_EQ(closePage(), "form ") << "closed without signing up";

    ScriptedServer foreign;
    foreign.answer(
        "/", {"<title>Lure</title><input id='token' value='thief|1'>", 200, {{"Content-Type", "text/html"}}});
    openPage();
    runOnPage("location.href = '" + replaceAll(foreign.address("/"), "127.0.0.1", "localhost") + "'", "Lure");
    EXPECT_EQ(closePage(), "form ") << "another host's token is not even tried";

    openPage();
    runOnPage(
        "const form = document.forms[0];"
        "form.username.value = 'merle'; form.password.value = 'crumbs1'; form.submit();",
        "Welcome, merle!");
    EXPECT_EQ(closePage(), "logged in");
    EXPECT_TRUE(login.loggedIn());
    EXPECT_EQ(login.storedUsername(), "merle");
}

} // namespace
