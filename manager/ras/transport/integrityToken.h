// The token that signs a RAS message after a key exchange.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "manager/ras/h235/cryptoSession.h"
#include "platform/h323/messages/h225.h"

// The parts of a token. The first two are only in the tokens of a key exchange.
enum class TokenElement : uint8_t {
    IV = 1,          // with which a public value was encrypted
    RANDOM = 2,      // the random value of the side that sends the token
    SESSION_ID = 5,  // the call server's name for the session
    ICV = 6,         // the integrity check value, the signature itself
    SEQUENCE = 7,    // only in the signalling channel: the number of the message
};

h235::ProfileElement profileElement(TokenElement id, std::span<const uint8_t> octets);
std::span<const uint8_t> elementOf(const h235::ClearToken& token, TokenElement id);  // empty when the token lacks it
bool isIntegrityToken(const h235::ClearToken& token);  // true also for that of a key exchange; false for a challenge

// Encodes the request with the token of this session in place of any other tokens. The session must be of the type
// DH_EKE. None when the request cannot be encoded or signed.
std::optional<std::vector<uint8_t>> encodeWithIcv(h225::RasMessage& request, const ICryptoSession& session);

// Whether a received message comes from the server, as its signature proves. Also true for messages that need no
// signature: the answers to a discovery, requests for more time, and all messages of a PWD_SYM_ENC session.
bool isAuthentic(const h225::RasMessage& message, std::span<const uint8_t> octets, const ICryptoSession& session);
