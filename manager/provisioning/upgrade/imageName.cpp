#include "manager/provisioning/upgrade/imageName.h"

#include <algorithm>

#include "core/product/modelType.h"
#include "core/text/characterClass.h"
#include "platform/console/console.h"

namespace {

constexpr std::string_view ENDING = ".bin";

// Returns the text after the marker, or an empty string if it is too short for a version and the file extension.
std::string_view textAfter(std::string_view marker, std::string_view name, size_t minLength) {
    const size_t at = name.find(marker);
    const std::string_view rest = at == std::string_view::npos ? "" : name.substr(at + marker.size());
    return rest.size() >= minLength + ENDING.size() ? rest : "";
}

// The name starts with "FW", any character, and H for H.323 or S for SIP.
std::string_view versionForKestrel(std::string_view name) {
    constexpr size_t SIGNALLING = 3, MIN_H323_LENGTH = 8, MIN_SIP_LENGTH = 9;
    if (!name.starts_with("FW") || name.size() <= SIGNALLING || (name[SIGNALLING] != 'H' && name[SIGNALLING] != 'S'))
        return {};
    return textAfter("2_K", name, name[SIGNALLING] == 'H' ? MIN_H323_LENGTH : MIN_SIP_LENGTH);
}

std::string_view versionForOthers(std::string_view name) {
    constexpr size_t MIN_LENGTH = 4;
    const std::string_view forH323 = textAfter("HQZMTT", name, MIN_LENGTH);
    return forH323.empty() ? textAfter("SQZMTT", name, MIN_LENGTH) : forH323;
}

bool isFileNameCharacter(char character) {
    return isAsciiAlnum(character) || std::string_view("=?-._").find(character) != std::string_view::npos;
}

}  // namespace

std::optional<std::string> versionFromImageName(const std::string& name) {
    const std::string_view version = kestrelPlatformFlag ? versionForKestrel(name) : versionForOthers(name);
    if (version.ends_with(ENDING) && std::ranges::all_of(name, isFileNameCharacter))
        return std::string(version.substr(0, version.size() - ENDING.size()));
    printLine("image name not valid for this phone: %s", name.c_str());
    return std::nullopt;
}
