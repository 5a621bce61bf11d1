// Returns whether the phone may only use algorithms approved by FIPS 140 (main/fipsMode.h). Returns false while
// LegacyCiphers (openSsl.h) are in effect for the calling task.
#pragma once

#include <openssl/evp.h>

inline bool isFipsMode() {
    return EVP_default_properties_is_fips_enabled(nullptr) == 1;
}
