// Chooses the pictures of the screen saver: those on an attached USB drive, one after the other.
#pragma once

#include <atomic>
#include <string>

#include "manager/graphics/display/displayLayout.h"
#include "platform/delegates/delegate.h"
#include "platform/tasks/mutex.h"

// The USB manager answers whether there is a USB drive that the phone can read.
inline Delegate<bool()> usbDriveIsAttached{"CUSBMgr::IsAttached", false};

class CUsbPictures {
public:
    static CUsbPictures* getInstance();

    // The USB manager calls these three. The first two get what the file "usbprofile.xml" on the drive says.
    // The folder with the pictures. Empty: "Pictures". isOn() is false until the next readProfile().
    void setProfileFolder(const std::string& folder);
    void setInterval(int seconds);  // how long a picture shows: 5 to 999. Any other number counts as 5
    void driveRemoved();            // forgets folder, interval and pictures

    // Looks on the drive for pictures. In spite of its name it reads no profile. Call it when a drive has come or gone.
    void readProfile();
    bool isOn() const;                           // readProfile() has found pictures
    int interval() const { return m_interval; }  // how many seconds the screen saver shows a picture

    // Moves on to the next picture, and returns its path. If that picture cannot be shown, or there is none, returns
    // the path of the file `defaultName` in the directory of the languages, or "" if there is no such file.
    std::string getPicturePath(const std::string& defaultName);
    // These tell about the last result of getPicturePath.
    bool isFromUsb() const { return m_fromUsb; }
    // The picture on the drive is too large, so the default one was returned.
    bool wasTooLarge() const { return m_tooLarge; }
    // Makes both false. Call it when the screen saver shows a picture without asking getPicturePath.
    void clearFromUsb() { m_fromUsb = m_tooLarge = false; }

    // False: the file cannot be read, or is not a JPEG.
    static bool getJpegSize(const std::string& path, int* width, int* height);
    static bool isSizeAllowed(int height, int width);  // the height comes first
    // Pictures may be as large as this display: the phone's own, but the medium one for a phone with the small one.
    static const DisplayLayout& largestDisplay();

private:
    static constexpr int MIN_INTERVAL = 5, MAX_INTERVAL = 999;

    std::string pictureDirectory() const;  // empty: the profile names a folder outside of the drive
    std::string profileFolder() const;
    std::string directory() const;
    std::string nextPicture();

    mutable Mutex m_mutex;  // guards the next three. No file is read under it
    std::string m_profileFolder;
    std::string m_directory;  // empty: there are no pictures
    size_t m_next = 0;        // the number of the next picture in the folder
    std::atomic<bool> m_fromUsb{false};
    std::atomic<bool> m_tooLarge{false};
    std::atomic<int> m_interval{MIN_INTERVAL};
};
