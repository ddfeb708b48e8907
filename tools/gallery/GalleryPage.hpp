#pragma once

#include "platform/display/Container.hpp"
#include "platform/text/TextField.hpp"
#include "widgets/buttons/IButton.hpp"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

/// An open page of the gallery: 640 units wide and as high as what stands on it. A function in a file of its own fills
/// it, and the table in pages/Pages.cpp lists that function:
///
///     void soundsPage(GalleryPage& page) {
///         page.write(20, 40, "Tap to hear it");
///         auto& button = page.addButton(20, 60, std::make_shared<SimpleCustomBitmapButton>("dialog_ok", 124, 32));
///         page.onClick(button, [] { SoundManager::getInstance().playSoundEffect(0); });
///     }
///
/// It is filled anew whenever it is opened or the window has changed its size, so draw at projectScale().
class GalleryPage : public Container {
public:
    using Open = std::function<void(std::string_view page)>;
    GalleryPage(std::string_view name, Open open);

    static constexpr double WIDTH = 640, EDGE = 12, TOP = 32; // The title stands above TOP.
    static constexpr std::uint32_t PAPER = 0xFFE4ECD8;

    TextField& write(double x, double y, std::string_view text, const TextFormat& format = {.font = "Arial"});
    /// The page also updates the button.
    IButton& addButton(double x, double y, std::shared_ptr<IButton> button);
    /// Adds a small button with this caption.
    IButton& addButton(double x, double y, std::string_view caption);
    /// Adds a tab that opens the page when it is clicked.
    Container& addTab(const Rect& area, std::string_view text, std::string_view page);
    /// Makes a click on the object open the page.
    void leadTo(Container& object, std::string_view page);

    // These place their objects automatically, from left to right and then in the next row.
    /// Adds an empty container with the caption below it.
    Container& addRoom(double width, double height, std::string_view caption);
    void addParagraph(std::string_view text);
    void endRow();

    void onClick(Container& object, std::function<void()> listener);
    void onUpdate(std::function<void(double offset)> updater) { _updaters.push_back(std::move(updater)); }
    /// Keeps the subscription until the page is closed.
    void keep(Listening listening) { _listenings.keep(std::move(listening)); }
    void update(double offset);

private:
    Open _open;
    static constexpr double GAP = 8;
    Point _nextRoom {EDGE, TOP};
    double _rowHeight = 0; // Includes the captions.
    std::vector<std::function<void(double)>> _updaters;
    Listenings _listenings;
};
