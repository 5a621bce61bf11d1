/*
 * Parses the header of a software image and verifies its signature. The two steps are independent:
 * read() checks only the form, and isSignedBy() checks the 64 octets of signature against the 80
 * before them. Neither looks at the payload.
 */
#include "platform/board/softwareImage.h"

#include <openssl/pem.h>

#include <cctype>
#include <memory>

std::optional<ImageHeader> ImageHeader::read(OctetView octets) {
    constexpr std::string_view MAGIC = "PHONEIMG";
    constexpr size_t VERSION_BYTES = 32;
    OctetReader reader(octets);
    const std::string_view magic = reader.text(MAGIC.size());
    const std::string_view filled = reader.text(VERSION_BYTES);
    // Initializers in braces run from left to right, so these reads follow the layout of the
    // header: 8 + 32 + 8 + 32 = 80 octets. A version that fills all 32 octets needs no zero at its
    // end.
    ImageHeader header{std::string(filled.substr(0, filled.find('\0'))), reader.u64(), reader.array<32>()};
    reader.skip(BYTES - SIGNED_BYTES);
    const auto isPrintable = [](unsigned char character) { return std::isgraph(character); };
    if (reader.failed() || magic != MAGIC || header.version.empty() ||
        !std::ranges::all_of(header.version, isPrintable))
        return std::nullopt;
    return header;
}

bool isSignedBy(OctetView header, std::string_view publicKeyPem) {
    const std::unique_ptr<BIO, decltype(&BIO_free)> text(
        BIO_new_mem_buf(publicKeyPem.data(), static_cast<int>(publicKeyPem.size())), BIO_free);
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(
        PEM_read_bio_PUBKEY(text.get(), nullptr, nullptr, nullptr), EVP_PKEY_free);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> check(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    OctetReader reader(header);
    const OctetView content = reader.take(ImageHeader::SIGNED_BYTES), signature = reader.rest();
    // An unreadable key is null, and && then stops before it is used. Ed25519 does its own
    // hashing, so no digest is named, and the content must be verified in a single call.
    return key && EVP_PKEY_is_a(key.get(), "ED25519") &&
           EVP_DigestVerifyInit(check.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
           EVP_DigestVerify(check.get(), signature.data(), signature.size(), content.data(), content.size()) == 1;
}
