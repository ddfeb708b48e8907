#pragma once

#include "platform/text/TextField.hpp"

#include <string>
#include <string_view>
#include <vector>

/// Text whose characters have formats and may be links.
struct StyledText {
    struct Run { // From this byte to the next run.
        std::size_t start;
        TextFormat format;
        std::string link;
        bool operator==(const Run&) const = default;
    };

    std::string text;      // UTF-8.
    std::vector<Run> runs; // In order, the first at 0; at least one.

    static StyledText plain(std::string_view text, const TextFormat& format);
    /// Reads markup; never fails. What TextField::setMarkup promises.
    static StyledText markup(std::string_view markup, const TextFormat& format);

    void setFormat(const TextFormat& format, std::size_t from, std::size_t to); // Bytes.
    const Run& runAt(std::size_t byte) const;
};
