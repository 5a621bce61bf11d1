// What phase 1 is made with: the phone's offer, and the choice from what a gateway sends.
#pragma once

#include "manager/vpn/ike/proposals/attributeTable.h"

enum class IkeRole { initiator, responder };

// In the numbers of RFC 2409, appendix A.
struct Phase1Method {
    uint16_t cipher = 0;
    uint16_t keyBits = 0;  // of AES
    uint16_t hash = 0;
    uint16_t group = 0;
    uint16_t authentication = 0;

    bool operator==(const Phase1Method&) const = default;
};

SaPayload phase1Offer(const IkeTunnel& tunnel);

struct AgreedPhase1 {
    Phase1Offer offer;
    Lifetime lifetime;
    Transform transform;  // as it came
};
// The first of the gateway's transforms that is also one of the phone's. None: they have nothing in common.
std::optional<AgreedPhase1> agreeOnPhase1(const SaPayload& sa, const IkeTunnel& tunnel, IkeRole phone);
SaPayload phase1Answer(const AgreedPhase1& agreed);

std::optional<Lifetime> phase1Lifetime(const DataAttributes& attributes);  // of a notification
