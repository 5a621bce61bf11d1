// Installs new software. APPNAME names the image; it comes from the servers of HTTPSRVR, never over TLS, because its
// signature is proof enough. A board for developers can allow an unsigned one (allowsUnsignedFirmware).
#pragma once

enum class ImageResult {
    nothingToDo,  // APPNAME names no image for this phone, or the software that is running
    installed,    // the new software runs after a restart, which the caller must begin
    failed,       // the phone keeps its software
};
ImageResult CheckNewImage();  // fetches and installs the image, also an older one. May take half an hour

// Stores the version of the running software in the setting APPINUSE, and that of the backup software in BACKUPAPP.
void storeSoftwareInUse();
