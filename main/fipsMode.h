// Switches OpenSSL to FIPS mode if the setting FIPS_ENABLED is set. If that fails, for example because of a failed
// self-test, OpenSSL stays in its default mode, and the phone starts nevertheless.
#pragma once

void applyFipsMode();  // call at startup, before any other use of OpenSSL
