/*
 * Runs SCEP operations as single exchanges with the server. Requests for a certificate first build
 * a transaction, which ties together the key, the certificate request and the signing certificate.
 * pkcs7Wrap() then adds a nonce to that transaction and encodes the message, exchange() sends it
 * and checks the reply against the same transaction, and resultOf() turns an enrollment reply into
 * a status. Queries for the authority's certificates skip all this and read the HTTP reply
 * directly.
 */
#include "manager/digcert/scep/scepClient.h"

#include <algorithm>

#include "core/net/base64.h"
#include "manager/digcert/certLog.h"
#include "manager/digcert/certificateFacts.h"
#include "manager/digcert/encoding.h"
#include "manager/digcert/rsaKey.h"
#include "manager/digcert/scep/scepMessage.h"
#include "platform/octets/octetReader.h"

namespace {

const char* failureText(int failInfo) {
    constexpr const char* TEXTS[] = {
        "Unrecognized or unsupported algorithm ident",
        "Integrity check failed",
        "Transaction not permitted or supported",
        "Message time field was not sufficiently close to the system time",
        "No certificate could be identified matching the provided criteria",
    };
    // 2 gives "Transaction not permitted or supported", while -1 and 5 give "Reason unknown".
    return failInfo >= 0 && failInfo < std::ssize(TEXTS) ? TEXTS[failInfo] : "Reason unknown";
}

Certificates fetchCaCertificates(const ScepServer& server, std::string_view operation, const std::string& identifier) {
    const auto reply = queryScepServer(server, operation, identifier.empty() ? "CAIdentifier" : identifier);
    if (!reply)
        return {};
    const auto hasType = [&](const char* type) { return reply->head.find(type) != std::string::npos; };
    // These two types announce a PKCS#7 structure with several certificates, the one below a
    // single DER certificate. The search covers the whole head and is case-sensitive.
    if (hasType("application/x-x509-ca-ra-cert") || hasType("application/x-x509-ra-ca-certs"))
        return extractCertsFromPKCS7(reply->body);
    if (!hasType("application/x-x509-ca-cert"))
        cmt_log("wrong MIME content type:%s", reply->head.c_str());
    else if (const Certificate certificate = DER_to_X509(reply->body))
        return {certificate};
    return {};
}

std::string inBase64Lines(std::string_view message) {
    // 48 is a multiple of 3, so only the last line can need padding: 100 bytes become lines of 64,
    // 64 and 8 characters.
    constexpr size_t BYTES_PER_LINE = 48;
    std::string lines;
    for (size_t offset = 0; offset < message.size(); offset += BYTES_PER_LINE) {
        const std::string_view line = message.substr(offset, BYTES_PER_LINE);
        lines += base64_encode(octetsOf(line)) + '\n';
    }
    return lines;
}

// The transaction ID is derived from the key, so that the phone can poll for a pending request even after a restart.
std::optional<DCTransaction> initTransaction(const DCEnrollRequest& request, CertificateRequest& csr) {
    if (!request.authority)
        return cmt_fail("URL and CA Cert must be specified");
    // A poll must bring the key of the earlier request, since a new key would give another
    // transaction ID.
    const PrivateKey key = request.key ? request.key : generateRSAKey();
    if (!key)
        return cmt_fail("Unable to generate RSA Keys");
    csr = createCSR(key, request.details);
    if (!csr)
        return cmt_fail("Unable to create CSR");
    // The reply is decrypted with this certificate and `key`, so the two must match. A request
    // with a `signer` must therefore bring its `key` too.
    const Certificate signer = request.signer ? request.signer : selfSignRequest(csr, key, SelfSignedValidity::sixDays);
    if (!signer)
        return cmt_fail("Unable to self sign request");
    return DCTransaction{.id = fingerprint(csr),
                         .authority = request.authority,
                         .recipient = request.recipient ? request.recipient : request.authority,
                         .signer = signer,
                         .key = key,
                         .fipsMode = request.fipsMode};
}

// `transaction` must be the one that pkcs7Wrap() has just filled, because the reply is checked
// against its nonce. std::nullopt means that there was no reply or that it was rejected.
std::optional<ScepReply> exchange(const ScepServer& server, const DCTransaction& transaction,
                                  std::string_view message) {
    const auto reply = queryScepServer(server, "PKIOperation", inBase64Lines(message));
    return reply ? pkcs7UnWrap(transaction, reply->body) : std::nullopt;
}

DCEnrollResult resultOf(const ScepReply& reply, const PrivateKey& key) {
    if (reply.status == PkiStatus::failure) {
        cmt_log("enroll:Enrollment Failure:%s", failureText(reply.failInfo));
        return {};
    }
    if (reply.status == PkiStatus::pending) {
        cmt_log("enroll:Enrollment Status:PENDING");
        // The caller needs the key to poll for this request later.
        return {EnrollStatus::pending, key};
    }
    cmt_log("enroll:Enrollment Status:SUCCESS");
    // The reply may hold other certificates too, so the right one is found by its key and not by
    // its position. If none matches, the result is `failed`.
    for (const Certificate& certificate : reply.certificates)
        if (matchesKey(certificate.get(), key.get()))
            return {EnrollStatus::issued, key, certificate};
    cmt_log("enroll:Unable to retrieve certificate");
    return {};
}

}  // namespace

Certificates getca(const ScepServer& server, const std::string& caIdentifier) {
    return fetchCaCertificates(server, "GetCACert", caIdentifier);
}

Certificates getNextCACert(const ScepServer& server, const std::string& caIdentifier) {
    return fetchCaCertificates(server, "GetNextCACert", caIdentifier);
}

Certificates getCACertChain(const ScepServer& server, const std::string& caIdentifier) {
    return fetchCaCertificates(server, "GetCACertChain", caIdentifier);
}

std::optional<HttpReply> getCACaps(const ScepServer& server) {
    return queryScepServer(server, "GetCACaps", "myca");
}

DCEnrollResult enroll(const DCEnrollRequest& request) {
    CertificateRequest csr;
    auto transaction = initTransaction(request, csr);
    if (!transaction)
        return {};
    // Content that could not be encoded is empty. pkcs7Wrap() rejects it, so nothing is sent and
    // the result is `failed`.
    const auto message =
        request.polls ? pkcs7Wrap(*transaction, ScepMessageType::GetCertInitial, createIAS(request.authority, csr))
                      : pkcs7Wrap(*transaction, ScepMessageType::PKCSReq, encodeRequest(csr));
    if (!message)
        return {};
    const auto reply = exchange(request.server, *transaction, *message);
    // The request may have reached the authority by now, so a missing or invalid reply gives
    // `noAnswer` instead of `failed`.
    return reply ? resultOf(*reply, transaction->key) : DCEnrollResult{EnrollStatus::noAnswer};
}

Certificate getCert(const DCEnrollRequest& request, const std::string& serial) {
    CertificateRequest csr;
    // The certificate request itself is not sent, but the transaction takes its ID from it and,
    // without a `signer`, also its self-signed certificate.
    auto transaction = initTransaction(request, csr);
    if (!transaction)
        return nullptr;
    const auto message = pkcs7Wrap(*transaction, ScepMessageType::GetCert, createIASerial(request.authority, serial));
    const auto reply = message ? exchange(request.server, *transaction, *message) : std::nullopt;
    if (reply && reply->status == PkiStatus::failure)
        cmt_log("GetCert Failure:%s", failureText(reply->failInfo));
    // Replies with the status failure or pending carry no certificates, so they end as nullptr
    // too.
    return reply && !reply->certificates.empty() ? reply->certificates.front() : nullptr;
}
