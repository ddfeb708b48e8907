#include "player/session/IPlayerService.hpp"

namespace {

class NoService : public IPlayerService {
public:
    void logout() override {}
    void checkSession(Done done) override { fail(done); }
    bool isThreeStrikesError(int) const override { return false; }
    void uploadUsedItems(const std::vector<ConsumeItemInformation>&, Done done) override { fail(done); }
    bool isUploadingUsedItems() const override { return false; }
    void loadPrices(Done done) override { fail(done); }

private:
    static void fail(const Done& done) { done({.kind = Outcome::Kind::NoConnection}); }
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
