// The cryptographic library's FIPS mode, when the settings ask for it.
#pragma once

void applyFipsMode();
