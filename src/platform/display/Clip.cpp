/*
 * Shows a drawing with numbered frames and lets other display objects live among its named parts.
 * The drawing is cut once per definition into layers, which the clips of that definition share:
 * each named part becomes a child of its own, and so does what lies between them. Only an unnamed
 * first layer is painted by the clip itself. Changing the frame poses the children anew, and
 * painting keeps the drawing within the clip's area but leaves foreign children uncut.
 */
#include "platform/display/Clip.hpp"

#include "platform/painting/PaintList.hpp"

#include <algorithm>
#include <stdexcept>

/// A named part of a clip's drawing, or what is painted between two of them.
struct ClipLayer {
    std::string name;
    std::shared_ptr<const VectorPart> drawing;
    // For a named part, its ancestors from the outermost on, and the part itself last. Otherwise it is empty.
    std::vector<std::shared_ptr<const VectorPart>> path;
    PaintList::Edges edges = PaintList::Edges::Fine;
};

/// The display object that shows one layer.
class ClipPart : public Container {
public:
    ClipPart(const Clip& owner, std::shared_ptr<const ClipLayer> layer) : _owner(&owner), _layer(std::move(layer)) {
        setName(_layer->name);
    }

    bool belongsTo(const Clip& clip) const { return &clip == _owner; }

    // Puts the part where its ancestors would have carried it. The path runs from the outside in,
    // so each step applies the inner transform first and then those around it. Opacities multiply:
    // two of 0.5 give 0.25. An empty path leaves the part in place and opaque.
    void pose(int frame) {
        Matrix place;
        double opacity = 1;
        for (const auto& part : _layer->path) {
            place = part->placeAt(frame).then(place);
            opacity *= part->opacityAt(frame);
        }
        setMatrix(place);
        setAlpha(opacity);
        _frame = frame;
    }

    Rect ownBounds() const override { return drawnBounds().united(Container::ownBounds()); }
    bool isHitAt(Point place) const override { return drawnBounds().contains(place); }

    void paintInto(PaintList& list, const Matrix& place, double alpha) const override {
        list.addDrawing(_layer->drawing, _frame, place, alpha, _layer->edges);
        Container::paintInto(list, place, alpha);
    }

private:
    Rect drawnBounds() const {
        const VectorPart& drawing = *_layer->drawing;
        return drawing.placeAt(_frame).boxOf(drawing.boundsAt(_frame));
    }
    // This pointer is only compared, because the part may outlive its clip.
    const Clip* _owner;
    std::shared_ptr<const ClipLayer> _layer;
    int _frame = 1;
};

namespace {

// Looks only below the part; cut() has checked the part's own name before.
bool holdsNames(const VectorPart& part) {
    return std::ranges::any_of(
        part.parts, [](const auto& inner) { return !inner->name.empty() || holdsNames(*inner); });
}

// Splits a part into layers. An ancestor of a named part is repeated, with its transform and motion, around the pieces
// before and after that part.
std::vector<ClipLayer> cut(const std::shared_ptr<const VectorPart>& part) {
    // A named part stays whole, so names inside it get no layers of their own.
    if (!part->name.empty()) {
        auto content = std::make_shared<VectorPart>(*part);
        // The placing moves to the path, from which pose() works it out. If it stayed in the
        // drawing as well, it would be applied twice.
        content->place = {};
        content->opacity = 1;
        content->motion = nullptr;
        return {{part->name, std::move(content), {part}}};
    }
    if (!holdsNames(*part)) return {{{}, part, {}}};

    VectorPart holder = *part;
    holder.parts.clear();
    std::vector<ClipLayer> layers;
    std::shared_ptr<VectorPart> open; // The layer that is still being filled.
    for (const auto& inner : part->parts) {
        for (ClipLayer& layer : cut(inner)) {
            // Unnamed pieces in a row share one layer, and a named part closes it, which keeps the
            // painting order. The parts A, B and C, of which only B is named, give a layer with A,
            // then B, then one with C.
            if (layer.path.empty()) {
                if (!open) {
                    open = std::make_shared<VectorPart>(holder);
                    layers.push_back({{}, open, {}});
                }
                // The list of layers already points to this same holder, so the piece arrives
                // there, too.
                open->parts.push_back(std::move(layer.drawing));
            } else {
                open = nullptr;
                // Each level puts itself in front on the way out, so the outermost ancestor ends
                // up first.
                layer.path.insert(layer.path.begin(), part);
                layers.push_back(std::move(layer));
            }
        }
    }
    return layers;
}

std::shared_ptr<const std::vector<ClipLayer>> layersOf(const ClipDefinition& definition) {
    if (!definition.drawing) return std::make_shared<const std::vector<ClipLayer>>();
    auto layers = std::make_shared<std::vector<ClipLayer>>(cut(definition.drawing));
    if (definition.frameCount > 1)
        for (ClipLayer& layer : *layers) layer.edges = PaintList::Edges::Quick;
    return layers;
}

} // namespace

