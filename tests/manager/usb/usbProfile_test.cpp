#include "manager/usb/usbProfile.h"

#include <gtest/gtest.h>

#include "tests/support/fuzz.h"

namespace {

const std::string SERIAL = "0123456789ab";

std::string profileOf(const std::string& password, const std::string& rest = "") {
    return "<usbprofile><usblogin><set name='extension' value='201'/><set name='password' value='" + password + "'/>" +
           rest + "</usblogin></usbprofile>";
}

std::string passwordIn(const std::string& text, const std::string& serial = SERIAL) {
    const auto profile = parseUsbProfile(text);
    const auto login = profile ? loginOf(*profile, serial) : std::nullopt;
    return login ? login->password : "refused";
}

// The encrypted passwords were created with the openssl command.
TEST(UsbProfile, OpensOnlyWithThePasswordOfItsOwnDrive) {
    EXPECT_EQ(passwordIn(profileOf("1234")), "1234");
    EXPECT_EQ(passwordIn(profileOf("12345678901234567")), "1234567890123");
    EXPECT_EQ(passwordIn(profileOf("ENC_E3V2xwPGTfBTKsVjRPAT4w==")), "1234");
    EXPECT_EQ(passwordIn(profileOf("ENC_zPYGIywyVDQonvYUk2mKag==")), "1234567890123");
    EXPECT_EQ(passwordIn(profileOf("ENC_2To7Ow+iGnLYqTubfsPbnA==")), "refused");
    EXPECT_EQ(passwordIn(profileOf("ENC_E3V2xwPGTfBTKsVjRPAT4w=="), "another"), "refused");
    EXPECT_EQ(passwordIn(profileOf("ENC_AAAA")), "refused");
    EXPECT_EQ(passwordIn(profileOf("")), "refused");
    EXPECT_FALSE(loginOf({.hasLogin = true, .extension = "2O1", .password = "1234"}, SERIAL)) << "no server takes it";
}

TEST(UsbProfile, NamesItsServerByAnAddress) {
    const auto serverIn = [](const std::string& text) {
        const auto login =
            loginOf(*parseUsbProfile(profileOf("1", "<set name='callserver' value='" + text + "'/>")), "");
        return login ? std::to_string(login->server) : "refused";
    };
    EXPECT_EQ(serverIn(""), "0");
    EXPECT_EQ(serverIn("10.1.2.3"), std::to_string(0x0a010203));
    EXPECT_EQ(serverIn("10.1.2.300"), "refused");
    EXPECT_EQ(serverIn("server"), "refused");
}

TEST(UsbProfile, MustBeADocumentOfItsKind) {
    const auto profile = parseUsbProfile(
        "<?xml version='1.0'?><usbprofile><other><more/></other><screensaver><set name='timer' value='10'/>"
        "<set name='directory' value='Trip'/><set name='unknown' value='1'/></screensaver></usbprofile>");
    ASSERT_TRUE(profile);
    EXPECT_FALSE(profile->hasLogin);
    EXPECT_EQ(profile->pictureSeconds + profile->pictureFolder, "10Trip");
    for (const char* text :
         {"", "no XML", "<usbprofile>", "<a><usbprofile/></a>", "<usblogin/>",
          "<usbprofile><set name='extension' value='1'/></usbprofile>", "<usbprofile><a><usblogin/></a></usbprofile>",
          "<!DOCTYPE a [<!ENTITY b 'c'>]><usbprofile/>"})
        EXPECT_FALSE(parseUsbProfile(text)) << text;
}

TEST(Fuzz, UsbProfiles) {
    fuzz({profileOf("ENC_E3V2xwPGTfBTKsVjRPAT4w==", "<set name='callserver' value='10.1.1.1'/>"), profileOf("1234")},
         2000, [](std::string_view text) {
             if (const auto profile = parseUsbProfile(text))
                 loginOf(*profile, SERIAL);
         });
}

}  // namespace
