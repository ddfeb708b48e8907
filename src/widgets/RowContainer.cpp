/*
 * Keeps one layer per row, added in ascending order, so a child's row decides its depth before its
 * order within the row does.
 */
#include "widgets/RowContainer.hpp"

#include "base/ErrorReporter.hpp"
#include "base/Numbers.hpp"

RowContainer::RowContainer(int rows) {
    for (int row = 0; row < rows; ++row) addChild(_rows.emplace_back(std::make_shared<Container>()));
}

void RowContainer::addChildToRow(std::shared_ptr<DisplayObject> child, int row, InRow place) {
    if (row < 0 || row >= std::ssize(_rows))
        ErrorReporter::getInstance().reportError(
            "RowContainer.addChildToRow: unable to add child to out of bounds row - row: " + toText(row)
            + " maxRows: " + toText(static_cast<int>(_rows.size())));
    Container& layer = *_rows[static_cast<std::size_t>(row)];
    // Index 0 is the back of the layer, behind the children that the row already has.
    if (place == InRow::InFront)
        layer.addChild(std::move(child));
    else
        layer.addChildAt(std::move(child), 0);
}
