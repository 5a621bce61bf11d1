/*
 * Chooses the JPEG pictures on a USB drive in turn, and falls back to a default picture if there
 * is none to show. setProfileFolder() only stores a folder and turns the pictures off;
 * readProfile() must follow, to settle the directory and turn them on if it has pictures.
 * getPicturePath() then takes the next one and checks its size. m_mutex protects the folder, the
 * directory and the position in the sequence, and is not held while the drive is read.
 */
#include "manager/graphics/panel/usbPictures.h"

#include <QImageReader>
#include <algorithm>
#include <filesystem>
#include <mutex>
#include <vector>

#include "core/process/fileStore.h"
#include "core/product/modelType.h"
#include "platform/files/phonePath.h"

namespace fs = std::filesystem;

namespace {

const std::string DRIVE = "/run/mnt/h323_usb";

bool isPictureName(const std::string& name) {
    const auto endings = {".jpg", ".JPG", ".jpeg", ".JPEG"};
    return std::any_of(endings.begin(), endings.end(),
                       [&](const char* ending) { return name.find(ending) != name.npos; });
}

// Returns the paths of the pictures in a directory, in the order of the file system.
std::vector<std::string> picturesIn(const std::string& directory) {
    if (directory.empty())
        return {};
    std::vector<std::string> found;
    std::error_code error;
    // With an error code instead of exceptions, a drive that is removed during the loop just ends
    // it, and the pictures found so far are returned.
    for (fs::directory_iterator entry(phonePath(directory), error), end; !error && entry != end;
         entry.increment(error)) {
        const std::string name = entry->path().filename();
        if (isPictureName(name))
            found.push_back(directory + "/" + name);
    }
    return found;
}

bool existsOnDrive(const std::string& name) {
    std::error_code ignored;
    return fs::exists(phonePath(DRIVE + "/" + name), ignored);
}

// Returns the path of a folder that is named by a file on the USB drive. Empty if it would be outside the drive.
std::string folderOnDrive(std::string folder) {
    // Comes before the check, since only "/" separates the parts of a path here: "a\..\b" must be
    // seen as three parts. A name such as "a..b" is a single part and is accepted.
    std::replace(folder.begin(), folder.end(), '\\', '/');
    const fs::path path = folder;
    if (std::find(path.begin(), path.end(), "..") != path.end())
        return {};
    return DRIVE + (folder.starts_with('/') ? "" : "/") + folder;
}

}  // namespace

CUsbPictures* CUsbPictures::getInstance() {
    static CUsbPictures pictures;
    return &pictures;
}

void CUsbPictures::setProfileFolder(const std::string& folder) {
    std::lock_guard lock(m_mutex);
    m_profileFolder = folder;
    m_directory.clear();
}

void CUsbPictures::setInterval(int seconds) {
    // A value above the maximum also becomes the minimum, not the maximum.
    m_interval = seconds >= MIN_INTERVAL && seconds <= MAX_INTERVAL ? seconds : MIN_INTERVAL;
}

// Returns the folder that the profile on the drive names, even if it has no pictures, or the default without a profile.
std::string CUsbPictures::pictureDirectory() const {
    const std::string folder = profileFolder();
    // If folderOnDrive() refuses the folder, the result is empty, and readProfile() turns the
    // pictures off instead of using the default folder.
    return !folder.empty() && existsOnDrive("usbprofile.xml") ? folderOnDrive(folder) : DRIVE + "/Pictures";
}

void CUsbPictures::readProfile() {
    const std::string directory = usbDriveIsAttached() ? pictureDirectory() : std::string();
    const bool on = !picturesIn(directory).empty();
    if (!on)
        setInterval(MIN_INTERVAL);
    // Locked only now, because pictureDirectory() takes the same mutex through profileFolder().
    std::lock_guard lock(m_mutex);
    m_directory = on ? directory : std::string();
    m_next = 0;
}

std::string CUsbPictures::profileFolder() const {
    std::lock_guard lock(m_mutex);
    return m_profileFolder;
}

void CUsbPictures::driveRemoved() {
    setProfileFolder({});
    setInterval(MIN_INTERVAL);
}

bool CUsbPictures::isOn() const {
    return !directory().empty();
}

std::string CUsbPictures::directory() const {
    std::lock_guard lock(m_mutex);
    return m_directory;
}

std::string CUsbPictures::nextPicture() {
    const std::vector<std::string> pictures = picturesIn(directory());
    if (pictures.empty())
        return {};
    std::lock_guard lock(m_mutex);
    // The directory is listed anew at each call and may have shrunk. With three pictures, m_next
    // at 3 or more starts again at 0 and then becomes 1.
    const size_t chosen = m_next < pictures.size() ? m_next : 0;
    m_next = chosen + 1;
    return pictures[chosen];
}

std::string CUsbPictures::getPicturePath(const std::string& defaultName) {
    // Advances even if the picture is then rejected, so the next call tries another one. A file
    // that cannot be read as a picture sets neither m_fromUsb nor m_tooLarge.
    const std::string picture = nextPicture();
    int width = 0, height = 0;
    const bool isPicture = !picture.empty() && getJpegSize(picture, &width, &height);
    const bool shown = isPicture && isSizeAllowed(height, width);
    m_fromUsb = shown;
    m_tooLarge = isPicture && !shown;
    if (shown)
        return picture;
    return defaultName.empty() ? std::string() : jpeggetFilePath(defaultName);
}

bool CUsbPictures::getJpegSize(const std::string& path, int* width, int* height) {
    const QSize size = QImageReader(QString::fromStdString(phonePath(path)), "jpeg").size();
    if (!size.isValid())
        return false;
    *width = size.width();
    *height = size.height();
    return true;
}

// Pictures for the smallest display may have the size of the medium one, since the screen saver scales them down.
const DisplayLayout& CUsbPictures::largestDisplay() {
    const bool small = ordinaryLayout().kind == DisplayLayout::small;
    return displayLayout(small ? MODELTYPE5311 : int{eModelType}, ScreenStyle::ordinary);
}

bool CUsbPictures::isSizeAllowed(int height, int width) {
    const DisplayLayout& largest = largestDisplay();
    // Each side is compared on its own, without rotation: a display of 320 by 240 accepts 320 by
    // 240, but not 240 by 320.
    return width > 0 && height > 0 && width <= largest.width && height <= largest.height;
}
