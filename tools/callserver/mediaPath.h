// The far end of a phone's media stream, with its codec and encryption.
#pragma once

#include "tools/callserver/addresses.h"
#include "tools/callserver/configuration.h"

struct MediaPath {
    static constexpr size_t KEY_OCTETS = 16, SALT_OCTETS = 14;

    SocketAddress farEnd;
    Codec codec;
    MediaProtection protection = MediaProtection::Plain;
    Octets sendKey, receiveKey;  // from the phone's point of view; each followed by its salt. Unused if Plain

    bool operator==(const MediaPath& other) const {
        return withPortText(farEnd) == withPortText(other.farEnd) && codec == other.codec &&
               protection == other.protection && sendKey == other.sendKey && receiveKey == other.receiveKey;
    }
};
