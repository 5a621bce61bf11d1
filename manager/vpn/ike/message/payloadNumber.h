// The numbers of the payloads' types in a message.
#pragma once

#include <cstdint>

enum PayloadNumber : uint8_t {
    SA_NUMBER = 1,
    PROPOSAL_NUMBER = 2,
    TRANSFORM_NUMBER = 3,
    KEY_NUMBER = 4,
    ID_NUMBER = 5,
    CERTIFICATE_NUMBER = 6,
    CERTIFICATE_REQUEST_NUMBER = 7,
    HASH_NUMBER = 8,
    SIGNATURE_NUMBER = 9,
    NONCE_NUMBER = 10,
    NOTIFY_NUMBER = 11,
    DELETE_NUMBER = 12,
    VENDOR_ID_NUMBER = 13,
    CONFIGURATION_NUMBER = 14,
    NAT_DISCOVERY_NUMBER = 20,
    NAT_ADDRESS_NUMBER = 21,
    NAT_DISCOVERY_DRAFT_NUMBER = 130,
    NAT_ADDRESS_DRAFT_NUMBER = 131,
};
