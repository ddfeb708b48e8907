#pragma once

#include <string_view>

// Items that an account can own. The epic and the mega upgrade strengthen the pet guardian on one map, whose debugName
// is appended to the code.
inline constexpr std::string_view PURCHASED_CONTENT_TOWER_MOON = "MW-TOWER-MOON";
inline constexpr std::string_view PURCHASED_CONTENT_TOWER_STAR = "MW-TOWER-STAR";
inline constexpr std::string_view PURCHASED_CONTENT_TOWER_SUN = "MW-TOWER-SUN";
inline constexpr std::string_view PURCHASED_CONTENT_TOWER_DAZIDI = "MW-TOWER-DAZIDI"; // The school of avalon.
inline constexpr std::string_view PURCHASED_CONTENT_EPIC_UPGRADE = "MW-POWERUP-PET-5-";
inline constexpr std::string_view PURCHASED_CONTENT_MEGA_UPGRADE = "MW-POWERUP-PET-6-";
inline constexpr std::string_view PURCHASED_CONTENT_INSTANT_BOMB = "MW-ITEM-THISTLEWICK-BOMB";
inline constexpr std::string_view PURCHASED_CONTENT_GRUB_SHIELD = "MW-ITEM-GRUB-SHIELD";
inline constexpr std::string_view PURCHASED_CONTENT_INSTANT_UPGRADE = "MW-ITEM-GUARDIAN-UPGRADE";

// Products of the quick shops, by the service's numbers.
inline constexpr std::string_view PRODUCT_ENERGY_ELIXER = "225110";
inline constexpr std::string_view PRODUCT_SNACK_PACK = "225472";
inline constexpr std::string_view PRODUCT_MEGA_SNACK_PACK = "240089";
inline constexpr std::string_view PRODUCT_PET_TEMP_UPGRADE = "replace_this"; // Not for sale.

// The item shop and its categories, which also say what it shows first.
inline constexpr std::string_view CROWN_SHOP_ID = "SAT_MW_CROWNSHOP";
inline constexpr std::string_view CROWN_SHOP_FEATURED = "FEATURED";
inline constexpr std::string_view CROWN_SHOP_CONSUMABLE = "CONSUMABLE"; // Power-ups.
inline constexpr std::string_view CROWN_SHOP_POWER_UP = "POWER_UP";     // Used only for the tab's icon.
inline constexpr std::string_view CROWN_SHOP_PETS = "PET";
inline constexpr std::string_view CROWN_SHOP_TOWERS = "TOWER";
inline constexpr std::string_view CROWN_SHOP_MAPS = "MAP";
inline constexpr std::string_view CROWN_SHOP_CROWNS = "ITUNES"; // Crowns, which another store sells.
inline constexpr std::string_view CROWN_SHOP_ENERGY = "ENERGY"; // Nothing is sold in this category.
inline constexpr std::string_view CROWN_SHOP_SNACK = "SNACK";   // Nothing is sold in this category.
inline constexpr std::string_view BUY_CROWNS_IOS_SHOP_ID = "SAT_MW_ITUNES";

// How the shop advertises an item. Only NEW and HOT have a banner.
inline constexpr std::string_view BANNER_TYPE_NEW = "NEW";
inline constexpr std::string_view BANNER_TYPE_HOT = "HOT";
inline constexpr std::string_view BANNER_TYPE_SALE = "SALE";
inline constexpr std::string_view BANNER_TYPE_IOTD = "IOTD";
inline constexpr std::string_view BANNER_TYPE_BARGAIN = "BARGAIN";

/// The school of a guardian that is for sale, for instance "moon"; "unknown" for any other code.
std::string_view getGuardianSchoolFromSku(std::string_view sku);
