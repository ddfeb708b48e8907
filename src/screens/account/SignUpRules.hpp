#pragma once

#include <string>
#include <string_view>

/// The address of the sign-up page with the device's id and the platform in its query. An empty id becomes "localTest".
std::string signUpAddress(std::string_view path, std::string_view deviceId, std::string_view platform);

/// Whether a token may be taken from this page: it came by a safe way from the sign-up host or a subdomain of it.
/// The player may follow links elsewhere, and a foreign page could log them into an account of its own choosing.
bool isSignUpSite(std::string_view location, std::string_view signUpPath);

/// Whether the sign-up page's answer is a session token, and not its way of saying that there is none.
bool isSessionToken(std::string_view answer);
