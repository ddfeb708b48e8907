/*
 * Hands out the service in use, or a substitute that reports a lost connection to each callback,
 * so callers need no null check.
 */
#include "player/session/IPlayerService.hpp"

#include "settings/ErrorCodes.hpp"

namespace {

class NoService : public IPlayerService {
public:
    void logout() override {}
    void checkSession(Done done) override { fail(done); }
    void uploadUsedItems(const std::vector<ConsumeItemInformation>&, Done done) override { fail(done); }
    void refreshInventory(Done done) override { fail(done); }
    bool isUploadingUsedItems() const override { return false; }
    void reload(int, Done done) override { fail(done); }
    void loadPrices(Done done) override { fail(done); }

private:
    // Calls back before the request returns, so a caller must have its own state ready by then.
    // The callback must not be empty, since calling an empty std::function throws.
    static void fail(const Done& done) {
        done(
            {Outcome::Kind::NoConnection, ErrorCodes::IO_STREAM_ERROR,
             std::string(ErrorCodes::SERVER_CONNECTION_MESSAGE)});
    }
};

IPlayerService* currentService = nullptr;

} // namespace

IPlayerService& IPlayerService::current() {
    static auto& none = *new NoService;
    return currentService ? *currentService : none;
}

void IPlayerService::setCurrent(IPlayerService* service) {
    currentService = service;
}
