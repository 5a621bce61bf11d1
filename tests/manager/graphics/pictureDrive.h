// A temporary phone root with a USB drive in it. Tests put pictures into both.
#pragma once

#include <QImage>
#include <filesystem>
#include <fstream>

#include "manager/graphics/panel/usbPictures.h"
#include "platform/files/phonePath.h"
#include "tests/manager/graphics/temporarySettings.h"

class PictureDrive {
public:
    PictureDrive() {
        usbDriveIsAttached.bind([] { return true; });
    }
    ~PictureDrive() {
        usbDriveIsAttached.bind(nullptr);
        CUsbPictures::getInstance()->driveRemoved();
    }

    static void addPicture(const std::string& path, int width, int height, QColor colour = Qt::red) {
        QImage picture(width, height, QImage::Format_RGB32);
        picture.fill(colour);
        picture.save(QString::fromStdString(place(path)), "jpeg");
    }

    // Does what the USB manager does when a drive is attached.
    static void attach(const std::string& profileFolder) {
        if (!profileFolder.empty())
            std::ofstream(place("/run/mnt/h323_usb/usbprofile.xml")) << "<usbprofile/>";
        CUsbPictures::getInstance()->setProfileFolder(profileFolder);
        CUsbPictures::getInstance()->readProfile();
    }

private:
    static std::filesystem::path place(const std::string& path) {
        const std::filesystem::path file = phonePath(path);
        std::filesystem::create_directories(file.parent_path());
        return file;
    }

    TemporarySettings m_settings;
};
