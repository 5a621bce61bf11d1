/*
 * Tests certificate enrolment over SCEP from the subject text to the authority's reply, without a
 * server. A shared set of identities, a transaction and a matching reply is the starting point;
 * tests spoil one detail of it or pass it on to the fuzzer. The remaining tests cover the wrapped
 * request, the HTTP request line, the split of an HTTP answer and the parsing of subjects.
 */
#include <gtest/gtest.h>

#include "manager/digcert/certificateFacts.h"
#include "manager/digcert/scep/scepClient.h"
#include "tests/support/fuzz.h"
#include "tests/support/scepReply.h"

namespace {

using namespace scepAttribute;

// The members are initialised in this order, and the later ones use the identities above them. The
// transaction ID and the nonce in the reply must equal those of the transaction, or even the good
// reply would be refused.
struct Enrolment {
    Identity authority = newAuthority({.subject = "/CN=CA", .key = generateRSAKey()});
    Identity phone = issue({.key = generateRSAKey()}, &authority);
    DCTransaction transaction{
        "ABC", "sixteen octets..", authority.certificate, authority.certificate, phone.certificate, phone.key};
    ScepReplyDetails good{
        authority,
        {{transId, "ABC"}, {messageType, "3"}, {pkiStatus, "0"}, {recipientNonce, "sixteen octets.."}},
        phone.certificate,
        phone.certificate};
};

TEST(ScepReply, IsRefusedUnlessItIsTheAuthoritysAnswerToThisRequest) {
    const Enrolment enrolment;
    // The unspoiled reply has to succeed first. Only then does a refusal below show that its
    // single fault was noticed.
    const auto granted = pkcs7UnWrap(enrolment.transaction, scepReply(enrolment.good));
    ASSERT_TRUE(granted);
    ASSERT_EQ(granted->certificates.size(), 1u);
    EXPECT_TRUE(sameCert(granted->certificates[0], enrolment.phone.certificate));

    // Message type 3 is a reply and 19 a request. Status 2 is a failure, which needs a reason that
    // the good reply does not carry.
    const std::map<std::string, std::function<void(ScepReplyDetails&)>> faults{
        {"another signer", [&](ScepReplyDetails& details) { details.signer = enrolment.phone; }},
        {"no digest of the content", [](ScepReplyDetails& details) { details.withoutDigest = true; }},
        {"another transaction", [](ScepReplyDetails& details) { details.attributes[transId] = "ABD"; }},
        {"no transaction", [](ScepReplyDetails& details) { details.attributes.erase(transId); }},
        {"a request", [](ScepReplyDetails& details) { details.attributes[messageType] = "19"; }},
        {"an earlier request",
         [](ScepReplyDetails& details) { details.attributes[recipientNonce] = "sixteen octets.!"; }},
        {"no nonce", [](ScepReplyDetails& details) { details.attributes.erase(recipientNonce); }},
        {"no status", [](ScepReplyDetails& details) { details.attributes.erase(pkiStatus); }},
        {"an unknown status", [](ScepReplyDetails& details) { details.attributes[pkiStatus] = "1"; }},
        {"a failure without a reason", [](ScepReplyDetails& details) { details.attributes[pkiStatus] = "2"; }},
        {"another recipient", [&](ScepReplyDetails& details) { details.recipient = enrolment.authority.certificate; }},
    };
    for (const auto& [name, spoil] : faults) {
        // Starts from a fresh copy, so that the faults do not add up.
        ScepReplyDetails details = enrolment.good;
        spoil(details);
        EXPECT_FALSE(pkcs7UnWrap(enrolment.transaction, scepReply(details))) << name;
    }
}

TEST(ScepRequest, IsUnderTripleDesInFipsModeAndElseUnderDes) {
    Enrolment enrolment;
    for (const bool fipsMode : {false, true}) {
        enrolment.transaction.fipsMode = fipsMode;
        const auto request = pkcs7Wrap(enrolment.transaction, ScepMessageType::PKCSReq, "content");
        // The algorithm's identifier stands unencrypted in the message, so its DER bytes can be
        // searched for without opening the envelope.
        const std::string cipher = toDer(i2d_ASN1_OBJECT, OBJ_nid2obj(fipsMode ? NID_des_ede3_cbc : NID_des_cbc));
        EXPECT_NE(request.value().find(cipher), std::string::npos) << fipsMode;
    }
}

TEST(ScepRequest, FailsIfTheAuthoritysKeyCannotEncrypt) {
    const Identity authority = newAuthority();  // an EC key, which cannot encrypt
    const auto result = enroll({.details = {"/CN=phone"}, .key = generateRSAKey(), .authority = authority.certificate});
    EXPECT_EQ(result.status, EnrollStatus::failed) << "no server has been asked";
}

TEST(ScepTransport, MakesTheRequestLine) {
    const struct {
        ScepServer server;
        std::string expected, host;
    } cases[] = {
        {{"http://[2001:db8::1]:8080/scep"}, "2001:db8::1 8080 GET /scep", "[2001:db8::1]:8080"},
        {{"http://ca"}, "ca 80 GET /", "ca"},
        {{"http://ca/scep", "10.0.0.1:3128"}, "10.0.0.1 3128 GET http://ca/scep", "ca"},
        {{"https://ca/scep"}, ""},
        {{"http://ca:0/"}, ""},
        {{"http://ca:65536/"}, ""},
        {{"http://[::1/"}, ""},
        {{"http://ca/a HTTP/1.0\r\nHost: b"}, ""},
    };
    for (const auto& [server, expected, host] : cases) {
        // The message holds characters with a meaning in a query: + becomes %2B, / becomes %2F, =
        // becomes %3D and the line feed %0A.
        const auto made = digestURL(server, "GetCACert", "a+/=\n");
        EXPECT_EQ(made ? made->target.host + " " + std::to_string(made->target.port) + " " + made->request : "",
                  expected.empty()
                      ? ""
                      : expected + "?operation=GetCACert&message=a%2B%2F%3D%0A HTTP/1.0\r\nHost: " + host + "\r\n\r\n");
    }
}

TEST(PlainHttp, TheBodyBeginsAtTheFirstEmptyLine) {
    EXPECT_EQ(retrievePayload("HTTP/1.0 200 OK\r\nA: b\r\n\r\none\n\ntwo").value().body, "one\n\ntwo");
    // Here the header ends with bare line feeds. A search for CR LF CR LF first would cut the body
    // down to "two".
    EXPECT_EQ(retrievePayload("HTTP/1.0 404 No\n\none\r\n\r\ntwo").value().body, "one\r\n\r\ntwo");
    EXPECT_EQ(retrievePayload("HTTP/1.0 404 No\n\n").value().status, 404);
    EXPECT_FALSE(retrievePayload("HTTP/1.0 200 OK\r\nA: b\r\n"));
}

// Unknown and empty parts are dropped as long as something remains: "/XYZ=1/OU=/CN=x" gives only
// the CN. The byte FC, which is not valid UTF-8 here, is read as Latin-1 and gives the same C3 BC
// as the UTF-8 spelling.
TEST(Subject, IsReadWithEscapesAndWithoutWhatIsUnknown) {
    const std::map<std::string, std::string> cases{
        {"/C=US/O=Org/CN=a\\/b", "C=US, O=Org, CN=a\\/b"},
        {"/XYZ=1/OU=/CN=x", "CN=x"},
        {"/O=M\xC3\xBCller", "O=M\\xC3\\xBCller"},
        {"/O=M\xFCller", "O=M\\xC3\\xBCller"},
        {"CN=x", "refused"},
        {"/CN=", "refused"},
        {"/CN", "refused"},
        {"/CN=x\\", "refused"},
        {"/C=too long", "refused"},
    };
    for (const auto& [text, expected] : cases) {
        const auto name = extractSubject(text);
        EXPECT_EQ(name ? cmt_name_to_text(name.get()) : "refused", expected) << text;
    }
}

TEST(Fuzz, ScepReplies) {
    Enrolment enrolment;
    // The granted reply is encoded before the next lines turn the same details into a pending one
    // without a certificate.
    const std::string head = "HTTP/1.0 200 OK\r\n\r\n", granted = scepReply(enrolment.good);
    enrolment.good.granted = nullptr;
    enrolment.good.attributes[pkiStatus] = "3";
    fuzz({head + granted, head + scepReply(enrolment.good), head + certificatesOnly({enrolment.phone.certificate})},
         1000, [&](std::string_view input) {
             const auto http = retrievePayload(input);
             const auto reply = http ? pkcs7UnWrap(enrolment.transaction, http->body) : std::nullopt;
             // A damaged input may still be accepted, but then it may yield no certificate other
             // than the phone's.
             for (const Certificate& certificate : reply ? reply->certificates : Certificates{})
                 EXPECT_TRUE(sameCert(certificate, enrolment.phone.certificate));
         });
}

}  // namespace
