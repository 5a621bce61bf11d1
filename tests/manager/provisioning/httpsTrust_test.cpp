/*
 * Makes HTTPS requests to a local TLS server and checks the result code for good, expired,
 * misnamed, foreign and forged certificates. requestFrom starts the server and asks it once with a
 * new client, so the tests decide the outcome by the certificates they pass and by the state they
 * give the phone beforehand. That state is the clock, the list of authorities and the settings for
 * name and revocation checks. It is shared by the whole process, so each case has to set what it
 * depends on.
 */
#include <openssl/ssl.h>

#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/provisioning/http/httpInterface.h"
#include "manager/provisioning/keptSettings.h"
#include "tests/manager/provisioning/freshPhone.h"
#include "tests/support/testAuthority.h"
#include "tests/support/webServer.h"

namespace {

using Https = FreshPhone;

// The server shows its issuer's certificate along with its own, so a refusal can't come from a gap
// in the chain. Server and client live for this one call only, and no connection is carried over
// to the next case.
HttpResult requestFrom(const Identity& server, const Identity& issuer, Peer peer = Peer::other) {
    const auto show = [&](SSL_CTX* context) {
        // The final 1 lets the call replace a certificate and key already in the context. The add1
        // function takes its own reference to the issuer, so the Identity still owns and releases
        // its own.
        return SSL_CTX_use_cert_and_key(context, server.get(), server.key.get(), nullptr, 1) &&
               SSL_CTX_add1_chain_cert(context, issuer.get());
    };
    const WebServer web([](const WebRequest&) { return webAnswer(200); }, TlsOptions{.loadCertificates = show});
    CHTTPInterface client;
    client.SetPeer(peer);
    CHTTPResponse response;
    return client.RequestURL(web.url(), {}, response);
}

TEST_F(Https, BelievesAServerByItsChainItsDatesAndItsName) {
    const Identity ours = newAuthority(), foreign = newAuthority({.subject = "/CN=Foreign CA"});
    const Identity maker = newAuthority({.subject = "/CN=Velor Product Root CA"});
    // The URL holds an address, so the matching entry must be of the kind IP. A certificate issued
    // without this extension serves as the misnamed one.
    const CertificateDetails usual{.extensions = {{NID_subject_alt_name, "IP:127.0.0.1"}}};
    CertificateDetails old = usual;
    old.fromDay = -9;
    old.untilDay = -2;
    const Identity good = issue(usual, &ours), expired = issue(old, &ours), misnamed = issue({}, &ours);
    const Identity ofForeign = issue(usual, &foreign), ofMaker = issue(old, &maker);
    const Identity forged = issue(usual, &foreign);
    // Signing again with the certificate's own key leaves the foreign authority's name as issuer,
    // but the signature no longer fits that authority's key. Even a new phone, which accepts the
    // foreign chain, must refuse this.
    X509_sign(forged.get(), forged.key.get(), EVP_sha256());

    // The values are bits to be combined: CLOCK | LIST is 3. NEW is 0, a phone with neither clock
    // nor list. MAKER counts only together with LIST, since it just selects which authority is
    // stored.
    enum Circumstance { NEW = 0, CLOCK = 1, LIST = 2, NAME = 4, MAKER = 8, NO_RESPONDER = 16 };
    const struct {
        const char* what;
        const Identity &server, &issuer;
        int circumstances;
        HttpResult result;
    } cases[] = {
        {"good", good, ours, CLOCK | LIST | NAME, eHTTP_SUCCESS},
        {"good, but nobody says so", good, ours, CLOCK | LIST | NO_RESPONDER, eHTTP_REVOCATION_UNKNOWN},
        {"expired", expired, ours, CLOCK | LIST, eHTTP_PEER_NOT_VERIFIED},
        {"expired, no clock", expired, ours, LIST, eHTTP_SUCCESS},
        {"foreign", ofForeign, foreign, CLOCK | LIST, eHTTP_PEER_NOT_VERIFIED},
        {"foreign, no clock", ofForeign, foreign, LIST, eHTTP_PEER_NOT_VERIFIED},
        {"foreign, no list", ofForeign, foreign, CLOCK, eHTTP_PEER_NOT_VERIFIED},
        {"foreign, new phone", ofForeign, foreign, NEW, eHTTP_SUCCESS},
        {"forged, new phone", forged, foreign, NEW, eHTTP_TLS_CONNECT_FAILED},
        {"misnamed", misnamed, ours, CLOCK | LIST | NAME, eHTTP_PEER_NOT_VERIFIED},
        {"misnamed, name not asked for", misnamed, ours, CLOCK | LIST, eHTTP_SUCCESS},
        {"misnamed, new phone", misnamed, ours, NAME, eHTTP_PEER_NOT_VERIFIED},
        {"expired, below an unknown root of the maker's name", ofMaker, maker, CLOCK | LIST, eHTTP_PEER_NOT_VERIFIED},
        {"expired, below the maker's root", ofMaker, maker, CLOCK | LIST | MAKER, eHTTP_SUCCESS},
    };
    setSetting<eDATA_OCSP_URI>("http://127.0.0.1:9/");
    setSetting<eDATA_OCSP_ACCEPT_UNK>(0);
    for (const auto& one : cases) {
        // Without this, an authority stored for one case would still vouch for servers in the
        // next.
        cmt_clear_trustcerts(TrustList::authorities);
        retrieve_trustcerts();
        if (one.circumstances & LIST) {
            const Identity& trusted = one.circumstances & MAKER ? maker : ours;
            ASSERT_TRUE(store_trustcerts(TrustList::authorities, {trusted.certificate}, {"ca.pem"}));
        }
        // The optional keeps the clock set until the end of the round, so the request below runs
        // under it. Without CLOCK it stays empty.
        std::optional<PhoneClockAt> clock;
        if (one.circumstances & CLOCK)
            clock.emplace(0);
        setSetting<eDATA_TLSSRVRVERIFYID>((one.circumstances & NAME) != 0);
        setSetting<eDATA_OCSP_ENABLED>((one.circumstances & NO_RESPONDER) != 0);
        EXPECT_EQ(requestFrom(one.server, one.issuer), one.result) << one.what;
    }
}

TEST_F(Https, BelievesAFileServerThatAloneCanSayWhomToBelieve) {
    const Identity ours = newAuthority(), foreign = newAuthority({.subject = "/CN=Foreign CA"});
    const Identity good = issue({}, &ours), ofForeign = issue({}, &foreign);
    const PhoneClockAt clock(0);
    storeScripts({{"MSGNUM", "77"}});
    EXPECT_EQ(requestFrom(good, ours, Peer::fileServer), eHTTP_SUCCESS) << "though the phone had scripts without TLS";
    EXPECT_EQ(requestFrom(good, ours), eHTTP_PEER_NOT_VERIFIED);

    // From here on the phone has a list of its own. The file server must now be vouched for by it
    // too, so the foreign one is refused, but an unknown revocation state stops only the other
    // peer.
    ASSERT_TRUE(store_trustcerts(TrustList::authorities, {ours.certificate}, {"ca.pem"}));
    setSetting<eDATA_OCSP_ENABLED>(1);
    setSetting<eDATA_OCSP_URI>("http://127.0.0.1:9/");
    setSetting<eDATA_OCSP_ACCEPT_UNK>(0);
    EXPECT_EQ(requestFrom(good, ours, Peer::fileServer), eHTTP_SUCCESS) << "though no responder knows it";
    EXPECT_EQ(requestFrom(good, ours), eHTTP_REVOCATION_UNKNOWN);
    EXPECT_EQ(requestFrom(ofForeign, foreign, Peer::fileServer), eHTTP_PEER_NOT_VERIFIED);
    setSetting<eDATA_OCSP_URI>("");
    EXPECT_EQ(requestFrom(good, ours, Peer::fileServer), eHTTP_SUCCESS) << "though nothing names a responder";
}

}  // namespace
