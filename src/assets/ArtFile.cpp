/*
 * Parses one drawing file into an XML tree and builds clip definitions from it on request. The
 * constructor walks the tree once, reading styles and indexing ids and pieces; piece() later
 * builds a drawing, reads its frame count and labels and finds out which frames look alike.
 * Whoever works out a drawing comes back here for references, outlines and movements, which are
 * kept for reuse. The index and the stores point into the tree, so it must stay unchanged while
 * the object lives.
 */
#include "assets/ArtFile.hpp"

#include "assets/ArtBuilder.hpp"
#include "assets/ArtOutline.hpp"
#include "assets/ArtText.hpp"

#include <algorithm>
#include <cmath>

namespace {

constexpr double FRAMES_PER_SECOND = 30, MOST_FRAMES = 1000, LONGEST_SIDE = 2000;

// Clamping comes before rounding, so a huge number cannot overflow the int. The result is at least
// 1, which lets callers divide by it.
int wholeNumber(double value, double most) {
    return static_cast<int>(std::lround(std::clamp(value, 1., most)));
}

// "20/2": a number of frames, and how many of them each picture stands for.
struct Count {
    // In a run that a label starts, frames is the frame where the run begins.
    int frames, hold;
};
// A missing first number counts as 1 and a missing second one as the caller's hold: "20" with a
// hold of 1 gives 20 and 1.
Count readCount(std::string_view text, int hold) {
    const std::vector<double> numbers = numbersIn(text);
    return {
        wholeNumber(numbers.empty() ? 1 : numbers[0], MOST_FRAMES),
        wholeNumber(numbers.size() < 2 ? hold : numbers[1], MOST_FRAMES)};
}

// Which frame's pose each frame shows: frames are held, and of those that look alike the first one stands for all.
std::vector<int> findPictures(const ClipDefinition& clip, const std::vector<Count>& runs) {
    std::vector<int> pictures, different;
    // The first run starts at frame 1 and the others must follow in rising order, because the loop
    // looks only one run ahead.
    auto run = runs.begin();
    for (int frame = 1; frame <= clip.frameCount; ++frame) {
        while (run + 1 != runs.end() && run[1].frames <= frame) ++run;
        // A run from frame 5 with a hold of 3 shows 5 for frames 5, 6 and 7, and then 8.
        const int held = frame - (frame - run->frames) % run->hold;
        if (held < frame) {
            // A held frame is never the first of its run, so there is a picture before it to
            // repeat.
            pictures.push_back(pictures.back());
            continue;
        }
        const auto same =
            std::ranges::find_if(different, [&](int earlier) { return clip.drawing->looksSame(earlier, frame); });
        // If frame 3 looks like frame 1, but frame 2 does not, the pictures are 1, 2, 1.
        pictures.push_back(same == different.end() ? frame : *same);
        if (pictures.back() == frame) different.push_back(frame);
    }
    return pictures;
}

} // namespace

ArtFile::ArtFile(std::string name, std::string_view text, ArtStyles styles, FindFile findFile)
    : _name(std::move(name)), _styles(std::move(styles)), _findFile(std::move(findFile)) {
    try {
        _root = readXml(text, _name);
    } catch (const XmlError& fault) {
        throw ArtError(fault.what());
    }
    if (_root.name() != "svg") throw ArtError(_name + ":1: This is no drawing");
    // The walk starts below the root, so an id on the root itself is neither a piece nor found by
    // findId().
    for (const XmlNode& element : _root.children()) collect(element, true);
}

// Inside a piece or `defs`, isShown is false: an inner `svg` still gets its id indexed, but is no
// piece of its own.
void ArtFile::collect(const XmlNode& element, bool isShown) {
    // When an id occurs twice, emplace keeps the first element.
    if (element.hasAttribute("id")) _ids.emplace(element.attribute("id"), &element);
    if (element.name() == "style") try {
            _styles.read(element.text());
        } catch (const std::invalid_argument& fault) {
            throw ArtError(_name + ':' + std::to_string(element.line()) + ": " + fault.what());
        }
    if (isShown && element.name() == "svg" && element.hasAttribute("id")) {
        _pieces.push_back(&element);
        isShown = false;
    }
    for (const XmlNode& inner : element.children()) collect(inner, isShown && element.name() != "defs");
}

