#pragma once

#include "stand_in/Account.hpp"

#include <filesystem>

namespace standin {

class Element;
class FileShelf;

struct Species {
    std::string id;
    std::string name;
    std::string school;
    /// The path of a package, or the name of a pet that the game has built in.
    std::string art;
    std::string eggName;
    int eggColor = 0;
    int pedigree = 0;
    int hatchSeconds = 0;
    Stats maxStats {};
    /// The pet learns one of each at every level after the first.
    std::vector<std::string> talents, racingTalents;
    /// The ids of the snacks that it likes. It loves those of its own school.
    std::vector<std::string> likes;
};

struct Snack {
    std::string id;
    std::string name;
    std::string school;
    int experience = 0;
    Stats gains {};
};

enum class ProductKind { World, Guardian, PowerUp, Pet, SnackPack, Elixir };

struct Product {
    ProductKind kind = ProductKind::World;
    std::string sku;
    std::string productId;
    std::string saleId;
    std::string name;
    std::string summary;
    std::string description;
    int basePrice = 0;
    int price = 0;
    int maxQuantity = 1;
    std::string banner;
    /// The place on the featured page, from 1. With 0 the product is not featured.
    int featuredOrder = 0;
    /// The paths of its pictures in both resolutions.
    std::string icon, iconHigh, detail, detailHigh;
    /// What a pet product hatches into.
    std::string species;
    /// A snack pack holds snackCount snacks, each drawn from this list.
    std::vector<std::string> snacks;
    int snackCount = 0;
};

/// What a medal is worth.
struct Payout {
    std::string playResult;
    /// It is multiplied by the level of the pet.
    int experience = 0;
    int statPoints = 0;
    int prizeCount = 0;
};

struct Prize {
    std::string name;
    int maxQuantity = 1;
};

struct SampleAccount {
    Account account;
    std::string password;
};

/// All that the stand-in offers, as the files in tools/service/content/ describe it.
class Content {
public:
    /// Throws std::runtime_error, with file and line, at the first fault.
    Content(const std::filesystem::path& folder, const FileShelf& files);

    const Species& speciesOf(const Pet& pet) const;
    /// It is 0 at the top level.
    int experienceForNextLevel(const Pet& pet) const;

    std::vector<Species> species;
    std::vector<Snack> snacks;
    std::string snackArt;
    std::vector<std::string> firstNames, secondNames;
    std::vector<Product> products;
    std::vector<Payout> payouts;
    std::vector<Prize> prizes;
    /// In these two, times are seconds after the account is opened.
    std::vector<SampleAccount> sampleAccounts;
    Account newcomer;

private:
    void readPets(const Element& root, const FileShelf& files);
    void readSnacks(const Element& root, const FileShelf& files);
    void readCatalogue(const Element& root, const FileShelf& files);
    void readRewards(const Element& root);
    void readAccounts(const Element& root);
    Product readProduct(const Element& element, const FileShelf& files) const;
    std::vector<std::string> readSnackIds(const Element& element, std::string_view attribute) const;

    std::vector<int> _levelSteps;
};

} // namespace standin
