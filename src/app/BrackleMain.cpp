/*
 * Brings the game up on a stage and keeps it fitted to the window. The constructor follows a fixed
 * order: device and records are read into ProjectSettings, the service is connected, cache,
 * definitions and buttons are made ready, and then the screens and the dialog are added. Each
 * screen is both a child of one scaled container and a state of GameStateManager, which is finally
 * told to begin with the logo. After that, control comes back through two listeners on the stage,
 * one for a new window size and one for keys.
 */
#include "app/BrackleMain.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/ErrorReporter.hpp"
#include "base/Numbers.hpp"
#include "base/PlayArea.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "framework/GameStateManager.hpp"
#include "framework/SharedObjectManager.hpp"
#include "framework/sound/SoundManager.hpp"
#include "platform/device/Device.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "screens/account/ErrorState.hpp"
#include "screens/account/Login.hpp"
#include "screens/game/Game.hpp"
#include "screens/help/Help.hpp"
#include "screens/help/HelpLogin.hpp"
#include "screens/rewards/Reward.hpp"
#include "screens/selection/maps/MapSelection.hpp"
#include "screens/selection/overlays/SelectPet.hpp"
#include "screens/selection/overlays/SelectPlayer.hpp"
#include "screens/shop/CrownShop.hpp"
#include "screens/snacks/ChooseSnack.hpp"
#include "screens/snacks/quickshops/BuyEnergy.hpp"
#include "screens/snacks/quickshops/BuyPowerUp.hpp"
#include "screens/snacks/quickshops/BuySnacks.hpp"
#include "screens/snacks/reveal/RevealSnackPack.hpp"
#include "screens/title/LogoSecondState.hpp"
#include "screens/title/LogoState.hpp"
#include "screens/title/Title.hpp"
#include "service/ConnectService.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RecordNames.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/buttons/ButtonDescriptorLibrary.hpp"
#include "widgets/dialog/DialogPopup.hpp"
#include "world/Definitions.hpp"

namespace {

// Each instance is a plain function of the same type, so the table below can hold pointers to
// them. No screen is made until addScreens calls its function.
template <class Screen> std::shared_ptr<AbstractGameState> make() {
    return std::make_shared<Screen>();
}

// From back to front. The overlays come last, and the manager raises one that opens above another.
constexpr std::shared_ptr<AbstractGameState> (*SCREENS[])() = {
    make<LogoState>, make<LogoSecondState>, make<Title>,           make<MapSelection>,
    make<Game>,      make<Reward>,          make<ErrorState>,      make<Login>,
    make<BuySnacks>, make<BuyEnergy>,       make<BuyPowerUp>,      make<SelectPlayer>,
    make<SelectPet>, make<ChooseSnack>,     make<RevealSnackPack>, make<CrownShop>,
    make<Help>,      make<HelpLogin>,
};

// Each switch that is on gives a warning of its own, in the order of the table; with none on,
// nothing is reported.
void reportSwitches(const BuildSwitches& build) {
    const std::pair<bool, std::string_view> switches[] = {
        {build.testing, "testing enabled"},
        {build.musicMuted, "music muted"},
        {build.serverTesting, "server testing enabled"},
        {build.allMapsUnlocked, "all maps unlocked"},
        {build.loadCrossdomain, "loading crossdomain"},
    };
    for (const auto& [isOn, text] : switches)
        if (isOn) ErrorReporter::getInstance().reportWarning(text);
}

// Any other key leaves the event as it came.
void swallowDeviceKeys(KeyEvent& event) {
    const int code = event.code;
    if (code != Key::BACK && code != Key::SEARCH && code != Key::MENU) return;
    event.defaultPrevented = event.stoppedAtOnce = true;
}

} // namespace

// Members are made in the order in which the class declares them. The container is added before
// the cover, so the bars lie above the screens. The listeners come last because resize uses both,
// and for the same reason they are the first to go when the object is destroyed.
BrackleMain::BrackleMain(Stage& stage)
    : _stage(stage), _mobileAppInitializer(stage, ProjectSettings::timeoutGameServer()),
      _mainDisplayContainer(add<Container>()),
      _cover(add<MobileCover>(ProjectSettings::defaultWidth(), ProjectSettings::defaultHeight(), 0)),
      _resizing(stage.on(EventType::RESIZE, [this] { resize(); })),
      _keys(stage.on(EventType::KEY_DOWN, swallowDeviceKeys)) {
    const BuildSwitches& build = ProjectSettings::getInstance().build;
    reportSwitches(build);
    SoundManager::getInstance().setVolume(build.musicMuted ? 0 : 1);
    artLibrary().registerSounds(); // Screens ask for their sounds when they are made.
    // The platform and the udid are thus in the settings before the service is connected.
    readDevice();
    readRecords();
    connectService();
    prepareCache();
    loadDefinitions(); // Here, and not in a screen, a fault still ends the program.
    ButtonDescriptorLibrary::getInstance().parseButtons(BrackleLibraryProxy::buttonDefinitions());
    addScreens();
    addDialog();
    resize(); // Before the first screen draws its art.
    // This needs the screens to be added, since the state is looked up by its name.
    GameStateManager::getInstance().initializeState(LOGO_STATE);
}

