/*
 * Shows the small widgets that tell the player something: loading signs, name rings, hints, a
 * counter and a message. Those that move are tied to the page's updates, and buttons or the
 * pointer set them off.
 */
#include "gallery/pages/Pages.hpp"

#include "platform/display/Shape.hpp"
#include "widgets/NumberCounterDisplay.hpp"
#include "widgets/TextRing.hpp"
#include "widgets/panels/DropDownMessage.hpp"
#include "widgets/panels/HoverBox.hpp"
#include "widgets/panels/LoadingDisplay.hpp"

namespace {

// x is the middle of the sign, not its left edge.
void addLoading(GalleryPage& page, double x, double y, double size, std::uint32_t rgb, std::string_view text) {
    auto& loading = page.add<LoadingDisplay>(size);
    loading.setTextColor(rgb);
    loading.setText(text);
    // The width is read after the text is set, so that the sign is centred with its text.
    loading.setPosition(x - loading.width() / 2, y);
    page.onUpdate([&loading](double) { loading.update(); });
}

// The box needs its text before it is placed, as its own size decides the position: centred over
// the button, with its lower edge 6 units above it. For a button 60 wide at x 120 and a box 100
// wide, the box starts at 100.
void addHint(GalleryPage& page, double x, double y, std::string_view name, std::string_view hint) {
    auto& button = page.addButton(x, y, name);
    auto& box = page.add<HoverBox>();
    box.setText(hint);
    box.setPosition(x + (button.width() - box.width()) / 2, y - box.height() - 6);
    page.keep(button.on(EventType::ENTER, [&box] { box.show(true); }));
    page.keep(button.on(EventType::LEAVE, [&box] { box.show(false); }));
    page.onUpdate([&box](double) { box.update(); });
}

} // namespace

void messagesPage(GalleryPage& page) {
    const double top = GalleryPage::TOP + 16;
    addLoading(page, 110, top, 1, 0, "Loading");
    // The dark ground is added before the two signs with white text, so that it lies behind them.
    page.add<Shape>().addRectangle({210, top - 8, 420, 150}, Paint::flat(0x202020), 16, 16);
    addLoading(page, 320, top, 1, 0xFFFFFF, "Logging In");
    addLoading(page, 510, top, 0.75, 0xFFFFFF, "Connecting to server...");

    double x = 20;
    for (const char* name : {"Al", "Picnic Meadow", "The Long Way Round"}) {
        auto& ring = page.add<TextRing>();
        ring.setText(name);
        ring.setPosition(x, 210);
        // Each ring starts 16 units after the one before, however long its name is.
        x += ring.width() + 16;
    }

    addHint(page, 20, 320, "Strength", "Strength\nhits harder.");
    addHint(page, 120, 320, "Will", "Will\nnever gives up.");

    auto& counter = page.add<NumberCounterDisplay>();
    counter.setName("counter");
    counter.setPosition(330, 323);
    page.onUpdate([&counter](double offset) { counter.update(offset); });
    // The counter goes round through one digit: after 9 comes (9 + 1) % 10, which is 0.
    page.onClick(
        page.addButton(250, 320, "Count"), [&counter] { counter.showNumber((counter.displayNumber() + 1) % 10); });

    auto& message = page.add<DropDownMessage>();
    page.onUpdate([&message](double offset) { message.update(offset); });
    page.onClick(page.addButton(400, 320, "Greet"), [&message] { message.activate("Welcome back, Ella!"); });
}
