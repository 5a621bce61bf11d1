#include "manager/graphics/panel/usbPictures.h"

#include <QImageReader>
#include <algorithm>
#include <filesystem>
#include <mutex>
#include <vector>

#include "core/modelType.h"
#include "core/process/fileStore.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/panel/screenSaver.h"
#include "platform/phonePath.h"

namespace fs = std::filesystem;

namespace {

const std::string STICK = "/run/mnt/h323_usb";
constexpr int USUAL_INTERVAL = 5;

bool isPictureName(const std::string& name) {
    const auto endings = {".jpg", ".JPG", ".jpeg", ".JPEG"};
    return std::any_of(endings.begin(), endings.end(),
                       [&](const char* ending) { return name.find(ending) != name.npos; });
}

// In the order of the file system.
std::vector<std::string> picturesIn(const std::string& directory) {
    std::vector<std::string> found;
    std::error_code error;
    for (fs::directory_iterator entry(phonePath(directory), error), end; !error && entry != end;
         entry.increment(error)) {
        const std::string name = entry->path().filename();
        if (isPictureName(name))
            found.push_back(directory + "/" + name);
    }
    return found;
}

bool existsOnStick(const std::string& name) {
    std::error_code ignored;
    return fs::exists(phonePath(STICK + "/" + name), ignored);
}

// Empty when the folder would lead away from the stick. The text comes from the stick itself.
std::string folderOnStick(std::string folder) {
    std::replace(folder.begin(), folder.end(), '\\', '/');
    const fs::path path = folder;
    if (std::find(path.begin(), path.end(), "..") != path.end())
        return {};
    return STICK + (folder.starts_with('/') ? "" : "/") + folder;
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

// A profile that names a folder without pictures turns them off, whatever else lies on the stick.
void CUsbPictures::readProfile(bool attached) {
    std::string directory;
    if (attached) {
        const std::string folder = profileFolder();
        const bool profile = !folder.empty() && existsOnStick("usbprofile.xml");
        directory = profile ? folderOnStick(folder) : STICK + "/Pictures";
        if (directory.empty() || picturesIn(directory).empty())
            directory.clear();
    }
    if (directory.empty())
        CScreenSaver::setInterval(USUAL_INTERVAL);
    std::lock_guard lock(m_mutex);
    m_directory = directory;
    m_next = 0;
}

std::string CUsbPictures::profileFolder() const {
    std::lock_guard lock(m_mutex);
    return m_profileFolder;
}

void CUsbPictures::stickRemoved() {
    setProfileFolder({});
    CScreenSaver::setInterval(USUAL_INTERVAL);
}

bool CUsbPictures::isOn() const {
    return !directory().empty();
}

std::string CUsbPictures::directory() const {
    std::lock_guard lock(m_mutex);
    return m_directory;
}

std::string CUsbPictures::nextPicture() {
    const std::string place = directory();
    const std::vector<std::string> pictures = place.empty() ? std::vector<std::string>() : picturesIn(place);
    if (pictures.empty())
        return {};
    std::lock_guard lock(m_mutex);
    const size_t chosen = m_next < pictures.size() ? m_next : 0;
    m_next = chosen + 1;
    return pictures[chosen];
}

std::string CUsbPictures::getPicturePath(const std::string& defaultName) {
    const std::string picture = nextPicture();
    int width = 0, height = 0;
    const bool shown = !picture.empty() && getJpegSize(picture, &width, &height) && isSizeAllowed(width, height);
    {
        std::lock_guard lock(m_mutex);
        m_fromUsb = shown;
    }
    if (shown)
        return picture;
    return defaultName.empty() ? std::string() : jpeggetFilePath(defaultName);
}

bool CUsbPictures::isFromUsb() const {
    std::lock_guard lock(m_mutex);
    return m_fromUsb;
}

void CUsbPictures::clearFromUsb() {
    std::lock_guard lock(m_mutex);
    m_fromUsb = false;
}

bool CUsbPictures::getJpegSize(const std::string& path, int* width, int* height) {
    const QSize size = QImageReader(QString::fromStdString(phonePath(path)), "jpeg").size();
    if (!size.isValid())
        return false;
    *width = size.width();
    *height = size.height();
    return true;
}

bool CUsbPictures::isSizeAllowed(int width, int height) {
    const DisplayLayout& layout = displayLayout(eModelType, ScreenStyle::ordinary);
    // Larger ones than the smallest display are scaled to fit it.
    const bool small = layout.kind == DisplayLayout::small;
    return width > 0 && height > 0 && width <= (small ? 320 : layout.width) && height <= (small ? 240 : layout.height);
}
