/*
 * Tests the TCP and TLS streams over real connections on the loopback interface. One table of
 * option pairs checks which TLS handshakes succeed and how the client classifies the others. The
 * parameterized tests then run the same checks over clear and encrypted streams: concurrent
 * senders, a blocked reader that is released, and a peer that has left. Both ends live in this
 * process, so whatever needs both to move at once uses a second thread or task.
 */
#include <gtest/gtest.h>
#include <openssl/ssl.h>

#include <future>

#include "platform/network/tcpStream.h"
#include "platform/network/tlsStream.h"
#include "tests/support/sleepingTask.h"

namespace {

constexpr auto TIMEOUT = 30s;

struct Identity {
    Identity() {
        // Starts a minute in the past, so that the certificate is already valid when it is first
        // used.
        X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -60);
        X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
        X509_NAME* name = X509_get_subject_name(certificate.get());
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, octetsOf("peer").data(), 4, -1, 0);
        // Subject and issuer are the same and the key signs itself, so the certificate can serve
        // as its own trust anchor. The signature covers the fields set above and therefore comes
        // last.
        X509_set_issuer_name(certificate.get(), name);
        X509_set_pubkey(certificate.get(), key.get());
        X509_sign(certificate.get(), key.get(), EVP_sha256());
    }
    bool showIn(SSL_CTX* context) const {
        return SSL_CTX_use_certificate(context, certificate.get()) && SSL_CTX_use_PrivateKey(context, key.get());
    }
    bool trustIn(SSL_CTX* context) const {
        return X509_STORE_add_cert(SSL_CTX_get_cert_store(context), certificate.get());
    }

    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key{EVP_EC_gen("P-256"), EVP_PKEY_free};
    std::unique_ptr<X509, decltype(&X509_free)> certificate{X509_new(), X509_free};
};

// Made once and shared, so that the certificate one end shows is the very one the other end
// trusts.
const Identity& identity() {
    static const Identity made;
    return made;
}
bool show(SSL_CTX* context) {
    return identity().showIn(context);
}
bool trust(SSL_CTX* context) {
    return identity().trustIn(context);
}
bool showAndTrust(SSL_CTX* context) {
    return show(context) && trust(context);
}
bool speakOnlyTls10(SSL_CTX* context) {
    return show(context) && SSL_CTX_set_max_proto_version(context, TLS1_VERSION);
}
// Allows only cipher suites without authentication and loads no certificate, so the client has
// nothing to verify.
bool stayAnonymous(SSL_CTX* context) {
    return SSL_CTX_set_cipher_list(context, "aNULL");
}

std::pair<Descriptor, Descriptor> connection() {
    // Port 0 lets the system choose a free port, which is then read back for the client.
    // Connecting before accepting works in one thread because the kernel completes the connection
    // in the listener's queue.
    const Descriptor listener = listenTcp(*SocketAddress::of("127.0.0.1", 0));
    Descriptor near = connectTcp(localAddressOf(listener.get()).value(), TIMEOUT);
    return {std::move(near), acceptTcp(listener.get(), TIMEOUT)};
}

struct TlsPair {
    TlsPair(const TlsOptions& ofClient, const TlsOptions& ofServer) {
        auto [near, far] = connection();
        client = std::make_shared<TlsStream>(std::move(near), TlsRole::client, ofClient);
        server = std::make_shared<TlsStream>(std::move(far), TlsRole::server, ofServer);
        // Each side of a handshake waits for the other, so the server's runs in a thread of its
        // own. The get() below waits for it before the constructor returns.
        auto accepted = std::async(std::launch::async, [this] { return server->handshake(TIMEOUT); });
        connected = client->handshake(TIMEOUT, "peer") == StreamStatus::done;
        // Both ends must agree on the outcome, even if only one of them refused.
        EXPECT_EQ(accepted.get() == StreamStatus::done, connected) << server->failureText();
    }
    std::shared_ptr<TlsStream> client, server;
    bool connected;
};

