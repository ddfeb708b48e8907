#pragma once

#include "service/transport/ServerComRequest.hpp"

#include <string>
#include <string_view>

/// Texts for the log of requests, with asterisks in place of password, session id, token and client session id.
namespace RequestLog {

/// The fields as "name: value, name: value".
std::string describeForm(const FormVariables& form);

/// Masks the secret elements of the answer, and the secrets of the request wherever the answer quotes them. The answer
/// may be any text, also XML that is cut off in the middle of a secret.
std::string maskAnswer(std::string_view answer, const ServerComRequest& request);

} // namespace RequestLog
