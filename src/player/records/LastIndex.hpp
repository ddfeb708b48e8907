#pragma once

#include <functional>
#include <iterator>
#include <string_view>
#include <vector>

/// The index of the last entry whose key has this value, or -1. In all of the player's lists the later of two entries
/// with the same key counts.
template <class Entry, class Key> int lastIndexOf(const std::vector<Entry>& entries, Key key, std::string_view value) {
    int index = static_cast<int>(std::ssize(entries)) - 1;
    while (index >= 0 && std::invoke(key, entries[index]) != value) --index;
    return index;
}
