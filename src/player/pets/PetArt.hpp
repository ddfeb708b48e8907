#pragma once

#include "base/Callbacks.hpp"
#include "downloads/IBinaryLoader.hpp"
#include "drawing/cache/BrackleRecacher.hpp"
#include "platform/painting/Bitmap.hpp"
#include "player/pets/DefaultPet.hpp"
#include "player/records/PetData.hpp"

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

/// Settles which art shows each pet, and draws its frames into the cache's category of pets.
///
/// A pet gets its own package, or built-in art when its path names a default pet, or the default pet of its school when
/// its art fails. Pets with the same path share one download and one outcome.
class PetArt {
public:
    /// The function gives the id of the selected pet, which the service's log gets when art cannot be drawn.
    explicit PetArt(std::function<std::string()> selectedPetId);

    /// Settles the pets' art in order and then calls back, at once when nothing has to be downloaded. It takes the
    /// place of a running load, whose callbacks are then called together with this one.
    void load(const std::vector<PetData>& pets, std::function<void()> callback);
    bool isLoading() const { return !_waiting.empty(); }
    /// Forgets all art, empties the cache's category and ends a running load. Whoever waited for it is called back.
    void clear();

    bool isSettled(const PetData& pet) const;
    /// The pet that is shown because this pet's art failed. It is null when the art is good or not settled yet.
    const DefaultPet* fallback(const PetData& pet) const;
    /// The key of the pet's frames in the cache.
    std::string artName(const PetData& pet) const;
    /// The pet's first frame, or the picture of an unknown pet when its art failed or is not settled.
    Picture icon(const PetData& pet) const;
    static Picture unknownIcon();
    /// All art that was drawn, to draw it again at another scale.
    const std::vector<BrackleRecacher::Pet>& clips() const { return _clips; }

private:
    void settleWaitingPets();
    bool settleWithoutDownload(const PetData& pet);
    void finishDownload(const std::shared_ptr<Clip>& content);
    void failDownload(const PetData& pet);
    void useFallback(const PetData& pet);
    void drawDefaultPet(const DefaultPet& pet);
    bool drawFrames(const std::shared_ptr<Clip>& clip, const std::string& name);

    std::function<std::string()> _selectedPetId;
    /// Each settled art with its fallback, or with null when it needs none.
    std::map<std::pair<std::string, std::string>, const DefaultPet*> _settled;
    std::vector<BrackleRecacher::Pet> _clips;

    std::deque<PetData> _waiting;
    Callbacks<> _callbacks;
    std::shared_ptr<IBinaryLoader> _loader;
    Listenings _listenings;
};
