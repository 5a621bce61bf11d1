/*
 * Hashes a greeting in memory with SHA-256 and encodes the digest in Base64; the variant for files
 * reads the whole file first, and passes on a failure to read it as std::nullopt.
 */
#include "manager/audio/audio/greeting/greetingChecksum.h"

#include <openssl/sha.h>

#include "core/net/base64.h"
#include "core/process/fileStore.h"
#include "platform/octets/octetReader.h"

std::optional<std::string> Greeting_ChecksumBuf(std::string_view greeting) {
    uint8_t digest[SHA256_DIGEST_LENGTH];
    if (!SHA256(octetsOf(greeting).data(), greeting.size(), digest))
        return std::nullopt;
    return base64_encode(digest);
}

std::optional<std::string> Greeting_Checksum(const std::string& path) {
    const std::optional<std::string> greeting = readWholeFile(path);
    return greeting ? Greeting_ChecksumBuf(*greeting) : std::nullopt;
}
