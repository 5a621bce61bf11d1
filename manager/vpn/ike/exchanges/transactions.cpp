#include "manager/vpn/ike/exchanges/transactions.h"

#include <algorithm>

#include "manager/vpn/ike/engine/badMessageLog.h"
#include "manager/vpn/ike/exchanges/configurationRecord.h"
#include "manager/vpn/ike/keys/messageHash.h"
#include "platform/octets/octetWriter.h"

namespace {

enum MessageKind : uint8_t { REQUEST = 1, REPLY = 2, SET = 3, ACKNOWLEDGE = 4, PASSED = 5, REFUSED = 6 };

// The numbers in early drafts of XAUTH.
enum DraftType : uint16_t {
    DRAFT_XAUTH_TYPE = 13,
    DRAFT_XAUTH_PASSCODE = 16,
    DRAFT_XAUTH_DOMAIN = 19,
    DRAFT_XAUTH_STATUS = 20
};

constexpr size_t TEXT_FIELD_OCTETS = 50;

bool isAmong(uint16_t type, std::initializer_list<uint16_t> types) {
    return std::ranges::find(types, type) != types.end();
}

bool asksForUser(uint16_t type) {
    return (type >= DRAFT_XAUTH_TYPE && type <= DRAFT_XAUTH_PASSCODE) || (type >= XAUTH_TYPE && type <= XAUTH_PASSCODE);
}

bool canBeAnswered(uint16_t type) {
    return asksForUser(type) ||
           isAmong(type, {APPLICATION_VERSION, DRAFT_XAUTH_DOMAIN, XAUTH_DOMAIN, XAUTH_NEXT_PIN, XAUTH_ANSWER});
}

// The phone acknowledges only these attributes when a gateway sets them. The ranges are inclusive.
bool isAcknowledged(uint16_t type) {
    constexpr std::pair<uint16_t, uint16_t> KNOWN[] = {
        {INTERNAL_ADDRESS, APPLICATION_VERSION},
        {DRAFT_XAUTH_TYPE, 14},
        {DRAFT_XAUTH_STATUS, DRAFT_XAUTH_STATUS},
        {0x4000, 0x4001},
        {0x4003, 0x4005},
        {0x4009, 0x400F},
        {XAUTH_STATUS, XAUTH_STATUS},
        {0x7000, 0x7005},
        {0x7007, 0x700A},
    };
    return std::ranges::any_of(KNOWN, [&](const auto& range) { return type >= range.first && type <= range.second; });
}

DataAttribute attributeOf(uint16_t type, Octets value) {
    const bool isBasic =
        isAmong(type, {DRAFT_XAUTH_TYPE, DRAFT_XAUTH_STATUS, VOVORA_LICENCE, XAUTH_TYPE, XAUTH_STATUS});
    if (isBasic)
        value.resize(2);
    return {type, isBasic, std::move(value)};
}

// Returns an attribute of the phone for the gateway, or std::nullopt if the phone does not send it.
std::optional<DataAttribute> phoneAttribute(uint16_t type) {
    OctetWriter text;
    if (type == VOVORA_LICENCE)
        return attributeOf(type, {});
    if (type == APPLICATION_VERSION) {
        text.text(ike_get_app_version());
        return attributeOf(type, text.padToMultipleOf(TEXT_FIELD_OCTETS).take());
    }
    if (type != VOVORA_VERSION)
        return std::nullopt;
    std::string fields(TEXT_FIELD_OCTETS, ' ');
    fields.replace(8, 5, "VELOR").replace(16, 7, "2.8.253").replace(24, 16, "Farlink for 28xx");
    return attributeOf(type, text.text(fields).take());
}

const ConfigurationPayload* authenticatedContent(const IsakmpSa& sa, uint32_t messageId, const IsakmpBody& message) {
    if (!isAuthenticated(*sa.keys, messageId, message)) {
        badMessageLog().warn("Hash verification for trans exchg failed");
        return nullptr;
    }
    return firstOf<ConfigurationPayload>(message.payloads);
}

void store(IsakmpSa& sa, const DataAttributes& attributes) {
    if (!sa.configuration)
        sa.configuration.emplace();
    for (const DataAttribute& attribute : attributes)
        addToRecord(*sa.configuration, attribute, sa.tunnel.vendor);
}

}  // namespace

