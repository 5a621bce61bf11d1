// Tests which certificates the phone accepts from a call server, with openssl s_server.
#include "manager/ras/link/tlsConnection.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <openssl/pem.h>

#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "platform/files/phonePath.h"
#include "platform/network/tcpStream.h"
#include "platform/programs/childProgram.h"
#include "tests/support/soon.h"
#include "tests/support/temporaryRoot.h"
#include "tests/support/testAuthority.h"

namespace {

class CallServerTls : public testing::Test {
protected:
    CallServerTls() {
        setPhoneRoot(m_root.path());
        std::filesystem::create_directories(phonePath("/VelorDir/customerdata/certs"));
        store_trustcerts(TrustList::authorities, {site.certificate}, {"site.pem"});
        setSetting<eDATA_TLSSRVRVERIFYID>(1);
        setSetting<eDATA_DOMAIN>("example.org");
        m_server.setIPAddress("127.0.0.1");
    }
    ~CallServerTls() override {
        clearServerCertificate();
        setting<eDATA_MCIPADD>().clear();
        setSetting<eDATA_TLS_VERSION>(0);
    }

    // Writes the certificate and its private key to one file, where s_server also looks for the
    // key when no other is named. The flush matters because the file is still open here when the
    // server reads it.
    std::string verdictOn(const Identity& holder, std::vector<std::string> options = {}) {
        const std::string file = m_root.path() / "server.pem";
        const Owned<BIO, BIO_free_all> out(BIO_new_file(file.c_str(), "w"));
        PEM_write_bio_X509(out.get(), holder.get());
        PEM_write_bio_PrivateKey(out.get(), holder.key.get(), nullptr, nullptr, 0, nullptr, nullptr);
        BIO_flush(out.get());
        options.insert(options.end(), {"-cert", file});
        return verdictOn(options);
    }

    std::string verdictOn(std::vector<std::string> options) {
        // Listening on port 0 makes the system choose a free port. The listener closes at the end
        // of this statement, so the server can take that port over.
        const SocketAddress address = *localAddressOf(listenTcp(*SocketAddress::of("127.0.0.1", 0)).get());
        options.insert(options.begin(), {"openssl", "s_server", "-quiet", "-www", "-accept",
                                         "127.0.0.1:" + std::to_string(address.port())});
        const ChildProgram server(options);
        Descriptor connected;
        // The server needs some time to start, so the connection is tried repeatedly.
        if (!soon([&] { return static_cast<bool>(connected = connectTcp(address, 1s)); }))
            return "no server";
        const TlsConnection connection = connectTls(std::move(connected), m_server);
        // Without a refusal but also without a stream, the handshake has failed for a reason other
        // than the certificate; "broken" keeps this apart from "refused".
        if (!connection.refusal)
            return connection.stream ? "accepted" : "broken";
        return connection.refusal == CertificateFault::DATE ? "too old" : "refused";
    }

    // The name carries its type as OpenSSL writes it, "IP:" or "DNS:".
    static CertificateDetails named(const std::string& name) { return {.extensions = {{NID_subject_alt_name, name}}}; }

    const Identity site = newAuthority();

private:
    const TemporaryRoot m_root;
    CDSIPAddress m_server;
};

TEST_F(CallServerTls, NeedsTheNameUnderWhichThePhoneKnowsIt) {
    EXPECT_EQ(verdictOn(issue(named("IP:127.0.0.1"), &site)), "accepted");
    EXPECT_EQ(verdictOn(issue(named("IP:127.0.0.2"), &site)), "refused");
    // The number is 127.0.0.1. The short name "calls" is completed with the domain setting to
    // calls.example.org, so the same host under example.com does not match.
    setting<eDATA_MCIPADD>().addServer(0x7F000001, "calls");
    EXPECT_EQ(verdictOn(issue(named("DNS:calls.example.org"), &site)), "accepted");
    EXPECT_EQ(verdictOn(issue(named("DNS:calls.example.com"), &site)), "refused");
}

TEST_F(CallServerTls, NeedsACertificateOfATrustedAuthority) {
    const Identity stranger = newAuthority();
    EXPECT_EQ(verdictOn(issue(named("IP:127.0.0.1"), &stranger)), "refused");
    // An anonymous cipher lets the server present no certificate at all. TLS 1.3 has no such
    // ciphers, hence the limit to 1.2, and OpenSSL permits them only at security level 0.
    EXPECT_EQ(verdictOn({"-nocert", "-tls1_2", "-cipher", "aNULL:@SECLEVEL=0"}), "refused");
}

TEST_F(CallServerTls, MayHaveExpiredOnlyUntilTheClockIsSet) {
    CertificateDetails details = named("IP:127.0.0.1");
    // The certificate ran out a day ago. It is accepted until the clock object below sets the
    // phone's time, and the same certificate is then too old.
    details.fromDay = -10;
    details.untilDay = -1;
    const Identity expired = issue(details, &site);
    EXPECT_EQ(verdictOn(expired), "accepted");
    const PhoneClockAt today(0);
    EXPECT_EQ(verdictOn(expired), "too old");
}

TEST_F(CallServerTls, MaySpeakAnOldVersionUnlessTheSettingsForbidIt) {
    CertificateDetails details = named("IP:127.0.0.1");
    details.key = owned(EVP_RSA_gen(2048));
    const Identity old = issue(details, &site);
    // OpenSSL 3 speaks TLS 1.0 only at security level 0. The certificate is the same in both
    // attempts, so the second refusal comes from the setting alone.
    const std::vector<std::string> TLS_1_0{"-tls1", "-cipher", "DEFAULT:@SECLEVEL=0"};
    EXPECT_EQ(verdictOn(old, TLS_1_0), "accepted");
    setSetting<eDATA_TLS_VERSION>(1);
    EXPECT_EQ(verdictOn(old, TLS_1_0), "refused");
}

}  // namespace
