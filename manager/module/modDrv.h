// The serial line to the button modules. It carries whole frames, in one direction at a time.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "platform/files/descriptor.h"

class CModDrv {
public:
    bool open();  // false: this phone has no such line, or developers use it for their console, or it cannot be opened

    // Becomes readable when a module may want to send. Then call receive(). -1: open() has failed.
    int descriptor() const;
    // Gives the line to a module that wants to send, and answers its frame. None: no module wants to send, or the frame
    // is cut short. This takes half a second at most.
    std::optional<std::vector<uint8_t>> receive();
    void send(const std::vector<uint8_t>& frame);

private:
    std::vector<uint8_t> listen();

    Descriptor m_line;
};
