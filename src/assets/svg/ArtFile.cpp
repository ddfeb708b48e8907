/*
 * Reads a drawing file once, notes its ids, styles and pieces, and then builds clips from it on
 * request. read() takes size and frames from the piece itself and leaves the picture to
 * buildDrawing(), which calls back into find(), outlineOf(), motion() and spend(). Outlines and
 * motions are cached per file, and all pieces of the file draw on one budget of work.
 */
#include "assets/svg/ArtFile.hpp"

#include "assets/svg/ArtBuilder.hpp"
#include "assets/svg/ArtOutline.hpp"
#include "assets/svg/ArtText.hpp"

#include <algorithm>
#include <cmath>

namespace {

constexpr double FRAMES_PER_SECOND = 30;
constexpr double MAX_FRAMES = 300;
constexpr double LONGEST_SIDE = 2000;

double readSide(const XmlNode& piece, std::string_view name) {
    const double side = numberIn(piece.attribute(name));
    if (side < 0 || side > LONGEST_SIDE) throw std::invalid_argument("The piece is too large");
    return side;
}

int frames(double count) {
    // Tested before rounding, so 300.4 is already too many. Anything that rounds below 1 becomes
    // 1, so a hold or a length is never zero where it divides.
    if (count > MAX_FRAMES) throw std::invalid_argument("There are too many frames");
    return std::max(1, static_cast<int>(std::lround(count)));
}

/// A pair of numbers as the art writes it, such as "20/2".
struct Run {
    /// For a piece this is its number of frames, and for a label its first frame.
    int frame;
    /// Each picture is shown for this many frames.
    int hold;
};
Run readRun(std::string_view text, int hold) {
    const std::vector<double> numbers = numbersIn(text);
    return {frames(numbers.empty() ? 1 : numbers[0]), frames(numbers.size() < 2 ? hold : numbers[1])};
}

// Works out which picture each frame shows. Each label starts a new run with its own hold, or with
// that of the whole piece if it gives none.
void readFrames(const XmlNode& piece, ClipDefinition& clip) {
    const Run all = readRun(piece.attribute("data-frames"), 1);
    clip.frameCount = all.frame;
    std::vector<Run> runs {{1, all.hold}};
    for (const std::string_view label : wordsIn(piece.attribute("data-labels"))) {
        // A label without a colon leaves an empty rest, which readRun() takes as frame 1.
        const std::size_t colon = std::min(label.find(':'), label.size());
        runs.push_back(readRun(label.substr(colon), all.hold));
        clip.labels.push_back({std::string(label.substr(0, colon)), runs.back().frame});
    }
    // The walk only goes forward, so labels have to be written in the order of their frames. With
    // "10/2" and the label "hit:6/3", the pictures are 1 1 3 3 5 and then 6 6 6 9 9.
    auto run = runs.begin();
    for (int frame = 1; frame <= clip.frameCount; ++frame) {
        while (run + 1 != runs.end() && run[1].frame <= frame) ++run;
        clip.pictures.push_back(frame - (frame - run->frame) % run->hold);
    }
}

} // namespace

ArtFile::ArtFile(std::string name, std::string_view text, ArtStyles styles, FindFile findFile)
    : _name(std::move(name)), _styles(std::move(styles)), _findFile(std::move(findFile)) {
    try {
        _root = readXml(text, _name);
    } catch (const XmlError& fault) {
        throw ArtError(fault.what());
    }
    if (_root.name() != "svg") throw ArtError(_name, 1, "This is no drawing");
    // From here on, pointers and views into the tree are kept, so _root must not change any more.
    // The root itself is never a piece, even with an id.
    for (const XmlNode& element : _root.children()) collect(element, true);
}

void ArtFile::collect(const XmlNode& element, bool isShown) {
    if (element.name() == "style") _styles.read(element.text(), _name, element.line());
    if (element.hasAttribute("id")) {
        // The first element with an id keeps it, and later ones of the same id are not found.
        _ids.emplace(element.attribute("id"), &element);
        if (isShown && element.name() == "svg") {
            _pieces.push_back(&element);
            // An svg inside a piece can be used by its id but is no piece of its own. The same
            // goes for all that lies in defs.
            isShown = false;
        }
    }
    for (const XmlNode& inner : element.children()) collect(inner, isShown && element.name() != "defs");
}

