#pragma once

#include "platform/text/TextField.hpp"

#include <string>
#include <string_view>
#include <vector>

/// Text whose characters have formats and may be links.
struct StyledText {
    /// A format and a link that apply from the byte `start` up to the next run.
    struct Run {
        std::size_t start;
        TextFormat format;
        std::string link;
        bool operator==(const Run&) const = default;
    };

    std::string text; // UTF-8.

    /// The runs are sorted. There is at least one, and the first starts at 0.
    std::vector<Run> runs;

    static StyledText plain(std::string_view text, const TextFormat& format);
    /// Parses the markup that TextField::setMarkup describes. It never fails.
    static StyledText markup(std::string_view markup, const TextFormat& format);

    /// `from` and `to` are byte offsets.
    void setFormat(const TextFormat& format, std::size_t from, std::size_t to);
    const Run& runAt(std::size_t byte) const;
};
