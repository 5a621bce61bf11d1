// The pictures on an attached USB stick, one after the other.
#pragma once

#include <mutex>
#include <string>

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
};
