// The line of the button modules: whole frames in either direction, and never both at a time.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "platform/files/descriptor.h"

class CModDrv {
public:
    bool open();  // false when this phone has no such line, or uses it otherwise

    // Readable when a module may have something to say.
    int descriptor() const;
    // What a module wants to say, if there is one that does and its frame is whole. Takes 10 ms or more.
    std::optional<std::vector<uint8_t>> receive();
    void send(const std::vector<uint8_t>& frame);

private:
    std::vector<uint8_t> listen();

    Descriptor m_line;
};
