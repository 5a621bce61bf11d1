// The messages of SCEP (RFC 8894): signed data around an envelope, with the protocol's fields as signed attributes.
#pragma once

#include <optional>
#include <string>

#include "manager/digcert/certificateRequest.h"

enum class ScepMessageType { CertRep = 3, PKCSReq = 19, GetCertInitial = 20 };
enum class PkiStatus { success = 0, failure = 2, pending = 3 };

namespace scepAttribute {
constexpr char messageType[] = "2.16.840.1.113733.1.9.2";
constexpr char pkiStatus[] = "2.16.840.1.113733.1.9.3";
constexpr char failInfo[] = "2.16.840.1.113733.1.9.4";
constexpr char senderNonce[] = "2.16.840.1.113733.1.9.5";
constexpr char recipientNonce[] = "2.16.840.1.113733.1.9.6";
constexpr char transId[] = "2.16.840.1.113733.1.9.7";
}  // namespace scepAttribute

struct DCTransaction {
    std::string id;
    std::string senderNonce;  // of the last request
    Certificate authority;    // signs the replies
    Certificate recipient;    // of the envelopes
    Certificate signer;       // the phone's
    PrivateKey key;
    bool fipsMode = false;  // triple DES in place of single
};

struct ScepReply {
    PkiStatus status = PkiStatus::failure;
    int failInfo = 0;
    Certificates certificates;
};

// What the envelope of each type holds; empty on failure.
std::string encodeRequest(const CertificateRequest& request);
std::string createIAS(const Certificate& authority, const CertificateRequest& request);

std::optional<std::string> pkcs7Wrap(DCTransaction& transaction, ScepMessageType type, std::string_view content);

// None for a reply that is damaged, not the authority's, or not to the transaction's last request.
std::optional<ScepReply> pkcs7UnWrap(const DCTransaction& transaction, std::string_view reply);
