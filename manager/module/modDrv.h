// The serial line to the button modules. It carries whole frames (wireFrame.h), in one direction at a time.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "platform/files/descriptor.h"

class CModDrv {
public:
    // False: this model takes no modules, the line is a console or switched off, or it cannot be opened.
    bool open();

    // Becomes readable when a module may want to send. Then call receive(). -1: open() has failed.
    int descriptor() const;
    // Gives the line to a module that wants to send, and returns its frame. None: no module wants to send, or the frame
    // has a wrong length. This takes about half a second at most.
    std::optional<std::vector<uint8_t>> receive();
    void send(const std::vector<uint8_t>& frame);  // first waits until the previous frame has left the phone

private:
    std::vector<uint8_t> listen();

    Descriptor m_line;
};
