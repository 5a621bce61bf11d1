// The pictures on an attached USB stick, one after the other.
#pragma once

#include <atomic>
#include <string>

#include "manager/graphics/display/displayLayout.h"
#include "platform/questions/question.h"
#include "platform/tasks/mutex.h"

inline Question<bool()> usbStickIsAttached{"CUSBMgr::IsAttached", false};

class CUsbPictures {
public:
    static CUsbPictures* getInstance();

    // From the USB manager: what the profile of a stick says, and that the stick has gone.
    void setProfileFolder(const std::string& folder);
    void setInterval(int seconds);  // 5 to 999; anything else becomes 5
    void stickRemoved();

    void readProfile();  // looks whether a stick offers pictures
    bool isOn() const;
    int interval() const { return m_interval; }  // seconds between two pictures of the screen saver
    // The next picture to show; else the default picture, or empty when that cannot be read.
    std::string getPicturePath(const std::string& defaultName);
    bool isFromUsb() const { return m_fromUsb; }     // of the last answer
    bool wasTooLarge() const { return m_tooLarge; }  // which is the default picture for that reason
    void clearFromUsb() { m_fromUsb = m_tooLarge = false; }

    static bool getJpegSize(const std::string& path, int* width, int* height);
    static bool isSizeAllowed(int height, int width);
    static const DisplayLayout& largestDisplay();  // which a picture must fit

private:
    static constexpr int SHORTEST_INTERVAL = 5, LONGEST_INTERVAL = 999;

    std::string pictureDirectory() const;  // empty when the stick may not have one
    std::string profileFolder() const;
    std::string directory() const;
    std::string nextPicture();

    mutable Mutex m_mutex;  // the USB manager and the screen saver are tasks of their own; no file is read under it
    std::string m_profileFolder;
    std::string m_directory;  // empty while USB pictures are off
    size_t m_next = 0;
    std::atomic<bool> m_fromUsb{false};
    std::atomic<bool> m_tooLarge{false};
    std::atomic<int> m_interval{SHORTEST_INTERVAL};
};
