// The TLS connection to the sign-on program on the computer that is plugged into the phone. It transfers lines of text.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/network/tlsStream.h"

class AutoLoginComm {
public:
    static constexpr uint16_t PORT = 18414;  // on the phone

    // Accepts a connection, and blocks up to ten seconds for the TLS handshake. Returns nullptr if there is no
    // connection or the handshake fails.
    static std::unique_ptr<AutoLoginComm> accept(int listener);
    explicit AutoLoginComm(Descriptor connected);  // for accept(), which then does the handshake

    int descriptor() const { return m_stream.descriptor(); }

    std::optional<std::string> nextLine();  // std::nullopt if no complete line has arrived; does not block
    void send(const std::string& line);     // `line` includes its line break; blocks up to two seconds
    // Returns true if the peer has closed the connection or sent a line that is too long, or if send() has failed. Then
    // delete this object, which closes the connection.
    bool hasEnded() const { return m_hasEnded; }

private:
    TlsStream m_stream;
    std::string m_received;  // the start of the next line
    bool m_hasEnded = false;
};
