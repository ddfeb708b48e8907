#include "art/ArtCheck.hpp"

#include "assets/svg/ArtText.hpp"
#include "base/Numbers.hpp"
#include "platform/painting/Draw.hpp"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <functional>
#include <set>

namespace {

constexpr double FORGIVEN = .4;         // Units that art may reach over an edge: nobody sees them.
constexpr double LARGEST_DENSITY = 2.5; // Pixels that make a unit at most.
constexpr double WIDEST = 600;          // Backgrounds may run over the edges.

using Say = std::function<void(const std::string& fault)>;

/// All lettering in the order of the drawing. What is drawn several times over each other counts once; what stands in
/// other pieces that it shows does not.
void collectTexts(const ArtFile::Place& place, std::vector<const XmlNode*>& texts) {
    const std::string& kind = place.element.name();
    if (kind == "use") collectTexts(place.file.find(place.element.attribute("xlink:href")), texts);
    if (kind == "text" && std::ranges::find(texts, &place.element) == texts.end()) texts.push_back(&place.element);
    if (kind != "g") return;
    for (const XmlNode& inner : place.element.children()) collectTexts({place.file, inner}, texts);
}

std::string wordsOf(const ArtFile::Place& piece) {
    if (const XmlNode& title = piece.element.child("title")) return title.trimmedText(); // Letters drawn as shapes.
    std::vector<const XmlNode*> texts;
    for (const XmlNode& inner : piece.element.children()) collectTexts({piece.file, inner}, texts);
    std::string words;
    for (const XmlNode* const text : texts) {
        if (!words.empty()) words += ' ';
        words += text->trimmedText();
    }
    return words;
}

std::string childrenOf(std::string_view entry) { // "arrow:long-arrow" says what the child is, too.
    std::string names;
    for (const std::string_view child : wordsIn(entry))
        names.append(names.empty() ? "" : " ").append(child.substr(0, child.find(':')));
    return names;
}

/// A child is drawn once, from its own origin, and then moved.
std::string checkChildren(Clip& clip, const Say& say) {
    std::string names;
    clip.goToFrame(clip.frameCount());
    for (int i = 0; i < clip.childCount(); ++i) {
        const DisplayObject& child = *clip.childAt(i);
        if (child.name().empty()) continue;
        names.append(names.empty() ? "" : " ").append(child.name());
        const Rect art = child.ownBounds();
        if (art.x < -FORGIVEN || art.y < -FORGIVEN)
            say("child " + child.name() + " reaches left of or above its origin");
        if (art.right() <= 0 || art.bottom() <= 0) say("child " + child.name() + " shows nothing");
    }
    return names;
}

/// The piece on a larger sheet, on which it is not cut off.
Clip withMargin(const ClipDefinition& piece, double margin) {
    auto drawing = std::make_shared<VectorPart>();
    drawing->place = Matrix::translation(margin, margin);
    drawing->parts = {piece.drawing};
    auto larger = std::make_shared<ClipDefinition>(piece);
    larger->width += 2 * margin;
    larger->height += 2 * margin;
    larger->drawing = std::move(drawing);
    larger->layers = nullptr;
    return Clip(std::move(larger));
}

std::vector<Snapshot> framesOf(Clip& clip, double density) {
    std::vector<Snapshot> frames;
    for (clip.goToFrame(1); frames.size() < static_cast<std::size_t>(clip.frameCount()); clip.nextFrame())
        frames.emplace_back(clip, DrawOptions {.density = density});
    return frames;
}

/// What leaves the bounds in any frame, whether there is anything to see at all, and what keeping it would take.
void checkPictures(const ClipDefinition& piece, const Say& say) {
    constexpr int DENSITY = 3, MARGIN = 16 * DENSITY; // In pixels.
    constexpr std::uint32_t FAINT = 40;
    constexpr double MAX_MEGABYTES = 5;
    struct Side {
        const char* name;
        int reach = 0, frame = 0;
    } sides[] {{"left"}, {"top"}, {"right"}, {"bottom"}};

    Clip clip = withMargin(piece, MARGIN / DENSITY);
    const std::vector<Picture> pictures = drawAll(framesOf(clip, DENSITY));
    const int right = pictures[0]->pixelWidth() - MARGIN, bottom = pictures[0]->pixelHeight() - MARGIN;
    bool isEmpty = true;
    double megabytes = 0;
    for (auto at = pictures.begin(); at != pictures.end(); ++at) {
        if (std::find(pictures.begin(), at, *at) != at) continue; // Seen before.
        const Picture& picture = *at;
        const int frame = static_cast<int>(at - pictures.begin()) + 1;
        isEmpty = isEmpty && picture->cropped()->pixelWidth() == 1;
        megabytes += static_cast<double>(picture->bytes()) / 1e6 * std::pow(LARGEST_DENSITY / DENSITY, 2);
        for (int y = 0; y < picture->pixelHeight(); ++y) {
            for (int x = 0; x < picture->pixelWidth(); ++x) {
                if (x == MARGIN && y >= MARGIN && y < bottom) x = std::max(x, right); // Only the margin counts.
                if (picture->pixel(x, y) >> 24 <= FAINT) continue;
                const int reaches[] {MARGIN - x, MARGIN - y, x + 1 - right, y + 1 - bottom};
                for (int i = 0; i < 4; ++i)
                    if (reaches[i] > sides[i].reach) sides[i].reach = reaches[i], sides[i].frame = frame;
            }
        }
    }
    if (isEmpty) say("shows nothing");
    for (const auto& [name, reach, frame] : sides)
        if (const double units = static_cast<double>(reach) / DENSITY; units > FORGIVEN)
            say(toText(std::round(units * 10) / 10) + " units are cut off at the " + name + " in frame "
                + toText(frame));
    if (clip.frameCount() > 1 && megabytes > MAX_MEGABYTES)
        say("its pictures take " + toText(std::round(megabytes)) + " MB: fewer pictures, or a smaller piece");
}

void checkPiece(ArtFile& file, const XmlNode& element, const ArtEntry& entry, const Say& say) {
    const auto expect = [&](const char* what, std::string_view wanted, std::string_view is) {
        if (is != wanted)
            say(std::string(what) + " \"" + std::string(is) + "\", the catalogue has \"" + std::string(wanted) + '"');
    };
    const bool isClip = element.hasAttribute("data-frames");
    Clip clip(file.read(element));
    expect("file", entry.file, file.name());
    expect("kind", entry.kind, isClip ? "clip" : "picture");
    expect("width", entry.width, element.attribute("width"));
    expect("height", entry.height, element.attribute("height"));
    expect("frames", entry.frames, isClip ? element.attribute("data-frames") : "1");
    expect("labels", entry.labels, element.attribute("data-labels"));
    expect("words", entry.words, wordsOf({file, element}));
    const std::string children = checkChildren(clip, say);
    expect("children", childrenOf(entry.children), children);
    if (children.empty() && clip.width() < WIDEST) checkPictures(clip.definition(), say);
}

} // namespace

