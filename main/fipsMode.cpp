#include "main/fipsMode.h"

#include <openssl/evp.h>
#include <openssl/provider.h>

#include "manager/data/setting.h"
#include "platform/console/console.h"

namespace {

// Loading the provider runs its self-tests. Returns false and keeps the default provider if that fails.
bool switchToFips() {
    constexpr int KEEP_DEFAULT = 1;
    return OSSL_PROVIDER_try_load(nullptr, "fips", KEEP_DEFAULT) &&
           OSSL_PROVIDER_try_load(nullptr, "base", KEEP_DEFAULT) && EVP_default_properties_enable_fips(nullptr, 1) == 1;
}

}  // namespace

void applyFipsMode() {
    if (setting<eDATA_FIPS_ENABLED>() == 0) {
        printLine("[usrappinit] FIPS mode is disabled.");
        return;
    }
    printLine("[usrappinit] FIPS mode is enabled.");
    if (!switchToFips()) {
        printLine("FIPS self-tests failed");
        return;
    }
    printLine("FIPS self-tests succeeded");
    setSetting<eDATA_FIPSTEST>(1);
}
