#include "manager/vpn/ike/certificates/phoneCredential.h"

#include "manager/certmgmt/store/deviceCertificate.h"
#include "manager/digcert/rsaKey.h"
#include "manager/vpn/log/vpnLog.h"

std::optional<PhoneCredential> phoneCredential() {
    if (const auto device = cmt_get_mycert())
        return PhoneCredential{device->key, device->certificate};
    vpnWarning("Device certificate not installed");
    return std::nullopt;
}

std::optional<Octets> signWith(const PhoneCredential& credential, OctetView hash) {
    const auto signature = dc_private_encrypt(credential.key.get(), textOf(hash));
    if (!signature)
        return std::nullopt;
    return Octets(signature->begin(), signature->end());
}
