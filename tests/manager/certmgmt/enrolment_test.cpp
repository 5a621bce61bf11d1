/*
 * Enrols a phone for its own certificate with a small SCEP server that runs in a background task
 * of the test. A test sets the server's status, clock and willingness through atomic fields, calls
 * the enrolment, polling or renewal, and compares the result with the certificate and the pending
 * requests that the phone keeps. The phone's clock is set separately from the server's, so that
 * certificates can be due, expired or not yet valid.
 */
#include "manager/certmgmt/enrolment/enrolment.h"

#include "core/threads/backgroundTask.h"
#include "manager/certmgmt/phoneIdentity.h"
#include "manager/certmgmt/store/importedCertificate.h"
#include "manager/certmgmt/store/pendingRequests.h"
#include "manager/digcert/certificateFacts.h"
#include "manager/digcert/encoding.h"
#include "manager/digcert/pkcs12.h"
#include "platform/network/tcpStream.h"
#include "tests/manager/certmgmt/emptyStore.h"
#include "tests/support/scepReply.h"

namespace {

// Responds to every request with the status that the test sets, and issues what the request's self-signed certificate
// asks for.
class ScepStub {
public:
    // Connections are served one after another, until acceptTcp returns an empty descriptor.
    ScepStub() {
        m_task.start([this] {
            while (Descriptor client = acceptTcp(m_listener.get(), Deadline::never()))
                serve(TcpStream(std::move(client)));
            return 0;
        });
    }
    // The task uses the members, so it has to end before they are destroyed.
    ~ScepStub() { m_task.stop(); }

    std::string url() const { return "http://127.0.0.1:" + std::to_string(localAddressOf(m_listener.get())->port()); }
    // Returns the message types since the last call and forgets them. The lock is a temporary in
    // the same expression, so it is held during the exchange.
    std::string readTypes() { return std::lock_guard(m_mutex), std::exchange(m_types, {}); }
    std::atomic<PkiStatus> status{PkiStatus::success};
    std::atomic<bool> takesOwnCertificates{true};  // as the certificate of the request's signer
    std::atomic<long> day{0};                      // the server's clock, in days from today

private:
    // Reads octet by octet up to the empty line that ends the header; the message is part of the
    // request line, so there is no body to wait for. The reply gives no length: its end is the
    // closing of the connection, when client goes out of scope.
    void serve(TcpStream client) {
        std::string request;
        for (uint8_t octet; !request.ends_with("\r\n\r\n") && client.receiveSome({&octet, 1}, Deadline::never()).count;)
            request += static_cast<char>(octet);
        const bool wantsAuthority = request.find("GetCACert") != std::string::npos;
        const std::string body = wantsAuthority ? X509_to_DER(m_authority.certificate) : answer(messageIn(request));
        client.sendAll(octetsOf("HTTP/1.0 200 OK\r\nContent-Type: application/x-x509-ca-cert\r\n\r\n" + body),
                       Deadline::never());
    }

    // Takes the text between "message=" (8 characters) and the next space, and undoes the URL
    // encoding: "%2B" is three characters long and becomes "+". Line breaks are removed because
    // EVP_DecodeBlock does not accept them in the middle.
    static std::string messageIn(const std::string& request) {
        std::string digits;
        for (size_t place = request.find("message=") + 8; request[place] != ' '; place += request[place] == '%' ? 3 : 1)
            digits += request[place] == '%' ? std::stoi(request.substr(place + 1, 2), nullptr, 16) : request[place];
        std::erase(digits, '\n');
        // Base64 turns 4 digits into 3 octets, so the buffer is larger than needed: 8 digits fill
        // 6 octets and leave 2 zeros. They do no harm, since DER states its own length.
        std::vector<uint8_t> message(digits.size());
        EVP_DecodeBlock(message.data(), octetsOf(digits).data(), std::ssize(digits));
        return std::string(textOf(message));
    }

