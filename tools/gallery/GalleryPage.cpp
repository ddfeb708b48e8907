#include "gallery/GalleryPage.hpp"

#include "platform/Shape.hpp"
#include "widgets/BrackleBitmapButtonBase.hpp"
#include "widgets/SimpleCustomBitmapButton.hpp"

GalleryPage::GalleryPage(std::string_view name, Open open) : _open(std::move(open)) {
    setName(name);
    auto& title = write(0, 5, name, {.font = "_embedComicSans", .size = 18, .bold = true});
    title.setX((WIDTH - title.width()) / 2);
}

TextField& GalleryPage::write(double x, double y, std::string_view text, const TextFormat& format) {
    auto& field = add<TextField>(format);
    field.setAutoSize(true);
    field.setText(text);
    field.setPosition(x, y);
    field.setPointerMode(PointerMode::None);
    return field;
}

IButton& GalleryPage::addButton(double x, double y, std::shared_ptr<IButton> button) {
    button->setPosition(x, y);
    addChild(button);
    onUpdate([button](double offset) { button->update(offset); });
    return *button;
}

IButton& GalleryPage::addButton(double x, double y, std::string_view caption) {
    return addButton(
        x, y, std::make_shared<SimpleCustomBitmapButton>(BrackleBitmapButtonBase({caption, 16, "blue"}, 0, 28)));
}

Container& GalleryPage::addTab(const Rect& area, std::string_view text, std::string_view page) {
    auto& tab = add<Container>();
    tab.setPosition(area.x, area.y);
    tab.add<Shape>().addRectangle({0, 0, area.width, area.height}, Paint::flat(0xFFFFFF), 12, 12);
    auto& field = tab.add<TextField>(TextFormat {.font = "Arial", .size = 13, .align = Align::Center}, text);
    field.setWidth(area.width);
    field.setHeight(field.textHeight() + 4);
    field.setY((area.height - field.height()) / 2);
    onClick(tab, [this, name = std::string(page)] { _open(name); });
    return tab;
}

void GalleryPage::onClick(Container& object, std::function<void()> listener) {
    keep(object.on(EventType::CLICK, [listener = std::move(listener)](Event&) { listener(); }));
}

void GalleryPage::update(double offset) {
    for (const auto& updater : _updaters) updater(offset);
}
