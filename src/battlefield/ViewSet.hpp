#pragma once

#include <algorithm>
#include <map>
#include <memory>

/// Whether the battle moves on in this frame, or stands still while its figures go on breathing.
enum class Flow { Running, Still };

/// The views of one kind of thing in a battle, by the ids of the things.
template <class View> class ViewSet {
public:
    /// The view of a thing. The first call for an id makes it with `make`, which returns a shared pointer.
    template <class Make> View& get(int id, const Make& make) {
        if (!_views.contains(id)) _views.emplace(id, make());
        return *shared(id);
    }
    /// The view must have been made.
    const std::shared_ptr<View>& shared(int id) const { return _views.at(id); }

    /// Takes the views of things that are no longer among these off the display.
    template <class Things, class IdOf> void keepOnly(const Things& things, IdOf idOf) {
        std::erase_if(_views, [&](const auto& entry) {
            const bool isGone = std::ranges::find(things, entry.first, idOf) == things.end();
            if (isGone) entry.second->removeFromParent();
            return isGone;
        });
    }

private:
    std::map<int, std::shared_ptr<View>> _views;
};
