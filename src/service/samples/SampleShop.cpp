/*
 * Writes the catalogue, the prices, the names for pets and the app store's answers from constant
 * tables. A table entry goes through productFields(), which adds the pictures and works out the
 * fields that depend on the kind of product, and the caller then wraps the result as an item. The
 * crown bundles use the same path as the shop's products, so a change there shows up in both.
 * Nothing is kept between calls.
 */
#include "service/samples/MockData.hpp"
#include "service/samples/SampleXml.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"

// The samples that say what is for sale.

using namespace SampleXml;

namespace {

// This and the sale id below are the defaults of Product. In the tables only Instant Upgrade
// replaces them, so neither id tells most products apart.
constexpr std::string_view SHARED_PRODUCT_ID = "8ad6a41245a1b3f00145a7c2d9e04b11";
constexpr std::string_view SHARED_SALE_ID = "8ad6a41245a1b3f00145a7c2d9e04c22";
// The three pets on sale share this sku as well as the product id and sale id. Their names and
// pictures are what distinguishes them.
constexpr std::string_view PET_SKU = "MW-PET-SAMPLE";

// The tables name the members they set, and must do so in the order declared here.
struct Product {
    std::string_view salesType;
    std::string_view sku;
    std::string_view name;
    std::string_view description;
    /// The name of its pictures' files.
    std::string_view art;
    int basePrice;
    // Without a sale this takes the base price: 1200 gives 1200, while an entry that sets 900
    // keeps 900. It has to stay below basePrice, because members are initialised in the order of
    // their declaration.
    int salePrice = basePrice;
    // Sent as SalesTypeOrder. Several products of one kind share a number, so it does not fix
    // their order completely.
    int order = 0;
    bool isFeatured = false;
    std::string_view banner {};
    std::string_view school {};
    // When false, no ItemArtPath is sent. Of the entries below, only the Leprechaun sets it.
    bool hasIcon = false;
    std::string_view productId = SHARED_PRODUCT_ID;
    std::string_view saleId = SHARED_SALE_ID;
    std::string_view minimumVersion = "1.0.0";
};

// clang-format off
constexpr Product PRODUCTS[] {
    {.salesType = CROWN_SHOP_MAPS, .sku = "MW-WORLD-ZE", .name = "Lemon Coast  Map Pack",
     .description = "Four maps by the sour sea.", .art = "lemonCoast",
     .basePrice = 1200, .order = 1, .isFeatured = true, .banner = BANNER_TYPE_NEW},
    {.salesType = CROWN_SHOP_MAPS, .sku = "MW-WORLD-PO", .name = "Frozen Larder  Map Pack",
     .description = "Four maps between the ice cubes.", .art = "frozenLarder",
     .basePrice = 1200, .salePrice = 900, .order = 1, .isFeatured = true, .banner = BANNER_TYPE_SALE},
    {.salesType = CROWN_SHOP_MAPS, .sku = "MW-WORLD-FY", .name = "Mushroom Wood  Map Pack",
     .description = "Four maps under the toadstools.", .art = "mushroomWood",
     .basePrice = 1500, .order = 9, .isFeatured = true},
    {.salesType = CROWN_SHOP_MAPS, .sku = "MW-WORLD-LU", .name = "Moonlit Orchard  Map Pack",
     .description = "Four maps for a midnight feast.", .art = "moonlitOrchard", .basePrice = 800},
    {.salesType = CROWN_SHOP_PETS, .sku = PET_SKU, .name = "Leprechaun",
     .description = "Small, green and lucky.", .art = "leprechaun",
     .basePrice = 2000, .order = 1, .isFeatured = true, .banner = BANNER_TYPE_NEW, .school = "Life", .hasIcon = true},
    {.salesType = CROWN_SHOP_PETS, .sku = PET_SKU, .name = "Green Dragon",
     .description = "Toasts whatever comes too close.", .art = "greenDragon",
     .basePrice = 3000, .salePrice = 2400, .isFeatured = true, .banner = BANNER_TYPE_SALE, .school = "Fire"},
    {.salesType = CROWN_SHOP_PETS, .sku = PET_SKU, .name = "Evil Snowman",
     .description = "Keeps the food fresh.", .art = "evilSnowman", .basePrice = 1800, .school = "Ice"},
    {.salesType = CROWN_SHOP_TOWERS, .sku = PURCHASED_CONTENT_TOWER_MOON, .name = "Moon Guardian",
     .description = "The keeper of the midnight snack.", .art = "moonGuardian",
     .basePrice = 1000, .order = 1, .isFeatured = true, .banner = BANNER_TYPE_HOT},
    {.salesType = CROWN_SHOP_TOWERS, .sku = PURCHASED_CONTENT_TOWER_STAR, .name = "Star Guardian",
     .description = "Makes the monsters see stars.", .art = "starGuardian", .basePrice = 1000, .isFeatured = true},
    {.salesType = CROWN_SHOP_TOWERS, .sku = PURCHASED_CONTENT_TOWER_SUN, .name = "Sun Guardian",
     .description = "Serves them sunny side up.", .art = "sunGuardian", .basePrice = 1000, .order = 9},
    {.salesType = CROWN_SHOP_CONSUMABLE, .sku = PURCHASED_CONTENT_GRUB_SHIELD, .name = "Grub Shield",
     .description = "Covers the bowl for ten seconds.", .art = "grubShield",
     .basePrice = 50, .isFeatured = true, .banner = BANNER_TYPE_NEW},
    {.salesType = CROWN_SHOP_CONSUMABLE, .sku = PURCHASED_CONTENT_INSTANT_BOMB, .name = "Thistlewick Bomb",
     .description = "Sets off the super attack at once.", .art = "instantBomb", .basePrice = 75, .minimumVersion = ""},
    {.salesType = CROWN_SHOP_CONSUMABLE, .sku = PURCHASED_CONTENT_INSTANT_UPGRADE, .name = "Instant Upgrade",
     .description = "Upgrades a guardian for free.", .art = "instantUpgrade",
     .basePrice = 60, .productId = "8ad6a41245a1b3f00145a7c2d9e04b33", .saleId = ""},
};

// The base price is 0 and the sale price follows it, so both price fields are sent as 0.
constexpr Product CROWN_BUNDLES[] {
    {.salesType = CROWN_SHOP_CROWNS, .sku = "MW-CROWNS-1000", .name = "1000 Crowns",
     .description = "A purse of crowns.", .art = "crownPurse", .basePrice = 0},
    {.salesType = CROWN_SHOP_CROWNS, .sku = "MW-CROWNS-5000", .name = "5000 Crowns",
     .description = "A chest of crowns.", .art = "crownChest", .basePrice = 0},
};
// clang-format on

std::string pictureFields(const Product& product) {
    const std::string art(product.art);
    // Only maps and pets have a second, larger picture. Green Dragon gets greenDragon.png and
    // greenDragon_high.png, while Grub Shield gets grubShield.png alone.
    const bool hasLargePicture = product.salesType == CROWN_SHOP_MAPS || product.salesType == CROWN_SHOP_PETS;
    return join({
        field("DetailImagePath", "/file/shop/" + art + ".png"),
        hasLargePicture ? field("DetailImageHiResPath", "/file/shop/" + art + "_high.png") : "",
        product.hasIcon ? field("ItemArtPath", "/file/shop/icon_" + art + ".png") : "",
    });
}

// Returns bare fields without the item around them, so that getCrownBundles() can add one more to
// each item.
std::string productFields(const Product& product) {
    std::string details(product.description);
    // Only maps get a heading in front of their details; for the rest the details equal the
    // description. The tags are written as entities, so that they arrive as text inside the field
    // and not as elements.
    if (product.salesType == CROWN_SHOP_MAPS) details = "&lt;b&gt;A new world!&lt;/b&gt;&lt;br /&gt;" + details;
    // Some values are derived. FeaturedOrder depends on the banner and not on order: Lemon Coast
    // with its NEW banner gets 1, Frozen Larder with SALE gets 0, though both have order 1.
    // Consumables allow a quantity of 10, other products 1. School and Pedigree are sent together,
    // and only for products that have a school.
    return join({
        field("ProductId", product.productId),
        optionalField("SaleId", product.saleId),
        field("Sku", product.sku),
        field("GameId", ProjectSettings::gameName()),
        field("BasePriceCrowns", product.basePrice),
        field("SalePriceCrowns", product.salePrice),
        field("Name", product.name),
        field("Desc", product.description),
        field("DetailDescription", details),
        pictureFields(product),
        field("SalesType", product.salesType),
        optionalField("BannerType", product.banner),
        product.school.empty() ? "" : join({field("School", product.school), field("Pedigree", "42")}),
        field("IsFeatured", product.isFeatured ? "true" : "false"),
        field("FeaturedOrder", product.banner == BANNER_TYPE_NEW ? 1 : 0),
        field("SalesTypeOrder", product.order),
        field("MaxQuantity", product.salesType == CROWN_SHOP_CONSUMABLE ? 10 : 1),
        field("MinimumReleaseVersion", product.minimumVersion),
    });
}

// The sale id is sent with an empty value for each of these items. The description comes last, and
// only the elixir passes one.
std::string pricedItem(std::string_view templateId, int price, std::string_view name, std::string_view about = "") {
    const std::string offer = join({field("TemplateId", templateId), field("SaleId", ""), field("Price", price)});
    return record("Item", {offer, field("Name", name), optionalField("Desc", about)});
}

} // namespace

