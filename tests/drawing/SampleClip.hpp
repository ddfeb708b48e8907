#pragma once

#include "platform/display/Clip.hpp"

/// What stands in a sample clip: one red rectangle, a child called "block".
struct Block {
    double width = 10, height = 10;
    std::vector<Pose> poses {{}}; // Frame by frame, from the start again when they are too few.
};

inline std::shared_ptr<Clip> sampleClip(
    double width, double height, int frameCount, std::vector<FrameLabel> labels = {}, Block block = {}) {
    auto outline = std::make_shared<Outline>();
    outline->addRectangle({0, 0, block.width, block.height});
    auto shape = std::make_shared<VectorShape>();
    shape->outline = std::move(outline);
    shape->fill = Paint::flat(0xFF0000);

    auto part = std::make_shared<VectorPart>();
    part->name = "block";
    part->shape = std::move(shape);
    part->motion = std::make_shared<Motion>(Motion {std::move(block.poses), {}, 0});
    auto drawing = std::make_shared<VectorPart>();
    drawing->parts = {std::move(part)};

    auto definition = std::make_shared<ClipDefinition>();
    definition->name = "sample";
    definition->width = width;
    definition->height = height;
    definition->frameCount = frameCount;
    definition->labels = std::move(labels);
    definition->drawing = std::move(drawing);
    return std::make_shared<Clip>(std::move(definition));
}
