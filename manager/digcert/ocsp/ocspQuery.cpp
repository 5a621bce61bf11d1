#include "manager/digcert/ocsp/ocspQuery.h"

#include <openssl/ocsp.h>

#include "manager/digcert/certLog.h"
#include "manager/digcert/chainCheck.h"
#include "manager/digcert/openSsl.h"

namespace {

OcspResult logAndReturn(const char* text, OcspResult result) {
    cmt_fail("%s", text);
    return result;
}

bool OCSP_phone_basic_verify(OCSP_BASICRESP* response, const OcspTrust& trust) {
    const auto store = storeOf(trust.authorities);
    return store && OCSP_basic_verify(response, stackOf(trust.responders).get(), store.get(), OCSP_TRUSTOTHER) == 1;
}

OcspResult statusIn(OCSP_BASICRESP* response, OCSP_CERTID* id) {
    int status = V_OCSP_CERTSTATUS_UNKNOWN;
    if (OCSP_resp_find_status(response, id, &status, nullptr, nullptr, nullptr, nullptr) != 1)
        return logAndReturn("ERROR: No Status found.", OCSP_UNKNOWN);
    if (status == V_OCSP_CERTSTATUS_GOOD)
        return logAndReturn("OCSP certificate status GOOD", OCSP_ACCEPTED);
    if (status == V_OCSP_CERTSTATUS_REVOKED)
        return logAndReturn("OCSP certificate status REVOKED", OCSP_REVOKED);
    return logAndReturn("OCSP certificate status UNKNOWN", OCSP_UNKNOWN);
}

}  // namespace

OcspQuery::OcspQuery(const X509* certificate, const X509* issuer, bool withNonce)
    : m_request(OCSP_REQUEST_new(), OCSP_REQUEST_free), m_withNonce(withNonce) {
    Owned<OCSP_CERTID, OCSP_CERTID_free> id(OCSP_cert_to_id(nullptr, certificate, issuer));
    if (m_request && id && OCSP_request_add0_id(m_request.get(), id.get()))
        m_id = id.release();
    if (!m_id || (withNonce && OCSP_request_add1_nonce(m_request.get(), nullptr, -1) != 1))
        m_request.reset();
}

std::string OcspQuery::encoded() const {
    return toDer(i2d_OCSP_REQUEST, m_request.get());
}

OcspResult OcspQuery::evaluate(std::string_view encoded, const OcspTrust& trust) const {
    const Owned<OCSP_RESPONSE, OCSP_RESPONSE_free> response(fromDer(d2i_OCSP_RESPONSE, encoded));
    if (!response || !m_request)
        return logAndReturn("ocsp: error in process_responder", OCSP_UNKNOWN);
    if (const int status = OCSP_response_status(response.get()); status != OCSP_RESPONSE_STATUS_SUCCESSFUL) {
        cmt_log("ocsp: OCSP_response_status error %d", status);
        return OCSP_UNKNOWN;  // errors are not signed, so anybody may have sent this one
    }
    const Owned<OCSP_BASICRESP, OCSP_BASICRESP_free> basic(OCSP_response_get1_basic(response.get()));
    if (!basic)
        return logAndReturn("ocsp: error getting basic response", OCSP_CHECK_FAILED);
    if (m_withNonce && OCSP_check_nonce(m_request.get(), basic.get()) < 1)
        return logAndReturn("ocsp: check nonce error", OCSP_CHECK_FAILED);
    if (!OCSP_phone_basic_verify(basic.get(), trust))
        return logAndReturn("ocsp: error in OCSP_phone_basic_verify", OCSP_CHECK_FAILED);
    return statusIn(basic.get(), m_id);
}
