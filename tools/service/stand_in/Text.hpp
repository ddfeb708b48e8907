#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace standin {

/// Reads a whole decimal number. Unlike the game's readers it is strict: anything else gives no value.
std::optional<std::int64_t> readNumber(std::string_view text);

/// The pieces between the separators. An empty text has none.
std::vector<std::string> splitList(std::string_view text, std::string_view separator);
std::string joinList(const std::vector<std::string>& pieces, std::string_view separator);

} // namespace standin
