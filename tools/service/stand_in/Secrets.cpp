/*
 * Draws unguessable digits and computes the two kinds of hash that stand in for secrets, with
 * libsodium doing the work. Session ids and tokens get a quick hash that can be looked up,
 * passwords a slow one that can only be checked.
 */
#include "stand_in/Secrets.hpp"

#include <sodium.h>

#include <stdexcept>

namespace standin {

namespace {

// sodium_init returns 1 when the library has already started, so calling this repeatedly does no
// harm; only a negative result is a failure.
void startSodium() {
    if (sodium_init() < 0) throw std::runtime_error("libsodium cannot start");
}

std::string secretText(std::string_view alphabet, std::size_t count) {
    startSodium();
    std::string text(count, ' ');
    // randombytes_uniform gives each character the same chance. A random byte modulo 10 would
    // favour 0 to 5, as 256 is no multiple of 10.
    for (char& character : text) character = alphabet[randombytes_uniform(static_cast<std::uint32_t>(alphabet.size()))];
    return text;
}

} // namespace

std::string secretHexDigits(std::size_t count) {
    return secretText("0123456789ABCDEF", count);
}

std::string secretDecimalDigits(std::size_t count) {
    return secretText("0123456789", count);
}

// Uses neither key nor salt, so the same secret gives the same text and accountOfToken can search
// by comparison.
std::string fingerprint(std::string_view secret) {
    startSodium();
    unsigned char hash[crypto_generichash_BYTES];
    const auto* const bytes = reinterpret_cast<const unsigned char*>(secret.data());
    crypto_generichash(hash, sizeof hash, bytes, secret.size(), nullptr, 0);
    char digits[2 * sizeof hash + 1];
    return sodium_bin2hex(digits, sizeof digits, hash, sizeof hash);
}

// The result contains its own random salt and cost, so two hashes of one password differ. Compare
// through isPassword, not with ==.
std::string hashPassword(std::string_view password, PasswordCost cost) {
    startSodium();
    char hash[crypto_pwhash_STRBYTES];
    const bool isMinimal = cost == PasswordCost::Minimal;
    const auto passes = isMinimal ? crypto_pwhash_OPSLIMIT_MIN : crypto_pwhash_OPSLIMIT_INTERACTIVE;
    const auto memory = isMinimal ? crypto_pwhash_MEMLIMIT_MIN : crypto_pwhash_MEMLIMIT_INTERACTIVE;
    const int result = crypto_pwhash_str(hash, password.data(), password.size(), passes, memory);
    if (result != 0) throw std::runtime_error("There is not enough memory to hash a password");
    return hash;
}

bool isPassword(std::string_view password, const std::string& hash) {
    startSodium();
    return crypto_pwhash_str_verify(hash.c_str(), password.data(), password.size()) == 0;
}

} // namespace standin
