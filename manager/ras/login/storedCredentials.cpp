#include "manager/ras/login/storedCredentials.h"

#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"

namespace {

struct CredentialSettings {
    SettingOf<ASCII_STR_DATA> extension;
    SettingOf<ASCII_STR_DATA> password;

    Credentials read() const { return {extension.get(), password.get()}; }
    void write(const Credentials& credentials) const {
        extension.set(credentials.extension);
        password.set(credentials.password);
        CDataMgr::getInstance()->commit();
    }
};

constexpr CredentialSettings CURRENT{eDATA_NVPHONEXT, eDATA_NVPHONEPSWD};
constexpr CredentialSettings PREVIOUS{eDATA_NVPREVPHONEXT, eDATA_NVPREVPHONEPSWD};
constexpr CredentialSettings OWNER{eDATA_NVOLDPHONEXT, eDATA_NVOLDPHONEPSWD};

}  // namespace

Credentials currentCredentials() {
    return CURRENT.read();
}

Credentials previousCredentials() {
    return PREVIOUS.read();
}

Credentials ownerCredentials() {
    return OWNER.read();
}

void storeCurrentCredentials(const Credentials& credentials) {
    CURRENT.write(credentials);
}

void storePreviousCredentials(const Credentials& credentials) {
    if (PREVIOUS.read() != credentials)
        PREVIOUS.write(credentials);
}

void storeOwnerCredentials(const Credentials& credentials) {
    OWNER.write(credentials);
}

void erasePreviousCredentials() {
    PREVIOUS.write({});
}
