#pragma once

#include "base/Xml.hpp"
#include "platform/painting/Vector.hpp"

/// The outline of a path, rect, circle, ellipse, line, polyline or polygon, or of all that a clipPath holds. Throws
/// std::invalid_argument when the element is none of them or its path is broken.
Outline traceShape(const XmlNode& shape);

/// Parses a transform such as "translate(2 4) scale(.9)". Throws std::invalid_argument for an unknown function.
Matrix readTransform(std::string_view text);
