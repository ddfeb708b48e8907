/*
 * Keeps one sheet for each mix of clip definition, factor and part, and draws those that are
 * missing, all together or one by one in the order of asking.
 */
#include "battlefield/sprites/SheetStore.hpp"

#include <algorithm>
#include <iterator>

SharedSheet SheetStore::get(std::shared_ptr<Clip> clip, double factor, const std::string& part) {
    // A new key makes an empty entry, which is filled below. Clips with the same definition share
    // a sheet.
    SharedSheet& sheet = _byPiece[{&clip->definition(), factor, part}];
    if (!sheet) {
        sheet = std::make_shared<const Sheet>(std::move(clip), factor, part);
        _inOrder.push_back(sheet.get());
    }
    return sheet;
}

void SheetStore::drawAll() const {
    Sheet::draw(undrawn());
}

void SheetStore::drawNext() const {
    const auto next = std::ranges::find(_inOrder, false, &Sheet::isDrawn);
    if (next != _inOrder.end()) Sheet::draw({next, 1});
}

int SheetStore::undrawnCount() const {
    return static_cast<int>(undrawn().size());
}

std::vector<const Sheet*> SheetStore::undrawn() const {
    std::vector<const Sheet*> sheets;
    std::ranges::remove_copy_if(_inOrder, std::back_inserter(sheets), &Sheet::isDrawn);
    return sheets;
}

double detailFor(double scale) {
    // The details rise, so the first that is large enough wins: 0.3 gives 0.5.
    for (const double detail : DETAILS)
        if (scale <= detail) return detail;
    return 1;
}
