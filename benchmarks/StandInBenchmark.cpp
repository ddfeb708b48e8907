#include "Figure.hpp"

#include "base/Clock.hpp"
#include "base/Random.hpp"
#include "base/TemporaryFolder.hpp"
#include "base/Xml.hpp"
#include "stand_in/StandIn.hpp"

namespace {

XmlNode call(standin::StandIn& standIn, const std::string& name, standin::Fields form, const XmlNode& login) {
    // The form is a copy, so these fields do not pile up in the caller's form, which is sent fifty
    // times.
    form.insert(form.end(), {{"minigameId", "Munchwall"}, {"platform", "benchmark"}, {"udid", ""}});
    // The login itself passes an empty node, as there is no session yet; later calls pass the
    // login's answer.
    const standin::Fields cookie {{"cookie", "JSESSIONID=" + login.child("SessionId").text()}};
    const std::string path = "/rest/external/minigame/MinigameClientService/" + name;
    XmlNode answer = readXml(standIn.answer({path, true, form, cookie}).body);
    // A refusal throws, so that a quick error never passes for a quick answer.
    if (answer.child("Status").child("Code").text() != "0") throw std::runtime_error(name + " was refused");
    return answer;
}

} // namespace

/// The stand-in without HTTP: its first start, which hashes a password, its longest answer, and a call that is saved.
int main(int argc, char** argv) {
    if (!isWanted(argc, argv, "stand-in")) return 0;
    const RealClock clock;
    Random random(1);
    const double start = bestOf(3, [&] {
        // A new folder in every run makes each start a first one.
        const TemporaryFolder home;
        const standin::StandIn standIn(clock, random, {.home = home.path()});
    });

    const TemporaryFolder home;
    standin::StandIn standIn(clock, random, {.home = home.path()});
    const XmlNode login = call(standIn, "loginMinigame", {{"username", "demo"}, {"password", "biscuits"}}, {});
    const standin::Fields form {
        {"csid", login.child("CSID").text()},
        {"charId", login.child("LastCharId").text()},
        {"storeId", "SAT_MW_CROWNSHOP"},
        {"mapId", "MAP-QA-001"},
    };
    // Reading the answer as XML is part of the time, since call does both.
    const double reading = bestOf(50, [&] { call(standIn, "getCrownShopItems", form, login); });
    const double writing = bestOf(50, [&] { call(standIn, "startMinigame", form, login); });

    // There is no outside yardstick, so the goal in milliseconds stands in its place.
    printFigure("stand-in-start", start, 1000, "one thread");
    printFigure("stand-in-read", reading, 5, "one thread");
    printFigure("stand-in-write", writing, 5, "one thread");
}
