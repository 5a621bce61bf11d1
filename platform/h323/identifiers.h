// The object identifiers of protocols, algorithms and messages that the phone and its call servers use.
#pragma once

#include <array>

#include "platform/h323/asn1/values.h"

namespace identifiers {

using asn1::ObjectIdentifier;

// --- Protocol versions and public algorithms ---
inline const ObjectIdentifier h225Version5{0, 0, 8, 2250, 0, 5};
inline const ObjectIdentifier h225Version2{0, 0, 8, 2250, 0, 2};  // for call signalling messages
// Sent only by servers: as an algorithm, or instead of integrityToken.
inline const ObjectIdentifier h235Profile{0, 0, 8, 235, 0, 3, 60};
inline const ObjectIdentifier desEcb{1, 3, 14, 3, 2, 6};
inline const ObjectIdentifier g726{0, 0, 7, 726, 1, 0};
inline const ObjectIdentifier srtpCapability{0, 0, 8, 235, 0, 4, 90};
inline const ObjectIdentifier srtpAes128Hmac80{0, 0, 8, 235, 0, 4, 91};
inline const ObjectIdentifier srtpAes128Hmac32{0, 0, 8, 235, 0, 4, 92};
inline const ObjectIdentifier noToken{0, 0};  // for a clear token that only carries a password or a challenge

// --- Messages and features of the call servers, all below 2.16.840.1.999100 ---
// "TTS" (time to service): the call server opens the signalling connection, not the phone.
inline const ObjectIdentifier ttsFeature{2, 16, 840, 1, 999100, 1, 9};
// "MIS": a list of further features that the sender supports.
inline const ObjectIdentifier misFeature{2, 16, 840, 1, 999100, 1, 10};
// A token that protects the integrity of a message. The same identifier stands for the key exchange in a discovery,
// and for the cipher of encrypted stimuli.
inline const ObjectIdentifier integrityToken{2, 16, 840, 1, 999100, 1, 11};
inline const ObjectIdentifier stimulusData{2, 16, 840, 1, 999100, 1, 12};  // pressed keys, and texts for the display
// The DSCP that the server requests for the phone's audio packets. Has no value in the phone's own channel
// offers.
inline const ObjectIdentifier layer3Parameters{2, 16, 840, 1, 999100, 1, 13};
// The call servers' proprietary messages (messages/nsd.h): the first in RAS messages, the second on the signalling
// channel.
inline const ObjectIdentifier nonStandardData{2, 16, 840, 1, 999100, 1, 14, 1};
inline const ObjectIdentifier signallingNonStandardData{2, 16, 840, 1, 999100, 1, 14, 1, 1};

// --- Algorithms of the call servers, below the enterprise arc ---
// Like desEcb, but the key is derived from the user's password in another way.
inline const ObjectIdentifier des56New{1, 3, 6, 1, 4, 1, 32473, 1, 1};
inline const ObjectIdentifier aes128CounterMode{1, 3, 6, 1, 4, 1, 32473, 1, 2};
// How the server sends the media key of a call: in plain text, or encrypted with the user's password.
inline const ObjectIdentifier mediaKeyPlain{1, 3, 6, 1, 4, 1, 32473, 1, 3};
inline const ObjectIdentifier mediaKeyEncrypted{1, 3, 6, 1, 4, 1, 32473, 1, 4};

// The algorithms that the phone accepts when a call server chooses one. Keep their order: rasSecurity.cpp and
// q931Request.cpp refer to them by index.
inline const std::array<ObjectIdentifier, 9> endpointAlgorithms{
    desEcb,
    des56New,
    // The phone accepts these only if the server has also chosen a key exchange.
    h235Profile,
    ObjectIdentifier{1, 3, 6, 1, 4, 1, 32473, 2, 1},
    ObjectIdentifier{1, 3, 6, 1, 4, 1, 32473, 2, 2},
    ObjectIdentifier{1, 3, 6, 1, 4, 1, 32473, 2, 3},
    // It always accepts these.
    ObjectIdentifier{1, 3, 6, 1, 4, 1, 32473, 2, 4},
    ObjectIdentifier{1, 3, 6, 1, 4, 1, 32473, 2, 5},
    // Accepted only with a key exchange. Also identifies the messages that the phone encrypts.
    signallingNonStandardData,
};

}  // namespace identifiers
