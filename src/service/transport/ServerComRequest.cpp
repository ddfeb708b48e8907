#include "service/transport/ServerComRequest.hpp"

#include "base/ErrorReporter.hpp"

ServerComRequest::ServerComRequest(
    std::string requestPath, FormVariables variables, RequestHeaders requestHeaders, ReceiverPointer receiver,
    IgnoreResponse ignoreResponse)
    : _requestPath(std::move(requestPath)), _variables(std::move(variables)),
      _requestHeaders(std::move(requestHeaders)), _receiver(std::move(receiver)), _ignoreResponse(ignoreResponse) {
    if (!_receiver && ignoreResponse == IgnoreResponse::No) {
        ErrorReporter::getInstance().reportError(
            "ServerComRequest: unable to initialize - receiver can not be null if ignore response is false");
    }
}
