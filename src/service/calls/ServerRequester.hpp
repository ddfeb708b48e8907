#pragma once

#include "service/transport/IServerComReceiver.hpp"

#include <string_view>

struct ScoreReport;

/// The calls that go straight to the transport, with the current login's session. Unlike those of BrackleRequester
/// they are sent in test mode too, and `cancelLastRequest` does not know of them.
namespace ServerRequester {

void makeGetCrownShopInventoryCall(std::string_view storeId, const ReceiverPointer& receiver);
/// Writes a note into the service's log. Nobody hears the answer.
void logMessage(std::string_view type, std::string_view text);

// The service also takes these two calls, which this build never makes.

/// Checks a score outside a game for prizes.
void makeCheckHighScoreCall(const ScoreReport& report, const ReceiverPointer& receiver);
/// Has crowns credited that were bought in an app store.
void verifyIOSTransaction(
    std::string_view transactionId, std::string_view receipt, double price, const ReceiverPointer& receiver);

} // namespace ServerRequester
