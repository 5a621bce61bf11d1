// Fetches the phone's certificate and key as a PKCS#12 file, whose password the user types.
#pragma once

// True: such a certificate is the phone's own now, be it that of an earlier start. Waits for the user.
bool PKCS12_DnldFile();
