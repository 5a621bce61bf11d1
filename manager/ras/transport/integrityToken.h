// The token by which a RAS message of a key-exchange session proves where it comes from.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "manager/ras/h235/cryptoSession.h"
#include "platform/h323/messages/h225.h"

enum class TokenElement : uint8_t { IV = 1, RANDOM = 2, SESSION_ID = 5, ICV = 6, SEQUENCE = 7 };

h235::ProfileElement profileElement(TokenElement id, std::span<const uint8_t> octets);
std::span<const uint8_t> elementOf(const h235::ClearToken& token, TokenElement id);  // empty when it has none
bool isIntegrityToken(const h235::ClearToken& token);

// The octets of a request with a token of this session, which it keeps. None when it cannot be encoded or signed.
std::optional<std::vector<uint8_t>> encodeWithIcv(h225::RasMessage& request, const ICryptoSession& session);

// Whether a received message may be acted on. A gatekeeper confirmation may: the keys to check it with come from it.
bool isGenuine(const h225::RasMessage& message, std::span<const uint8_t> octets, const ICryptoSession& session);
