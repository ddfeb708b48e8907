/*
 * Feeds answers to the service's receivers, the shop catalogue and the login sequence, and checks
 * which outcome is reported and which shared state changes. An answer is either passed straight to
 * responseComplete() or delivered by the fake network to a request made before. Login, pet, snack
 * and settings data live in singletons, so tests log in or reset them before they judge a change.
 * The last test runs on samples instead and must leave the network unused.
 */
#include "service/ServiceTest.hpp"

#include "base/Strings.hpp"
#include "downloads/SnackArtLoader.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/items/AvailableItemInformation.hpp"
#include "player/items/AvailableSnackInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/catalogue/CrownShopInventoryReceiver.hpp"
#include "service/catalogue/CrownShopManager.hpp"
#include "service/receivers/Receivers.hpp"
#include "service/receivers/SystemInfoReceiver.hpp"
#include "service/sequences/LoginHandler.hpp"
#include "service/sequences/StartupServerCalls.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ItemCodes.hpp"
#include "widgets/buttons/ButtonDescriptorLibrary.hpp"

using namespace BrackleRequester;

namespace {

template <class Receiver> std::shared_ptr<BrackleReceiver> make() {
    return std::make_shared<Receiver>();
}

using Receivers = ServiceTest;
using TestMode = ServiceTestBase;

const std::string PAGE = "<html><body>Back soon</body></html>";

struct Catalogue : ServiceTest {
    // One order value serves as the place among the featured products and as the place on the tab.
    // The price is text, so that a product can also have one that is not a number.
    static std::string product(
        const std::string& sku, int order, const std::string& price, const std::string& more = "") {
        return "<Item><Sku>" + sku + "</Sku><SalePriceCrowns>" + price + "</SalePriceCrowns><FeaturedOrder>"
            + toText(order) + "</FeaturedOrder><SalesTypeOrder>" + toText(order) + "</SalesTypeOrder>" + more
            + "<BasePriceCrowns>250</BasePriceCrowns><SalesType>PET</SalesType><IsFeatured>true</IsFeatured></Item>";
    }
    static Names skus(const CrownShopManager::Products& products) {
        Names names;
        for (const CrownShopItemData& each : products) names.push_back(each.sku);
        return names;
    }
    // Status 999 still counts as success for the shop, while 1000 is a refusal.
    void load(const std::string& products) {
        shop.loadInventory("S");
        network->answer(answerWith(999, products));
    }

    CrownShopManager& shop = CrownShopManager::getInstance();
};

} // namespace

