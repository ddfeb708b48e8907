#pragma once

#include "service/transport/IServerComReceiver.hpp"

#include <string>
#include <utility>
#include <vector>

/// The fields of a form, as names and values.
using FormVariables = std::vector<std::pair<std::string, std::string>>;
using RequestHeaders = std::vector<std::pair<std::string, std::string>>;

/// A request whose response is ignored goes out at once, past the queue, and nobody hears how it ends.
enum class IgnoreResponse { No, Yes };

/// One request for the transport.
class ServerComRequest {
public:
    /// Throws when the response is awaited but the receiver is null.
    ServerComRequest(
        std::string requestPath, FormVariables variables, RequestHeaders requestHeaders, ReceiverPointer receiver,
        IgnoreResponse ignoreResponse = IgnoreResponse::No);

    /// The full address. It is also the key by which the request is cancelled.
    const std::string& requestPath() const { return _requestPath; }
    const FormVariables& variables() const { return _variables; }
    const RequestHeaders& requestHeaders() const { return _requestHeaders; }
    const ReceiverPointer& receiver() const { return _receiver; }
    bool ignoreResponse() const { return _ignoreResponse == IgnoreResponse::Yes; }

private:
    std::string _requestPath;
    FormVariables _variables;
    RequestHeaders _requestHeaders;
    ReceiverPointer _receiver;
    IgnoreResponse _ignoreResponse;
};
