/*
 * Keeps the running loaders in a list that is never destroyed, and removes each one when it
 * completes.
 */
#include "service/ContentLoad.hpp"

#include "downloads/DLCLoader.hpp"
#include "player/session/LoginInformation.hpp"

#include <list>
#include <memory>
#include <utility>

namespace {

struct RunningLoad {
    std::shared_ptr<DLCLoader> loader;
    Listening completion {};
};

} // namespace

void loadContent(const std::function<void(DLCLoader&)>& start, std::function<void()> done) {
    static auto& loads = *new std::list<RunningLoad>;
    const auto loader = std::make_shared<DLCLoader>(LoginInformation::getInstance());
    const auto load = loads.insert(loads.end(), {loader});
    // The listener must be in place before start() runs, because a task that completes at once
    // would otherwise go unnoticed.
    load->completion = loader->on(EventType::COMPLETE, [load, done = std::move(done)] {
        loads.erase(load);
        done();
    });
    start(*loader);
}