    // Reads the attributes of the request's first signer, notes the message type, and builds the
    // reply from them. The signer's certificate supplies the key and the subject for the new one.
    std::string answer(const std::string& message) {
        const Owned<PKCS7, PKCS7_free> request(fromDer(d2i_PKCS7, message));
        // Finds an attribute by its numeric object identifier. The signer belongs to request,
        // which must therefore outlive this function object.
        const auto attribute = [signer =
                                    sk_PKCS7_SIGNER_INFO_value(PKCS7_get_signer_info(request.get()), 0)](auto name) {
            const Owned<ASN1_OBJECT, ASN1_OBJECT_free> id(OBJ_txt2obj(name, 1));
            X509_ATTRIBUTE* found =
                X509at_get_attr(signer->auth_attr, X509at_get_attr_by_OBJ(signer->auth_attr, id.get(), -1));
            return std::string(bytesOf(X509_ATTRIBUTE_get0_type(found, 0)->value.asn1_string));
        };
        using namespace scepAttribute;
        std::lock_guard lock(m_mutex);
        m_types += attribute(messageType) + " ";
        const Certificate asker = extractCertsFromPKCS7(message).at(0);
        // A first request is self-signed, so its issuer is the phone itself. The issuer "CA" shows
        // that the phone signed with a certificate it got from here.
        const bool isRefused = !takesOwnCertificates && issuerName(asker.get()) == "CA";
        const PkiStatus answer = isRefused ? PkiStatus::failure : status.load();
        // With day 0 the certificate is valid from day -1 to day 100; with day 91, from day 90 to
        // day 191.
        const CertificateDetails details{.fromDay = day - 1,
                                         .untilDay = day + 100,
                                         .key = owned(X509_get_pubkey(asker.get())),
                                         .name = X509_get_subject_name(asker.get())};
        // The transaction and the nonce of the request go back unchanged, which lets the phone
        // match the reply to its request. A certificate is added only on success.
        return scepReply({m_authority,
                          {{transId, attribute(transId)},
                           {messageType, "3"},
                           {pkiStatus, std::to_string(static_cast<int>(answer))},
                           {failInfo, "2"},
                           {recipientNonce, attribute(senderNonce)}},
                          answer == PkiStatus::success ? issue(details, &m_authority).certificate : nullptr,
                          asker});
    }

