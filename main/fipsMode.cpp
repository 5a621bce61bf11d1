#include "main/fipsMode.h"

#include <openssl/evp.h>
#include <openssl/provider.h>

#include <cstdio>

#include "manager/data/dataMgr.h"

namespace {

// The provider tests itself while it is loaded. Without it the library goes on as before.
bool switchToFips() {
    constexpr int KEEP_DEFAULT = 1;
    return OSSL_PROVIDER_try_load(nullptr, "fips", KEEP_DEFAULT) &&
           OSSL_PROVIDER_try_load(nullptr, "base", KEEP_DEFAULT) && EVP_default_properties_enable_fips(nullptr, 1) == 1;
}

}  // namespace

void applyFipsMode() {
    CDataMgr& settings = *CDataMgr::getInstance();
    if (settings.getValue_ushort(eDATA_FIPS_ENABLED) == 0) {
        std::printf("[usrappinit] FIPS mode is disabled.\n");
        return;
    }
    std::printf("[usrappinit] FIPS mode is enabled.\n");
    if (!switchToFips()) {
        std::printf("FIPS self-tests failed\n");
        return;
    }
    std::printf("FIPS self-tests succeeded\n");
    settings.setValue_int(eDATA_FIPSTEST, 1, SET_BY_APP);
}
