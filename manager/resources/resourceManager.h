// Finds pictures by name. "res://5311/icon/icon_handset.jpg" is a picture embedded into the program. A name that begins
// with "file://", followed by an absolute path, is a file of the phone. A picture is PNG or JPEG data, regardless of
// the extension in its name.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

// The encoded bytes of a picture. They remain valid as long as this object or a copy of it exists.
struct Resource {
    std::span<const uint8_t> bytes;
    std::shared_ptr<const void> owner;  // keeps the bytes of a file in memory

    // false if there is no such picture, or it cannot be read.
    explicit operator bool() const { return !bytes.empty(); }
};

namespace Control {

class CResourceManager {
public:
    static CResourceManager& getInstance();

    // Thread-safe. To get the larger form of a picture for a large display, call decodeNamedPicture (pictureDecoder.h).
    Resource getResource(std::string_view name);
};

}  // namespace Control

using Control::CResourceManager;
