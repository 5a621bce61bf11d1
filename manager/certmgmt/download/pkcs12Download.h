// Downloads the phone's own certificate as a PKCS#12 file, and asks the user for the file's password.
#pragma once

// Call at startup. If PKCS12URL is empty, deletes the stored file. Otherwise uses the stored file or downloads one, and
// blocks until the user has entered its password. Returns true if the phone's certificate now comes from such a file;
// false if PKCS12URL is empty, or if the file was not available or its password not entered.
bool PKCS12_DnldFile();

// --- After startup ---
// Returns whether the file that PKCS12URL names is still to be downloaded. Until then the phone may use an older file.
bool PKCS12_IsAwaited();
// Downloads that file, and blocks until the server has replied. Another task then asks the user for the password, but
// not while `isUserBusy` returns true.
void PKCS12_DnldAwaitedFile(bool (*isUserBusy)());
