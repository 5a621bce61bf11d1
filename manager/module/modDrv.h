// The serial line to the button modules. It transfers frames (wireFrame.h) in one direction at a time.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "platform/files/descriptor.h"

class CModDrv {
public:
    // Returns false if this model does not support modules, if the line is a console or disabled, or if it cannot be
    // opened.
    bool open();

    // Becomes readable when a module may want to send: then call receive(). Returns -1 if open() has failed.
    int descriptor() const;
    // Grants the line to a module that wants to send, and returns its frame. Returns std::nullopt if no module wants to
    // send, or if the frame has a wrong length. Blocks for about half a second at most.
    std::optional<std::vector<uint8_t>> receive();
    void send(const std::vector<uint8_t>& frame);  // blocks until the previous frame has been sent

private:
    std::vector<uint8_t> readFrame();

    Descriptor m_line;
};
