// Reads the file "usbprofile.xml" of a USB drive. It specifies the user who is logged in while the drive is plugged in,
// and the pictures that the screen saver then shows.
//
//     <usbprofile>
//       <usblogin> <set name="extension" value="201"/> <set name="password" value="1234"/> </usblogin>
//       <screensaver> <set name="directory" value="Pictures"/> <set name="timer" value="10"/> </screensaver>
//     </usbprofile>
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "manager/ras/registration/rasDelegates.h"

struct UsbProfile {
    bool hasLogin = false;  // the file has the element <usblogin>
    std::string extension;
    std::string password;        // plain text, or "ENC_" and the Base64 of a password that is encrypted for this drive
    std::string callServer;      // an IPv4 address; if empty, any server of the phone
    std::string pictureSeconds;  // how long each picture is shown, 5 to 999; any other value is treated as 5
    std::string pictureFolder;   // relative to the root of the drive; if empty, "Pictures"
};
std::optional<UsbProfile> parseUsbProfile(std::string_view text);  // std::nullopt if the document is invalid

// Returns the login with its password in plain text. Returns std::nullopt if the extension, password or call server is
// invalid, or if the password was encrypted for another drive.
std::optional<UsbLoginProfile> loginOf(const UsbProfile& profile, std::string serialNumber);
