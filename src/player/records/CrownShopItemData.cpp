#include "player/records/CrownShopItemData.hpp"

#include "base/Strings.hpp"
#include "player/records/Merge.hpp"

#include <algorithm>

namespace {

constexpr std::string_view WHITE_SPACE = " \t\r\n";

constexpr std::string CrownShopItemData::*MERGED_TEXTS[] {
    &CrownShopItemData::productId,       &CrownShopItemData::gameId,
    &CrownShopItemData::saleId,          &CrownShopItemData::sku,
    &CrownShopItemData::description,     &CrownShopItemData::detailDescription,
    &CrownShopItemData::detailImagePath, &CrownShopItemData::detailImageHighResPath,
    &CrownShopItemData::salesType,       &CrownShopItemData::bannerType,
    &CrownShopItemData::itemArtPath,     &CrownShopItemData::itemHighResArtPath,
    &CrownShopItemData::school,          &CrownShopItemData::pedigree,
    &CrownShopItemData::iTunesProductId, &CrownShopItemData::currencyType,
};

/// Replaces each run of two or more white-space characters.
std::string replaceGaps(std::string_view text, char replacement) {
    std::string result;
    while (!text.empty()) {
        const std::size_t gap = std::min(text.find_first_not_of(WHITE_SPACE), text.size());
        result += gap >= 2 ? replacement : text.front();
        text.remove_prefix(std::max<std::size_t>(gap, 1));
    }
    return result;
}

std::string cleanName(std::string_view name) {
    std::string lines;
    for (const std::string& line : split(name, "\n")) lines += trim(line) + '\n';
    return replaceGaps(trim(lines), ' ');
}

} // namespace

void CrownShopItemData::setCatalogueName(std::string_view catalogueName) {
    nameWithWhiteSpace = replaceGaps(catalogueName, '\n');
    name = cleanName(catalogueName);
}

void CrownShopItemData::updateData(const CrownShopItemData& other) {
    for (const auto text : MERGED_TEXTS) mergeSent(this->*text, other.*text);
    if (other.basePrice != 0) basePrice = other.basePrice;
    if (other.salePrice != 0) salePrice = other.salePrice;
    if (other.maxQuantity != 0) maxQuantity = other.maxQuantity;
    if (!other.name.empty()) {
        name = cleanName(other.name);
        nameWithWhiteSpace = name;
    }
}
