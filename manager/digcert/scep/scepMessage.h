// Encodes and decodes SCEP messages (RFC 8894). The content is encrypted (an "envelope"), and signed together with the
// fields of the protocol ("attributes").
#pragma once

#include <optional>
#include <string>

#include "manager/digcert/certificateRequest.h"

enum class ScepMessageType { CertRep = 3, PKCSReq = 19, GetCertInitial = 20, GetCert = 21 };
enum class PkiStatus { success = 0, failure = 2, pending = 3 };

namespace scepAttribute {
constexpr char messageType[] = "2.16.840.1.113733.1.9.2";
constexpr char pkiStatus[] = "2.16.840.1.113733.1.9.3";
constexpr char failInfo[] = "2.16.840.1.113733.1.9.4";
constexpr char senderNonce[] = "2.16.840.1.113733.1.9.5";
constexpr char recipientNonce[] = "2.16.840.1.113733.1.9.6";
constexpr char transId[] = "2.16.840.1.113733.1.9.7";
}  // namespace scepAttribute

// A request and the replies to it.
struct DCTransaction {
    std::string id;           // fingerprint() of the certificate request
    std::string senderNonce;  // the random number of the last request, which the reply must repeat
    Certificate authority;    // signs the replies
    Certificate recipient;    // requests are encrypted for it
    Certificate signer;       // the phone's certificate, or a self-signed one
    PrivateKey key;           // belongs to `signer`
    bool fipsMode = false;    // encrypts requests with triple DES instead of DES
};

struct ScepReply {
    PkiStatus status = PkiStatus::failure;
    int failInfo = 0;  // the reason for a failure, numbered as in the RFC
    Certificates certificates;
};

// The contents of the three requests; empty on failure. encodeRequest() is for PKCSReq, createIAS() returns the
// IssuerAndSubject for GetCertInitial, and createIASerial() the IssuerAndSerialNumber for GetCert. `serial` is like
// "01:A3:FF".
std::string encodeRequest(const CertificateRequest& request);
std::string createIAS(const Certificate& authority, const CertificateRequest& request);
std::string createIASerial(const Certificate& authority, const std::string& serial);

// Encrypts and signs the content of a message, with a new senderNonce. Returns std::nullopt on failure.
std::optional<std::string> pkcs7Wrap(DCTransaction& transaction, ScepMessageType type, std::string_view content);

// Decodes a reply. Returns std::nullopt if it is malformed, not from the authority, or not a reply to the last request
// of the transaction.
std::optional<ScepReply> pkcs7UnWrap(const DCTransaction& transaction, std::string_view reply);
