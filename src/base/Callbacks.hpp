#pragma once

#include <functional>
#include <utility>
#include <vector>

/// Everybody who waits for the same outcome. Whoever asks later joins the others, and takes nobody's place.
///
///     Callbacks<bool> _waiting;
///
///     _waiting.add(std::move(callback));
///     _waiting.callAll(success);
template <class... Details> class Callbacks {
public:
    using Callback = std::function<void(Details...)>;

    /// An empty callback is left out.
    void add(Callback callback) {
        if (callback) _all.push_back(std::move(callback));
    }

    /// Calls each of them once, in their order. What they add meanwhile waits for the next outcome.
    void callAll(const Details&... details) {
        for (const Callback& callback : std::exchange(_all, {})) callback(details...);
    }

private:
    std::vector<Callback> _all;
};
