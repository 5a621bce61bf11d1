/*
 * Adds the session's token to outgoing RAS requests and checks the token of received messages. The
 * ICV is calculated over the encoded message, so encodeWithIcv() supplies a function that encodes
 * the request around a placeholder, and isAuthentic() needs the octets as received in addition to
 * the decoded message.
 */
#include "manager/ras/transport/integrityToken.h"

#include "platform/h323/asn1/pdu.h"
#include "platform/h323/identifiers.h"

namespace {

using Tokens = std::optional<std::vector<h235::ClearToken>>;

// Returns a pointer to the message's tokens, or nullptr if this type of message has none.
template <class Message>
auto* tokensOf(Message& message) {
    using Result = std::conditional_t<std::is_const_v<Message>, const Tokens*, Tokens*>;
    // std::visit needs the same return type for every message type, hence the explicit Result. The
    // test for a `tokens` member happens at compile time.
    return std::visit(
        [](auto& content) -> Result {
            if constexpr (requires { content.tokens; })
                return &content.tokens;
            else
                return nullptr;
        },
        message);
}

bool isSentWithoutIcv(const h225::RasMessage& message) {
    return std::holds_alternative<h225::GatekeeperConfirm>(message) ||
           std::holds_alternative<h225::GatekeeperReject>(message) ||
           std::holds_alternative<h225::RequestInProgress>(message);
}

}  // namespace

h235::ProfileElement profileElement(TokenElement id, std::span<const uint8_t> octets) {
    return {.elementID = static_cast<uint8_t>(id), .element = asn1::OctetString(octets.begin(), octets.end())};
}

// The result points into the token and is valid only as long as the token is. An element whose
// content is not an octet string is passed over. An empty element looks the same as a missing one.
std::span<const uint8_t> elementOf(const h235::ClearToken& token, TokenElement id) {
    if (token.profileInfo)
        for (const h235::ProfileElement& element : *token.profileInfo)
            if (element.elementID == static_cast<uint8_t>(id) && element.element)
                if (const auto* octets = std::get_if<asn1::OctetString>(&*element.element))
                    return *octets;
    return {};
}

bool isIntegrityToken(const h235::ClearToken& token) {
    return token.tokenOID == identifiers::integrityToken || token.tokenOID == identifiers::h235Profile;
}

std::optional<std::vector<uint8_t>> encodeWithIcv(h225::RasMessage& request, const ICryptoSession& session) {
    // Neither pointer is tested here: the session must have an ICV processor, and the request must
    // be of a type with tokens. The caller's request is changed and keeps the placeholder; the ICV
    // is in the returned octets.
    return encodeAuthenticated(*session.icvProcessor(), [&](const IntegrityCheckValue& placeholder) -> EncodedMessage {
        *tokensOf(request) = {{{.tokenOID = identifiers::integrityToken,
                                .profileInfo = {{profileElement(TokenElement::SESSION_ID, session.sessionId()),
                                                 profileElement(TokenElement::ICV, placeholder)}}}}};
        std::vector<uint8_t> octets;
        return asn1_encode_pdu(request, octets) == stackSuccess ? EncodedMessage(std::move(octets)) : std::nullopt;
    });
}

bool isAuthentic(const h225::RasMessage& message, std::span<const uint8_t> octets, const ICryptoSession& session) {
    const std::shared_ptr<const ICVProcessor> processor = session.icvProcessor();
    if (!processor || isSentWithoutIcv(message))
        return true;
    const Tokens* tokens = tokensOf(message);
    // Only the first token counts, so an integrity token after another one is not found.
    if (!tokens || !*tokens || (*tokens)->empty() || !isIntegrityToken((*tokens)->front()))
        return false;
    const h235::ClearToken& token = (*tokens)->front();
    const std::span<const uint8_t> id = elementOf(token, TokenElement::SESSION_ID);
    // The session ID may be absent, but one that is present must belong to this session.
    return (id.empty() || session.hasSessionId(id)) &&
           processor->AuthenticateICV(octets, elementOf(token, TokenElement::ICV)) == ICVProcessor::SUCCESS;
}
