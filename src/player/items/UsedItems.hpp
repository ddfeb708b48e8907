#pragma once

#include "base/Callbacks.hpp"
#include "player/items/Inventory.hpp"
#include "player/records/ConsumeItemInformation.hpp"
#include "player/session/IPlayerService.hpp"

#include <functional>
#include <string>
#include <vector>

/// The items that the players of this device have used and that the service has not charged yet. Each use is charged to
/// the user from whose stock the item came. Every change goes into the local records.
///
/// A report of uses has no id, so the service would charge a repeated one twice. When its answer is missing, the next
/// stock from the service decides: the report is sent again only if the account still has as many of each item in it.
class UsedItems {
public:
    using UploadCallback = std::function<void(bool success, int code, const std::string& message)>;

    /// Both references must outlive this object: the user whose stock is on the device, and what is left of that stock.
    UsedItems(const std::string& user, const Inventory& stock) : _user(user), _stock(stock) {}

    void add(ConsumeItemInformation use);
    /// Whether the user has uses that are to be reported.
    bool hasAny() const { return !ownUses().empty(); }
    /// Gives the user those uses that have no owner. Earlier versions of the game have stored such.
    void claimThoseWithoutOwner();

    /// Returns what is left of the user's stock at the service, less the uses that it has not charged. That stock also
    /// decides whether a report without an answer was booked.
    Inventory withoutUses(Inventory stockAtService);
    /// Sends the uses of the user who is logged in. With nothing to send, or nobody logged in, it reports success
    /// before it returns. While a report is under way no second one starts, and all callers get its outcome.
    void report(UploadCallback callback);
    /// Call it when a login begins. A cancelled report has no outcome that would end the wait for it.
    void forgetCancelledReport();

    /// Reads what is on the device. While storage is off, the uses in memory stay.
    void restore();

private:
    using Uses = std::vector<ConsumeItemInformation>;

    bool isOwn(const ConsumeItemInformation& use) const;
    Uses ownUses() const;
    /// Whether nobody knows yet if the last report was booked.
    bool hasUnsettledReport() const;
    void settleUnansweredReport(const Inventory& stockAtService);
    void upload();
    void finish(const IPlayerService::Outcome& outcome);
    void tellOutcome(const IPlayerService::Outcome& outcome);
    void store() const;

    const std::string& _user;
    const Inventory& _stock;
    /// The uses of all users, in their order.
    Uses _uses;
    /// There can be several: a login goes on after its screen has closed, while a shop or a map waits too.
    Callbacks<bool, int, const std::string&> _callbacks;
};
