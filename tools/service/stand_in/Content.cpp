#include "stand_in/Content.hpp"

#include "base/Files.hpp"
#include "base/Strings.hpp"
#include "base/Xml.hpp"
#include "stand_in/AccountXml.hpp"
#include "stand_in/Element.hpp"
#include "stand_in/FileShelf.hpp"

namespace standin {

namespace {

constexpr int MAX_PRICE = 1'000'000;
constexpr int MAX_GAIN = 10'000;
// A million seconds are 1,000,000,000 milliseconds, which stays below the signed limit of
// 2,147,483,647.
constexpr int MAX_HATCH_SECONDS = 1'000'000; // The game holds the time as milliseconds in 32 bits.
constexpr int MAX_PRIZES = 4;                // No more fit on the game's screen.
constexpr int FIRST_SALE_ID = 70'001;

struct KindName {
    std::string_view name;
    ProductKind kind;
};
constexpr KindName KINDS[] {
    {"world", ProductKind::World}, {"guardian", ProductKind::Guardian},   {"powerUp", ProductKind::PowerUp},
    {"pet", ProductKind::Pet},     {"snackPack", ProductKind::SnackPack}, {"elixir", ProductKind::Elixir},
};

XmlNode readFile(const std::filesystem::path& path) {
    const auto text = Files::read(path);
    if (!text) throw std::runtime_error(path.string() + ": The file cannot be read");
    return readXml(*text, path.filename().string());
}

ProductKind readKind(const Element& element) {
    const std::string name = element.text("kind");
    for (const KindName& known : KINDS)
        if (known.name == name) return known.kind;
    element.fail("kind cannot be \"" + name + '"');
}

// An empty path from the shelf means that it has no such file. Failing here reports a wrong name
// with its line in the XML while the content is loading, not later when the path is used.
std::string pathOf(const std::string& fileName, const Element& element, const FileShelf& files) {
    const std::string path = files.pathOf(fileName);
    if (path.empty()) element.fail("the build has made no file " + fileName);
    return path;
}

// With the picture "x" the files are icon_x.png, icon_x_high.png, x.png and x_high.png. Without a
// picture all four paths stay empty.
void readPictures(Product& product, const Element& element, const FileShelf& files) {
    const std::string picture = element.textOr("picture", "");
    if (picture.empty()) return;
    product.icon = pathOf("icon_" + picture + ".png", element, files);
    product.iconHigh = pathOf("icon_" + picture + "_high.png", element, files);

    // The game shows no large picture of a power-up.
    if (product.kind == ProductKind::PowerUp) return;
    const std::string demo = files.pathOf(element.textOr("demo", "") + ".svgz");
    // A demo found on the shelf serves both resolutions. Without one the two large pictures must
    // be there, or loading fails.
    product.detail = demo.empty() ? pathOf(picture + ".png", element, files) : demo;
    product.detailHigh = demo.empty() ? pathOf(picture + "_high.png", element, files) : demo;
}

std::vector<std::string> readNames(const Element& element) {
    // prose() has already turned line breaks into single blanks, so a name may be wrapped in the
    // file.
    std::vector<std::string> names = split(element.prose(), ",");
    for (std::string& name : names) name = trim(name);
    return names;
}

} // namespace

// Each Element only points to its XmlNode, and the temporary that readFile() returns lives until
// the end of its statement. The readers must therefore copy what they keep and store no Element.
Content::Content(const std::filesystem::path& folder, const FileShelf& files) {
    // Each file may name what those before it define.
    readSnacks(Element(readFile(folder / "snacks.xml"), "snacks.xml"), files);
    readPets(Element(readFile(folder / "pets.xml"), "pets.xml"), files);
    readCatalogue(Element(readFile(folder / "catalogue.xml"), "catalogue.xml"), files);
    readRewards(Element(readFile(folder / "rewards.xml"), "rewards.xml"));
    readAccounts(Element(readFile(folder / "accounts.xml"), "accounts.xml"));
}

// The pet's species must be in the content, which readAccount() demands of the pets it reads.
const Species& Content::speciesOf(const Pet& pet) const {
    return *findBy(species, &Species::id, pet.species);
}

int Content::experienceForNextLevel(const Pet& pet) const {
    // Levels count from 1 and the steps from 0: at level 1 the answer is _levelSteps[0], and the
    // last step belongs to the level below the top. readPets() makes sure that there are exactly
    // that many.
    return pet.level < Pet::TOP_LEVEL ? _levelSteps[pet.level - 1] : 0;
}

void Content::readSnacks(const Element& root, const FileShelf& files) {
    snackArt = pathOf(root.text("package") + ".svgz", root, files);
    for (const Element& element : root.children("snack")) {
        snacks.push_back({
            .id = element.text("id"),
            .name = element.text("name"),
            .school = element.text("school"),
            .experience = element.number("experience", 0, MAX_GAIN),
            .gains = readStats(element),
        });
    }
}

void Content::readPets(const Element& root, const FileShelf& files) {
    for (const Element& step : root.children("levelUp")) _levelSteps.push_back(step.number("experience", 1));
    if (_levelSteps.size() != Pet::TOP_LEVEL - 1) root.fail("there must be five <levelUp>");
    firstNames = readNames(root.child("firstNames"));
    secondNames = readNames(root.child("secondNames"));

    for (const Element& element : root.children("species")) {
        const std::string id = element.text("id");
        // A species with download 1 needs a package on the shelf. Otherwise art is the id itself,
        // under which the game has the pet built in.
        const bool isDownload = element.numberOr("download", 0, 0, 1) == 1;
        species.push_back({
            .id = id,
            .name = element.text("name"),
            .school = element.text("school"),
            .art = isDownload ? pathOf(id + ".svgz", element, files) : id,
            .eggName = element.text("egg"),
            .eggColor = element.number("eggColor"),
            .pedigree = element.number("pedigree"),
            .hatchSeconds = element.number("hatchSeconds", 0, MAX_HATCH_SECONDS),
            .maxStats = readStats(element),
            .talents = element.list("talents"),
            .racingTalents = element.list("racingTalents"),
            .likes = readSnackIds(element, "likes"),
        });
    }
}

void Content::readCatalogue(const Element& root, const FileShelf& files) {
    for (const Element& element : root.children("product")) {
        Product product = readProduct(element, files);
        if (findBy(products, &Product::sku, product.sku)) element.fail(product.sku + " is listed twice");
        // The id follows from the place in the file: the first product gets 70001, the third
        // 70003. A product put in between shifts the ids of those after it.
        product.saleId = std::to_string(FIRST_SALE_ID + products.size());
        products.push_back(std::move(product));
    }
}

Product Content::readProduct(const Element& element, const FileShelf& files) const {
    // The price is read first because it is also the fallback for basePrice: a product without
    // that attribute has the same value in both.
    const int price = element.number("price", 1, MAX_PRICE);
    Product product {
        .kind = readKind(element),
        .sku = element.text("sku"),
        .productId = md5(element.text("sku")),
        .name = element.text("name"),
        .summary = element.text("summary"),
        .description = element.prose(),
        .basePrice = element.numberOr("basePrice", price, 1, MAX_PRICE),
        .price = price,
        .maxQuantity = element.numberOr("maxQuantity", 1, 1, 1000),
        .banner = element.textOr("banner", ""),
        .featuredOrder = element.numberOr("featured", 0),
    };
    readPictures(product, element, files);
    if (product.kind == ProductKind::Pet) {
        product.species = element.text("species");
        if (!findBy(species, &Species::id, product.species)) element.fail("there is no species " + product.species);
    }
    if (product.kind == ProductKind::SnackPack) {
        product.snackCount = element.number("snackCount", 1, 100);
        product.snacks = readSnackIds(element, "snacks");
        if (product.snacks.empty()) element.fail("snacks is missing");
    }
    return product;
}

std::vector<std::string> Content::readSnackIds(const Element& element, std::string_view attribute) const {
    const std::vector<std::string> ids = element.list(attribute);
    for (const std::string& id : ids)
        if (!findBy(snacks, &Snack::id, id)) element.fail("there is no snack " + id);
    return ids;
}

void Content::readRewards(const Element& root) {
    for (const Element& element : root.children("payout")) {
        payouts.push_back({
            .playResult = element.text("playResult"),
            .experience = element.number("experience", 0, MAX_GAIN),
            .statPoints = element.number("statPoints", 0, MAX_GAIN),
            .prizeCount = element.number("prizes", 0, MAX_PRIZES),
        });
    }
    for (const Element& element : root.children("prize"))
        prizes.push_back({element.text("name"), element.numberOr("maxQuantity", 1, 1)});
    // A payout may ask for up to MAX_PRIZES prizes, so the list must have at least that many
    // entries.
    if (prizes.size() < MAX_PRIZES) root.fail("there must be at least four <prize>");
}

void Content::readAccounts(const Element& root) {
    // readAccount() gets this object while it is still being built, so the species and snacks must
    // be filled by now.
    for (const Element& element : root.children("account"))
        sampleAccounts.push_back({readAccount(element, *this), element.text("password")});
    newcomer = readAccount(root.child("newcomer"), *this);
}

} // namespace standin