TEST_F(Receivers, EachJudgesByItsOwnRule) {
    const std::string answers[] {
        "",
        "<Response><Status><Co",
        "FAIL=gone=more",
        PAGE,
        answerWith(999),
        answerWith(1000),
        answerWith(0, "<CSID>other</CSID>"),
        answerWith(0, "<CSID>csid-1</CSID><MinimumVersion>9.0.0</MinimumVersion>"),
    };
    // For each answer: "ok", or the event's code, followed by the recorded code when there is one.
    const std::string common = "-1/5200 -1/5200 -1/5302 -1/5200 ok 1000/1000 0/5300 ok";
    // Differs from common only at the seventh answer: a foreign CSID is accepted here, where
    // common reports code 0 and records 5300.
    const std::string anySession = "-1/5200 -1/5200 -1/5302 -1/5200 ok 1000/1000 ok ok";
    // The minimum version of 9.0.0 in the last answer stops only StartMinigameReceiver and
    // LoginReceiver, both with 2002 recorded. StartMinigameForCodesReceiver takes even status 1000
    // as success.
    const std::pair<std::shared_ptr<BrackleReceiver>, std::string> rules[] {
        {make<PetListReceiver>(), common},
        {make<BuySnackReceiver>(), common},
        {make<UseSnackReceiver>(), common},
        {make<BuyCrownShopItemReceiver>(), common},
        {make<BuyEnergyReceiver>(), common},
        {make<PetTrainingRewardsReceiver>(), common},
        {make<CrownsPricesReceiver>(), "ok -1/5200 -1/5302 -1/5200 ok 1000/1000 0/5300 ok"},
        {make<StartMinigameReceiver>(), "-1/5200 -1/5200 -1/5302 -1/5200 ok 1000/1000 0/5300 0/2002"},
        {make<HighScoreCheckReceiver>(), anySession},
        {make<ConsumeInventoryItemReceiver>(), anySession},
        {make<UpdateCharacterReceiver>(), anySession},
        {make<MapsCompletedReceiver>(), "-1/5200 -1/5200 -1/5302 -1/5200 ok 1000 ok ok"},
        {make<StartMinigameForCodesReceiver>(), "-1/5200 -1/5200 -1/5302 -1/5200 ok ok ok ok"},
        {make<LoginReceiver>(), "5200/5200 5200/5200 5200/5200 5200/5200 5200/5200 1000 5200/5200 2002/2002"},
        {make<ValidLoginReceiver>(), "ok -1/5200 -1/5300 ok ok 1000/1000 ok ok"},
        {make<SystemInfoReceiver>(), "ok -1/5200 -1/5200 -1/5200 ok 1000/1000 ok ok"},
        {make<PetNamesReceiver>(), "ok -1/5200 -1/5200 -1/5200 ok 1000/1000 ok ok"},
        {make<FirstRunReceiver>(), "ok -1 -1 -1 ok 1000 ok ok"},
        {make<IsContractValidReceiver>(), "ok -1 -1 -1 999 1000 ok ok"},
        {make<CrownShopInventoryReceiver>(), "-1 -1 -1 -1 ok 1000 ok ok"},
    };
    ErrorTracker& tracker = ErrorTracker::getInstance();
    for (const auto& [receiver, expected] : rules) {
        watch(*receiver);
        std::string seen;
        for (const std::string& answer : answers) {
            // A fresh login for each answer restores the three shields and the map A, which the
            // checks below expect to survive a failure.
            logIn();
            outcomes.clear();
            // The 1 is a marker: if it is still there afterwards, the receiver has recorded
            // nothing and the part after the slash is left out.
            tracker.setError(1, "");
            receiver->responseComplete(answer);
            ASSERT_EQ(outcomes.size(), 1U) << answer;
            seen += (seen.empty() ? "" : " ") + (outcomes[0] == "complete" ? "ok" : outcomes[0]);
            if (tracker.errorCode() != 1) seen += "/" + toText(tracker.errorCode());
            // The message is the part between the first and the second =, so "FAIL=gone=more"
            // gives "gone".
            if (tracker.errorCode() == 5302) {
                EXPECT_EQ(tracker.errorMessage(), "gone");
            }
            if (outcomes[0] != "complete") {
                EXPECT_EQ(login().getInventoryItemCount("SHIELD"), 3) << answer;
                EXPECT_EQ(login().mapsCompleted(), Names {"A"}) << answer;
            }
        }
        EXPECT_EQ(seen, expected) << typeid(*receiver.get()).name();
    }
}

