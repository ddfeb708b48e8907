#include "service/receivers/SystemInfoReceiver.hpp"

#include "base/ErrorReporter.hpp"
#include "base/ShownText.hpp"
#include "base/Strings.hpp"
#include "base/Xml.hpp"
#include "downloads/DLCLoader.hpp"
#include "downloads/SnackArtLoader.hpp"
#include "platform/device/Device.hpp"
#include "platform/network/Address.hpp"
#include "player/records/ServerResponseParser.hpp"
#include "service/ContentLoad.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/buttons/ButtonDescriptorLibrary.hpp"

#include <algorithm>
#include <memory>
#include <ranges>
#include <utility>

namespace Parser = ServerResponseParser;

namespace {

struct Announcement {
    std::string_view name;
    std::string GameTexts::*text;
};

constexpr Announcement ANNOUNCEMENTS[] {
    {"GamePurchasingAvailable", &GameTexts::announcementText_CrownShopDown},
    {"WebCrownShopAvailable", &GameTexts::announcementText_CrownShopDown},
    {"ITunesCrownShopAvailable", &GameTexts::announcementText_ITunesCrownShopDown},
    {"PetTrainingAvailable", &GameTexts::announcementText_TrainingDisabled},
    {"GameVersionIncorrect", &GameTexts::announcementText_PageOutOfDate},
    {"MobileClientVersionIncorrect", &GameTexts::announcementText_MobileClientOutOfDate},
    {"RewardCodesAvailable", &GameTexts::announcementText_PrizesDisabled},
    {"GameServerAPIAvailable", &GameTexts::announcementText_GamerServerDisabled},
};
constexpr std::string_view REGISTRATION_PROMPT = "Unlock Maps Registration Prompt";

void takeFeatures(const XmlNode& answer, ProjectSettings& settings) {
    settings.prizeRedemptionAvailable = Parser::getRewardCodesAvailable(answer);
    settings.gameServerAvailable = Parser::getGameServerAvailable(answer);
    settings.trainingAvailable = settings.gameServerAvailable && Parser::getPetTrainingAvailable(answer);
    settings.webCrownStoreAvailable = Parser::getWebCrownShopAvailable(answer);
    settings.gamePurchasingAvailable = Parser::getGamePurchasingAvailable(answer);
    settings.iTunesCrownStoreAvailable = Parser::getITunesCrownShopAvailable(answer);
    settings.versionNumberInvalid = !ProjectSettings::hasMinimumVersion(Parser::getMinimumVersion(answer));
    settings.crownsPurchaseFinalConfirmation = Parser::getCrownShopBuyConfirm(answer);
}

void loadSnackArt(const XmlNode& answer, const ProjectSettings& settings) {
    const std::string address = settings.build.serverTesting
        ? settings.build.serverTestSnackPath
        : joinAddress(settings.service.serverURLBase, Parser::getSnackArtPath(answer));
    SnackArtLoader::getInstance().loadSnackArt(address);
}

/// The link is later opened outside the game, so anything but a web address leaves the old one in place.
void takeLink(std::string& link, const std::string& offered) {
    const Address address(offered);
    const bool isWebAddress = !address.host.empty() && (address.scheme == "http" || address.scheme == "https");
    if (isWebAddress) link = offered;
}

void takeLinks(const XmlNode& answer, ProjectSettings& settings) {
    takeLink(settings.downloadGameURL, Parser::getDownloadURL(answer));
    takeLink(settings.registrationURL, Parser::getRegistrationURL(answer));
    takeLink(settings.purchaseCrownsURL, Parser::getPurchaseCrownsURL(answer));
    takeLink(settings.mobileRegistrationURL, Parser::getMobileRegistrationURL(answer));
}

void takeButtons(const XmlNode& answer) {
    try {
        ButtonDescriptorLibrary::getInstance().parseButtons(readXml(Parser::getButtonDef(answer), "ButtonDef"));
    } catch (const XmlError& error) {
        ErrorReporter::getInstance().reportWarning(
            std::string("SystemInfoReceiver.responseComplete - error parsing button definition xml: ") + error.what());
    }
}

void takeTexts(const XmlNode& answer, GameTexts& texts) {
    const auto messages = Parser::getSystemMessages(answer);
    // Of two messages for the same text, the first one stays.
    for (const auto& [name, value] : messages | std::views::reverse) {
        const Announcement* announcement = std::ranges::find(ANNOUNCEMENTS, name, &Announcement::name);
        if (announcement != std::end(ANNOUNCEMENTS)) texts.*announcement->text = shownMessage(value);
        if (name == REGISTRATION_PROMPT)
            texts.promoText_unlockMapsRegistrationPrompt = shownMessage(percentDecode(value));
    }
}

} // namespace

SystemInfoReceiver::SystemInfoReceiver()
    : BrackleReceiver({.acceptsEmptyAnswer = true, .testsAuthentication = false, .testsClientSession = false}) {}

void SystemInfoReceiver::noteStatusRefused() {
    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.trainingAvailable = false;
    settings.prizeRedemptionAvailable = false;
    settings.webCrownStoreAvailable = false;
    settings.gamePurchasingAvailable = false;
}

void SystemInfoReceiver::apply(const XmlNode& answer) {
    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.startingSystemTime = Device::current().clock().runTime();
    takeFeatures(answer, settings);
    loadSnackArt(answer, settings);
    takeLinks(answer, settings);
    takeButtons(answer);
    takeTexts(answer, settings.texts);
    _assetPaths = split(Parser::getAssetPath(answer), ",");
}

void SystemInfoReceiver::sendComplete(const std::string& answer) {
    // The request lets go of this receiver when the function returns, so the callback has to keep it.
    loadContent(
        [this](DLCLoader& loader) { loader.load(std::exchange(_assetPaths, {})); },
        [self = shared_from_this(), answer] { self->send(ServerComEvent(answer)); });
}
