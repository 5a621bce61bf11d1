// A software image, created by tools/make-image. It consists of:
//
//     "PHONEIMG"   version, filled with zeros   length of the payload   its SHA-256   signature (Ed25519)   payload
//     8 octets     32                           8                       32            64
//
// The signature covers everything before it.
#pragma once

#include <optional>
#include <string>

#include "platform/octets/octetReader.h"

struct ImageHeader {
    static constexpr size_t SIGNED_BYTES = 80;
    static constexpr size_t BYTES = SIGNED_BYTES + 64;

    // Does not check the signature. Returns std::nullopt if the header is invalid.
    static std::optional<ImageHeader> read(OctetView octets);

    std::string version;
    uint64_t length;                 // of the payload
    std::array<uint8_t, 32> digest;  // SHA-256 of the payload
};

// `header` is the first ImageHeader::BYTES octets of an image. Returns false if the signature was not made with this
// key, or if the text is not an Ed25519 public key.
bool isSignedBy(OctetView header, std::string_view publicKeyPem);