    const Identity m_authority = newAuthority({.subject = "/CN=CA", .key = generateRSAKey()});
    // Port 0 lets the system choose a free port, so that two servers can run in one test; url()
    // asks the socket which one it got.
    const Descriptor m_listener = listenTcp(*SocketAddress::of("127.0.0.1", 0));
    Mutex m_mutex;
    std::string m_types;
    // Declared last, so that the listener, the mutex and the authority exist before the task and
    // outlive it.
    BackgroundTask m_task{"tScepStub", 100};
};

class Enrolment : public EmptyStore {
protected:
    // The base class has reset the settings by now, so the address stays.
    Enrolment() { setSetting<eDATA_MYCERTURL>(m_server.url()); }
    ScepStub m_server;
};

TEST_F(Enrolment, APendingRequestIsAskedAfterAndNotMadeAgain) {
    m_server.status = PkiStatus::pending;
    EXPECT_EQ(cmt_process_enroll_lst(), EnrollStatus::pending);
    // Kept from before the restart, to show at the end that the certificate was issued for this
    // key and not for one made later.
    const PrivateKey key = retrieve_pendreqs().at(0).key;
    restart();
    EXPECT_EQ(cmt_process_enroll_lst(), EnrollStatus::pending);
    EXPECT_EQ(pollPendingRequests(), EnrollStatus::pending);
    m_server.status = PkiStatus::success;
    EXPECT_EQ(pollPendingRequests(), EnrollStatus::issued);
    EXPECT_EQ(pollPendingRequests(), std::nullopt);
    // The first enrolment sent 19 and two polls sent 20. The second enrolment sent nothing, as the
    // request was still pending, and neither did the last poll, as none was left.
    EXPECT_EQ(m_server.readTypes(), "19 20 20 ");
    EXPECT_TRUE(matchesKey(cmt_get_mycert()->certificate.get(), key.get()));
}

TEST_F(Enrolment, ARequestThatIsNoLongerWantedIsNotAskedAfter) {
    ScepStub oldServer;
    oldServer.status = PkiStatus::pending;
    setSetting<eDATA_MYCERTURL>(oldServer.url());
    EXPECT_EQ(cmt_process_enroll_lst(), EnrollStatus::pending);
    restart();
    setSetting<eDATA_MYCERTURL>(m_server.url());
    EXPECT_EQ(cmt_process_enroll_lst(), EnrollStatus::issued);
    // The old server would issue the certificate now, but the request to it was dropped when the
    // address changed, so there is nothing to poll.
    oldServer.status = PkiStatus::success;
    EXPECT_EQ(pollPendingRequests(), std::nullopt);
    EXPECT_EQ(cmt_get_mycert()->url, m_server.url());
}

TEST_F(Enrolment, APhoneWhoseCertificateHasExpiredEnrolsLikeANewOne) {
    ASSERT_EQ(cmt_process_enroll_lst(), EnrollStatus::issued);
    m_server.takesOwnCertificates = false;
    m_server.day = 99;
    // The certificate ends on day 100. On day 99 the phone still signs with it and is refused; on
    // day 101 it signs with a new self-signed one and is accepted. The temporary clock lasts until
    // the end of the expression, and so covers RenewCerts.
    EXPECT_EQ((PhoneClockAt(99), RenewCerts()), EnrollStatus::failed);
    EXPECT_EQ((PhoneClockAt(101), RenewCerts()), EnrollStatus::issued);
}

TEST_F(Enrolment, ACertificateFromAFileIsNotRenewedByAServerWhateverItsLabel) {
    const Identity own = issue({}, nullptr);
    // The last label equals the address for enrolment, which is also what an enrolled certificate
    // has as its url. Even then there is no renewal.
    for (const std::string& label : {std::string(), std::string("Phone of Anna"), m_server.url()}) {
        const std::string file = writePkcs12({own.key, own.certificate, {}, label}, "password");
        ASSERT_TRUE(PKCS12_DoValidation(file, "password"));
        EXPECT_EQ((PhoneClockAt(5000), RenewCerts()), std::nullopt) << label;
    }
}

TEST_F(Enrolment, AnAuthorityWithAWrongClockCostsNoGoodCertificate) {
    m_server.day = -5000;
    EXPECT_EQ(cmt_process_enroll_lst(), EnrollStatus::failed) << "the phone does not know the time, either";
    m_server.day = 0;
    ASSERT_EQ(cmt_process_enroll_lst(), EnrollStatus::issued);
    const Certificate good = cmt_get_mycert()->certificate;
    const PhoneClockAt clock(91);
    // On the phone's day 91 the first certificate has long expired (day -4900) and the second is
    // not valid before day 4999. Both are rejected although the server reports success, and the
    // good one stays.
    for (const long day : {-5000, 5000}) {
        m_server.day = day;
        EXPECT_EQ(RenewCerts(), EnrollStatus::failed);
        EXPECT_TRUE(sameCert(cmt_get_mycert()->certificate, good));
    }
    m_server.day = 91;
    EXPECT_EQ(RenewCerts(), EnrollStatus::issued);
}

TEST_F(Enrolment, OnlyAnotherSubjectOrItsTimeBringsANewCertificateAndARefusalKeepsTheOld) {
    const auto serial = [] { return serialNumber(cmt_get_mycert()->certificate.get()); };
    setSetting<eDATA_MYCERTCN>("phone-1");  // identical for all phones, and therefore not used
    setSetting<eDATA_MYCERTDN>("O=M\xC3\xBCller");
    ASSERT_EQ(cmt_process_enroll_lst(), EnrollStatus::issued);
    // The two octets of the letter appear as escapes, and the common name is the serial number
    // instead of "phone-1".
    EXPECT_EQ(oneLine(X509_get_subject_name(cmt_get_mycert()->certificate.get())),
              "/O=M\\xC3\\xBCller/CN=" + setting<eDATA_PHONESN>());
    const std::string first = serial();

    restart();
    // Another address alone needs no new certificate: the result is "issued", yet the serial
    // number is still the first one further down.
    setSetting<eDATA_MYCERTURL>(m_server.url() + "/moved");
    EXPECT_EQ(cmt_process_enroll_lst(), EnrollStatus::issued);
    // The certificate runs from day -1 to day 100. Day 89 is too early for a renewal, while day 91
    // leads to a request.
    EXPECT_EQ((PhoneClockAt(89), RenewCerts()), std::nullopt);
    m_server.status = PkiStatus::failure;
    EXPECT_EQ((PhoneClockAt(91), RenewCerts()), EnrollStatus::failed);
    EXPECT_EQ(serial(), first);

    m_server.status = PkiStatus::pending;
    EXPECT_EQ((PhoneClockAt(91), RenewCerts()), EnrollStatus::pending);
    EXPECT_EQ(retrieve_pendreqs().at(0).subject, cmt_create_subject());

    m_server.status = PkiStatus::success;
    EXPECT_EQ((PhoneClockAt(91), RenewCerts()), EnrollStatus::issued);
    const std::string second = serial();
    EXPECT_NE(second, first);
    // The variable makes the name differ from phone to phone, so it is used now. That changes the
    // subject, and a new certificate comes without waiting for the time of renewal.
    setSetting<eDATA_MYCERTCN>("phone-$MACADDR");
    EXPECT_EQ(cmt_process_enroll_lst(), EnrollStatus::issued);
    EXPECT_NE(serial(), second);
}

}  // namespace
