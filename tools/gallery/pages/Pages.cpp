/*
 * Holds the table of all pages and finds entries in it by name, by parent or by their place among
 * siblings. The parent names turn the flat table into a tree, which contentsPage shows one level
 * at a time.
 */
#include "gallery/pages/Pages.hpp"

#include <algorithm>
#include <iterator>
#include <stdexcept>

const std::vector<PageEntry>& allPages() {
    // The table is built at the first call and not changed afterwards, so references and pointers
    // to its entries stay valid. pageBeside relies on that when it looks for an entry by its
    // address.
    static const std::vector<PageEntry> PAGES = [] {
        std::vector<PageEntry> pages {
            {"contents", contentsPage, ""},
            {"fonts", fontsPage},
            {"shapes", shapesPage},
            {"captions", captionsPage},
            {"buttons", buttonsPage},
            {"dialog", dialogPage},
            {"panels", panelsPage},
            {"messages", messagesPage},
            {"menu", menuPage},
            {"hud", hudPage},
        };
        std::ranges::copy(fightPages(), std::back_inserter(pages));
        std::ranges::copy(artPages(), std::back_inserter(pages));
        return pages;
    }();
    return PAGES;
}

const PageEntry& findPage(std::string_view name) {
    // One entry serves every name with a plus sign. The next such call overwrites it, and it holds
    // only a view of the name, so the caller's text must live on.
    static PageEntry together;
    if (name.find('+') != std::string_view::npos) return together = {name, togetherPage};
    const auto entry = std::ranges::find(allPages(), name, &PageEntry::name);
    if (entry == allPages().end()) throw std::out_of_range("the gallery has no page " + std::string(name));
    return *entry;
}

const PageEntry& pageBeside(const PageEntry& entry, int places) {
    std::vector<const PageEntry*> siblings;
    for (const PageEntry& other : allPages())
        if (other.parent == entry.parent) siblings.push_back(&other);
    // Adding count keeps a step back from going below zero: with 10 siblings, one step back from
    // place 0 gives (0 - 1 + 10) % 10, which is 9. This covers steps back of up to count places.
    const auto count = std::ssize(siblings), here = std::ranges::find(siblings, &entry) - siblings.begin();
    return *siblings[static_cast<std::size_t>((here + places + count) % count)];
}

void contentsPage(GalleryPage& page) {
    constexpr int COLUMNS = 4;
    constexpr double WIDTH = 144, HEIGHT = 28, GAP = 8;
    int place = 0;
    for (const PageEntry& entry : allPages()) {
        if (entry.parent != page.name()) continue;
        // Only entries that are shown are counted, so there are no gaps. Place 5 is row 1, column
        // 1, which puts the tab at x 172 and 44 below TOP.
        const int row = place / COLUMNS, column = place % COLUMNS;
        page.addTab(
            {20 + column * (WIDTH + GAP), GalleryPage::TOP + 8 + row * (HEIGHT + GAP), WIDTH, HEIGHT}, entry.name,
            entry.name);
        ++place;
    }
}
