// The types of notifications (RFC 2408, RFC 2407): errors, and from 16384 on other facts.
#pragma once

#include <cstdint>

enum NotifyType : uint16_t {
    INVALID_PAYLOAD_TYPE = 1,
    DOI_NOT_SUPPORTED = 2,
    INVALID_COOKIE = 4,
    INVALID_MAJOR_VERSION = 5,
    INVALID_MINOR_VERSION = 6,
    INVALID_SPI = 11,
    NO_PROPOSAL_CHOSEN = 14,
    PAYLOAD_MALFORMED = 16,
    INVALID_ID_INFORMATION = 18,
    INVALID_CERTIFICATE = 20,
    AUTHENTICATION_FAILED = 24,
    INVALID_SIGNATURE = 25,
    TOO_MANY_PAYLOADS = 29,  // not in the standard
    RESPONDER_LIFETIME = 24576,
    REPLAY_STATUS = 24577,
    INITIAL_CONTACT = 24578,
    VOVORA_CHAP = 32800,  // asks for a kind of login that the phone does not know
    VOVORA_ADDRESS_CONFLICT = 32801,
};

const char* notifyText(uint16_t type);  // empty for those without a name
