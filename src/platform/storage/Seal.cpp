/*
 * Encrypts texts with libsodium's XChaCha20-Poly1305 and writes them as Base64. A new Seal comes
 * from withKeyFile, which first starts the library and then reads or makes the key, so encrypt and
 * decrypt can count on both. Under the Base64 lie the nonce, the ciphertext and the tag, in this
 * order, and both methods depend on that layout.
 */
#include "platform/storage/Seal.hpp"

#include "base/Files.hpp"
#include "base/Random.hpp"

#include <sodium.h>

#include <stdexcept>

namespace {

constexpr std::size_t KEY_SIZE = crypto_aead_xchacha20poly1305_ietf_KEYBYTES;
constexpr std::size_t NONCE_SIZE = crypto_aead_xchacha20poly1305_ietf_NPUBBYTES; // Long enough to be drawn at random.
constexpr std::size_t TAG_SIZE = crypto_aead_xchacha20poly1305_ietf_ABYTES;
constexpr int ENCODING = sodium_base64_VARIANT_ORIGINAL;

std::string randomText(std::size_t size) {
    const std::vector<std::uint8_t> bytes = secretBytes(size);
    return {bytes.begin(), bytes.end()};
}

unsigned char* raw(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

const unsigned char* raw(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

} // namespace

std::optional<Seal> Seal::withKeyFile(const std::filesystem::path& file) {
    if (sodium_init() < 0) throw std::runtime_error("The cipher cannot be used.");
    const std::optional<std::string> kept = Files::read(file);
    // A file of any other length holds no usable key and is replaced by a new one below.
    if (kept && kept->size() == KEY_SIZE) return Seal(*kept);
    std::error_code ignored;
    // A file that cannot be read now may be readable later, so it must not be replaced.
    if (!kept && std::filesystem::exists(file, ignored)) return std::nullopt;
    std::string key = randomText(KEY_SIZE);
    // A key that was not stored is not used, because its texts could not be read after the next
    // start.
    if (!Files::write(file, key)) return std::nullopt;
    return Seal(std::move(key));
}

std::string Seal::encrypt(std::string_view text, std::string_view name) const {
    std::string sealed = randomText(NONCE_SIZE);
    // A text of 10 bytes takes 24 + 10 + 16 = 50 bytes here.
    sealed.resize(NONCE_SIZE + text.size() + TAG_SIZE);
    // The tag also covers the name, but the result does not contain it, so decrypt must be given
    // it again.
    crypto_aead_xchacha20poly1305_ietf_encrypt(
        raw(sealed) + NONCE_SIZE, nullptr, raw(text), text.size(), raw(name), name.size(), nullptr, raw(sealed),
        raw(_key));

    std::string encoded(sodium_base64_ENCODED_LEN(sealed.size(), ENCODING), '\0');
    sodium_bin2base64(encoded.data(), encoded.size(), raw(sealed), sealed.size(), ENCODING);
    encoded.pop_back(); // The zero at its end.
    return encoded;
}

std::optional<std::string> Seal::decrypt(std::string_view sealed, std::string_view name) const {
    std::string bytes(sealed.size(), '\0');
    std::size_t size = 0;
    const int decoding =
        sodium_base642bin(raw(bytes), bytes.size(), sealed.data(), sealed.size(), nullptr, &size, nullptr, ENCODING);
    // Without this check the unsigned subtraction below would wrap. An empty text has just these
    // 40 bytes and passes.
    if (decoding != 0 || size < NONCE_SIZE + TAG_SIZE) return std::nullopt;
    std::string text(size - NONCE_SIZE - TAG_SIZE, '\0');
    const int decrypting = crypto_aead_xchacha20poly1305_ietf_decrypt(
        raw(text), nullptr, nullptr, raw(bytes) + NONCE_SIZE, size - NONCE_SIZE, raw(name), name.size(), raw(bytes),
        raw(_key));
    if (decrypting != 0) return std::nullopt;
    return text;
}
