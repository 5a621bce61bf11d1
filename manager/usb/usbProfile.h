// Reads the file "usbprofile.xml" of a USB drive. It names the user who is logged in while the drive is in the phone,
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
    std::string password;        // plain, or "ENC_" and the Base64 of a password that is enciphered for this drive
    std::string callServer;      // an IPv4 address; empty: any server of the phone
    std::string pictureSeconds;  // how long each picture is shown, 5 to 999; anything else: 5
    std::string pictureFolder;   // from the root of the drive; empty: "Pictures"
};
std::optional<UsbProfile> parseUsbProfile(std::string_view text);  // none: the document is not valid

// The login with its password in the clear. None: extension, password or call server is invalid, or the password was
// enciphered for another drive.
std::optional<UsbLoginProfile> loginOf(const UsbProfile& profile, std::string serialNumber);
