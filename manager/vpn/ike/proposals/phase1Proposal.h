// The algorithms of phase 1: makes the phone's offer, and chooses from a gateway's offer.
#pragma once

#include "manager/vpn/ike/proposals/attributeTable.h"

enum class IkeRole { initiator, responder };  // the initiator has begun the phase 1 or 2

// One choice of algorithms as a message names it: by the numbers of RFC 2409, appendix A.
struct Phase1Method {
    uint16_t cipher = 0;
    uint16_t keyBits = 0;  // of AES; 0 for other ciphers
    uint16_t hash = 0;
    uint16_t group = 0;
    uint16_t authentication = 0;

    bool operator==(const Phase1Method&) const = default;
};

SaPayload phase1SaPayload(const IkeTunnel& tunnel);

struct AgreedPhase1 {
    Phase1Proposal offer;  // the phone's own offer that the transform matches
    Lifetime lifetime;     // as the gateway has named it; if it has not, no limit
    Transform transform;   // the gateway's, unchanged: the answer must repeat it
};
// Chooses the first of the gateway's transforms that the phone offers, too. `sa` is the gateway's offer, or its answer
// to the phone's offer. None: they have nothing in common, or `sa` is invalid. `phone` is the phone's role.
std::optional<AgreedPhase1> agreeOnPhase1(const SaPayload& sa, const IkeTunnel& tunnel, IkeRole phone);
SaPayload phase1Answer(const AgreedPhase1& agreed);  // tells the gateway which transform the phone has chosen

// The new limits for phase 1 in a gateway's notification; 0: this limit stays. None: the notification is invalid.
std::optional<Lifetime> phase1Lifetime(const DataAttributes& attributes);
