#include "manager/graphics/panel/usbPictures.h"

#include <gtest/gtest.h>

#include <fstream>
#include <set>

#include "platform/phonePath.h"
#include "tests/support/displayPicture.h"
#include "tests/support/temporaryRoot.h"

namespace fs = std::filesystem;

namespace {

class UsbPictures : public testing::Test {
protected:
    UsbPictures() { setPhoneRoot(root.path()); }
    ~UsbPictures() override { pictures.stickRemoved(); }

    void addPicture(const std::string& path, int width, int height) {
        const fs::path file = root.path() / path;
        fs::create_directories(file.parent_path());
        QImage picture(width, height, QImage::Format_RGB32);
        picture.fill(Qt::red);
        ASSERT_TRUE(picture.save(QString::fromStdString(file), "jpeg"));
    }
    void attach(const std::string& profileFolder) {
        const fs::path stick = root.path() / "run/mnt/h323_usb";
        fs::create_directories(stick);
        if (!profileFolder.empty())
            std::ofstream(stick / "usbprofile.xml") << "<profile/>";
        pictures.setProfileFolder(profileFolder);
        pictures.readProfile(true);
    }

    TemporaryRoot root;
    DisplayPicture display{MODELTYPE5341};
    CUsbPictures& pictures = *CUsbPictures::getInstance();
};

TEST_F(UsbPictures, AreShownInTurn) {
    addPicture("run/mnt/h323_usb/Pictures/a.jpg", 480, 272);
    addPicture("run/mnt/h323_usb/Pictures/b.JPG", 10, 10);
    attach("");
    ASSERT_TRUE(pictures.isOn());
    const std::string first = pictures.getPicturePath("");
    const std::string second = pictures.getPicturePath("");
    EXPECT_EQ((std::set{first, second}),
              (std::set<std::string>{"/run/mnt/h323_usb/Pictures/a.jpg", "/run/mnt/h323_usb/Pictures/b.JPG"}));
    EXPECT_EQ(pictures.getPicturePath(""), first);
    EXPECT_TRUE(pictures.isFromUsb());
    pictures.stickRemoved();
    EXPECT_FALSE(pictures.isOn());
    EXPECT_EQ(pictures.getPicturePath(""), "");
}

TEST_F(UsbPictures, TooLargeOnesGiveWayToTheDefaultPicture) {
    addPicture("run/mnt/h323_usb/Pictures/large.jpg", 481, 100);
    addPicture("VelorDir/customerdata/lang/logo.jpg", 100, 50);
    attach("");
    EXPECT_EQ(pictures.getPicturePath("logo.jpg"), "/VelorDir/customerdata/lang/logo.jpg");
    EXPECT_FALSE(pictures.isFromUsb());
}

TEST_F(UsbPictures, TheProfileNamesAFolderOfTheStickOnly) {
    addPicture("run/mnt/h323_usb/Pictures/a.jpg", 10, 10);
    addPicture("run/mnt/h323_usb/Party/2026/a.jpg", 10, 10);
    addPicture("run/mnt/secret/a.jpg", 10, 10);
    const struct {
        const char* folder;
        bool on;
    } cases[] = {
        {"/Party/2026", true}, {"\\Party\\2026", true},
        {"/Empty", false},  // "Pictures" is not tried then
        {"/../secret", false}, {"\\Party\\..\\..\\secret", false},
    };
    for (const auto& [folder, on] : cases) {
        attach(folder);
        EXPECT_EQ(pictures.isOn(), on) << folder;
    }
}

}  // namespace
