#pragma once

#include "battlefield/sprites/SheetStore.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "platform/display/Container.hpp"
#include "settings/CacheCategories.hpp"

#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <vector>

/// Has the bitmap cache ready, and notes the sounds that are played.
struct FieldFixture : testing::Test {
    FieldFixture() {
        for (const std::string_view category : CACHE_CATEGORIES)
            BitmapCacheManager::getInstance().addCategory(category);
    }

    auto listener() {
        return [this](std::string_view name) { sounds.emplace_back(name); };
    }
    int timesHeard(std::string_view name) const { return static_cast<int>(std::ranges::count(sounds, name)); }

    SheetStore sheets;
    std::vector<std::string> sounds;
};

/// The objects of a type that can be seen inside an object, from the back to the front. A name narrows the search.
template <class T = DisplayObject> std::vector<const T*> shown(const DisplayObject& root, std::string_view name = {}) {
    std::vector<const T*> found;
    if (!root.visible()) return found;
    const auto* match = dynamic_cast<const T*>(&root);
    if (match && (name.empty() || root.name() == name)) found.push_back(match);
    const auto* container = dynamic_cast<const Container*>(&root);
    for (int i = 0; container && i < container->childCount(); ++i)
        for (const T* inner : shown<T>(*container->childAt(i), name)) found.push_back(inner);
    return found;
}
