// IKE messages and their payloads (RFC 2408). isakmpReader.h decodes them, isakmpWriter.h encodes them.
#pragma once

#include <variant>

#include "manager/vpn/ike/ikeTunnel.h"
#include "platform/octets/octetReader.h"

using Cookie = std::array<uint8_t, 8>;
constexpr Cookie NO_COOKIE{};

enum class ExchangeType : uint8_t {
    mainMode = 2,
    aggressive = 4,
    informational = 5,  // notifications and deletes
    transaction = 6,    // configuration mode and XAUTH
    quickMode = 32,     // negotiates IPsec SAs
};

struct IsakmpHeader {
    Cookie initiatorCookie{};
    Cookie responderCookie{};
    ExchangeType exchange = ExchangeType::mainMode;
    uint32_t messageId = 0;
    bool encrypted = false;
    uint8_t version = 0x10;
};
constexpr size_t ISAKMP_HEADER_OCTETS = 28;
constexpr size_t MAX_ISAKMP_MESSAGE_LENGTH = 8192;

// --- Payloads ---

struct DataAttribute {
    uint16_t type = 0;
    bool isBasic = false;  // the format with a value of two octets and no length
    Octets value;

    static DataAttribute ofNumber(uint16_t type, uint32_t number);  // basic if the number fits into two octets
    static DataAttribute ofBasic(uint16_t type, uint16_t number);
    uint32_t number() const;  // 0 unless the value has two or four octets

    bool operator==(const DataAttribute&) const = default;
};
using DataAttributes = std::vector<DataAttribute>;

struct Transform {
    uint8_t number = 1;
    uint8_t id = 0;  // such as an EspCipher; in phase 1 always 1 (KEY_IKE)
    DataAttributes attributes;

    bool operator==(const Transform&) const = default;
};

constexpr uint8_t ISAKMP_PROTOCOL = 1;  // for phase 1; the other protocol IDs are those of IpsecProtocol

struct Proposal {
    uint8_t number = 1;
    uint8_t protocol = ISAKMP_PROTOCOL;
    Octets spi;
    std::vector<Transform> transforms;

    bool operator==(const Proposal&) const = default;
};

constexpr uint32_t IPSEC_DOI = 1;  // the domain of interpretation of RFC 2407

struct SaPayload {
    uint32_t doi = IPSEC_DOI;
    uint32_t situation = 1;  // SIT_IDENTITY_ONLY
    std::vector<Proposal> proposals;

    bool operator==(const SaPayload&) const = default;
};
struct KeyPayload {
    Octets publicValue;
    bool operator==(const KeyPayload&) const = default;
};
struct IdPayload {
    uint8_t type = 0;      // an IkeIdentityType; in quick mode 1 for an address, 4 for a network, 7 for a range
    uint8_t protocol = 0;  // 0 for any
    uint16_t port = 0;     // 0 for any
    Octets data;
    bool operator==(const IdPayload&) const = default;
};
struct CertificatePayload {
    uint8_t encoding = 4;  // X.509 certificate for signatures
    Octets data;
    bool operator==(const CertificatePayload&) const = default;
};
struct CertificateRequestPayload {
    uint8_t encoding = 4;
    Octets authority;
    bool operator==(const CertificateRequestPayload&) const = default;
};
struct HashPayload {
    Octets hash;
    bool operator==(const HashPayload&) const = default;
};
struct SignaturePayload {
    Octets signature;
    bool operator==(const SignaturePayload&) const = default;
};
struct NoncePayload {
    Octets nonce;
    bool operator==(const NoncePayload&) const = default;
};
struct NotifyPayload {
    uint32_t doi = IPSEC_DOI;
    uint8_t protocol = ISAKMP_PROTOCOL;
    uint16_t type = 0;  // a NotifyType
    Octets spi;         // of the SA concerned, for phase 1 both cookies; may be empty
    Octets data;
    bool operator==(const NotifyPayload&) const = default;
};
struct DeletePayload {
    uint32_t doi = IPSEC_DOI;
    uint8_t protocol = ISAKMP_PROTOCOL;
    std::vector<Octets> spis;  // all of the same length
    bool operator==(const DeletePayload&) const = default;
};
struct VendorIdPayload {
    Octets id;
    bool operator==(const VendorIdPayload&) const = default;
};
struct ConfigurationPayload {
    // 1: request, 2: reply, 3: set (also for the XAUTH status), 4: acknowledge, 5: XAUTH accepted, 6: XAUTH refused.
    uint8_t kind = 0;
    uint16_t identifier = 0;  // repeated in the reply
    DataAttributes attributes;
    bool operator==(const ConfigurationPayload&) const = default;
};
struct NatDiscoveryPayload {  // NAT-D
    Octets hash;
    bool asInDraft = false;  // with the payload type of the drafts of RFC 3947
    bool operator==(const NatDiscoveryPayload&) const = default;
};
struct NatAddressPayload {  // NAT-OA, which the phone ignores
    bool asInDraft = false;
    Octets content;
    bool operator==(const NatAddressPayload&) const = default;
};

using Payload = std::variant<SaPayload, KeyPayload, IdPayload, CertificatePayload, CertificateRequestPayload,
                             HashPayload, SignaturePayload, NoncePayload, NotifyPayload, DeletePayload, VendorIdPayload,
                             ConfigurationPayload, NatDiscoveryPayload, NatAddressPayload>;
using Payloads = std::vector<Payload>;

template <typename Kind>
const Kind* firstOf(const Payloads& payloads) {
    for (const Payload& payload : payloads)
        if (const Kind* found = std::get_if<Kind>(&payload))
            return found;
    return nullptr;
}

template <typename Kind>
std::vector<const Kind*> allOf(const Payloads& payloads) {
    std::vector<const Kind*> found;
    for (const Payload& payload : payloads)
        if (const Kind* one = std::get_if<Kind>(&payload))
            found.push_back(one);
    return found;
}

// The payloads of a received message. Some are also here as octets, because they are input of the hashes.
struct IsakmpBody {
    Payloads payloads;
    Octets afterFirst;  // all payloads but the first, with their headers
    Octets firstSa;     // the body of the first SA payload; empty if there is none
};
