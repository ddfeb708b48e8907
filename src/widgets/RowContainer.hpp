#pragma once

#include "platform/display/Container.hpp"

/// Whether a child goes in front of or behind the others in its row.
enum class InRow { InFront, Behind };

/// A layer for each row of a map, from the back to the front, so that what stands lower hides what stands behind it.
class RowContainer : public Container {
public:
    explicit RowContainer(int rows);

    /// Moves the child out of its previous row or parent. Throws for a row that the map lacks.
    void addChildToRow(std::shared_ptr<DisplayObject> child, int row, InRow place = InRow::InFront);
    void changeRows(std::shared_ptr<DisplayObject> child, int row, InRow place = InRow::InFront) {
        addChildToRow(std::move(child), row, place);
    }

private:
    std::vector<std::shared_ptr<Container>> _rows;
};
