#pragma once

#include "gallery/GalleryPage.hpp"

// Each stands in a file of its own and has a line in Pages.cpp.
void contentsPage(GalleryPage& page);
void fontsPage(GalleryPage& page);
void shapesPage(GalleryPage& page);
void captionsPage(GalleryPage& page);
void buttonsPage(GalleryPage& page);
void dialogPage(GalleryPage& page);
void panelsPage(GalleryPage& page);
void messagesPage(GalleryPage& page);
void menuPage(GalleryPage& page);
void hudPage(GalleryPage& page);

struct PageEntry {
    std::string_view name; // One word.
    void (*fill)(GalleryPage& page);
    std::string_view parent = "contents"; // The page that leads to it.
};
const std::vector<PageEntry>& allPages();
/// A running fight for each school, one with all of them, and the previews of all maps.
std::vector<PageEntry> fightPages();
/// Returns one page for each file of drawings, and one for each piece of art.
std::vector<PageEntry> artPages();
/// Shows the pieces in a page name such as "Skeleton+FireTower_1" side by side, on grass and on sand.
void togetherPage(GalleryPage& page);

/// Throws std::out_of_range for an unknown name.
const PageEntry& findPage(std::string_view name);
/// Returns the sibling page that is `places` further on. It wraps around at the ends.
const PageEntry& pageBeside(const PageEntry& entry, int places);
