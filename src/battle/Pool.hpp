#pragma once

#include <deque>
#include <vector>

/// Keeps objects for reuse, so that a step allocates nothing once enough have been made. Their addresses never change.
template <class T> class Pool {
public:
    /// A used object comes as it was given back: the caller sets it up anew.
    T& take() {
        if (_free.empty()) {
            _free.reserve(2 * (_all.size() + 1));
            return _all.emplace_back();
        }
        T& object = *_free.back();
        _free.pop_back();
        return object;
    }

    void giveBack(T& object) { _free.push_back(&object); }

private:
    std::deque<T> _all;
    std::vector<T*> _free;
};
