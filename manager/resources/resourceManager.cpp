#include "manager/resources/resourceManager.h"

#include "manager/resources/embeddedPictures.h"
#include "manager/resources/fileCache.h"

namespace Control {

CResourceManager& CResourceManager::getInstance() {
    static CResourceManager manager;
    return manager;
}

Resource CResourceManager::getResource(std::string_view name) {
    constexpr std::string_view picture = "res://";
    constexpr std::string_view file = "file://";
    static FileCache files;

    if (name.starts_with(picture))
        return {embeddedPicture(name.substr(picture.size())), nullptr};
    if (name.starts_with(file))
        return files.load(name.substr(file.size()));
    return {};
}

}  // namespace Control
