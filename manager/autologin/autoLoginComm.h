// The TLS connection to the sign-on program of the computer behind the phone, line by line.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/network/tlsStream.h"

class AutoLoginComm {
public:
    static constexpr uint16_t PORT = 18414;

    // Takes a connection that waits at the listener. Null when there is none, or its handshake fails or takes too long.
    static std::unique_ptr<AutoLoginComm> accept(int listener);
    explicit AutoLoginComm(Descriptor connected);

    int descriptor() const { return m_stream.descriptor(); }

    // Neither waits for the computer to speak. After an end, a failure or a line that is too long it is closed.
    std::optional<std::string> nextLine();
    void send(const std::string& line);
    bool isClosed() const { return m_closed; }

private:
    TlsStream m_stream;
    std::string m_received;
    bool m_closed = false;
};