int ClipDefinition::poseOf(int frame) const {
    // Frames count from 1 but the list from 0. A frame beyond the list throws.
    return pictures.empty() ? frame : pictures.at(static_cast<std::size_t>(frame - 1));
}

Clip::Clip(std::shared_ptr<const ClipDefinition> definition) : _definition(std::move(definition)) {
    auto& layers = _definition->layers;
    if (!layers) layers = layersOf(*_definition);
    for (const ClipLayer& layer : *layers) {
        // The clip paints the first layer itself, because most clips have no other.
        if (&layer == &layers->front() && layer.path.empty()) continue;
        // The pointer leads to one layer but shares ownership of the whole list, so a part that
        // outlives the clip keeps its layer.
        _parts.push_back(std::make_shared<ClipPart>(*this, std::shared_ptr<const ClipLayer>(layers, &layer)));
        addChild(_parts.back());
    }
    pose();
}

void Clip::goToFrame(int frame) {
    // Frames outside the range stop at its ends, so nextFrame() on the last frame does nothing.
    frame = std::clamp(frame, 1, frameCount());
    if (frame == _frame) return;
    _frame = frame;
    pose();
    noteChange();
}

void Clip::nextFrame() {
    goToFrame(_frame + 1);
}

void Clip::pose() {
    for (const auto& part : _parts) part->pose(_definition->poseOf(_frame));
}

bool Clip::hasLabel(std::string_view label) const {
    return std::ranges::find(_definition->labels, label, &FrameLabel::name) != _definition->labels.end();
}

std::string_view Clip::label() const {
    // Finds a label only on the very frame it marks, not on those that follow.
    const auto found = std::ranges::find(_definition->labels, _frame, &FrameLabel::frame);
    return found == _definition->labels.end() ? std::string_view {} : found->name;
}

void Clip::goToLabel(std::string_view label) {
    const auto found = std::ranges::find(_definition->labels, label, &FrameLabel::name);
    if (found == _definition->labels.end())
        throw std::out_of_range("Clip: " + _definition->name + " has no label \"" + std::string(label) + '"');
    goToFrame(found->frame);
}

bool Clip::isOwnPart(const DisplayObject& child) const {
    const auto* part = dynamic_cast<const ClipPart*>(&child);
    // A part that was moved here from another clip counts as a foreign child.
    return part && part->belongsTo(*this);
}

Rect Clip::ownBounds() const {
    Rect bounds = _definition->area();
    // The clip's own parts add nothing, because painting cuts them off at the area. Foreign
    // children are not cut off, so they can enlarge the bounds.
    for (int i = 0; i < childCount(); ++i)
        if (const DisplayObject& child = *childAt(i); !isOwnPart(child))
            bounds = bounds.united(child.matrix().boxOf(child.ownBounds()));
    return bounds;
}

bool Clip::isHitAt(Point place) const {
    return _definition->area().contains(place);
}

void Clip::paintInto(PaintList& list, const Matrix& place, double alpha) const {
    const Rect area = _definition->area();
    const auto& layers = *_definition->layers;
    bool clipped = true;
    list.beginClip(area, place);
    if (!layers.empty() && layers.front().path.empty())
        list.addDrawing(layers.front().drawing, _definition->poseOf(_frame), place, alpha, layers.front().edges);
    for (int i = 0; i < childCount(); ++i) {
        const DisplayObject& child = *childAt(i);
        // The clipping changes only where own parts and foreign children meet. For own, foreign,
        // own it ends before the second child and begins again before the third.
        if (isOwnPart(child) != clipped) {
            if (clipped) {
                list.endClip();
            } else {
                list.beginClip(area, place);
            }
            clipped = !clipped;
        }
        list.add(child, place, alpha);
    }
    // After a foreign last child the clipping has ended already, and a second end would have no
    // beginning.
    if (clipped) list.endClip();
}