TEST(TlsStream, SpeaksOnlyToWhomItsOptionsAllow) {
    using enum TlsStream::Failure;
    // Makes a verify function that ignores what it is given and returns a fixed verdict.
    const auto always = [](bool verdict) { return [verdict](bool, X509_STORE_CTX*) { return verdict; }; };
    const TlsOptions usual{.loadCertificates = show};
    const TlsOptions demanding{.needsClientCertificate = true, .loadCertificates = showAndTrust};
    // The failure is the one the client sees. "forgiven" and "revoked" show that the verify
    // function has the last word in both directions: it accepts a certificate nobody trusts and
    // rejects a trusted one. "old" and "too old" differ only in onlyTls12.
    const struct {
        const char* what;
        TlsOptions client, server;
        TlsStream::Failure failure;
    } cases[] = {
        {"trusted", {.loadCertificates = trust}, usual, none},
        {"unknown", {}, usual, certificate},
        {"forgiven", {.verify = always(true)}, usual, none},
        {"revoked", {.loadCertificates = trust, .verify = always(false)}, usual, certificate},
        {"anonymous", {.loadCertificates = trust}, {.loadCertificates = stayAnonymous}, protocol},
        {"old", {.loadCertificates = trust}, {.loadCertificates = speakOnlyTls10}, none},
        {"too old", {.onlyTls12 = true, .loadCertificates = trust}, {.loadCertificates = speakOnlyTls10}, protocol},
        {"known client", {.loadCertificates = showAndTrust}, demanding, none},
        {"unknown client", {.loadCertificates = trust}, demanding, protocol},
    };
    for (const auto& one : cases) {
        const TlsPair pair(one.client, one.server);
        EXPECT_EQ(pair.client->failure(), one.failure) << one.what << ": " << pair.client->failureText();
        EXPECT_EQ(pair.client->sendAll(octetsOf("x"), TIMEOUT) == StreamStatus::done, one.failure == none) << one.what;
    }
}

class Streams : public testing::TestWithParam<bool> {
protected:
    void SetUp() override {
        if (GetParam()) {
            // The pair ends with this block, but the shared pointers copied from it keep both
            // streams alive.
            const TlsPair pair({.loadCertificates = trust}, {.loadCertificates = show});
            m_near = pair.client;
            m_far = pair.server;
            return;
        }
        auto [near, far] = connection();
        m_near = std::make_shared<TcpStream>(std::move(near));
        m_far = std::make_shared<TcpStream>(std::move(far));
    }

    // Returns the status with which a task's receive call ends after `act`.
    StreamStatus waitEndsAfter(const std::function<void(int task)>& act) {
        StreamStatus status = StreamStatus::done;
        const int task = spawnUntilItWaits("reader", [&] {
            uint8_t octet[1];
            status = m_near->receiveSome(octet, Deadline::never()).status;
            return 0;
        });
        // The reader is blocked in the same stream at this moment, so sending must not wait for
        // anything the reader holds.
        EXPECT_EQ(m_near->sendAll(octetsOf("the reader holds nobody up"), TIMEOUT), StreamStatus::done);
        act(task);
        EXPECT_EQ(taskJoin(task, TIMEOUT), 0);
        return status;
    }

    std::shared_ptr<Stream> m_near, m_far;
};
INSTANTIATE_TEST_SUITE_P(ClearAndTls, Streams, testing::Bool());

TEST_P(Streams, KeepWhatTwoTasksSendApartThoughItExceedsTheBuffers) {
    constexpr size_t SIZE = 6'000'000;
    const auto send = [&](uint8_t fill) { return m_near->sendAll(std::vector<uint8_t>(SIZE, fill), TIMEOUT); };
    auto first = std::async(std::launch::async, send, 1), second = std::async(std::launch::async, send, 2);
    std::vector<uint8_t> block(SIZE);
    // Either sender may come first, so the first octet tells which one it was. A single foreign
    // octet in the block means that the two sends were mixed.
    for (int i = 0; i < 2; ++i) {
        ASSERT_EQ(m_far->receiveExactly(block, TIMEOUT).status, StreamStatus::done);
        EXPECT_TRUE(block == std::vector<uint8_t>(SIZE, block[0]));
    }
    EXPECT_EQ(first.get(), StreamStatus::done);
    EXPECT_EQ(second.get(), StreamStatus::done);
    EXPECT_EQ(m_far->receiveSome(block, 10ms).status, StreamStatus::timedOut);
}

TEST_P(Streams, LetAWaitingReaderGo) {
    // The stream must survive the stop of its reader, since the second call sends and waits on it
    // again.
    EXPECT_EQ(waitEndsAfter(taskDelete), StreamStatus::stopped);
    EXPECT_EQ(waitEndsAfter([&](int) { m_near->shutDown(); }), StreamStatus::closed);
}

TEST_P(Streams, SurviveAPeerThatHasLeft) {
    m_far.reset();
    const Deadline deadline = TIMEOUT;
    // The first sends may still succeed, as the data only has to reach the local buffer before the
    // peer's absence is noticed. The loop ends with the first failure, which must be a status and
    // not a SIGPIPE that ends the process.
    while (m_near->sendAll(octetsOf("anybody there?"), deadline) == StreamStatus::done)
        ASSERT_FALSE(deadline.passed());
}

}  // namespace
