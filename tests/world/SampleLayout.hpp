#pragma once

#include "base/Strings.hpp"

#include <string>
#include <vector>

/// A full layout text with these rows in its top-left corner and bare ground elsewhere. Blanks separate the codes.
inline std::string sampleLayout(std::vector<std::string> rows) {
    rows.resize(12, "x");
    std::string text;
    for (const std::string& row : rows) {
        std::vector<std::string> codes = split(row, " ");
        std::erase(codes, "");
        codes.resize(18, "x");
        for (const std::string& code : codes) text += code + ", ";
        text.replace(text.size() - 2, 2, "\n");
    }
    return text;
}
