// The types of notifications (RFC 2407, RFC 2408): errors, and from 16384 on status messages. Vovora's gateways also
// use NO_PROPOSAL_CHOSEN to refuse a password, and AUTHENTICATION_FAILED to redirect the phone to another gateway
// (vovora.h).
#pragma once

#include <cstdint>

enum NotifyType : uint16_t {
    INVALID_PAYLOAD_TYPE = 1,
    DOI_NOT_SUPPORTED = 2,
    INVALID_COOKIE = 4,  // the sender does not have this phase 1 SA
    INVALID_MAJOR_VERSION = 5,
    INVALID_MINOR_VERSION = 6,
    INVALID_SPI = 11,  // the sender does not have an SA with this SPI
    NO_PROPOSAL_CHOSEN = 14,
    PAYLOAD_MALFORMED = 16,
    INVALID_ID_INFORMATION = 18,  // the sender does not accept these traffic selectors
    INVALID_CERTIFICATE = 20,
    AUTHENTICATION_FAILED = 24,
    INVALID_SIGNATURE = 25,
    UNSUPPORTED_EXCHANGE_TYPE = 29,   // the phone sends it for a message with too many payloads
    RESPONDER_LIFETIME = 24576,       // the gateway wants another lifetime for an SA
    REPLAY_STATUS = 24577,            // whether the gateway has replay protection; only logged
    INITIAL_CONTACT = 24578,          // the sender has no older SAs, so the receiver must delete them
    VOVORA_CHAP = 32800,              // requests a login method that the phone does not support; ignored
    VOVORA_ADDRESS_CONFLICT = 32801,  // another device has the phone's address inside the tunnel
};

const char* notifyText(uint16_t type);  // returns a name for logs, which may be empty