std::shared_ptr<const ClipDefinition> ArtFile::piece(std::string_view id) {
    const auto found = std::ranges::find(_pieces, id, [](const XmlNode* piece) { return piece->attribute("id"); });
    if (found == _pieces.end()) return nullptr;
    const XmlNode& piece = **found;
    auto clip = std::make_shared<ClipDefinition>();
    clip->name = piece.attribute("id");
    clip->width = std::clamp(numberIn(piece.attribute("width")), 0., LONGEST_SIDE);
    clip->height = std::clamp(numberIn(piece.attribute("height")), 0., LONGEST_SIDE);
    clip->drawing = buildDrawing({*this, piece});
    const Count count = readCount(piece.attribute("data-frames"), 1);
    // A still piece keeps the definition's defaults, and its labels are not read.
    if (count.frames == 1) return clip;

    clip->frameCount = count.frames;
    std::vector<Count> runs {{1, count.hold}};
    // "walk:5/2" starts at frame 5 with a hold of 2. Without a second number the piece's own hold
    // applies, and without a colon the label stands at frame 1.
    for (const std::string_view label : wordsIn(piece.attribute("data-labels"))) {
        const std::size_t colon = std::min(label.find(':'), label.size());
        const Count run = readCount(label.substr(colon), count.hold);
        clip->labels.push_back({std::string(label.substr(0, colon)), run.frames});
        runs.push_back(run);
    }
    // This needs the drawing, which is asked whether two frames look the same.
    clip->pictures = findPictures(*clip, runs);
    return clip;
}

// "guardians.svg#hat" is split at 13 into the file and "hat", while "#hat" stays in this file. The
// limits keep substr() within a text that has no '#'.
ArtFile::Place ArtFile::find(std::string_view reference) {
    const std::size_t hash = std::min(reference.find('#'), reference.size());
    if (hash > 0 && !_findFile) throw std::invalid_argument("Other files cannot be used here");
    ArtFile& file = hash > 0 ? _findFile(reference.substr(0, hash)) : *this;
    const XmlNode* const element = file.findId(reference.substr(std::min(hash + 1, reference.size())));
    if (!element) throw std::invalid_argument("Nothing is called " + std::string(reference));
    return {file, *element};
}

const XmlNode* ArtFile::findId(std::string_view id) const {
    const auto found = _ids.find(id);
    return found == _ids.end() ? nullptr : found->second;
}

std::shared_ptr<const Outline> ArtFile::outlineOf(const XmlNode& shape) {
    // If tracing throws, the entry stays empty and the next call tries again.
    auto& outline = _outlines[&shape];
    if (!outline) outline = std::make_shared<const Outline>(traceShape(shape));
    return outline;
}

// Returns the slot itself, which is null until the caller fills it. Adding other entries to the
// map does not move it.
std::shared_ptr<const Outline>& ArtFile::letteringOf(const XmlNode& text, const std::string& look) {
    return _lettering[{&text, look}];
}

std::shared_ptr<const Motion> ArtFile::motion(
    std::string_view animation, std::string_view delay, std::string_view origin) {
    const std::string key = std::string(animation) + ';' + std::string(delay) + ';' + std::string(origin);
    if (const auto known = _motions.find(key); known != _motions.end()) return known->second;

    const std::size_t blank = std::min(animation.find(' '), animation.size()); // "cat-tail .667s linear infinite"
    const Keyframes* const keyframes = _styles.findMotion(animation.substr(0, blank));
    if (!keyframes) throw std::invalid_argument("There are no @keyframes " + std::string(animation.substr(0, blank)));
    const auto framesIn = [](std::string_view seconds) { return numberIn(seconds) * FRAMES_PER_SECOND; };
    auto motion = std::make_shared<Motion>();
    // .667 seconds are 20.01 frames, rounded to 20.
    const int length = wholeNumber(framesIn(animation.substr(blank)), MOST_FRAMES);
    // The end of the movement is not sampled: four frames take the times 0, .25, .5 and .75.
    for (int frame = 0; frame < length; ++frame) motion->poses.push_back(keyframes->at(frame / double(length)));
    // Only a negative delay shifts the start: with 20 frames, -1s means 30 frames, so a phase of
    // 10. A positive delay gives 0.
    motion->phase = static_cast<int>(std::lround(std::max(0., -framesIn(delay)))) % length;
    const std::vector<double> place = numbersIn(origin);
    if (place.size() > 1) motion->origin = {place[0], place[1]};
    return _motions[key] = std::move(motion);
}
