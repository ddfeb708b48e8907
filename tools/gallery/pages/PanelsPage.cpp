/*
 * Shows a plain and a gold panel with buttons that make them grow and shrink, and below them bar
 * boxes of several proportions. The page's updates drive the panels.
 */
#include "gallery/pages/Pages.hpp"

#include "widgets/panels/BarBox.hpp"
#include "widgets/panels/DialogueBacking.hpp"

void panelsPage(GalleryPage& page) {
    // Both are held as the base type, so that one loop can set them up.
    const std::shared_ptr<DialogueBacking> panels[] {
        std::make_shared<DialogueBacking>(290, 200), std::make_shared<DialogueBackingGold>(290, 200)};
    double x = 20;
    for (const auto& panel : panels) {
        const std::string name = panel == panels[0] ? "plain" : "gold";
        panel->setName(name);
        panel->setPosition(x, GalleryPage::TOP + 48);
        panel->display();
        panel->displayOpen();
        page.addChild(panel);
        // The handlers share ownership of the panel, so it outlives the local array.
        page.onUpdate([panel](double offset) { panel->update(offset); });
        page.onClick(page.addButton(x, GalleryPage::TOP + 8, "Grow"), [panel] { panel->display(); });
        auto& shrink = page.addButton(x + 70, GalleryPage::TOP + 8, "Shrink");
        shrink.setName("shrink-" + name);
        page.onClick(shrink, [panel] { panel->remove(); });
        // A panel is 290 wide, so this leaves 20 units between the two.
        x += 310;
    }
    page.add<BarBox>(314, 62).setPosition(20, 300);
    page.add<BarBox>(80, 120).setPosition(350, 300);
    // The smallest box asks for just 1 by 1, which shows how the widget deals with almost no room.
    page.add<BarBox>(1, 1).setPosition(450, 300);
}
