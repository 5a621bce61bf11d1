// Switches the cryptographic library to its FIPS mode, if the setting FIPS_ENABLED says so.
#pragma once

void applyFipsMode();  // call it at the start, before any other use of the library
