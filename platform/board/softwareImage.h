// A software image, as tools/make-image makes it:
//
//     "PHONEIMG"   version, filled with zeros   length of the payload   its SHA-256   Ed25519 of all before   payload
//     8 octets     32                           8                       32            64
#pragma once

#include <optional>
#include <string>

#include "platform/octets/octetReader.h"

struct ImageHeader {
    static constexpr size_t SIGNED_BYTES = 80;
    static constexpr size_t BYTES = SIGNED_BYTES + 64;

    static std::optional<ImageHeader> read(OctetView octets);

    std::string version;
    uint64_t length;
    std::array<uint8_t, 32> digest;
};

bool isSignedBy(OctetView header, std::string_view publicKeyPem);
