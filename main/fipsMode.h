// Switches the cryptographic library to its FIPS mode, if the setting FIPS_ENABLED says so. If that fails, for example
// in the library's self-test, the library stays in its ordinary mode, and the phone starts all the same.
#pragma once

void applyFipsMode();  // call it at the start, before any other use of the library
