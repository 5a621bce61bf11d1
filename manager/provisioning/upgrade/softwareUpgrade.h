// Installs the software that APPNAME names, unless it is what runs. Images come from HTTPSRVR, never over TLS: their
// signature vouches for them.
#pragma once

enum class ImageResult {
    nothingToDo,
    installed,  // it runs after a restart
    failed,     // and nothing has changed
};
ImageResult CheckNewImage();

void noteSoftwareInUse();  // in the settings, for the screens and the servers that report it
