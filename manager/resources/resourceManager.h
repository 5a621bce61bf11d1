// Pictures and files by name: "res://5311/icon/icon_handset.jpg" is a picture held in the program, "file://" and an
// absolute path of the phone a file. All pictures are PNG or JPEG data, whatever their names end in.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

// The encoded bytes of one name. They stay valid as long as the value or a copy of it lives.
struct Resource {
    std::span<const uint8_t> bytes;
    std::shared_ptr<const void> owner;  // of a file's bytes

    explicit operator bool() const { return !bytes.empty(); }
};

namespace Control {

class CResourceManager {
public:
    static CResourceManager& getInstance();

    // False when nothing has that name. From any task.
    Resource getResource(std::string_view name);
};

}  // namespace Control

using Control::CResourceManager;
