/*
 * Places pictures of chosen sizes in a file tree and checks which of them CUsbPictures hands out.
 * The files must exist before the drive is attached, as the tests ask for paths straight
 * afterwards. The object is a singleton shared by the tests, so what one of them sets can still be
 * there in the next.
 */
#include "manager/graphics/panel/usbPictures.h"

#include <gtest/gtest.h>

#include <set>

#include "tests/manager/graphics/pictureDrive.h"
#include "tests/support/displayPicture.h"

namespace {

class UsbPictures : public testing::Test, public PictureDrive {
protected:
    DisplayPicture display{MODELTYPE5341};
    CUsbPictures& pictures = *CUsbPictures::getInstance();
};

TEST_F(UsbPictures, AreShownInTurn) {
    addPicture("/run/mnt/h323_usb/Pictures/a.jpg", 480, 272);
    addPicture("/run/mnt/h323_usb/Pictures/b.JPG", 10, 10);
    attach("");
    ASSERT_TRUE(pictures.isOn());
    const std::string first = pictures.getPicturePath("");
    const std::string second = pictures.getPicturePath("");
    // The order of the two pictures is left open, so they are compared as a set. The third call
    // must come round to the first one again. The capitals in ".JPG" must not matter.
    EXPECT_EQ((std::set{first, second}),
              (std::set<std::string>{"/run/mnt/h323_usb/Pictures/a.jpg", "/run/mnt/h323_usb/Pictures/b.JPG"}));
    EXPECT_EQ(pictures.getPicturePath(""), first);
    EXPECT_TRUE(pictures.isFromUsb());
    pictures.driveRemoved();
    EXPECT_FALSE(pictures.isOn());
    EXPECT_EQ(pictures.getPicturePath(""), "");
}

TEST_F(UsbPictures, TooLargeOnesGiveWayToTheDefaultPicture) {
    // One pixel wider than the 480 accepted in the test above, while the height is far below 272,
    // so the width alone rules it out.
    addPicture("/run/mnt/h323_usb/Pictures/large.jpg", 481, 100);
    addPicture("/VelorDir/customerdata/lang/logo.jpg", 100, 50);
    attach("");
    EXPECT_EQ(pictures.getPicturePath("logo.jpg"), "/VelorDir/customerdata/lang/logo.jpg");
    EXPECT_FALSE(pictures.isFromUsb());
    EXPECT_TRUE(pictures.wasTooLarge());
}

TEST_F(UsbPictures, TheProfileNamesAFolderOfTheDriveOnly) {
    addPicture("/run/mnt/h323_usb/Pictures/a.jpg", 10, 10);
    addPicture("/run/mnt/h323_usb/Party/2026/a.jpg", 10, 10);
    addPicture("/run/mnt/secret/a.jpg", 10, 10);
    addPicture("/run/mnt/h323_usb2/Party/a.jpg", 10, 10);
    // The folder has 254 characters with its slash and the file name 251 + 4 = 255, the longest
    // name Linux allows. The whole path comes to 17 + 254 + 1 + 255 = 527 characters.
    const std::string longest = "/" + std::string(253, 'f');
    addPicture("/run/mnt/h323_usb" + longest + "/" + std::string(251, 'p') + ".jpg", 10, 10);
    // The forbidden folders do hold pictures, so "off" proves that the folder was refused and not
    // that it was empty. "2/Party" simply appended to the drive's path would give
    // "/run/mnt/h323_usb2/Party", and each ".." case leads to "/run/mnt/secret".
    const struct {
        std::string folder;
        bool on;
    } cases[] = {
        {"/Party/2026", true}, {"\\Party\\2026", true},
        {longest, true},       {"2/Party", false},  // not the folder next to the drive
        {"/Empty", false},                          // "Pictures" is not tried in this case
        {"/../secret", false}, {"\\Party\\..\\..\\secret", false},
    };
    for (const auto& [folder, on] : cases) {
        // Set anew for each case, so that an interval of 5 can come just from this attach and not
        // from the case before.
        pictures.setInterval(30);
        attach(folder);
        EXPECT_EQ(pictures.isOn(), on) << folder;
        EXPECT_EQ(pictures.interval(), on ? 30 : 5) << folder;
    }
}

}  // namespace
