/*
 * Lists what the shop sells and carries out purchases. Products come from the content, while
 * standing orders may change their prices or close a shop. A purchase finds its product, lets
 * charge() compare the quoted offer and take the crowns, and then hands over the goods. Snacks and
 * pets belong to a character, other items to the account. The answer ends with records of the new
 * state.
 */
#include "base/Random.hpp"
#include "base/Strings.hpp"
#include "stand_in/Calls.hpp"
#include "stand_in/Records.hpp"
#include "stand_in/Text.hpp"

namespace standin {

namespace {

constexpr std::string_view STORE_ID = "SAT_MW_CROWNSHOP";
// This entry in the list of first names, two quotation marks, stands for having no first name.
constexpr std::string_view NO_FIRST_NAME = "\"\"";

// A price set by an order wins over the product's own, even when it is 0, because the optional is
// tested and not the number.
int priceOf(const Call& call, const Product& product) {
    return call.state.orders.changedPrice(product).value_or(product.price);
}

/// The elixir and the snack packs are known by a template id, which is their sku.
const Product& productOfTemplate(const Call& call, ProductKind kind) {
    const Product* const product = findBy(call.content.products, &Product::sku, call.text("templateId"));
    if (!product || product->kind != kind) complain("templateId is not sold by this call");
    return *product;
}

// Separates the two kinds that are bought by templateId from those bought by productId. It also
// decides which feature switch and which error code charge() uses.
bool hasTemplateId(const Product& product) {
    return product.kind == ProductKind::SnackPack || product.kind == ProductKind::Elixir;
}

/// Checks the offer that the game quotes, and takes the crowns.
void charge(const Call& call, const Product& product, int quantity) {
    // The checks from here on come before the subtraction, so a purchase that is turned down costs
    // nothing.
    const bool isQuickShop = hasTemplateId(product);
    if (!call.state.orders.isOn(isQuickShop ? Feature::Purchasing : Feature::CrownShop))
        throw Refusal {Code::ShopClosed, "The shop is closed for now."};

    const Code priceChanged = isQuickShop ? Code::QuickPriceChanged : Code::ShopPriceChanged;
    const int price = priceOf(call, product);
    if (call.text("saleId") != product.saleId) complain("saleId is not that of " + product.sku, priceChanged);
    if (call.number("price") != price) {
        // After an order has changed the price, a game that still quotes the old one is behaving
        // correctly, so it gets a plain refusal. Without such an order a wrong price is the game's
        // mistake and is complained about.
        if (call.state.orders.changedPrice(product)) throw Refusal {priceChanged, "The price has changed."};
        complain("price is not that of " + product.sku, priceChanged);
    }

    Account& account = call.account();
    // The quoted price is for one piece: 2 pieces at 300 need 600 crowns.
    if (account.crowns < price * quantity) throw Refusal {Code::NotEnoughCrowns, "You do not have enough crowns."};
    account.crowns -= price * quantity;
}

void addPrices(XmlNode& item, const Call& call, const Product& product) {
    const int price = priceOf(call, product);
    if (product.kind == ProductKind::SnackPack) {
        // The game expects the sale id of a snack pack in the place of its sale price.
        addNumber(item, "BasePriceCrowns", price);
        addText(item, "SalePriceCrowns", product.saleId);
        return;
    }
    addText(item, "SaleId", product.saleId);
    // Keeps the base price from falling below the sale price. A base of 500 with a price of 400 is
    // sent as 500 and 400; if an order raises the price to 700, both are sent as 700.
    addNumber(item, "BasePriceCrowns", std::max(product.basePrice, price));
    addNumber(item, "SalePriceCrowns", price);
}

XmlNode shopItemRecord(const Call& call, const Product& product, int order) {
    XmlNode item("Item");
    addText(item, "ProductId", product.productId);
    addText(item, "Sku", product.sku);
    addPrices(item, call, product);
    addText(item, "Name", product.name);
    addText(item, "Desc", product.summary);
    addText(item, "DetailDescription", percentEncoded(product.description));
    addText(item, "DetailImagePath", product.detail);
    addText(item, "DetailImageHiResPath", product.detailHigh);
    addText(item, "ItemArtPath", product.icon);
    addText(item, "ItemArtHiResPath", product.iconHigh);
    addText(item, "SalesType", salesTypeOf(product.kind));
    addText(item, "BannerType", product.banner);
    addText(item, "IsFeatured", product.featuredOrder > 0 ? "true" : "false");
    addNumber(item, "FeaturedOrder", product.featuredOrder);
    addNumber(item, "SalesTypeOrder", order);
    addNumber(item, "MaxQuantity", product.maxQuantity);
    addText(item, "MinimumReleaseVersion", "1.0.0");
    // Products whose species is not in the content, such as plain items, get neither School nor
    // Pedigree.
    if (const Species* const species = findBy(call.content.species, &Species::id, product.species)) {
        addText(item, "School", species->school);
        addNumber(item, "Pedigree", species->pedigree);
    }
    return item;
}

// Positions count from 0, so a list of 3 names accepts 0 to 2. An empty name is rejected like a
// position outside the list.
const std::string& nameAt(const std::vector<std::string>& names, const std::string& position) {
    const auto index = readNumber(position);
    if (!index || *index < 0 || *index >= std::ssize(names) || names[*index].empty())
        complain("petNameIndices points at no name");
    return names[*index];
}

// "4,7" joins the first name at position 4 and the second name at position 7 with a space. The
// positions refer to the lists that getPetNames sends.
std::string chosenPetName(const Call& call) {
    const std::vector<std::string> positions = split(call.text("petNameIndices"), ",");
    if (positions.size() != 2) complain("petNameIndices is not a pair");
    const std::string first = nameAt(call.content.firstNames, positions[0]);
    const std::string second = nameAt(call.content.secondNames, positions[1]);
    return first == NO_FIRST_NAME ? second : first + ' ' + second;
}

// The egg goes to the character of the call, and charNameId must agree with it. The quantity can
// only be 1, as one request carries one pair of name positions.
void buyEgg(Call& call, const Product& product) {
    Character& character = call.character();
    if (call.text("charNameId") != character.nameId) complain("charNameId is not the character's");
    charge(call, product, call.number("quantity", 1, 1));

    Pet egg {.id = call.state.newId(), .name = chosenPetName(call), .species = product.species};
    // The egg needs its species before this line, which looks up the hatching time by it. With 60
    // hatchSeconds at time 1000, it hatches at 1060.
    egg.hatchTime = call.now + call.content.speciesOf(egg).hatchSeconds;
    character.pets.push_back(egg);
    call.add(petRecord(call, egg));
}

void buyItem(const Call& call, const Product& product) {
    Counts& items = call.account().items;
    const int quantity = call.number("quantity", 1, product.maxQuantity);
    // maxQuantity limits what the account owns in total, not just one purchase. With a limit of 3
    // and 2 owned, buying 1 passes and buying 2 is refused. This comes before charge(), so the
    // refusal takes no crowns.
    if (countOf(items, product.sku) + quantity > product.maxQuantity)
        throw Refusal {Code::AlreadyBought, "You have already bought this."};
    charge(call, product, quantity);
    changeCount(items, product.sku, quantity);
}

} // namespace

void getCrownsItemPrices(Call& call) {
    for (const std::string& templateId : splitList(call.text("itemList"), ",")) {
        const Product* const product = findBy(call.content.products, &Product::sku, templateId);
        if (!product || !hasTemplateId(*product)) complain("itemList holds an unknown template id");
        XmlNode item("Item");
        addText(item, "TemplateId", product->sku);
        addText(item, "SaleId", product->saleId);
        addNumber(item, "Price", priceOf(call, *product));
        // Double spaces in a name become single ones here, whereas shopItemRecord sends the name
        // as it is.
        addText(item, "Name", replaceAll(product->name, "  ", " "));
        addText(item, "Desc", product->summary);
        call.add(std::move(item));
    }
}

void getCrownShopItems(Call& call) {
    if (call.text("storeId") != STORE_ID) complain("storeId is unknown");

    // Without a character nobody could hold the snacks, and the game would show their sale id as the price.
    const bool hasCharacter = !call.text("charId").empty();
    // Counts the items that are sent, starting at 1, so skipped products leave no gaps in
    // SalesTypeOrder.
    int order = 0;
    for (const Product& product : call.content.products) {
        if (product.kind == ProductKind::Elixir) continue;
        if (product.kind == ProductKind::SnackPack && !hasCharacter) continue;
        call.add(shopItemRecord(call, product, ++order));
    }
}

// Buyers choose names by position, so the order of these lists must match what nameAt() reads.
// Encoding follows joining, which means that the separating commas are escaped too.
void getPetNames(Call& call) {
    call.add("PetNamesA", percentEncoded(joinList(call.content.firstNames, ",")));
    call.add("PetNamesC", percentEncoded(joinList(call.content.secondNames, ",")));
}

void buyEnergyElixir(Call& call) {
    Character& character = call.character();
    // Charging comes first: a refusal here leaves the energy untouched.
    charge(call, productOfTemplate(call, ProductKind::Elixir), 1);
    call.account().changeEnergy(character, character.maxEnergy, call.now);
    call.add(characterRecord(call, character));
    call.add(balanceRecord(call.account()));
}

void buyPetSnackPack(Call& call) {
    Character& character = call.character();
    // Three zeros mean that the game wants to see the character's snacks without buying. The
    // answer is then built as usual, but nothing is charged or drawn.
    const bool onlyAsks = call.text("templateId") == "0" && call.text("saleId") == "0" && call.text("price") == "0";
    if (!onlyAsks) {
        const Product& pack = productOfTemplate(call, ProductKind::SnackPack);
        charge(call, pack, 1);
        // Draws one snack at a time, independently, so a pack of 3 may hold the same snack three
        // times. The pack's list of snacks must not be empty.
        for (int i = 0; i < pack.snackCount; ++i)
            changeCount(character.snacks, pack.snacks[call.random.below(static_cast<int>(pack.snacks.size()))], 1);
    }
    addSnackRecords(call, character);
    call.add(characterRecord(call, character));
    call.add(balanceRecord(call.account()));
}

// Elixirs and snack packs are turned away, since they have calls of their own. A pet becomes an
// egg of the character; whatever else is sold here is counted among the account's items.
void buyCrownShopItem(Call& call) {
    const Product* const product = findBy(call.content.products, &Product::productId, call.text("productId"));
    if (!product || hasTemplateId(*product)) complain("productId is not sold by this call");
    if (product->kind == ProductKind::Pet)
        buyEgg(call, *product);
    else
        buyItem(call, *product);
    call.add(inventoryRecord(call.content, call.account()));
}

} // namespace standin
