#include "gallery/pages/Pages.hpp"

#include <algorithm>
#include <stdexcept>

const std::vector<PageEntry>& allPages() {
    static const std::vector<PageEntry> PAGES {
        {"contents", contentsPage}, {"fonts", fontsPage},       {"shapes", shapesPage},
        {"captions", captionsPage}, {"buttons", buttonsPage},   {"dialog", dialogPage},
        {"panels", panelsPage},     {"messages", messagesPage}, {"menu", menuPage},
    };
    return PAGES;
}

void fillPage(GalleryPage& page) {
    const auto entry = std::ranges::find(allPages(), page.name(), &PageEntry::name);
    if (entry == allPages().end()) throw std::out_of_range("the gallery has no page " + page.name());
    entry->fill(page);
}

std::string_view pageBeside(std::string_view name, int places) {
    const auto count = std::ssize(allPages());
    const auto here = std::ranges::find(allPages(), name, &PageEntry::name) - allPages().begin();
    return allPages()[static_cast<std::size_t>((here + places + count) % count)].name;
}

void contentsPage(GalleryPage& page) {
    constexpr int COLUMNS = 4;
    constexpr double WIDTH = 144, HEIGHT = 28, GAP = 8;
    int place = 0;
    for (const auto& [name, fill] : allPages()) {
        if (fill == contentsPage) continue;
        const int row = place / COLUMNS, column = place % COLUMNS;
        page.addTab(
            {20 + column * (WIDTH + GAP), GalleryPage::TOP + 8 + row * (HEIGHT + GAP), WIDTH, HEIGHT}, name, name);
        ++place;
    }
}