ExchangeResult GatewayTransaction::handle(const IsakmpBody& message) {
    const ConfigurationPayload* content = authenticatedContent(m_sa, m_messageId, message);
    if (!content)
        return ignoredMessage();
    switch (content->kind) {
        case REQUEST:
            return handleRequest(*content);
        case SET:
            return handleSet(*content);
        case PASSED:
        case REFUSED:
            return {.progress = ExchangeResult::Progress::done, .xauthPassed = content->kind == PASSED};
        default:
            badMessageLog().warn("trans_attr : Unknown message type 0x%x", content->kind);
            return ignoredMessage();
    }
}

ExchangeResult GatewayTransaction::handleRequest(const ConfigurationPayload& request) const {
    if (std::ranges::any_of(request.attributes, asksForUser, &DataAttribute::type)) {
        XauthRequest xauthRequest{.messageId = m_messageId, .identifier = request.identifier};
        for (const DataAttribute& attribute : request.attributes) {
            xauthRequest.requested.push_back({attribute.type, attribute.value});
            if (canBeAnswered(attribute.type))
                xauthRequest.reply.push_back({attribute.type, attribute.value});
        }
        return {.xauthRequest = std::move(xauthRequest)};
    }
    DataAttributes attributes;
    for (const DataAttribute& attribute : request.attributes)
        if (auto ownAttribute = phoneAttribute(attribute.type))
            attributes.push_back(std::move(*ownAttribute));
    return {.progress = ExchangeResult::Progress::done,
            .reply = replyOf(REPLY, request.identifier, std::move(attributes))};
}

ExchangeResult GatewayTransaction::handleSet(const ConfigurationPayload& setting) {
    ExchangeResult result{.progress = ExchangeResult::Progress::done};
    DataAttributes acknowledged;
    for (const DataAttribute& attribute : setting.attributes) {
        if (isAmong(attribute.type, {XAUTH_STATUS, DRAFT_XAUTH_STATUS}))
            result.xauthPassed = attribute.number() == 1;
        if (isAcknowledged(attribute.type))
            acknowledged.push_back(attributeOf(attribute.type, {}));
    }
    store(m_sa, setting.attributes);
    result.reply = replyOf(ACKNOWLEDGE, setting.identifier, std::move(acknowledged));
    return result;
}

Payloads GatewayTransaction::xauthReply(const XauthRequest& request) const {
    DataAttributes attributes;
    for (const IkeAttribute& attribute : request.reply)
        attributes.push_back(attributeOf(attribute.type, attribute.value));
    return replyOf(REPLY, request.identifier, std::move(attributes));
}

Payloads GatewayTransaction::replyOf(uint8_t kind, uint16_t identifier, DataAttributes attributes) const {
    return withHash(*m_sa.keys, m_messageId, {ConfigurationPayload{kind, identifier, std::move(attributes)}});
}

std::optional<Payloads> ConfigurationRequest::start() {
    const Octets nothing(4);
    DataAttributes attributes{attributeOf(INTERNAL_ADDRESS, OctetWriter().u32(m_requestedAddress).take())};
    for (const uint16_t type : {INTERNAL_NETMASK, INTERNAL_DNS, INTERNAL_WINS, INTERNAL_EXPIRY, INTERNAL_DHCP})
        attributes.push_back(attributeOf(type, nothing));
    attributes.push_back(attributeOf(APPLICATION_VERSION, {}));
    for (const uint16_t type : m_sa.quirks().configurationAttributes) {
        if (type == CHECKPOINT_MAC)
            attributes.push_back(attributeOf(type, {m_sa.tunnel.phoneMac.begin(), m_sa.tunnel.phoneMac.end()}));
        else
            attributes.push_back(attributeOf(type, type < CISCO_BANNER ? nothing : Octets{}));
    }
    const auto identifier = static_cast<uint16_t>(randomNumber());
    return withHash(*m_sa.keys, m_messageId, {ConfigurationPayload{REQUEST, identifier, std::move(attributes)}});
}

ExchangeResult ConfigurationRequest::handle(const IsakmpBody& message) {
    const ConfigurationPayload* content = authenticatedContent(m_sa, m_messageId, message);
    if (!content || content->kind != REPLY)
        return ignoredMessage();
    store(m_sa, content->attributes);
    return {.progress = ExchangeResult::Progress::done};
}
