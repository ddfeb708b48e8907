#pragma once

#include "player/records/ConsumeItemInformation.hpp"

#include <functional>
#include <string>
#include <vector>

/// The calls that the player's data make to the web service. The service's library implements them.
///
/// Each kind of call keeps only its latest callback and calls it once, at the first outcome, after the receiver has
/// applied the answer. That may happen before the call returns. A cancelled call has no outcome.
class IPlayerService {
public:
    struct Outcome {
        enum class Kind { Complete, Refused, NoConnection };

        Kind kind = Kind::Complete;
        /// The code in the refusal's event, or the id of the transport's failure.
        int code = 0;
        /// The message in the refusal's event, or the player's message about a lost connection.
        std::string message {};
    };
    using Done = std::function<void(const Outcome&)>;

    virtual ~IPlayerService() = default;

    /// The service in use. Until one is set, every call ends at once without a connection.
    static IPlayerService& current();
    /// The service must live until another one, or null, is set.
    static void setCurrent(IPlayerService* service);

    /// Ends the current login at the service. Nobody waits for the answer.
    virtual void logout() = 0;
    /// Asks whether the current login is still valid.
    virtual void checkSession(Done done) = 0;
    /// Reports used items in one request. Its receiver replaces the inventory.
    virtual void uploadUsedItems(const std::vector<ConsumeItemInformation>& uses, Done done) = 0;
    /// Asks what the account owns, ahead of an upload. Its receiver replaces the inventory.
    virtual void refreshInventory(Done done) = 0;
    /// Whether an upload, or the refresh ahead of one, is queued or on the wire. It is false once that is cancelled.
    virtual bool isUploadingUsedItems() const = 0;
    /// Asks for one AccountPart as the service has it. Its receiver replaces the device's copy.
    virtual void reload(int part, Done done) = 0;
    /// Asks for the quick shops' prices. Its receiver hands them to AvailableItemInformation::populateItems().
    virtual void loadPrices(Done done) = 0;
};
