#pragma once

#include <optional>
#include <string>
#include <string_view>

/// The format of the tool of this name. The same bytes are always packed the same.
std::string gzip(std::string_view bytes);

/// None when it is damaged, not packed at all or longer than `maxBytes`: no more than these are ever unpacked.
std::optional<std::string> gunzip(std::string_view packed, std::size_t maxBytes);
