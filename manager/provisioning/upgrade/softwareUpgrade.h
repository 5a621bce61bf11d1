// Installs new software from an image, the file that APPNAME names. It is always downloaded over plain HTTP, from the
// servers of HTTPSRVR, since its signature protects it. A developer's board can allow unsigned images
// (allowsUnsignedFirmware).
#pragma once

enum class ImageResult {
    nothingToDo,  // APPNAME is empty, invalid for this phone, or names the running software
    installed,    // the new software runs after a restart, which the caller must trigger
    failed,       // the phone keeps its current software
};
ImageResult CheckNewImage();  // downloads and installs the image, even if it is older; may take half an hour

// Stores the version of the running software in the setting APPINUSE, and that of the backup software in BACKUPAPP.
void storeSoftwareInUse();
