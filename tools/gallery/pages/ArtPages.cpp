#include "assets/ArtFolder.hpp"
#include "base/Files.hpp"
#include "base/Strings.hpp"
#include "drawing/BitmapDataAssistant.hpp"
#include "drawing/animation/VectorBitmapMatchMover.hpp"
#include "gallery/pages/Pages.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Shape.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>
#include <cmath>

namespace {

ArtFolder& art() {
    static ArtFolder folder(Files::resource("art"));
    return folder;
}

/// What is wider is shown smaller.
DrawOptions atMost(double width, const Clip& clip) {
    return {
        .density = ProjectSettings::getInstance().projectDisplayScale(), .factor = std::min(1., width / clip.width())};
}

/// A light card as large as the picture, with the picture on it.
BitmapDisplay& addCard(
    GalleryPage& page, const Picture& picture, std::string_view caption, std::string_view leadsTo = {}) {
    Container& room = page.addRoom(picture->width(), picture->height(), caption);
    room.add<Shape>().addRectangle({0, 0, picture->width(), picture->height()}, Paint::flat(0xFFFFFF, .4));
    if (!leadsTo.empty()) page.leadTo(room, leadsTo);
    return room.add<BitmapDisplay>(picture);
}

/// Shows the frames over and over. It begins a little before the middle: many a clip has nothing to show at its start,
/// and figures blink half-way.
void addAnimation(GalleryPage& page, const Frames& frames, std::string_view caption, std::string_view leadsTo = {}) {
    const int first = frames.count() * 2 / 5;
    BitmapDisplay& display = addCard(page, frames[first], caption, leadsTo);
    page.onUpdate([&display, frames, time = static_cast<double>(first)](double offset) mutable {
        time = std::fmod(time + offset, frames.count());
        display.setBitmap(frames[static_cast<int>(time)]);
    });
}

/// The named parts of a clip as the game shows them: each is one picture that repeats the part's movements, also beyond
/// the clip's edges.
void addMovers(GalleryPage& page, Clip& clip) {
    const double scale = atMost(300, clip).factor;
    Container* room = nullptr;
    for (int i = 0; i < clip.childCount(); ++i) {
        const std::string& name = clip.childAt(i)->name();
        if (name.empty()) continue;
        if (!room) room = &page.addRoom(clip.width() * scale, clip.height() * scale, "in parts");
        const std::vector<AnimationName> all {{clip.definition().labels.at(0).name, Loop::Yes}};
        auto& mover = room->add<VectorBitmapMatchMover>(clip, name, atMost(HUGE_VAL, clip), all);
        mover.setScale(scale);
        mover.moveNextBy(1 + clip.frameCount() / 2);
        page.onUpdate([&mover](double offset) { mover.moveNextBy(offset); });
    }
}

/// From a label to the next one; without a label, all frames.
Frames drawRun(Clip& clip, std::string_view label) {
    const DrawOptions options = atMost(300, clip);
    return label.empty() ? BitmapDataAssistant::harvestAnimationData(clip, options)
                         : BitmapDataAssistant::harvestPartialAnimationData(clip, {label}, options);
}

/// All pieces of a file, each with its first animation.
void familyPage(GalleryPage& page) {
    for (const ArtEntry& entry : art().catalogue().entries()) {
        if (entry.file != page.name()) continue;
        Clip clip(art().piece(entry.name));
        const auto& labels = clip.definition().labels;
        addAnimation(page, drawRun(clip, labels.empty() ? "" : labels[0].name), entry.name, entry.name);
    }
}

/// What the catalogue says about a piece, its animations, and all its frames.
void piecePage(GalleryPage& page) {
    const ArtEntry& entry = *art().catalogue().find(page.name());
    Clip clip(art().piece(entry.name));
    const auto& labels = clip.definition().labels;
    const bool isStill = clip.frameCount() == 1;
    page.addParagraph(entry.shows);
    for (const auto& [label, frame] : labels) addAnimation(page, drawRun(clip, label), label);
    if (labels.empty() && !isStill) addAnimation(page, drawRun(clip, ""), "in motion");
    addMovers(page, clip);
    page.endRow();

    const double widest = isStill ? GalleryPage::WIDTH - 2 * GalleryPage::EDGE : 144;
    const Frames frames = BitmapDataAssistant::harvestAnimationData(clip, atMost(widest, clip));
    for (int first = 0, end = 0; first < frames.count(); first = end) {
        std::string caption = std::to_string(first + 1);
        while (end < frames.count() && frames[end] == frames[first]) ++end;
        if (end > first + 1) caption += "-" + std::to_string(end);
        for (const FrameLabel& label : labels)
            if (label.frame > first && label.frame <= end) caption += ' ' + label.name;
        addCard(page, frames[first], caption);
    }
}

} // namespace

void togetherPage(GalleryPage& page) {
    constexpr std::uint32_t GRASS = 0x9DD15E, SAND = 0xECCE95;
    std::vector<std::pair<std::string, Frames>> pieces;
    double tallest = 0;
    for (const std::string& name : split(page.name(), "+")) {
        Clip clip(art().piece(name));
        tallest = std::max(tallest, clip.height());
        pieces.emplace_back(name, BitmapDataAssistant::harvestAnimationData(clip, atMost(HUGE_VAL, clip)));
    }
    for (const std::uint32_t ground : {GRASS, SAND}) {
        for (const auto& [name, frames] : pieces) {
            const double width = frames[0]->width(), height = frames[0]->height();
            Container& room = page.addRoom(width, tallest, name);
            room.add<Shape>().addRectangle({0, 0, width, tallest}, Paint::flat(ground));
            room.add<BitmapDisplay>(frames[frames.count() / 2]).setY(tallest - height);
        }
        page.endRow();
    }
}

std::vector<PageEntry> artPages() {
    std::vector<PageEntry> pages;
    for (const ArtEntry& entry : art().catalogue().entries()) {
        if (std::ranges::find(pages, entry.file, &PageEntry::name) == pages.end())
            pages.push_back({entry.file, familyPage});
        pages.push_back({entry.name, piecePage, entry.file});
    }
    return pages;
}
