/*
 * Plays an animation from a clip's children and an XML file that places them. The constructor
 * reads the file once into a list of placements for each frame, and makes one bitmap object for
 * each name. After that update() only moves the position on and puts the objects of that frame in
 * place, so nothing is parsed or drawn during play.
 */
#include "screens/shop/pictures/AnimatedStoreDisplay.hpp"

#include "base/Numbers.hpp"
#include "base/XmlFields.hpp"
#include "platform/painting/Draw.hpp"

#include <algorithm>
#include <utility>

namespace {

/// Draws each child of a clip when it is first asked for.
class Drawings {
public:
    // Keeps a reference, so the clip must outlive this object. Here both last through
    // readFrames().
    explicit Drawings(const Clip& clip) : _clip(clip) {}

    /// An unknown name gives the top-most child. A clip without children gives null.
    Picture of(const std::string& symbolName) {
        if (_clip.childCount() == 0) return nullptr;
        std::shared_ptr<DisplayObject> child = _clip.childNamed(symbolName);
        if (!child) child = _clip.childAt(_clip.childCount() - 1);
        // The key is the child and not the name asked for, so several unknown names share the
        // picture of the top-most child.
        Picture& picture = _pictures[child.get()];
        if (!picture) picture = drawChild(*child);
        return picture;
    }

private:
    /// A child may reach any distance beyond its clip, so its picture is cut to the size of the screen.
    static Picture drawChild(const DisplayObject& child) {
        const Rect area = child.ownBounds();
        if (area.isEmpty()) return nullptr;
        // The canvas reaches from the origin to the child's right and bottom edges, with at least
        // 1 and at most the screen's size each way.
        const DrawOptions options {
            .canvasWidth = std::clamp<double>(area.right(), 1, PLAY_WIDTH),
            .canvasHeight = std::clamp<double>(area.bottom(), 1, PLAY_HEIGHT),
            .ownPlace = false,
        };
        return draw(child, options);
    }

    const Clip& _clip;
    std::map<const DisplayObject*, Picture> _pictures;
};

// Only the exact text "true" makes a placement visible. Alpha is a percentage in the file, so 50
// becomes 0.5.
MatchMoverAnimationInfo readPlacement(const XmlNode& element, XmlFaults& faults) {
    const XmlFields fields(element, faults);
    const XmlFields matrix(element.child("matrix"), faults);
    return {
        .name = fields.text("@name"),
        .visible = fields.text("visible") == "true",
        .transformMatrix =
            {matrix.real("a"), matrix.real("b"), matrix.real("c"), matrix.real("d"), matrix.real("tx"),
             matrix.real("ty")},
        .alpha = fields.real("alpha") / 100,
        .layer = fields.integer("layer"),
    };
}

} // namespace

AnimatedStoreDisplay::AnimatedStoreDisplay(const Clip& clip, const XmlNode& animation)
    : _area(clip.definition().area()), _frames(static_cast<std::size_t>(clip.frameCount())) {
    readFrames(clip, animation);
    update(1);
}

void AnimatedStoreDisplay::readFrames(const Clip& clip, const XmlNode& animation) {
    Drawings drawings(clip);
    XmlFaults faults("demo");
    for (const XmlNode* frame : animation.children("frame")) {
        const int index = XmlFields(*frame, faults).integer("@count");
        // Frames outside the clip are skipped, which keeps the index within _frames.
        if (index < 0 || index >= clip.frameCount()) continue;
        for (const XmlNode* element : frame->children("animationObject")) {
            MatchMoverAnimationInfo placement = readPlacement(*element, faults);
            std::shared_ptr<BitmapDisplay>& object = _objects[placement.name];
            // The first placement of a name decides its picture. The symbol name of later ones is
            // not read.
            if (!object) {
                object = std::make_shared<BitmapDisplay>(drawings.of(XmlFields(*element, faults).text("@symbolName")));
                object->setName(placement.name);
            }
            _frames[static_cast<std::size_t>(index)].push_back(std::move(placement));
        }
    }
    // Stable, so placements on the same layer keep the order of the file.
    for (auto& placements : _frames) std::ranges::stable_sort(placements, {}, &MatchMoverAnimationInfo::layer);
}

void AnimatedStoreDisplay::update(double offset) {
    const double lastFrame = static_cast<double>(_frames.size() - 1);
    // A clip of one frame stays at 0. Without this the loop below would subtract 0 for ever. With
    // five frames, 4 + 1 = 5 wraps to 1, so index 0 is passed over.
    _position = lastFrame > 0 ? _position + offset : 0;
    while (_position > lastFrame) _position -= lastFrame;

    // The children are added anew each time, because their order, lowest layer first, decides
    // which covers which.
    removeChildren();
    for (const MatchMoverAnimationInfo& placement : _frames[static_cast<std::size_t>(toInt(_position))]) {
        if (!placement.visible) continue;
        // readFrames() made an object for each placement's name, so the lookup finds one.
        const std::shared_ptr<BitmapDisplay>& object = _objects.at(placement.name);
        object->setMatrix(placement.transformMatrix);
        object->setAlpha(placement.alpha);
        addChild(object);
    }
}
