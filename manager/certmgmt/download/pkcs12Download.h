// Fetches the phone's own certificate as a PKCS#12 file, and asks the user for the file's password.
#pragma once

// For the start. Waits for the file server and for the user. True: the phone's certificate now comes from such a file,
// which may also be that of an earlier start.
bool PKCS12_DnldFile();

// For the time after the start. True: the wanted file has not come yet, because the server was away; meanwhile the
// phone may use an older file.
bool PKCS12_IsAwaited();
// Waits for the server, but not for the user: another task asks for the password, and not while `isUserBusy` is true.
void PKCS12_DnldAwaitedFile(bool (*isUserBusy)());
