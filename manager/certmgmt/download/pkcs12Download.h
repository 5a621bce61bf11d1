// Fetches the phone's certificate and key as a PKCS#12 file, whose password the user types.
#pragma once

// True: such a certificate is the phone's own now, be it that of an earlier start. Waits for the user.
bool PKCS12_DnldFile();

// After the start: whether there may be a file that the phone does not have yet, since its server was away or an older
// one serves meanwhile.
bool PKCS12_IsAwaited();
void PKCS12_DnldAwaitedFile(bool (*isInTheWay)());  // waits only for the server
