/*
 * Runs the shop against a local service whose catalogue, files and answers each test can replace.
 * The fixture logs in, records the links that would go to a browser, and opens the shop on
 * whatever products a test describes. The tests then tap through cards, panels and dialogs, and
 * judge the result by the screen as well as by the requests that were sent. Counting requests is
 * what proves that something was bought once, or not at all.
 */
#include "screens/shop/CrownShop.hpp"

#include "../RunningGame.hpp"
#include "EditedService.hpp"
#include "base/Gzip.hpp"
#include "player/session/LoginInformation.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/LoginReceiver.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/ItemCodes.hpp"
#include "widgets/dialog/DialogPopup.hpp"

#include <algorithm>

// What a walkthrough cannot bring about: catalogues and files that the stand-in never sends, and the end of a session.
namespace {

using Fields = std::map<std::string, std::string>;

// Holds the service and the game together. A test changes the service's catalogue or files first
// and opens the shop afterwards, as the shop asks for them on opening.
class CrownShopTest : public testing::Test {
protected:
    // The members are ready when this body runs, so the game is already up; it has to settle for
    // the login to be complete.
    CrownShopTest() {
        BrackleRequester::makeLoginCall("demo", "biscuits", std::make_shared<LoginReceiver>());
        game.settle();
    }

    // Is called while the game member is being built. The link handler keeps a pointer to the
    // fixture and reads hasBrowser at each call, so a test can switch the browser off and on again
    // midway.
    Device::Options deviceOptions() {
        service.options.openLink = [this](const std::string& address) {
            if (hasBrowser) openedLinks.push_back(address);
            return hasBrowser;
        };
        return service.options;
    }

    /// Opens the shop on a catalogue of featured products: copies of a map pack, with these fields replaced.
    void openWith(const std::vector<Fields>& products) {
        // The list is captured by value, because the edit runs when the catalogue is sent, after
        // the caller's list may be gone. Every product is a copy of the first item, so fields that
        // a test does not name keep sensible values.
        service.editCatalogue = [products](const EditedService::Items& items) {
            EditedService::Items edited;
            for (const Fields& fields : products) edited.push_back(EditedService::with(items.front(), fields));
            return edited;
        };
        game.open(SHOP_STATE);
    }

    // Counts the requests whose address contains the words, whether or not they were answered
    // well.
    std::ptrdiff_t requestsFor(std::string_view words) const {
        return std::ranges::count_if(
            service.requests, [&](const HttpRequest& request) { return request.url.find(words) != request.url.npos; });
    }

    void expectThatItCloses() {
        game.tap("close");
        EXPECT_EQ(game.screen(), TITLE_STATE);
    }

    bool hasBrowser = true;
    std::vector<std::string> openedLinks;
    EditedService service;
    // Has to stay the last member: members are built in the order of their declaration, and
    // deviceOptions() uses the service and gives the game a handler that reads the two members
    // above it.
    RunningGame game {deviceOptions(), service.switches()};
};

// Packs a drawing of which the tests vary just the attributes. The rectangle is larger than any
// size they ask for, so it fills the picture.
std::string package(const std::string& attributes) {
    return gzip("<svg><svg id='a' " + attributes + "><rect width='2000' height='2000' fill='#ff0000'/></svg></svg>");
}

} // namespace

TEST_F(CrownShopTest, AnEmptyCatalogueLeavesOneTabAndIsReported) {
    openWith({});
    EXPECT_TRUE(game.has("tabFEATURED"));
    EXPECT_FALSE(game.has("tabMAP") || game.has("nextPage") || game.has("price"));
    EXPECT_GE(requestsFor("logMessage"), 3);
    expectThatItCloses();
}

