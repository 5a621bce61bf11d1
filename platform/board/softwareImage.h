// A software image, which tools/make-image makes. It consists of:
//
//     "PHONEIMG"   version, filled with zeros   length of the payload   its SHA-256   signature (Ed25519)   payload
//     8 octets     32                           8                       32            64
//
// The signature is for everything before it.
#pragma once

#include <optional>
#include <string>

#include "platform/octets/octetReader.h"

struct ImageHeader {
    static constexpr size_t SIGNED_BYTES = 80;
    static constexpr size_t BYTES = SIGNED_BYTES + 64;

    static std::optional<ImageHeader> read(OctetView octets);  // does not check the signature. None: no such image

    std::string version;
    uint64_t length;                 // of the payload
    std::array<uint8_t, 32> digest;  // SHA-256 of the payload
};

// `header` is the first ImageHeader::BYTES octets of an image. False: the signature is not from the owner of this key,
// or the text is no Ed25519 key.
bool isSignedBy(OctetView header, std::string_view publicKeyPem);
