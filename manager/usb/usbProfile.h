// The file "usbprofile.xml" of a USB drive: who logs in while the drive is in the phone, and which pictures the screen
// saver shows.
//
//     <usbprofile>
//       <usblogin> <set name="extension" value="201"/> <set name="password" value="1234"/> </usblogin>
//       <screensaver> <set name="directory" value="Pictures"/> <set name="timer" value="10"/> </screensaver>
//     </usbprofile>
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "manager/ras/registration/rasQuestions.h"

struct UsbProfile {
    bool hasLogin = false;
    std::string extension;
    std::string password;    // plain, or enciphered for the one drive: "ENC_" and Base64
    std::string callServer;  // an IPv4 address; empty: the one in use
    std::string pictureSeconds;
    std::string pictureFolder;
};
std::optional<UsbProfile> parseUsbProfile(std::string_view text);  // none: the document is not valid

// None: these are no credentials, or they were written for another drive.
std::optional<UsbLoginProfile> loginOf(const UsbProfile& profile, std::string serialNumber);
