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

struct PageEntry {
    std::string_view name; // One word.
    void (*fill)(GalleryPage& page);
};
const std::vector<PageEntry>& allPages(); // The first one leads to all others.

void fillPage(GalleryPage& page); // By its name. Throws std::out_of_range when there is no such page.
std::string_view pageBeside(std::string_view name, int places); // After the last one comes the first.