TEST_F(Receivers, EachFillsWhatItsCallIsAbout) {
    const std::string everything = answerWith(0, R"(<CSID>csid-1</CSID><CurrentGameId>game-2</CurrentGameId>
        <Inventory><Crowns>1</Crowns></Inventory><CharacterData><Energy>9</Energy></CharacterData>
        <PetData><PetId>p1</PetId><PetLevel>2</PetLevel><Exp>8</Exp><MapScores>id=A|score=30</MapScores></PetData>
        <EquippedPetId>p1</EquippedPetId>
        <SnackData><TemplateId>7</TemplateId></SnackData><Item><TemplateId>5</TemplateId></Item>
        <MapsCompleted>B</MapsCompleted>)");
    logIn();
    // Each row lists what the receiver must change, in the order of the conditions below and with
    // a blank after each name. Everything else in the answer has to be ignored, so
    // HighScoreCheckReceiver with its empty entry may change none of it.
    const std::pair<std::shared_ptr<BrackleReceiver>, std::string> fills[] {
        {make<PetListReceiver>(), "crowns energy pet list scores equipped "},
        {make<UpdateCharacterReceiver>(), "crowns energy items "},
        {make<StartMinigameReceiver>(), "crowns energy pet equipped "},
        {make<StartMinigameForCodesReceiver>(), "game "},
        {make<PetTrainingRewardsReceiver>(), "crowns energy pet equipped snacks "},
        {make<HighScoreCheckReceiver>(), ""},
        {make<BuySnackReceiver>(), "crowns energy snacks "},
        {make<UseSnackReceiver>(), "crowns energy pet fed "},
        {make<BuyCrownShopItemReceiver>(), "crowns energy items list "},
        {make<BuyEnergyReceiver>(), "crowns energy "},
        {make<ConsumeInventoryItemReceiver>(), "items "},
        {make<CrownsPricesReceiver>(), "prices "},
        {make<MapsCompletedReceiver>(), "maps "},
    };
    SelectedPetInformation& pet = SelectedPetInformation::getInstance();
    AvailableSnackInformation& snacks = AvailableSnackInformation::getInstance();
    for (const auto& [receiver, expected] : fills) {
        // The login and the resets restore the values that the conditions compare with, so that a
        // change made by one receiver is not credited to the next.
        logIn();
        pet.equippedPetId = "before";
        snacks.clearSnacks();
        AvailableItemInformation::getInstance().clearItems();
        receiver->responseComplete(everything);

        // Some conditions look at a side effect. The answer's inventory holds no items, so
        // applying it empties the stock from the login, and its single pet replaces the two that
        // the login left.
        const std::pair<bool, std::string> changes[] {
            {login().crowns() == 1, "crowns"},
            {SelectedCharacterInformation::getInstance().energy() == 9, "energy"},
            {login().inventory().empty(), "items"},
            {pet.exp() == 8, "pet"},
            {pet.allPetData().size() != 2, "list"},
            {MapScoreInformation::getInstance().getMapScore("A") == 30, "scores"},
            {pet.equippedPetId != "before", "equipped"},
            {snacks.newSnacks().has_value(), "snacks"},
            {snacks.fedPetSnack, "fed"},
            {login().playForCodesGameId == "game-2", "game"},
            {AvailableItemInformation::getInstance().getItemByTemplateId("5") != nullptr, "prices"},
            {login().mapsCompleted() == Names {"B"}, "maps"},
        };
        std::string seen;
        for (const auto& [hasChanged, name] : changes)
            if (hasChanged) seen += name + " ";
        EXPECT_EQ(seen, expected) << typeid(*receiver.get()).name();
    }
    // The table ends with the maps row, so B is still in place from there.
    MapsCompletedReceiver().responseComplete(answerWith(0));
    EXPECT_EQ(login().mapsCompleted(), Names {"B"}) << "An answer without a list is not an empty list";
}

TEST_F(Receivers, AbsurdAnswersEndInOneOutcomeEvenWhileNothingIsSelected) {
    // The numbers are out of range or no numbers at all: 1e99 crowns, an energy of NaN, and a gain
    // of 2147483647, the largest signed 32-bit value, to which nothing can be added without
    // overflow. The last pet and character have the id 9, which no entry in the answer carries.
    std::string absurd =
        R"(<SessionId>1</SessionId><Inventory><Crowns>1e99</Crowns></Inventory><LastPetId>9</LastPetId><LastCharId>9</LastCharId>
        <CharacterData><Energy>NaN</Energy></CharacterData><AttrGains><Exp>2147483647</Exp></AttrGains>)";
    for (int pet = 0; pet < 10'000; ++pet)
        absurd += "<PetData><PetLevel>0</PetLevel><HatchTime>-1e99</HatchTime></PetData>";
    const std::shared_ptr<BrackleReceiver> receivers[] {
        make<StartMinigameReceiver>(), make<PetTrainingRewardsReceiver>(),
        make<UseSnackReceiver>(),      make<BuyCrownShopItemReceiver>(),
        make<PetListReceiver>(),       make<LoginReceiver>(),
    };
    // Only the session id is set, without a character or a pet. It has to equal the CSID in the
    // answers, or receivers that compare the two would stop there and never reach the absurd
    // values.
    login().setLogin({.clientSessionId = "1"});
    for (const auto& receiver : receivers) {
        watch(*receiver);
        receiver->responseComplete(answerWith(0, "<CSID>1</CSID>" + absurd));
    }
    EXPECT_EQ(outcomes, Names(6, "complete"));
}

