// The token with the integrity check value (ICV) of a RAS message, used after a key exchange. The ICV is a message
// authentication code: see icvProcessor.h.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "manager/ras/h235/cryptoSession.h"
#include "platform/h323/messages/h225.h"

// The elements of a token. The first two occur only during a key exchange.
enum class TokenElement : uint8_t {
    IV = 1,          // for the encrypted public value
    NONCE = 2,       // of the sender
    SESSION_ID = 5,  // assigned by the call server
    ICV = 6,         // the integrity check value
    SEQUENCE = 7,    // the sequence number of the message, only on the signalling channel
};

h235::ProfileElement profileElement(TokenElement id, std::span<const uint8_t> octets);
// Returns an empty span if the token has no such element.
std::span<const uint8_t> elementOf(const h235::ClearToken& token, TokenElement id);
bool isIntegrityToken(const h235::ClearToken& token);  // also true during a key exchange, but not for a challenge

// Encodes the request with an ICV, replacing its tokens by the token of this session. The session must be of the type
// DH_EKE. Returns std::nullopt on failure.
std::optional<std::vector<uint8_t>> encodeWithIcv(h225::RasMessage& request, const ICryptoSession& session);

// Returns whether a received message has a valid ICV or needs none. The replies to a discovery (GCF, GRJ), requests for
// more time (RIP), and all messages of a PWD_SYM_ENC session need none.
bool isAuthentic(const h225::RasMessage& message, std::span<const uint8_t> octets, const ICryptoSession& session);
