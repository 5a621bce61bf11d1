// Fetches the phone's own certificate as a PKCS#12 file, and asks the user for the file's password.
#pragma once

// For the start. If PKCS12URL is empty, deletes the file that the phone has stored. Otherwise uses that file, or
// fetches one, and waits for the file server and the user. True: the phone's certificate now comes from such a file.
// False: no file is wanted or has come, or the user has not opened it.
bool PKCS12_DnldFile();

// --- After the start ---
bool PKCS12_IsAwaited();  // the file that PKCS12URL names is still to come; the phone may use an older one
// Asks the server for that file, and waits for the answer. When the file has come, another task asks the user for its
// password, but not while `isUserBusy` answers true.
void PKCS12_DnldAwaitedFile(bool (*isUserBusy)());
