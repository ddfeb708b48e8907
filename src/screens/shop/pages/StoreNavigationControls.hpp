#pragma once

#include "platform/display/Container.hpp"
#include "screens/shop/pages/IPageableStore.hpp"
#include "widgets/buttons/ButtonGroup.hpp"

/// The arrows "previousPage" and "nextPage", at the ends of a strip. They never lead beyond the first or the last page.
class StoreNavigationControls final : public Container {
public:
    /// Both arrows are hidden at first. They join the group.
    StoreNavigationControls(ButtonGroup& buttons, double width, IPageableStore& store);

    /// Shows the arrows of a page, which counts from 0. A page that does not exist is a bug, and throws.
    void setSelectedSection(int section, int totalSections);

private:
    IButton& _left;
    IButton& _right;
};
