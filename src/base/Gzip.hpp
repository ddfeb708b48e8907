#pragma once

#include <optional>
#include <string>
#include <string_view>

/// Compresses in the gzip format. The same input always gives the same output.
std::string gzip(std::string_view bytes);

/// Returns nothing when the input is damaged or not gzip, or as soon as the output grows beyond `maxBytes`.
std::optional<std::string> gunzip(std::string_view packed, std::size_t maxBytes);
