#pragma once

#include "platform/display/Container.hpp"

enum class InRow { InFront, Behind }; // Of all that is in it.

/// A layer for each row of a map, from the back to the front, so that what stands lower hides what stands behind it.
class RowContainer : public Container {
public:
    explicit RowContainer(int rows);

    /// Also takes the child out of another row, or of any other place. A row that the map lacks is an error of ours.
    void addChildToRow(std::shared_ptr<DisplayObject> child, int row, InRow place = InRow::InFront);
    void changeRows(std::shared_ptr<DisplayObject> child, int row, InRow place = InRow::InFront) {
        addChildToRow(std::move(child), row, place);
    }

private:
    std::vector<std::shared_ptr<Container>> _rows;
};
