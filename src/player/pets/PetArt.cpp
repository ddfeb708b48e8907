/*
 * Works through a queue of pets, one download at a time. settleWaitingPets() removes pets from the
 * front while their art can be settled at once, and otherwise starts a download and returns. The
 * loader's event leads to finishDownload(), which settles the front pet and goes on with the
 * queue; the callbacks run when it is empty. The outcome is kept by art key in _settled, while the
 * drawn frames go into the cache under the art's name.
 */
#include "player/pets/PetArt.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "downloads/StoredAssetHandler.hpp"
#include "drawing/BitmapDataAssistant.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "platform/network/Address.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ServiceCodes.hpp"
#include "settings/ServiceLog.hpp"

#include <algorithm>
#include <exception>

namespace {

constexpr std::string_view UNKNOWN_PET_ICON = "unknownPetIcon";

/// Pets share their art when they have the same path. Those without a path share it within their school.
std::pair<std::string, std::string> artKey(const PetData& pet) {
    // The school is left out when there is a path, so pets of different schools with the same path
    // still share one download.
    return {pet.graphicsLoadPath, pet.graphicsLoadPath.empty() ? pet.petClass : ""};
}

/// The path comes from the service's answer. The address is empty when it could lead to another host.
std::string artAddress(const PetData& pet) {
    if (!pet.graphicsLoadPath.starts_with('/')) return "";
    return joinAddress(ProjectSettings::getInstance().service.serverURLBase, pet.graphicsLoadPath);
}

} // namespace

PetArt::PetArt(std::function<std::string()> selectedPetId)
    : _selectedPetId(std::move(selectedPetId)), _loader(std::make_shared<StoredAssetHandler>()) {
    _listenings.on(*_loader, EventType::COMPLETE, [this] { finishDownload(_loader->content()); });
    for (const auto failure : {EventType::IO_ERROR, EventType::SECURITY_ERROR}) {
        _listenings.on(*_loader, failure, [this] { finishDownload(nullptr); });
    }
}

void PetArt::load(const std::vector<PetData>& pets, std::function<void()> callback) {
    // The running download is closed before the queue changes, because finishDownload() takes an
    // answer to be for the front pet. The earlier callbacks stay in _callbacks.
    _loader->close();
    _waiting.assign(pets.begin(), pets.end());
    _callbacks.add(std::move(callback));
    settleWaitingPets();
}

void PetArt::clear() {
    _loader->close();
    _waiting.clear();
    _settled.clear();
    _clips.clear();
    BitmapCacheManager::getInstance().clearCategory(CACHE_PETS);
    // The callbacks come last, when isLoading() is false already and a callback may start a new
    // load().
    _callbacks.callAll();
}

bool PetArt::isSettled(const PetData& pet) const {
    return _settled.contains(artKey(pet));
}

const DefaultPet* PetArt::fallback(const PetData& pet) const {
    const auto found = _settled.find(artKey(pet));
    return found == _settled.end() ? nullptr : found->second;
}

std::string PetArt::artName(const PetData& pet) const {
    const DefaultPet* const standIn = fallback(pet);
    return standIn ? std::string(standIn->artName) : pet.creatureType();
}

Picture PetArt::icon(const PetData& pet) const {
    // An unsettled pet has no fallback either, so fallback() alone could not tell it from one
    // whose art is good.
    if (!isSettled(pet) || fallback(pet)) return unknownIcon();
    return BitmapCacheManager::getInstance().getSingleBitmapData(CACHE_PETS, pet.creatureType());
}

Picture PetArt::unknownIcon() {
    return BitmapCacheManager::getInstance().getSingleBitmapData(CACHE_PETS, UNKNOWN_PET_ICON, [] {
        return BitmapDataAssistant::getBitmapData(*artLibrary().unknownPetIcon(), {});
    });
}

void PetArt::settleWaitingPets() {
    while (!_waiting.empty()) {
        if (!settleWithoutDownload(_waiting.front())) {
            _loader->load(artAddress(_waiting.front()));
            // The pet stays at the front until its answer comes. By then it is settled, so the
            // next pass removes it, and pets behind it with the same key need no download.
            return;
        }
        _waiting.pop_front();
    }
    _callbacks.callAll();
}

bool PetArt::settleWithoutDownload(const PetData& pet) {
    if (isSettled(pet)) return true;
    if (pet.graphicsLoadPath.empty()) {
        useFallback(pet);
    } else if (const DefaultPet* const builtIn = DefaultPet::withArtName(pet.creatureType())) {
        drawDefaultPet(*builtIn);
        // Null marks art that needs no fallback. The entry itself is what makes the pet settled.
        _settled[artKey(pet)] = nullptr;
    } else if (artAddress(pet).empty()) {
        failDownload(pet);
    }
    // It is false just for a pet with a usable address and no built-in art, which is the case that
    // needs a download.
    return isSettled(pet);
}

void PetArt::finishDownload(const std::shared_ptr<Clip>& content) {
    const PetData& pet = _waiting.front();
    if (!content) {
        failDownload(pet);
    } else if (drawFrames(content, pet.creatureType())) {
        _settled[artKey(pet)] = nullptr;
    } else {
        // The package has arrived but cannot be drawn, which is logged under another code than a
        // failed download.
        ServiceLog::logMessage(LOG_PET_ART_INIT_ERROR, _selectedPetId());
        useFallback(pet);
    }
    settleWaitingPets();
}

void PetArt::failDownload(const PetData& pet) {
    ServiceLog::logMessage(LOG_PET_ART_LOAD_ERROR, pet.petId + " " + pet.displayName);
    useFallback(pet);
}

void PetArt::useFallback(const PetData& pet) {
    const DefaultPet& standIn = DefaultPet::ofSchool(pet.petClass);
    drawDefaultPet(standIn);
    // The pointer leads into the constant table of default pets, so it stays valid.
    _settled[artKey(pet)] = &standIn;
}

void PetArt::drawDefaultPet(const DefaultPet& pet) {
    drawFrames(artLibrary().getDefaultPet(pet.artName), std::string(pet.artName));
}

bool PetArt::drawFrames(const std::shared_ptr<Clip>& clip, const std::string& name) {
    // A name that is drawn already counts as a success, and the given clip is ignored. This relies
    // on clear() emptying _clips together with the cache, or the frames would be missing there.
    if (std::ranges::find(_clips, name, &BrackleRecacher::Pet::artName) != _clips.end()) return true;
    Frames frames;
    try {
        frames = BitmapDataAssistant::harvestPartialAnimationData(*clip, {"idle_left", "attack_left"}, {});
    } catch (const std::exception&) {
        // Downloaded art may lack a label, or be too large to draw.
        return false;
    }
    // Cache and list are filled after the frames are complete, so art that fails leaves no trace
    // in either.
    BitmapCacheManager::getInstance().addBitmapData(CACHE_PETS, name, frames);
    _clips.push_back({name, clip});
    return true;
}
