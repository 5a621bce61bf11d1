/*
 * Secures a connected socket with TLS and decides whether the server is accepted. connectTls()
 * performs the handshake for the name from expectedServerName(), checks the peer's chain and then
 * registers it for repeated checks. A later failure of these checks reaches the link as a message
 * to "tPTunnel". Failures are divided into refusals, which carry a CertificateFault, and temporary
 * ones, which return an empty result.
 */
#include "manager/ras/link/tlsConnection.h"

#include <arpa/inet.h>

#include <cstring>

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "manager/certmgmt/certificateReport.h"
#include "manager/certmgmt/serverIdentity.h"
#include "manager/certmgmt/tlsTrust.h"
#include "manager/certmgmt/watch/certVerify.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/digcert/ocsp/ocspQuery.h"
#include "manager/ras/link/signallingLink.h"
#include "manager/ras/transport/transportAddress.h"
#include "platform/network/tlsStream.h"

namespace {

constexpr auto HANDSHAKE_TIMEOUT = 60s;  // includes the requests to OCSP responders
constexpr const char* WATCH_NAME = "QX TLS";

void watch(const std::vector<X509*>& chain) {
    // Only logs and posts a message. "tPTunnel" closes the connection, since this may have to wait
    // for the end of a call.
    const auto revoked = [](const X509* certificate) {
        cmt_get_cert_info(
            certificate,
            "TLS connection is closed as result of certificate expiration or OCSP revocation operation for",
            LogLevel::failure);
        sendToTask(TASK_PTUNNEL, SERVER_CERTIFICATE_INVALID);
    };
    // The watch has a fixed name, so the entry of an earlier connection is removed first.
    clearServerCertificate();
    // The second certificate of the chain is passed as the issuer. If there is only one, it stands
    // for its own issuer.
    CertVerify::GetInstance().Register(WATCH_NAME, chain.front(), chain.size() > 1 ? chain[1] : chain.front(), revoked);
}

}  // namespace

std::string expectedServerName(const CDSIPAddress& server) {
    const CServerList& servers = setting<eDATA_MCIPADD>();
    const std::string name =
        isIPv4(server) ? servers.findNameByIPv4(htonl(server.GetIPv4())) : servers.findNameByIPv6(server.GetBytes());
    if (name.empty())
        return plainText(server);
    const std::string domain = setting<eDATA_DOMAIN>();
    // With the domain "example.com", "cm1" becomes "cm1.example.com", while "cm1.Example.com"
    // stays as it is, because the search ignores case.
    return strcasestr(name.c_str(), domain.c_str()) ? name : name + "." + domain;
}

TlsConnection connectTls(Descriptor connected, const CDSIPAddress& server) {
    const std::string name = expectedServerName(server);
    auto stream = std::make_unique<TlsStream>(std::move(connected), TlsRole::client, withRevocation(phoneTlsOptions()));
    const bool handshakeDone = stream->handshake(HANDSHAKE_TIMEOUT, name) == StreamStatus::done;
    if (handshakeDone && IsServerValid(stream->peerChain(), name)) {
        watch(stream->peerChain());
        return {std::move(stream)};
    }
    // Must precede the classification below, which could report this as a refusal.
    if (stream->certificateError() == OCSP_UNKNOWN)
        return {};  // the responder may be available again later
    // Covers a completed handshake whose chain IsServerValid() has rejected, and a handshake that
    // failed because of a certificate.
    const bool unauthenticated = handshakeDone || stream->failure() == TlsStream::Failure::certificate;
    if (!handshakeDone)
        logWarning("TLS with %s failed: %s", name.c_str(), stream->failureText().c_str());
    if (unauthenticated)
        logFailure("Cannot authenticate certificate from %s", name.c_str());
    // What remains, such as a network error, is temporary. A protocol failure counts as a refusal.
    if (!unauthenticated && stream->failure() != TlsStream::Failure::protocol)
        return {};
    // After a completed handshake the fault is OTHER, because only the handshake's own certificate
    // error is examined for a wrong date.
    const bool dateIsWrong = !handshakeDone && isDateError(stream->certificateError());
    return {.refusal = dateIsWrong ? CertificateFault::DATE : CertificateFault::OTHER};
}

void clearServerCertificate() {
    CertVerify::GetInstance().Unregister(WATCH_NAME);
}
