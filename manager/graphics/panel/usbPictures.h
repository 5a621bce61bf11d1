// The pictures on an attached USB stick, one after the other.
#pragma once

#include <string>

#include "platform/mutex.h"

class CUsbPictures {
public:
    static CUsbPictures* getInstance();

    // From the USB manager: a stick came, with the picture folder that its profile names, or it went.
    void setProfileFolder(const std::string& folder);
    void readProfile(bool attached);
    void stickRemoved();

    bool isOn() const;
    // The next picture to show; else the default picture, or empty when that cannot be read.
    std::string getPicturePath(const std::string& defaultName);
    bool isFromUsb() const;
    void clearFromUsb();

    static bool getJpegSize(const std::string& path, int* width, int* height);
    static bool isSizeAllowed(int width, int height);

private:
    std::string profileFolder() const;
    std::string directory() const;
    std::string nextPicture();

    mutable Mutex m_mutex;  // the USB manager and the screen saver are tasks of their own; no file is read under it
    std::string m_profileFolder;
    std::string m_directory;  // empty while USB pictures are off
    size_t m_next = 0;
    bool m_fromUsb = false;
};
