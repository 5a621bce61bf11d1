// Finds pictures by name. "res://5311/icon/icon_handset.jpg" is a picture that is part of the program. A name that
// begins with "file://", followed by an absolute path, means a file of the phone. A picture is PNG or JPEG data,
// whatever its name ends in.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

// The encoded bytes of a picture. They stay valid as long as this object or a copy of it exists.
struct Resource {
    std::span<const uint8_t> bytes;
    std::shared_ptr<const void> owner;  // keeps the bytes of a file in memory

    explicit operator bool() const { return !bytes.empty(); }  // false: no such picture, or it cannot be read
};

namespace Control {

class CResourceManager {
public:
    static CResourceManager& getInstance();

    // Any task may call. Only decodeNamedPicture (pictureDecoder.h) finds the larger form for a large display.
    Resource getResource(std::string_view name);
};

}  // namespace Control

using Control::CResourceManager;
