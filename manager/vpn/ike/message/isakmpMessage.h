// The messages of IKE as plain values (RFC 2408). isakmpReader.h makes them from octets, isakmpWriter.h makes octets.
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
    quickMode = 32,     // agrees on the SAs of the traffic
};

struct IsakmpHeader {
    Cookie initiatorCookie{};
    Cookie responderCookie{};
    ExchangeType exchange = ExchangeType::mainMode;
    uint32_t messageId = 0;
    bool encrypted = false;  // the payloads are encrypted
    uint8_t version = 0x10;
};
constexpr size_t ISAKMP_HEADER_OCTETS = 28;
constexpr size_t MAX_ISAKMP_MESSAGE_LENGTH = 8192;

// --- What a payload holds ---

struct DataAttribute {
    uint16_t type = 0;
    bool isShort = false;  // the value has two octets and no length before it
    Octets value;

    static DataAttribute ofNumber(uint16_t type, uint32_t number);  // in the short form if it fits
    static DataAttribute ofShort(uint16_t type, uint16_t number);
    uint32_t number() const;  // 0 unless the value has two or four octets

    bool operator==(const DataAttribute&) const = default;
};
using DataAttributes = std::vector<DataAttribute>;

// One choice of algorithms within an offer.
struct Transform {
    uint8_t number = 1;
    uint8_t id = 0;  // of the algorithm, such as an EspCipher; in phase 1 always 1
    DataAttributes attributes;

    bool operator==(const Transform&) const = default;
};

constexpr uint8_t ISAKMP_PROTOCOL = 1;  // phase 1 itself; the other protocols are those of IpsecProtocol

struct Proposal {
    uint8_t number = 1;
    uint8_t protocol = ISAKMP_PROTOCOL;
    Octets spi;
    std::vector<Transform> transforms;

    bool operator==(const Proposal&) const = default;
};

constexpr uint32_t IPSEC_DOI = 1;  // "domain of interpretation": the numbers are those of RFC 2407

struct SaPayload {
    uint32_t doi = IPSEC_DOI;
    uint32_t situation = 1;  // "identity only"
    std::vector<Proposal> proposals;

    bool operator==(const SaPayload&) const = default;
};
struct KeyPayload {
    Octets publicValue;
    bool operator==(const KeyPayload&) const = default;
};
struct IdPayload {
    uint8_t type = 0;      // an IkeIdentityType; in quick mode 1 an address, 4 a network, 7 a range
    uint8_t protocol = 0;  // 0: any
    uint16_t port = 0;     // 0: any
    Octets data;
    bool operator==(const IdPayload&) const = default;
};
struct CertificatePayload {
    uint8_t encoding = 4;  // X.509, for signatures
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
    Octets spi;         // of the SA that it is about: for phase 1 both cookies. May be empty
    Octets data;
    bool operator==(const NotifyPayload&) const = default;
};
struct DeletePayload {
    uint32_t doi = IPSEC_DOI;
    uint8_t protocol = ISAKMP_PROTOCOL;
    std::vector<Octets> spis;  // all of one length
    bool operator==(const DeletePayload&) const = default;
};
struct VendorIdPayload {
    Octets id;
    bool operator==(const VendorIdPayload&) const = default;
};
struct ConfigurationPayload {
    // 1: asks for values. 2: answers. 3: sets values, or says how XAUTH has ended. 4: confirms a 3. 5: XAUTH has
    // passed. 6: XAUTH has failed.
    uint8_t kind = 0;
    uint16_t identifier = 0;  // the answer repeats it
    DataAttributes attributes;
    bool operator==(const ConfigurationPayload&) const = default;
};
struct NatDiscoveryPayload {
    Octets hash;
    bool asInDraft = false;  // with the number that it had before RFC 3947
    bool operator==(const NatDiscoveryPayload&) const = default;
};
struct NatAddressPayload {  // the phone ignores its content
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

// The payloads of a received message. Hashes are made over octets, so some payloads are here in that form, too.
struct IsakmpBody {
    Payloads payloads;
    Octets afterFirst;  // all payloads but the first, with their headers
    Octets firstSa;     // the first SA payload without its header; empty: there is none
};
