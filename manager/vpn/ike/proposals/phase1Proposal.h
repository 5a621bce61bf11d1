// Negotiates the algorithms of phase 1.
#pragma once

#include "manager/vpn/ike/proposals/attributeTable.h"

enum class IkeRole { initiator, responder };

// The attributes of a transform, with the numbers of RFC 2409, appendix A.
struct Phase1Attributes {
    uint16_t cipher = 0;
    uint16_t keyBits = 0;  // of AES; 0 for other ciphers
    uint16_t hash = 0;
    uint16_t group = 0;
    uint16_t authentication = 0;

    bool operator==(const Phase1Attributes&) const = default;
};

SaPayload phase1SaPayload(const IkeTunnel& tunnel);  // the phone's proposals as the initiator

struct AgreedPhase1 {
    Phase1Proposal proposal;  // the phone's proposal that matches the transform
    Lifetime lifetime;        // from the gateway
    Transform transform;      // the gateway's, unchanged, since the response must repeat it
};
// Selects the first of the gateway's transforms that matches a proposal of the phone. `sa` contains the gateway's
// proposals, or its selection from the phone's ones. Returns std::nullopt if there is no match or `sa` is invalid.
// `phoneRole` is the phone's role.
std::optional<AgreedPhase1> agreeOnPhase1(const SaPayload& sa, const IkeTunnel& tunnel, IkeRole phoneRole);
SaPayload phase1SaResponse(const AgreedPhase1& agreed);  // the phone's selection as the responder

// Reads the new limits from a RESPONDER_LIFETIME notification. A limit of 0 is to stay unchanged. Returns std::nullopt
// if the attributes are invalid.
std::optional<Lifetime> phase1Lifetime(const DataAttributes& attributes);