void BrackleMain::readDevice() {
    ProjectSettings& settings = ProjectSettings::getInstance();
    const Device& device = Device::current();
    settings.isTouchScreen = device.hasTouchScreen();
    // A system "alpha" by the maker "beta" gives "alpha_beta_app".
    settings.platform = device.systemName() + "_" + device.maker() + "_app";
    settings.udid = _mobileAppInitializer.udid();
}

void BrackleMain::readRecords() {
    const auto record = openRecord(SHARED_OBJECT_SYSTEM_INFO);
    // Without a record both settings keep the values they had.
    if (!record) return;
    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.powerUpTutorialCompleted = record->get(StoredField::POWER_UP_TUTORIAL_COMPLETED).flagOr(false);
    // The stored flag has the opposite sense. A record that lacks it counts as a first run: flagOr
    // gives false, and the setting becomes true.
    settings.mobileFirstTimeInstall = !record->get(StoredField::HAS_RUN_BEFORE).flagOr(false);
}

void BrackleMain::prepareCache() {
    BitmapCacheManager& cache = BitmapCacheManager::getInstance();
    for (const std::string_view category : CACHE_CATEGORIES) cache.addCategory(category);
    cache.registerStage(_stage);
    const auto layer = std::make_shared<BitmapCacheDisplayLayer>();
    cache.setCacheDisplayLayer(layer);
    // The cache, the manager and the display list all share this one layer.
    GameStateManager::getInstance().addUpdater(layer);
    // The container and the cover are children already, so index 0 slips the layer in behind them.
    addChildAt(layer, 0);
}

void BrackleMain::addScreens() {
    GameStateManager& manager = GameStateManager::getInstance();
    for (const auto& makeScreen : SCREENS) {
        const std::shared_ptr<AbstractGameState> screen = makeScreen();
        // The order of the table becomes the order of the children, and so decides which screen
        // covers which.
        _mainDisplayContainer.addChild(screen);
        manager.addState(screen);
    }
    manager.setStage(_stage);
}

void BrackleMain::addDialog() {
    DialogPopup& dialog = DialogPopup::getInstance();
    dialog.initialize(400, 200);
    dialog.setAutosize(true);
    dialog.registerDisplayContainer(*this);
    // The dialog is handed over together with its owner. shared_from_this requires that a shared
    // pointer already holds the single instance.
    GameStateManager::getInstance().addUpdater({dialog.shared_from_this(), &dialog});
}

// Fits everything to the present size of the stage. It runs once from the constructor and again at
// each RESIZE event, and works everything out afresh, so repeated calls do not add up.
void BrackleMain::resize() {
    const int width = _stage.pixelWidth();
    const int height = _stage.pixelHeight();
    const Point corner = _stage.corner();
    const double scale = pixelsPerUnit(width, height);
    const int playWidth = pixelsCut(PLAY_WIDTH * scale);
    const int playHeight = pixelsCut(PLAY_HEIGHT * scale);

    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.setProjectScale(scale);
    // Normal covers scales from .75 up to, but not including, 1.25. A scale of .74 is small, .75
    // is normal, and 1.25 is already large.
    settings.projectSize = PROJECT_NORMAL;
    if (scale < .75) settings.projectSize = PROJECT_SMALL;
    if (scale >= 1.25) settings.projectSize = PROJECT_LARGE;

    // What the play area leaves free is split between both sides. In a window 1700 pixels wide
    // with a play area of 1600, the container starts 50 pixels from the corner.
    _mainDisplayContainer.setPosition(corner.x + halved(width - playWidth), corner.y + halved(height - playHeight));
    // The display scale is read after the scale and the size have been set, so that it cannot be
    // that of the old window.
    _mainDisplayContainer.setScale(settings.projectDisplayScale());
    // The dialog is registered with this object and not with the scaled container, so it has to be
    // given the position separately.
    DialogPopup::getInstance().setPosition(_mainDisplayContainer.x(), _mainDisplayContainer.y());
    DialogPopup::getInstance().resize();
    _cover.setPosition(corner.x, corner.y);
    // The cover takes the size of the whole window, while the screens below are told the pixels of
    // the play area alone.
    _cover.resize(width, height);
    GameStateManager::getInstance().resize(playWidth, playHeight);
}