TEST_F(Receivers, ALoginNeedsBothIdsOfItsSession) {
    login().updateInventory({{.sku = "BOMB", .quantity = 1}});
    // Renaming the tag takes away one id at a time. The BOMB has to survive, so nothing from the
    // answer may replace the stock before both ids are known to be there.
    for (const std::string id : {"SessionId", "CSID"}) {
        logIn(replaceAll(LOGIN_ANSWER, id, "Ignored"));
        EXPECT_FALSE(login().loggedIn()) << id;
        EXPECT_TRUE(login().hasInventoryItem("BOMB")) << id;
    }
}

TEST_F(Receivers, TheBorrowedPetOfARunningMapOutlastsTheLoginOfAnotherUser) {
    logIn();
    login().logOut();
    SelectedPetInformation& pet = SelectedPetInformation::getInstance();
    // The pet is borrowed between ann's logout and bob's login. That login must not end the loan,
    // yet it has to store bob's own pet, because p1 shows up as soon as the borrowed one is
    // cleared.
    pet.setNonPlayerPet("snortlet");
    logIn(replaceAll(LOGIN_ANSWER, "ann|", "bob|"));
    EXPECT_TRUE(pet.usingNonPlayerPet());
    pet.clearSelectedPet(SelectedPetInformation::ClearArt::Yes);
    EXPECT_EQ(pet.petId(), "p1");
}

TEST_F(Receivers, SnacksAreForgottenWithTheirCharacter) {
    logIn(replaceAll(LOGIN_ANSWER, "<LastCharId>", "<CharacterData><CharId>c2</CharId></CharacterData><LastCharId>"));
    BuySnackReceiver().responseComplete(answerWith(0, "<CSID>csid-1</CSID><SnackData/>"));
    // The order matters: selecting c1, which is already selected, keeps its snacks, while the
    // change to c2 drops them.
    for (const std::string id : {"c1", "c2"}) {
        SelectedCharacterInformation::getInstance().selectCharacterByCharId(id);
        EXPECT_EQ(AvailableSnackInformation::getInstance().newSnacks().has_value(), id == "c1");
    }
}

TEST_F(Receivers, ARewardThatComesWithAnHttpErrorStillCounts) {
    logIn();
    // An error whose body is the expected response is read like a normal answer and completes. The
    // same content inside an html page remains an error with code 2032.
    for (const std::string root : {"GetPetTrainingRewardsResponse", "html"}) {
        makeQuitMapCall(0, "M", call.receiver<PetTrainingRewardsReceiver>(noting()));
        network->fail(EventType::IO_ERROR, "<" + root + "><CSID>csid-1</CSID></" + root + ">");
    }
    EXPECT_EQ(outcomes, (Names {"complete", "io 2032"}));

    SelectedPetInformation::getInstance().equippedPetId = "p1";
    // A refusal with status 4202 clears the equipped pet.
    PetTrainingRewardsReceiver().responseComplete(answerWith(4202));
    EXPECT_EQ(SelectedPetInformation::getInstance().equippedPetId, "");
}

