// The types of notifications (RFC 2408, RFC 2407): errors, and from 16384 on other facts. Vovora's gateways also refuse
// a password by NO_PROPOSAL_CHOSEN, and send the phone to another gateway by AUTHENTICATION_FAILED (vovora.h).
#pragma once

#include <cstdint>

enum NotifyType : uint16_t {
    INVALID_PAYLOAD_TYPE = 1,
    DOI_NOT_SUPPORTED = 2,
    INVALID_COOKIE = 4,  // the sender does not know this phase 1
    INVALID_MAJOR_VERSION = 5,
    INVALID_MINOR_VERSION = 6,
    INVALID_SPI = 11,  // the sender has no SA with this SPI
    NO_PROPOSAL_CHOSEN = 14,
    PAYLOAD_MALFORMED = 16,
    INVALID_ID_INFORMATION = 18,  // the sender does not carry this traffic
    INVALID_CERTIFICATE = 20,
    AUTHENTICATION_FAILED = 24,
    INVALID_SIGNATURE = 25,
    TOO_MANY_PAYLOADS = 29,           // the standard calls 29 "unsupported exchange type"
    RESPONDER_LIFETIME = 24576,       // the gateway sets another lifetime for an SA
    REPLAY_STATUS = 24577,            // whether the gateway drops packets that come twice; only logged
    INITIAL_CONTACT = 24578,          // the sender has no older SAs, so the other end must drop them, too
    VOVORA_CHAP = 32800,              // asks for a kind of login that the phone does not know; gets no answer
    VOVORA_ADDRESS_CONFLICT = 32801,  // another device has the phone's address inside the tunnel
};

const char* notifyText(uint16_t type);  // a name for logs; empty for types without one