std::string MockData::getCrownShopInventory(std::string_view clientSessionId) {
    std::string items;
    // Each product becomes an element named Item directly under the root, in the order of the
    // table.
    for (const Product& product : PRODUCTS) items += field("Item", productFields(product));
    return answer("CrownShopItemsResponse", {field("CSID", clientSessionId), items});
}

std::string MockData::getCrownsPricing(std::string_view clientSessionId) {
    // These items are told apart by TemplateId, which holds a product code from the settings, and
    // not by a sku as in the catalogue.
    const std::string items = join({
        pricedItem(PRODUCT_ENERGY_ELIXER, 250, "Energy Elixir", "Refills all of your energy."),
        pricedItem(PRODUCT_SNACK_PACK, 500, "Snack Pack"),
        pricedItem(PRODUCT_MEGA_SNACK_PACK, 2000, "Mega Snack Pack"),
    });
    return answer("CrownsItemPricesResponse", {field("CSID", clientSessionId), items});
}

std::string MockData::getPetNames() {
    // In this answer the service spells its status in lower case, so the code reads as missing.
    const std::string status = record("status", {field("Code", 0), field("Msg", "Success")});
    // The raw string lets the quotation marks stand unescaped. The last of the 13 entries is
    // therefore a pair of quotation marks, not an empty piece after a comma.
    const std::string firstNames =
        field("PetNamesA", R"(Baron,Captain,Chef,Duchess,King,Lady,Little,Lord,Lucky,Miss,Queen,Sir,"")");
    // The pets in SampleAccount are named from these two lists, for example Little and Pip, or
    // Lucky and Clover.
    const std::string secondNames =
        field("PetNamesC", "Basil,Biscuit,Clover,Crumb,Fizz,Ginger,Muffin,Noodle,Olive,Pepper,Pickle,Pip,Poppy,Sorbet");
    // Uses record with the status made above, since this answer needs its own spelling of it.
    return record("GetPetNamesResponse", {status, firstNames, secondNames});
}

std::string MockData::getCrownBundles(std::string_view clientSessionId) {
    std::string items;
    // ITunesProductId repeats the sku, and getAppStoreProducts() sends the same value as
    // ProductId. That is how the two lists match; the ProductId in this catalogue is the shared
    // one and equal for both bundles.
    for (const Product& bundle : CROWN_BUNDLES)
        items += record("Item", {productFields(bundle), field("ITunesProductId", bundle.sku)});
    return answer("CrownShopItemsResponse", {field("CSID", clientSessionId), items});
}

std::string MockData::getAppStoreProducts() {
    std::string products;
    for (const Product& bundle : CROWN_BUNDLES)
        products += record("Product", {field("ProductId", bundle.sku), field("Name", bundle.name)});
    // Products is itself the root here, with no status and no session id.
    return field("Products", products);
}

std::string MockData::getVerifyAppStorePurchase() {
    // 13,500 is the 12,500 of the account samples plus the 1000 crowns of the smaller bundle. It
    // is written out here, so it does not follow a change of that balance.
    return answer("VerifyAndFulfillResponse", {record("Inventory", {field("Crowns", 13'500)})});
}
