/*
 * Makes OCSP answers in memory and checks how a query judges them, without a network. An answer is
 * built from the query's own encoded request, signed by a chosen identity, and handed back to
 * evaluate() together with the trusted certificates. The first test varies the signer, the nonce
 * and the clock; the second feeds damaged answers and requires that none is accepted.
 */
#include "manager/digcert/ocsp/ocspQuery.h"

#include <gtest/gtest.h>
#include <openssl/ocsp.h>

#include "tests/support/fuzz.h"
#include "tests/support/testAuthority.h"

namespace {

// Takes the certificate ID from the request, so that the answer matches the query. Both of its
// times are the start of the responder's validity.
std::string responseTo(const OcspQuery& query, const Identity& responder, int status, bool withNonce = true) {
    const Owned<OCSP_REQUEST, OCSP_REQUEST_free> request(fromDer(d2i_OCSP_REQUEST, query.encoded()));
    const Owned<OCSP_BASICRESP, OCSP_BASICRESP_free> basic(OCSP_BASICRESP_new());
    ASN1_TIME* then = X509_getm_notBefore(responder.get());
    OCSP_basic_add1_status(basic.get(), OCSP_onereq_get0_id(OCSP_request_onereq_get0(request.get(), 0)), status,
                           OCSP_REVOKED_STATUS_NOSTATUS, then, then, nullptr);
    // The nonce is part of the signed data, so it has to be added before the signature.
    if (withNonce)
        OCSP_copy_nonce(basic.get(), request.get());
    OCSP_basic_sign(basic.get(), responder.get(), responder.key.get(), EVP_sha256(), nullptr, 0);
    const Owned<OCSP_RESPONSE, OCSP_RESPONSE_free> response(
        OCSP_response_create(OCSP_RESPONSE_STATUS_SUCCESSFUL, basic.get()));
    return toDer(i2d_OCSP_RESPONSE, response.get());
}

// This key usage lets a responder sign on behalf of the authority. The server certificate below
// has the same issuer but lacks the usage, and its answer is refused.
const CertificateDetails RESPONDER{"/CN=responder", {{NID_ext_key_usage, "OCSPSigning"}}};

// These certificates become valid in the future, as all certificates do for a phone whose clock is not set.
TEST(OcspQuery, ForgivesDatesWhileTheClockIsNotSetButNeverAForgedResponder) {
    const CertificateDetails future{.subject = "/CN=CA", .fromDay = 1000, .untilDay = 2000};
    const Identity authority = newAuthority(future), forger = newAuthority(future);
    const Identity server = issue({}, &authority), responder = issue(RESPONDER, &authority);
    const Identity forged = issue(RESPONDER, &forger);
    const OcspQuery query(server.get(), authority.get(), true);
    const OcspTrust trust{{authority.certificate}};

    EXPECT_EQ(query.evaluate(responseTo(query, responder, V_OCSP_CERTSTATUS_GOOD), trust), OCSP_ACCEPTED);
    EXPECT_EQ(query.evaluate(responseTo(query, forged, V_OCSP_CERTSTATUS_GOOD), trust), OCSP_CHECK_FAILED);
    EXPECT_EQ(query.evaluate(responseTo(query, server, V_OCSP_CERTSTATUS_GOOD), trust), OCSP_CHECK_FAILED);
    EXPECT_EQ(query.evaluate(responseTo(query, responder, V_OCSP_CERTSTATUS_GOOD, false), trust), OCSP_CHECK_FAILED);
    // The second list accepts this responder by its own certificate, although its issuer is not
    // trusted here.
    EXPECT_EQ(query.evaluate(responseTo(query, forged, V_OCSP_CERTSTATUS_GOOD), {{}, {forged.certificate}}),
              OCSP_ACCEPTED);
    // From here to the end of the test the clock counts as set, and the answer that was accepted
    // first is refused.
    const PhoneClockAt today(0);
    EXPECT_EQ(query.evaluate(responseTo(query, responder, V_OCSP_CERTSTATUS_GOOD), trust), OCSP_CHECK_FAILED);
}

TEST(Fuzz, OcspResponses) {
    const Identity authority = newAuthority(), server = issue({}, &authority), responder = issue(RESPONDER, &authority);
    const OcspQuery query(server.get(), authority.get(), true);
    const std::string revoked = responseTo(query, responder, V_OCSP_CERTSTATUS_REVOKED);
    ASSERT_EQ(query.evaluate(revoked, {{authority.certificate}}), OCSP_REVOKED);
    // Neither seed is acceptable as it stands: one says revoked, the other has a signer without
    // the right usage. An accepted variant would therefore mean that a change got past the checks.
    fuzz({revoked, responseTo(query, server, V_OCSP_CERTSTATUS_GOOD)}, 1000,
         [&](std::string_view input) { EXPECT_NE(query.evaluate(input, {{authority.certificate}}), OCSP_ACCEPTED); });
}

}  // namespace
