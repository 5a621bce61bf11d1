#include "manager/vpn/ike/certificates/gatewaySignature.h"

#include <openssl/x509_vfy.h>

#include <algorithm>

#include "manager/certmgmt/serverIdentity.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/digcert/certificateFacts.h"
#include "manager/digcert/openSsl.h"
#include "manager/digcert/rsaKey.h"
#include "manager/vpn/ike/engine/badMessageLog.h"
#include "manager/vpn/ike/message/notifyType.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/network/socketAddress.h"

namespace {

bool hasSigned(const Certificate& certificate, OctetView signature, OctetView hash) {
    EVP_PKEY* const key = X509_get0_pubkey(certificate.get());
    const auto signedHash = key ? dc_public_decrypt(key, textOf(signature)) : std::nullopt;
    return signedHash == textOf(hash);
}

// Accepts a certificate that is not valid yet, because the phone's clock may be slow.
int ignoreFutureDates(int isGood, X509_STORE_CTX* check) {
    return isGood || X509_STORE_CTX_get_error(check) == X509_V_ERR_CERT_NOT_YET_VALID;
}

struct ChainResult {
    int error = X509_V_ERR_UNSPECIFIED;
    Certificates chain;
};

ChainResult verify(const Certificate& signer, const Certificates& intermediates, const GatewayCertificateRules& rules) {
    const Owned<X509_STORE, X509_STORE_free> store(X509_STORE_new());
    const Owned<X509_STORE_CTX, X509_STORE_CTX_free> check(X509_STORE_CTX_new());
    const auto untrusted = stackOf(intermediates);
    const Certificates trusted = cmt_get_trustcerts_list(TrustList::authorities);
    for (const Certificate& authority : trusted)
        X509_STORE_add_cert(store.get(), authority.get());
    if (!rules.mustBeInDate)
        X509_STORE_set_flags(store.get(), X509_V_FLAG_NO_CHECK_TIME);
    else if (rules.today > 0)
        X509_VERIFY_PARAM_set_time(X509_STORE_get0_param(store.get()), rules.today);
    if (X509_STORE_CTX_init(check.get(), store.get(), signer.get(), untrusted.get()) != 1)
        return {};
    X509_STORE_CTX_set_verify_cb(check.get(), ignoreFutureDates);
    if (X509_verify_cert(check.get()) != 1)
        return {X509_STORE_CTX_get_error(check.get())};
    return {X509_V_OK, certificatesOf(X509_STORE_CTX_get0_chain(check.get()))};
}

Phase1Result resultOf(int error) {
    switch (error) {
        case X509_V_ERR_UNABLE_TO_GET_ISSUER_CERT:
        case X509_V_ERR_DEPTH_ZERO_SELF_SIGNED_CERT:
        case X509_V_ERR_SELF_SIGNED_CERT_IN_CHAIN:
        case X509_V_ERR_UNABLE_TO_GET_ISSUER_CERT_LOCALLY:
            return Phase1Result::unknownIssuer;
        case X509_V_ERR_CERT_HAS_EXPIRED:
            return Phase1Result::certificateExpired;
        default:
            return Phase1Result::failed;
    }
}

bool isExpectedGateway(const Certificates& chain, const GatewayCertificateRules& rules, const std::string& address) {
    std::vector<X509*> verified;
    for (const Certificate& certificate : chain)
        verified.push_back(certificate.get());
    const auto matches = [&](const std::string& name) { return IsServerValid(verified, name); };
    return (rules.names.empty() ? matches(address) : std::ranges::any_of(rules.names, matches)) &&
           (!rules.mustNameAddress || CheckMatchingCertName(verified.front(), address));
}

}  // namespace

GatewayVerdict checkGatewaySignature(const Certificates& received, OctetView signature, OctetView hash,
                                     const GatewayCertificateRules& rules, uint32_t gateway) {
    const auto signer = std::ranges::find_if(
        received, [&](const Certificate& certificate) { return hasSigned(certificate, signature, hash); });
    if (signer == received.end()) {
        badMessageLog().warn("Invalid Signature");
        return {.notifyType = INVALID_SIGNATURE};
    }
    const std::string address = SocketAddress::ofIPv4(gateway).text();
    ChainResult verified = verify(*signer, received, rules);
    if (verified.error != X509_V_OK) {
        const std::string name = oneLine(X509_get_subject_name(signer->get()));
        vpnError("Cert validation error %d, for %s", verified.error, name.c_str());
        const Phase1Result result = resultOf(verified.error);
        return {result, result == Phase1Result::failed ? INVALID_SIGNATURE : INVALID_CERTIFICATE, {*signer}};
    }
    if (!isExpectedGateway(verified.chain, rules, address)) {
        vpnError("Cannot authenticate certificate from %s", address.c_str());
        return {Phase1Result::wrongCertificateName, INVALID_CERTIFICATE, {*signer}};
    }
    return {.result = Phase1Result::done, .chain = std::move(verified.chain)};
}
