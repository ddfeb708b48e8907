#include "gallery/GalleryPage.hpp"

#include "platform/display/Shape.hpp"
#include "widgets/buttons/BrackleBitmapButtonBase.hpp"
#include "widgets/buttons/SimpleCustomBitmapButton.hpp"

#include <algorithm>

GalleryPage::GalleryPage(std::string_view name, Open open) : _open(std::move(open)) {
    setName(name);
    auto& title = write(0, 5, name, {.font = "_embedComicSans", .size = 18, .bold = true});
    title.setScale(std::min(1., 420 / title.width())); // It stands between the ways to other pages.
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
    auto button = std::make_shared<SimpleCustomBitmapButton>(BrackleBitmapButtonBase({caption, 16, "blue"}, 0, 28));
    button->setName(caption);
    return addButton(x, y, button);
}

Container& GalleryPage::addTab(const Rect& area, std::string_view text, std::string_view page) {
    auto& tab = add<Container>();
    tab.setName(text);
    tab.setPosition(area.x, area.y);
    tab.add<Shape>().addRectangle({0, 0, area.width, area.height}, Paint::flat(0xFFFFFF), 12, 12);
    auto& field = tab.add<TextField>(TextFormat {.font = "Arial", .size = 13, .align = Align::Center}, text);
    field.setWidth(area.width);
    field.setHeight(field.textHeight() + 4);
    field.setY((area.height - field.height()) / 2);
    leadTo(tab, page);
    return tab;
}

Container& GalleryPage::addRoom(double width, double height, std::string_view caption) {
    auto& words = write(0, 0, caption, {.font = "Arial", .size = 9});
    const double widest = std::max(width, words.width());
    if (_nextRoom.x + widest > WIDTH - EDGE) endRow();
    auto& room = add<Container>();
    room.setName(caption);
    room.setPosition(_nextRoom.x, _nextRoom.y);
    words.setPosition(_nextRoom.x - 2, _nextRoom.y + height);
    _nextRoom.x += widest + GAP;
    _rowHeight = std::max(_rowHeight, height + words.height());
    return room;
}

void GalleryPage::addParagraph(std::string_view text) {
    endRow();
    auto& field = add<TextField>(TextFormat {.font = "Arial", .size = 11}, text);
    field.setWordWrap(true);
    field.setWidth(WIDTH - 2 * EDGE);
    field.setHeight(field.textHeight() + 4);
    field.setPosition(EDGE - 2, _nextRoom.y);
    _rowHeight = field.height();
    endRow();
}

void GalleryPage::endRow() {
    if (_rowHeight > 0) _nextRoom.y += _rowHeight + GAP;
    _nextRoom.x = EDGE;
    _rowHeight = 0;
}

void GalleryPage::leadTo(Container& object, std::string_view page) {
    onClick(object, [this, name = std::string(page)] { _open(name); });
}

void GalleryPage::onClick(Container& object, std::function<void()> listener) {
    keep(object.on(EventType::CLICK, [listener = std::move(listener)] { listener(); }));
}

void GalleryPage::update(double offset) {
    for (const auto& updater : _updaters) updater(offset);
}