// The first price is 2^32 + 5. Cut to 32 bits it would be 5 crowns, which the player could pay, so
// the message about too few crowns shows that it is kept whole.
TEST_F(CrownShopTest, AbsurdProductsCanBeLookedAtButNotBought) {
    const std::string endless(20'000, 'W');
    openWith({
        {{"Sku", "dear"}, {"SalePriceCrowns", "4294967301"}, {"Name", endless}, {"DetailDescription", endless}},
        {{"Sku", "priceless"}, {"SalePriceCrowns", "-1"}, {"SalesType", "TOWER"}},
        {{"Sku", "potion"}, {"SalePriceCrowns", "-1"}, {"SalesType", "CONSUMABLE"}, {"MaxQuantity", "0"}},
        {{"Sku", "odd"}, {"BasePriceCrowns", "-1"}, {"SalesType", "HAT"}, {"ItemArtPath", ""}},
    });
    // Without the final question a tap on a buy button would send the purchase at once, so the
    // count of zero below really depends on the prices.
    ProjectSettings::getInstance().crownsPurchaseFinalConfirmation = false;

    game.tap("dear");
    game.tap("buy");
    EXPECT_TRUE(game.says("not have enough crowns"));
    game.tap("ok");
    game.tap("closePanel");
    // A price of -1 means that the button must do nothing, both for a single item and for the
    // largest quantity of a consumable.
    for (const auto& [card, button] : {std::pair {"priceless", "buy"}, {"potion", "buyMax/buy"}}) {
        game.tap(card);
        game.tap(button);
        game.tap("closePanel");
    }
    // A base price of -1 must not appear as a former price.
    EXPECT_FALSE(game.has("odd/oldPrice"));
    game.tap("odd");
    game.tap("closePanel");

    EXPECT_EQ(requestsFor("buyCrownShopItem"), 0);
    expectThatItCloses();
}

TEST_F(CrownShopTest, HostilePicturesAreReplacedOrMadeToFit) {
    // The second file is 8 MiB of spaces, which gzip shrinks to very little, so its size shows
    // during unpacking and not before. The third is larger than its place and is made to fit. The
    // last one names frames that its small size does not match: the card takes it, the panel does
    // not.
    service.files = {
        {"/broken.png", "\x89PNG\r\n\x1a\nnonsense"},
        {"/bomb.svgz", gzip(std::string(8 << 20, ' '))},
        {"/large.svgz", package("width='900' height='900'")},
        {"/strange.svgz", package("width='20' height='20' data-frames='2'")},
    };
    // The path that starts with a dot would, appended to a host name, lead to a different host. It
    // gets no picture, and the count below shows that nothing was asked for there.
    const struct {
        std::string path, onCard, onPanel;
    } cases[] {
        {"/broken.png", "noPicture", "noPicture"},         {"/bomb.svgz", "noPicture", "noPicture"},
        {".evil.example/a.png", "noPicture", "noPicture"}, {"/large.svgz", "picture", "picture"},
        {"/strange.svgz", "picture", "noPicture"},
    };
    for (const auto& [path, onCard, onPanel] : cases) {
        SCOPED_TRACE(path);
        openWith({{{"Sku", "card"}, {"ItemArtPath", path}, {"DetailImagePath", path}}});
        ASSERT_TRUE(game.has("card/" + onCard));
        game.tap("card");
        EXPECT_TRUE(game.has("panel/" + onPanel));
        game.tap("closePanel");
        expectThatItCloses();
    }
    EXPECT_EQ(requestsFor("evil"), 0);
    // The card and the panel use the same file, and one download serves both.
    EXPECT_EQ(requestsFor("large.svgz"), 1);
    // Requests that are not posts, such as those for pictures, must carry no headers.
    for (const HttpRequest& request : service.requests) EXPECT_TRUE(request.post || request.headers.empty());
}

TEST_F(CrownShopTest, FetchedPicturesBecomeSharpInALargerWindow) {
    service.files = {{"/drawn.svgz", package("width='90' height='90'")}};
    openWith({
        {{"Sku", "photo"}},
        {{"Sku", "drawn"}, {"ItemArtPath", "/drawn.svgz"}, {"ItemArtHiResPath", ""}},
        {{"Sku", "gone"}, {"ItemArtHiResPath", "/broken.png"}},
        {{"Sku", "star"},
         {"DetailImageHiResPath", "/file/starTowerDemo.svgz"},
         {"DetailImagePath", "/file/starTowerDemo.svgz"}},
    });
    // The sharper version of this picture cannot be decoded, so the card has to keep the one it
    // shows, at density 1.
    service.files["/broken.png"] = "nonsense";
    game.tap("star");
    // A demo is a container with its picture as the first child, so one step down may be needed.
    // The cast to a reference throws if something other than a bitmap is found, which fails the
    // test.
    const auto densityOf = [this](std::string_view name) {
        const DisplayObject* shown = game.contents().named(name).at(0).object;
        if (const auto* demo = dynamic_cast<const Container*>(shown)) shown = demo->childAt(0).get();
        return dynamic_cast<const BitmapDisplay&>(*shown).bitmap()->density();
    };
    ASSERT_EQ(densityOf("photo/picture"), 1);

    // In this window the stage needs two pixels for each of its units, so the pictures must reach
    // density 2.
    game.device.resizeWindow(1280, 960);
    game.settle();
    for (const char* name : {"photo/picture", "drawn/picture", "panel/demo"}) EXPECT_EQ(densityOf(name), 2) << name;
    EXPECT_EQ(densityOf("gone/picture"), 1);
}

TEST_F(CrownShopTest, WithoutAQuestionADoubleTapBuysOnceAtTheShownPrice) {
    game.open(SHOP_STATE, CROWN_SHOP_CONSUMABLE);
    ProjectSettings::getInstance().crownsPurchaseFinalConfirmation = false;
    game.tap("MW-ITEM-GRUB-SHIELD");
    // The place is looked up once, as the button may be gone or changed after the first tap. Both
    // taps follow each other without a frame between them, which is the hardest case for a guard
    // against buying twice.
    const Point button = game.contents().findTarget("buyOne/buy", game.device.pointers()).middle;
    for (int tap = 0; tap < 2; ++tap) {
        game.device.pointers().press(Pointers::MOUSE, button);
        game.device.pointers().release(Pointers::MOUSE, button);
    }
    game.settle();

    // A second request would also take the price a second time, so the balance is checked as well.
    EXPECT_EQ(requestsFor("buyCrownShopItem"), 1);
    EXPECT_EQ(LoginInformation::getInstance().crowns(), 9950);
    EXPECT_TRUE(service.standIn.takeComplaints().empty());
}

TEST_F(CrownShopTest, ADoubleTapOnACardOnlyOpensItsPanel) {
    // A snack pack is bought without a question, and the panel's button appears where the third card is.
    const Fields pack {{"Sku", std::string(PRODUCT_MEGA_SNACK_PACK)}};
    openWith({pack, pack, pack, pack});
    // The purchases are compared with this number, taken when the shop has just opened, so the
    // taps alone are judged.
    const std::ptrdiff_t requestsBefore = requestsFor("buyPetSnackPack");
    for (const Point place : {Point {390, 390}, Point {100, 390}}) {
        for (int tap = 0; tap < 2; ++tap) {
            game.device.pointers().press(Pointers::MOUSE, place);
            game.device.pointers().release(Pointers::MOUSE, place);
            // After 150 ms the panel of the first tap is on its way, so the second tap may meet
            // the panel instead of the card.
            game.device.run(150);
        }
        game.settle();
        // Checked after settling, so that a purchase sent late would be counted too.
        ASSERT_EQ(requestsFor("buyPetSnackPack"), requestsBefore);
        game.tap("closePanel");
    }
}

TEST_F(CrownShopTest, TheEndOfTheSessionTakesTheOpenQuestionAway) {
    game.open(SHOP_STATE);
    game.tap("MW-WORLD-ZE");
    game.tap("buy");
    ASSERT_TRUE(DialogPopup::getInstance().open());

    // From here on the service lets its calls fail, and the game has to find that out by itself.
    service.standIn.order({"calls", "fail"});
    // Runs in steps of a minute and stops as soon as the shop is left; twenty minutes are the
    // limit.
    for (int minute = 0; minute < 20 && game.screen() == SHOP_STATE; ++minute) game.device.run(60'000);

    EXPECT_EQ(game.screen(), ERROR_STATE);
    EXPECT_FALSE(DialogPopup::getInstance().open());
    // The question was still unanswered, so its purchase must not have been sent.
    EXPECT_EQ(requestsFor("buyCrownShopItem"), 0);
}

TEST_F(CrownShopTest, APurchaseStandsWhenItsArtCannotBeDownloaded) {
    game.open(SHOP_STATE);
    // The stand-in's items have no art to download, so this answer is written by hand.
    service.files["/rest/external/minigame/MinigameClientService/buyCrownShopItem"] =
        "<Answer><Status><Code>0</Code></Status><CSID>" + LoginInformation::getInstance().clientSessionId()
        + "</CSID><Inventory><Crowns>9100</Crowns><Item><Sku>MW-WORLD-ZE</Sku><DisplayName>Lost Coast</DisplayName>"
          "<Quantity>1</Quantity><AssetPath>/missing.svgz</AssetPath></Item></Inventory></Answer>";
    for (const char* name : {"MW-WORLD-ZE", "buy", "yes"}) game.tap(name);
    // The dialog must name the bought item although its art file does not exist: the crowns are
    // spent, and a failed download may not turn that into an error.
    ASSERT_TRUE(game.runUntil([this] { return game.says("Lost Coast"); }));
    game.settle();
    game.tap("ok");

    EXPECT_TRUE(game.says("9100", "balance"));
    // The world now belongs to the player, so its card can no longer be bought.
    EXPECT_TRUE(game.has("MW-WORLD-ZE/greyBuy"));
    expectThatItCloses();
}

TEST_F(CrownShopTest, APetOfAnUnknownSchoolHasAPanel) {
    // The school is not one the game knows, so its name is shown as it comes. The pedigree has
    // 5000 digits, more than any built-in integer can hold.
    openWith({{{"Sku", "pet"}, {"SalesType", "PET"}, {"School", "Cheese"}, {"Pedigree", std::string(5000, '9')}}});
    game.tap("pet");
    EXPECT_TRUE(game.says("Cheese School", "petHeader"));
    game.tap("closePanel");
    expectThatItCloses();
}

TEST_F(CrownShopTest, AllWaysToMoreCrownsCloseTheShopOnceThePageIsOpen) {
    // The preparation is done once for each way; the taps are done twice, first without a browser
    // and then with one.
    struct Way {
        std::string_view shop;
        std::string_view init;
        std::vector<const char*> preparation;
        std::vector<const char*> taps;
    };
    const Way ways[] {
        {SHOP_STATE, "", {}, {"moreCrowns"}},
        {SHOP_STATE, "", {"MW-WORLD-ZE"}, {"buy", "addCrowns"}},
        {BUY_ENERGY_STATE, "", {}, {"buyEnergy_addCrowns"}},
        {BUY_POWER_UP_STATE, PURCHASED_CONTENT_INSTANT_BOMB, {}, {"moreCrowns"}},
    };
    const std::string page = service.standIn.address() + "/crowns";
    // With 899 crowns the world costs too much, and the buy button leads to the offer of more
    // crowns.
    service.standIn.order({"crowns", "899"});
    for (const Way& way : ways) {
        game.open(way.shop, way.init);
        for (const char* name : way.preparation) game.tap(name);

        // When no browser opens, the address is shown for the player to read, and the shop stays
        // as it was, so the same taps work again below.
        hasBrowser = false;
        for (const char* name : way.taps) game.tap(name);
        EXPECT_TRUE(game.says(page)) << way.taps.back();
        game.tap("ok");
        EXPECT_EQ(game.screen(), way.shop) << way.taps.back();

        hasBrowser = true;
        for (const char* name : way.taps) game.tap(name);
        EXPECT_EQ(game.screen(), TITLE_STATE) << way.taps.back();
    }
    // One entry for each of the four ways: the attempts without a browser are not recorded.
    EXPECT_EQ(openedLinks, std::vector(std::size(ways), page));
}

TEST_F(CrownShopTest, APetIsBoughtWithTheServicesIndexesOfItsNames) {
    ProjectSettings& settings = ProjectSettings::getInstance();
    game.open(SHOP_STATE, CROWN_SHOP_PETS);
    settings.petNamesA = {" "};
    settings.petIndexesA = {0};
    // The indexes have gaps on purpose. Crumpet is at position 1 but has the index 2, so the
    // request must say "0,2"; sending positions would give "0,1".
    settings.petNamesC = {"Biscuit", "Crumpet", "Fudge"};
    settings.petIndexesC = {0, 2, 5};
    for (const char* name : {"MW-PET-BAT", "buy", "store_petNameRandom"}) game.tap(name);
    // The random name may be any of the three, so at most two steps lead to Crumpet.
    for (int step = 0; step < 2 && !game.says("Crumpet", "petName"); ++step) game.tap("lastName/up");
    ASSERT_TRUE(game.says("Crumpet", "lastName/chosen"));
    game.tap("store_petNameOk");
    game.tap("yes");

    const auto purchase = std::ranges::find(service.standIn.calls(), "buyCrownShopItem", &standin::LoggedCall::name);
    // Stops here if no purchase was sent, since the next line reads through the iterator.
    ASSERT_NE(purchase, service.standIn.calls().end());
    EXPECT_EQ(std::ranges::count(purchase->form, std::pair<std::string, std::string>("petNameIndices", "0,2")), 1);
}

TEST_F(CrownShopTest, AnOutdatedGameGetsTheErrorScreenAndAsksForNothing) {
    ProjectSettings::getInstance().versionNumberInvalid = true;
    // Forgets the requests of the login, so that whatever is left at the end comes from opening
    // the shop.
    service.requests.clear();
    game.open(SHOP_STATE);
    EXPECT_EQ(game.screen(), ERROR_STATE);
    EXPECT_EQ(ErrorTracker::getInstance().errorCode(), 2002);
    EXPECT_TRUE(service.requests.empty());
}