TEST_F(Receivers, PetNamesKeepThePositionsThatTheServiceKnows) {
    // The receiver completes on an empty answer, as its rule above shows, but that does not count
    // as having received the names.
    for (const std::string& answer : {std::string(), answerWith(1000), answerWith(0)}) {
        PetNamesReceiver().responseComplete(answer);
        EXPECT_EQ(ProjectSettings::getInstance().petNamesReceived, answer == answerWith(0)) << answer;
    }
    // List A has three entries and the empty middle one is dropped, so the remaining names keep
    // the positions 0 and 2, not 0 and 1. Two quote marks become a blank name in list A, whereas
    // list C keeps them as they are.
    PetNamesReceiver().responseComplete(answerWith(0, R"(<PetNamesA>Sir,,""</PetNamesA><PetNamesC>,""</PetNamesC>)"));
    const ProjectSettings& settings = ProjectSettings::getInstance();
    EXPECT_EQ(settings.petNamesA, (Names {"Sir", " "}));
    EXPECT_EQ(settings.petIndexesA, (std::vector {0, 2}));
    EXPECT_EQ(settings.petNamesC, Names {R"("")"});
    EXPECT_EQ(settings.petIndexesC, std::vector {1});
}

TEST_F(Receivers, SystemInformationIsAppliedWithCareAndWaitsForItsPackages) {
    const ProjectSettings& settings = ProjectSettings::getInstance();
    // This has to be a copy, because settings refers to the live object that the answer changes.
    const std::string oldLink = settings.downloadGameURL;
    makeGetSystemInfoCall(call.receiver<SystemInfoReceiver>(noting()));
    // Usable and unusable values are mixed. The file: link is ignored in favour of the old one
    // while the https link is taken, U+202E is removed both as an entity and as %u202E, and the
    // unreadable ButtonDef does not stop the rest. The comma after the asset path must not lead to
    // a second download.
    network->answer(answerWith(0, R"(
        <PetTrainingAvailable>1</PetTrainingAvailable><WebCrownShopAvailable>1</WebCrownShopAvailable>
        <DownloadUrl>file:///bin/sh</DownloadUrl><PurchaseCrownsUrl>https://a.example/buy</PurchaseCrownsUrl>
        <PetSnackArtPath>@evil.example/snacks</PetSnackArtPath><AssetPath>/a.svgz,</AssetPath>
        <ButtonDef>%3Cbroken</ButtonDef><CrownShopBuyConfirm>0</CrownShopBuyConfirm>
        <Content><Name>WebCrownShopAvailable</Name><Value>first&#x202E;</Value></Content>
        <Content><Name>GamePurchasingAvailable</Name><Value>second</Value></Content>
        <Content><Name>Unlock Maps Registration Prompt</Name><Value>%3Cb%3E%u202E</Value></Content>)"));
    EXPECT_FALSE(settings.trainingAvailable) << "Training needs the game server";
    EXPECT_TRUE(settings.webCrownStoreAvailable);
    EXPECT_TRUE(settings.versionNumberInvalid);
    EXPECT_FALSE(settings.crownsPurchaseFinalConfirmation);
    EXPECT_EQ(settings.downloadGameURL, oldLink);
    EXPECT_EQ(settings.purchaseCrownsURL, "https://a.example/buy");
    EXPECT_EQ(settings.texts.announcementText_CrownShopDown, "first");
    EXPECT_EQ(settings.texts.promoText_unlockMapsRegistrationPrompt, "<b>");

    // The settings are applied by now, but completion waits for the package, which arrives only
    // while the device runs.
    EXPECT_EQ(outcomes, Names {});
    device->run(500);
    EXPECT_EQ(outcomes, Names {"complete"});
    EXPECT_EQ(network->downloads, Names {settings.service.serverURLBase + "/a.svgz"});

    make<SystemInfoReceiver>()->responseComplete(answerWith(
        0, "<ButtonDef>%3Cbuttons>%3Cbutton id='ok'>%3Ctext>FINE%3C/text>%3C/button>%3C/buttons></ButtonDef>"));
    EXPECT_EQ(ButtonDescriptorLibrary::getInstance().getButtonDescriptor("ok").text, "FINE");

    // A refusal turns the shop off again, after the first answer had turned it on.
    make<SystemInfoReceiver>()->responseComplete(answerWith(1000));
    EXPECT_FALSE(settings.webCrownStoreAvailable);
}

TEST_F(Catalogue, OrdersByPlaceAndThenByPrice) {
    load(
        product("A", 2, "300") + product("B", 0, "100") + product("C", 1, "500") + product("D", 1, "unavailable")
        + product("E", -3, "50") + product("new", 1, "900", "<MinimumReleaseVersion>1.41.0</MinimumReleaseVersion>"));
    // Place 1 comes first, by rising price: D without a readable price, C at 500 and new at 900. A
    // follows with place 2. E and B have no positive place and come last, again by price, 50
    // before 100.
    EXPECT_EQ(skus(shop.getFeaturedProducts("S")), (Names {"D", "C", "new", "A", "E", "B"}));
    // The category lists its products in the reverse order of the answer. The tab, once sorted,
    // also leaves out new, whose minimum release is 1.41.0.
    EXPECT_EQ(skus(shop.getProductsInCategory("S", "PET")), (Names {"new", "E", "D", "C", "B", "A"}));
    shop.orderProductsBySalesTypeOrder("S");
    EXPECT_EQ(skus(shop.getProductsOnTab("S", "PET")), (Names {"D", "C", "A", "E", "B"}));
}

TEST_F(Catalogue, PutsTheSnackPacksRightOnceForEachList) {
    for (int round = 0; round < 2; ++round) {
        load(
            product("225472", 0, "12345") + product("last", 0, "1") + product("240089", 0, "7")
            + product("pet", 3, "1"));
        // The first call moves the sale price 12345 into saleId and puts the base price 250 in its
        // place. A second pass would move the 250 along as well, so repeating the call on the same
        // list must do nothing, while the list loaded in the second round needs the change again.
        shop.updateSnackPackItemsHack("S");
        shop.updateSnackPackItemsHack("S");
        shop.orderProductsBySalesTypeOrder("S");
        const auto products = shop.getInventory("S");
        // By price alone last, at 1, would come before a pack at 250, so the packs need places of
        // their own behind the pet.
        ASSERT_EQ(skus(products), (Names {"pet", "240089", "225472", "last"}));
        EXPECT_EQ(products[2].saleId, "12345");
        EXPECT_EQ(products[2].salePrice, 250);
        EXPECT_EQ(products[1].itemArtPath, "/file/free/VERaduZuvuv/Crown-Shop/Munchwall/Icon/icon_megaSnackPack.png");
    }
}

TEST_F(Catalogue, AFailedLoadLeavesNoListButTheCategories) {
    load(product("A", 0, "1"));
    watch(shop);
    shop.loadInventory("S");
    // The second load joins the first, so one answer gives one outcome and leaves no call open.
    shop.loadInventory("S");
    network->answer("Service unavailable");
    EXPECT_EQ(outcomes, Names {"-1"});
    EXPECT_FALSE(network->hasOpenCall());
    EXPECT_FALSE(shop.hasLoadedInventory("S"));
    EXPECT_EQ(shop.getCategories("S"), Names {"PET"});

    network->calls.clear();
    // PET is still known from the successful load, so only MAP is reported.
    shop.verifyExpectedCategories({"MAP", "PET"}, "S");
    ASSERT_EQ(network->callNames(), Names {"logMessage"});
    EXPECT_EQ(network->calls[0].form[1].second, "MAP Munchwall");
}

TEST_F(Catalogue, FetchesTheSnacksFirstAndSurvivesTheirCancelling) {
    logIn();
    shop.loadUserSnackData("S");
    // The cancelled snack request must not leave the shop waiting for it, or the next load would
    // send nothing.
    cancelLastRequest();

    ServiceError shown;
    call.listenTo(shop, {.failed = [&](const ServiceError& error) { shown = error; }});
    shop.loadUserSnackData("S");
    network->answer("FAIL=gone");
    EXPECT_EQ(shown, (ServiceError {5302, "gone"}));

    watch(shop);
    shop.loadUserSnackData("S");
    // The first answer brings the snacks and only starts the request for the shop's items, so
    // completion comes with the second answer.
    network->answer(answerWith(0));
    EXPECT_EQ(outcomes, Names {});
    network->answer(answerWith(0));
    EXPECT_EQ(outcomes, Names {"complete"});
    EXPECT_EQ(network->callNames().back(), "getCrownShopItems");
}

TEST_F(TestMode, PlaysAWholeVisitFromTheSamplesWithoutACall) {
    // This test uses the base fixture because it has to choose serverTesting itself before
    // anything else runs.
    start({.serverTesting = true});
    StartupServerCalls startup;
    watch(startup);
    startup.makeCalls();
    EXPECT_FALSE(ProjectSettings::getInstance().versionNumberInvalid);

    LoginHandler handler;
    watch(handler);
    handler.login("anybody", "anything");
    // The startup and the login have both completed after this run, whereas the twelve calls
    // further down must complete without the device running in between.
    device->run(5000);
    ASSERT_EQ(outcomes, Names(2, "complete"));
    const SelectedPetInformation& pet = SelectedPetInformation::getInstance();
    EXPECT_EQ(login().inventory().size(), 11U);
    EXPECT_EQ(pet.allPetData().size(), 5U);
    EXPECT_EQ(pet.selectedPetIndex(), 2);
    EXPECT_EQ(MapScoreInformation::getInstance().getMapScore("MAP-QA-001"), 9200);
    const CrownShopManager& shop = CrownShopManager::getInstance();
    EXPECT_EQ(shop.getInventory(CROWN_SHOP_ID).size(), 13U);
    EXPECT_EQ(shop.getFeaturedProducts(CROWN_SHOP_ID).size(), 8U);
    EXPECT_EQ(shop.getTabs(CROWN_SHOP_ID).size(), 5U);

    outcomes.clear();
    makeIsValidCall("", "", call.receiver<ValidLoginReceiver>(noting()));
    retrievePetList(call.receiver<PetListReceiver>(noting()));
    makeStartMinigameCall("M", call.receiver<StartMinigameReceiver>(noting()));
    makeCheckHighScoreCall("M", 0, "gold", call.receiver<HighScoreCheckReceiver>(noting()));
    makeBuySnackCall("0", "0", 0, call.receiver<BuySnackReceiver>(noting()));
    makePetTrainingRewardsCall(true, 0, "gold", call.receiver<PetTrainingRewardsReceiver>(noting()));
    makeUseSnackCall("9101", call.receiver<UseSnackReceiver>(noting()));
    makeGetCrownsPricesCall(call.receiver<CrownsPricesReceiver>(noting()));
    makeBuyEnergyCall(1, "", call.receiver<BuyEnergyReceiver>(noting()));
    getPetNames(call.receiver<PetNamesReceiver>(noting()));
    makeUpdateCharacterCall(AccountOnly::Yes, call.receiver<UpdateCharacterReceiver>(noting()));
    makeBuyCrownShopItemCall("I", "S", 1, call.receiver<BuyCrownShopItemReceiver>(noting()));
    EXPECT_EQ(outcomes, Names(12, "complete"));
    EXPECT_EQ(pet.allPetData().size(), 7U);
    EXPECT_EQ(ProjectSettings::getInstance().petNamesA.size(), 13U);
    const auto& snacks = AvailableSnackInformation::getInstance().newSnacks().value();
    EXPECT_EQ(snacks.size(), 8U);
    for (const SnackData& snack : snacks)
        EXPECT_TRUE(SnackArtLoader::getInstance().getSnack(snack.templateId, snack.name));

    login().consumeInventoryItem(PURCHASED_CONTENT_INSTANT_UPGRADE);
    // With an item used just before, the token login has to end in 5206 and leave nobody logged
    // in. The list of calls is checked last, so it covers the whole visit.
    handler.loginWithSessionToken();
    EXPECT_EQ(outcomes.back(), "5206");
    EXPECT_FALSE(login().loggedIn());
    EXPECT_EQ(network->callNames(), Names {});
}
