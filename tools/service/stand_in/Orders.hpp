#pragma once

#include "stand_in/StandIn.hpp"

#include <array>
#include <optional>
#include <string_view>

namespace standin {

class Content;
struct Product;

using Words = std::vector<std::string>;

enum class Feature { Prizes, GameServer, Training, CrownShop, Purchasing };

struct FeatureName {
    Feature feature;
    /// How an order names it.
    std::string_view word;
    /// How the system information names it.
    std::string_view element;
};

inline constexpr std::array FEATURES {
    FeatureName {Feature::Prizes, "prizes", "RewardCodesAvailable"},
    FeatureName {Feature::GameServer, "game-server", "GameServerAPIAvailable"},
    FeatureName {Feature::Training, "training", "PetTrainingAvailable"},
    FeatureName {Feature::CrownShop, "crown-shop", "WebCrownShopAvailable"},
    FeatureName {Feature::Purchasing, "purchasing", "GamePurchasingAvailable"},
};

/// A way in which a request goes wrong on purpose.
struct Fault {
    enum class Kind { None, Empty, Broken, Half, Fail, ForeignCsid, NoCsid, Code, Http, HttpWithBody, Late, Silent };

    Kind kind = Kind::None;
    /// The status code, the HTTP status or the delay in seconds.
    int number = 0;
    bool isOnce = false;

    /// Reads the words that follow the name of the call. Throws std::invalid_argument when they are no fault.
    static Fault read(Words words);
    /// Whether the request is still carried out, so that only its answer suffers.
    bool letsRequestThrough() const;
    /// Applies the faults that concern the bytes and the transport.
    void spoil(Response& response) const;
};

/// The standing orders of a test: faults, changed prices, features that are off, the minimum version.
class Orders {
public:
    /// Replaces an earlier order about the same thing. Throws std::invalid_argument when the words are no order.
    void add(const Words& words, const Content& content);
    const std::vector<Words>& lines() const { return _lines; }

    /// The fault for a call or file, or else the one for its group. A fault that was ordered once is used up.
    Fault takeFault(std::string_view name, std::string_view group);
    bool isOn(Feature feature) const;
    std::optional<int> changedPrice(const Product& product) const;
    std::string minimumVersion() const;

    bool operator==(const Orders&) const = default;

private:
    /// The order whose first words are these, or null.
    const Words* find(const Words& subject) const;
    void remove(const Words& subject);

    std::vector<Words> _lines;
};

/// Reads a number in an order. Throws std::invalid_argument when it is none, or out of range.
int readOrderedNumber(const std::string& word, int min, int max);

} // namespace standin
