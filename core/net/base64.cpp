#include "core/net/base64.h"

#include <openssl/evp.h>

std::string base64_encode(std::span<const uint8_t> data) {
    std::string text((data.size() + 2) / 3 * 4, '\0');
    EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), data.data(), static_cast<int>(data.size()));
    return text;
}