std::vector<std::string> findFaults(ArtFolder& art, const std::string& name) {
    std::vector<std::string> faults;
    std::set<std::string_view> drawn;
    const auto run = [&](const std::function<void()>& check) {
        try {
            check();
        } catch (const ArtError& fault) {
            faults.emplace_back(fault.what());
        }
    };
    run([&] {
        ArtFile& file = art.file(name);
        for (const XmlNode* const piece : file.pieces()) {
            const std::string_view id = piece->attribute("id");
            if (id.starts_with('_')) continue; // For the eyes only.
            const auto say = [&](const std::string& fault) {
                faults.push_back(name + ':' + std::to_string(piece->line()) + ": " + std::string(id) + ": " + fault);
            };
            if (!drawn.insert(id).second) say("is drawn twice");
            const ArtEntry* const entry = art.catalogue().find(id);
            if (entry) {
                run([&] { checkPiece(file, *piece, *entry, say); });
            } else {
                say("the catalogue has no such piece");
            }
        }
    });
    for (const ArtEntry& entry : art.catalogue().entries())
        if (entry.file == name && !drawn.contains(entry.name))
            faults.push_back(name + ": " + std::string(entry.name) + ": is missing");
    return faults;
}

ArtCost::ArtCost(const std::shared_ptr<const ClipDefinition>& piece) {
    Clip clip(piece);
    std::vector<Snapshot> frames;
    for (int i = 0; i < clip.childCount(); ++i) // Children are drawn once and then moved.
        if (!clip.childAt(i)->name().empty())
            frames.emplace_back(*clip.childAt(i), DrawOptions {.density = LARGEST_DENSITY, .ownPlace = false});
    if (frames.empty()) frames = framesOf(clip, LARGEST_DENSITY);

    std::vector<Snapshot> different;
    for (const Snapshot& frame : frames)
        if (std::ranges::none_of(different, [&](const Snapshot& other) { return other.looksLike(frame); }))
            different.push_back(frame);
    pictures = static_cast<int>(different.size());
    const auto start = std::chrono::steady_clock::now();
    for (const Snapshot& frame : different) megabytes += static_cast<double>(frame.draw()->bytes()) / 1e6;
    milliseconds = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}
