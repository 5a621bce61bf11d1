#include "manager/vpn/ike/certificates/phoneCredential.h"

#include <mutex>

#include "manager/certmgmt/phoneIdentity.h"
#include "manager/certmgmt/store/certificateFiles.h"
#include "manager/certmgmt/store/deviceCertificate.h"
#include "manager/data/setting.h"
#include "manager/digcert/certificateRequest.h"
#include "manager/digcert/openSsl.h"
#include "manager/digcert/pkcs12.h"
#include "manager/digcert/rsaKey.h"
#include "manager/vpn/log/vpnLog.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr char FILE_NAME[] = "ikecert-01.p12";  // encrypted with the phone's serial number, like the device certificate

std::optional<PhoneCredential> readSelfSigned() {
    const auto file = readCertificateFile(FILE_NAME);
    const auto content = file ? readPkcs12(*file, setting<eDATA_PHONESN>()) : std::nullopt;
    return content ? std::optional(PhoneCredential{content->key, content->certificate}) : std::nullopt;
}

// The certificate never expires: the phone keeps it, and may not know the current time when it generates it.
std::optional<PhoneCredential> createSelfSigned() {
    const PrivateKey key = generateRSAKey();
    const auto request = key ? createCSR(key, {.subject = "/CN=" + cmt_get_subject_id()}) : nullptr;
    const Certificate certificate = request ? selfSignRequest(request, key, SelfSignedValidity::unlimited) : nullptr;
    if (!certificate) {
        vpnError("Failed to load the self signed IKE certificate");
        return std::nullopt;
    }
    if (!writeCertificateFile(FILE_NAME,
                              writePkcs12({.key = key, .certificate = certificate}, setting<eDATA_PHONESN>())))
        vpnWarning("The self signed IKE certificate cannot be kept");
    return PhoneCredential{key, certificate};
}

}  // namespace

std::optional<PhoneCredential> phoneCredential() {
    static Mutex mutex;
    static NeverDestroyed<std::optional<PhoneCredential>> selfSigned;
    if (const auto device = cmt_get_mycert())
        return PhoneCredential{device->key, device->certificate};
    const std::lock_guard lock(mutex);
    if (!*selfSigned) {
        vpnWarning("Device certificate not installed, using a self signed certificate");
        *selfSigned = readSelfSigned();
    }
    if (!*selfSigned)
        *selfSigned = createSelfSigned();
    return *selfSigned;
}

std::optional<Octets> pki_get_my_subject_der() {
    const auto credential = phoneCredential();
    if (!credential)
        return std::nullopt;
    const std::string der = toDer(i2d_X509_NAME, X509_get_subject_name(credential->certificate.get()));
    return Octets(der.begin(), der.end());
}

std::optional<Octets> signWith(const PhoneCredential& credential, OctetView hash) {
    const auto signature = dc_private_encrypt(credential.key.get(), textOf(hash));
    if (!signature)
        return std::nullopt;
    return Octets(signature->begin(), signature->end());
}
