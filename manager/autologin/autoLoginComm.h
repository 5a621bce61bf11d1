// The TLS connection to the sign-on program of the computer behind the phone, line by line.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/network/tlsStream.h"

class AutoLoginComm {
public:
    static constexpr uint16_t PORT = 18414;  // of the phone

    // Takes a connection that waits at the listening socket, and waits up to ten seconds for the TLS handshake. Null
    // when there is no connection or TLS fails.
    static std::unique_ptr<AutoLoginComm> accept(int listener);
    explicit AutoLoginComm(Descriptor connected);  // for accept(), which then does the handshake

    int descriptor() const { return m_stream.descriptor(); }

    std::optional<std::string> nextLine();  // none when no whole line has come: it does not wait
    void send(const std::string& line);     // `line` has its line end already. Waits up to two seconds
    // True: nextLine() has found that the connection has ended or brings too long a line, or send() has failed. Then
    // delete this object, which closes the phone's end.
    bool hasEnded() const { return m_hasEnded; }

private:
    TlsStream m_stream;
    std::string m_received;  // the beginning of the next line
    bool m_hasEnded = false;
};
