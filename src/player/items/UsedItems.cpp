#include "player/items/UsedItems.hpp"

#include "base/Numbers.hpp"
#include "framework/SharedObjectManager.hpp"
#include "platform/device/Device.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/session/AccountSync.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/RecordNames.hpp"
#include "settings/RefusalCodes.hpp"
#include "settings/ServiceCodes.hpp"

#include <algorithm>
#include <utility>

namespace {

bool wasSent(const ConsumeItemInformation& use) {
    return use.stockWhenSent > 0;
}

bool isBeingReported(const ConsumeItemInformation& use) {
    return use.isBeingReported;
}

} // namespace

void UsedItems::add(ConsumeItemInformation use) {
    use.owner = _user;
    _uses.push_back(std::move(use));
    store();
}

void UsedItems::claimThoseWithoutOwner() {
    if (!isKnownUser(_user)) return;
    for (ConsumeItemInformation& use : _uses)
        if (!isKnownUser(use.owner)) use.owner = _user;
    store();
}

bool UsedItems::isOwn(const ConsumeItemInformation& use) const {
    return use.owner == _user || use.owner.empty();
}

UsedItems::Uses UsedItems::ownUses() const {
    Uses uses = _uses;
    std::erase_if(uses, [this](const ConsumeItemInformation& use) { return !isOwn(use); });
    return uses;
}

Inventory UsedItems::withoutUses(Inventory stockAtService) {
    if (std::ranges::none_of(_uses, isBeingReported)) settleUnansweredReport(stockAtService);
    for (const ConsumeItemInformation& use : ownUses())
        if (!isBeingReported(use)) takeOneUnit(stockAtService, use.sku);
    store();
    return stockAtService;
}

void UsedItems::settleUnansweredReport(const Inventory& stockAtService) {
    const auto wasSentByUser = [this](const ConsumeItemInformation& use) { return wasSent(use) && isOwn(use); };
    // The player may have bought more elsewhere, so a higher stock may hide that the report was booked. It is better to
    // give a use away than to charge it twice.
    const auto hasOtherStock = [&](const ConsumeItemInformation& use) {
        return wasSentByUser(use) && countOfItem(stockAtService, use.sku) != use.stockWhenSent;
    };
    if (std::ranges::any_of(_uses, hasOtherStock)) std::erase_if(_uses, wasSentByUser);
    for (ConsumeItemInformation& use : _uses)
        if (isOwn(use)) use.stockWhenSent = 0;
}

void UsedItems::report(UploadCallback callback) {
    const auto isNeeded = [this] { return LoginInformation::getInstance().loggedIn() && hasAny(); };
    if (!isNeeded()) {
        callback(true, 0, "");
        return;
    }
    IPlayerService& service = IPlayerService::current();
    // A second request would have the same items charged twice.
    if (service.isUploadingUsedItems()) {
        _callbacks.add(std::move(callback));
        return;
    }
    // Whoever waited for a report that was cancelled hears nothing.
    _callbacks = {};
    _callbacks.add(std::move(callback));
    forgetCancelledReport();
    if (!hasUnsettledReport()) {
        upload();
        return;
    }
    service.refreshInventory([this, isNeeded](const IPlayerService::Outcome& outcome) {
        if (outcome.kind != IPlayerService::Outcome::Kind::Complete || !isNeeded()) {
            tellOutcome(outcome);
        } else if (hasUnsettledReport()) {
            // The answer has brought no inventory, so the same uses could be charged twice.
            tellOutcome(
                {IPlayerService::Outcome::Kind::Refused, ErrorCodes::GENERIC,
                 std::string(ErrorCodes::GENERIC_MESSAGE)});
        } else {
            upload();
        }
    });
}

bool UsedItems::hasUnsettledReport() const {
    return std::ranges::any_of(ownUses(), wasSent);
}

void UsedItems::forgetCancelledReport() {
    if (IPlayerService::current().isUploadingUsedItems()) return;
    for (ConsumeItemInformation& use : _uses) use.isBeingReported = false;
}

void UsedItems::upload() {
    const Uses uses = ownUses();
    for (ConsumeItemInformation& use : _uses) {
        if (!isOwn(use)) continue;
        use.isBeingReported = true;
        const auto queued = std::ranges::count(uses, use.sku, &ConsumeItemInformation::sku);
        // The count comes from outside, so adding to it as an int could overflow.
        const double shownStock = countOfItem(_stock, use.sku);
        use.stockWhenSent = toInt(shownStock + static_cast<double>(queued));
    }
    store();
    // The stock is on the disk before the request leaves, since the game may be killed while it waits.
    Device::current().records().flushAll();
    IPlayerService::current().uploadUsedItems(
        uses, [this](const IPlayerService::Outcome& outcome) { finish(outcome); });
}

void UsedItems::finish(const IPlayerService::Outcome& outcome) {
    using Kind = IPlayerService::Outcome::Kind;
    const bool isRejected = outcome.kind == Kind::Refused && outcome.code == RefusalCodes::USED_ITEMS_REJECTED;
    if (outcome.kind == Kind::Complete || isRejected) {
        // What was used while the request was out waits for the next one.
        std::erase_if(_uses, isBeingReported);
        store();
    }
    for (ConsumeItemInformation& use : _uses) use.isBeingReported = false;
    if (!isRejected) {
        tellOutcome(outcome);
        return;
    }
    // The service will never book these uses, so there is nothing left to report. It still has the items.
    AccountSync::getInstance().markOutdated(AccountPart::ITEMS);
    tellOutcome({});
}

void UsedItems::tellOutcome(const IPlayerService::Outcome& outcome) {
    if (outcome.kind == IPlayerService::Outcome::Kind::Complete) {
        _callbacks.callAll(true, 0, "");
    } else {
        _callbacks.callAll(false, outcome.code, outcome.message);
    }
}

void UsedItems::restore() {
    const auto record = openRecord(SHARED_OBJECT_LOGGED_OUT_DATA);
    if (!record) return;
    _uses = SharedObjectReader::getConsumedItemList(*record).value_or(Uses {});
    claimThoseWithoutOwner();
}

void UsedItems::store() const {
    storeField(
        SHARED_OBJECT_LOGGED_OUT_DATA, StoredField::CONSUMED_ITEMS, SharedObjectReader::convertConsumedItems(_uses));
}