std::shared_ptr<const ClipDefinition> ArtFile::read(const XmlNode& piece) {
    auto clip = std::make_shared<ClipDefinition>();
    clip->name = piece.attribute("id");
    try {
        clip->width = readSide(piece, "width");
        clip->height = readSide(piece, "height");
        if (piece.hasAttribute("data-frames")) readFrames(piece, *clip);
    } catch (const std::invalid_argument& fault) {
        throw ArtError(_name, piece.line(), fault.what());
    }
    // Outside the try block, because buildDrawing() already throws ArtError with the exact place.
    clip->drawing = buildDrawing({*this, piece});
    return clip;
}

ArtFile::Place ArtFile::find(std::string_view reference) {
    const std::size_t hash = reference.find('#');
    if (hash == 0) return {*this, findHere(reference)};
    if (!_findFile) throw std::invalid_argument("Other files cannot be used here");
    ArtFile& file = _findFile(reference.substr(0, hash));
    return {file, file.findHere(reference)};
}

const XmlNode& ArtFile::findHere(std::string_view reference) const {
    // In "url(#sky)" the name starts at 5 and the bracket is at 8, which leaves "sky". Without a
    // '#', the sum wraps round to 0 and the name starts at the first character. Without a bracket,
    // it runs to the end.
    const std::size_t start = reference.find('#') + 1;
    const auto found = _ids.find(reference.substr(start, reference.find(')') - start));
    if (found == _ids.end()) throw std::invalid_argument("There is nothing called " + std::string(reference));
    return *found->second;
}

std::shared_ptr<const Outline> ArtFile::outlineOf(const XmlNode& shape) {
    // The key is the node's address. If tracing throws, the entry stays null and the next call
    // tries again.
    auto& outline = _outlines[&shape];
    if (!outline) outline = std::make_shared<const Outline>(traceShape(shape));
    return outline;
}

void ArtFile::spend(double work) {
    constexpr double MAX_WORK = 40e6;
    _work += work;
    // The limit is about two seconds at 50 nanoseconds a unit. The sum is never set back, so
    // reading a piece twice pays twice. Written this way round, the test also stops a sum that is
    // not a number.
    if (!(_work <= MAX_WORK)) throw std::invalid_argument("The drawings are too much work");
}

std::shared_ptr<const Motion> ArtFile::motion(const Movement& movement) {
    auto& known = _motions[movement];
    if (known) return known;

    const std::vector<std::string_view> words = wordsIn(movement.animation); // "cat-tail .667s linear infinite"
    const Keyframes* const keyframes = _styles.findMotion(words.at(0));
    if (!keyframes) throw std::invalid_argument("There are no @keyframes " + std::string(words[0]));
    const Easing* easing = nullptr;
    // The name and the seconds have fixed places, but the easing may stand anywhere. Other words,
    // such as "infinite", are passed over.
    for (const std::string_view word : words)
        if (const Easing* const named = Easing::find(word)) easing = named;
    if (words.size() < 2 || !easing) throw std::invalid_argument("An animation needs its seconds and its easing");

    auto motion = std::make_shared<Motion>();
    // .667s gives 20.01 and so 20 frames, at the times 0, .05 and so on to .95. Time 1 is left
    // out, because the loop is then back at its first pose.
    const int length = frames(numberIn(words[1]) * FRAMES_PER_SECOND);
    spend(PART_WORK * length);
    for (int frame = 0; frame < length; ++frame)
        motion->poses.push_back(keyframes->at(frame / static_cast<double>(length), *easing));
    // A negative delay starts the loop further on: -.5s adds 15 frames, and with 10 frames ahead
    // that makes 25, or phase 5 in a loop of 20. A positive delay can only use up the frames
    // ahead, never go below 0.
    const double ahead = movement.framesAhead - numberIn(movement.delay) * FRAMES_PER_SECOND;
    motion->phase = static_cast<int>(std::lround(std::max(0., ahead))) % length;
    const std::vector<double> origin = numbersIn(movement.origin);
    if (origin.size() > 1) motion->origin = {origin[0], origin[1]};
    return known = std::move(motion);
}
