// Selects the pictures of the screen saver: those on an attached USB drive, one after the other.
#pragma once

#include <atomic>
#include <string>

#include "manager/graphics/display/displayLayout.h"
#include "platform/delegates/delegate.h"
#include "platform/tasks/mutex.h"

// Returns whether there is a USB drive that the phone can read. Implemented by the USB manager.
inline Delegate<bool()> usbDriveIsAttached{"CUSBMgr::IsAttached", false};

class CUsbPictures {
public:
    static CUsbPictures* getInstance();

    // Called by the USB manager; the first two with the settings from the file "usbprofile.xml" on the drive.
    // The folder with the pictures; if empty, "Pictures". isOn() is false until the next readProfile().
    void setProfileFolder(const std::string& folder);
    void setInterval(int seconds);  // between two pictures: 5 to 999. Other numbers are treated as 5
    void driveRemoved();            // resets folder, interval and pictures

    // Despite its name, searches the drive for pictures. Call when a drive has been attached or removed.
    void readProfile();
    bool isOn() const;                           // readProfile() has found pictures
    int interval() const { return m_interval; }  // in seconds

    // Advances to the next picture, and returns its path. If there is none, or it cannot be shown, returns the path of
    // the file `defaultName` in the directory of the languages, or "" if there is no such file.
    std::string getPicturePath(const std::string& defaultName);
    // These describe the last result of getPicturePath.
    bool isFromUsb() const { return m_fromUsb; }
    // The picture on the drive was too large, so the default one was returned.
    bool wasTooLarge() const { return m_tooLarge; }
    // Resets both. Call when the screen saver shows a picture without calling getPicturePath.
    void clearFromUsb() { m_fromUsb = m_tooLarge = false; }

    // Returns false if the file cannot be read or is not a JPEG.
    static bool getJpegSize(const std::string& path, int* width, int* height);
    static bool isSizeAllowed(int height, int width);  // the height comes first
    // The largest permitted size: the phone's own display, or the medium one if the phone has the small one.
    static const DisplayLayout& largestDisplay();

private:
    static constexpr int MIN_INTERVAL = 5, MAX_INTERVAL = 999;

    std::string pictureDirectory() const;  // empty if the profile names a folder outside the drive
    std::string profileFolder() const;
    std::string directory() const;
    std::string nextPicture();

    mutable Mutex m_mutex;  // guards the next three; not held while reading files
    std::string m_profileFolder;
    std::string m_directory;  // empty if there are no pictures
    size_t m_next = 0;        // the index of the next picture in the folder
    std::atomic<bool> m_fromUsb{false};
    std::atomic<bool> m_tooLarge{false};
    std::atomic<int> m_interval{MIN_INTERVAL};
};
