// A message-oriented connection to the call server over plain TCP or TLS.
//
// One task receives. Any task may send or shut down the connection. The tasks share the object through a shared_ptr;
// its destructor closes the socket.
#pragma once

#include <memory>
#include <variant>

#include "manager/ras/registration/connectionParameters.h"
#include "platform/h323/q931/tpkt.h"
#include "platform/network/stream.h"

enum class DisconnectReason {
    closedGracefully,  // by a FIN from the server, or by shutDown()
    reset,             // by an RST from the server
    broken,            // the network has failed, or the server does not respond
    badFrame,          // the server has sent a malformed frame, so the data after it cannot be parsed either
    released,          // the server has ended the signalling channel by a message; never returned by receive()
};

class CCcmsSocket {
public:
    CCcmsSocket(std::unique_ptr<Stream> stream, TpktFormat format);

    bool isPlainTcp() const { return m_format == TpktFormat::Plain; }  // false: TLS
    size_t maxMessageLength() const;                                   // in octets; send() refuses longer messages

    // Blocks for up to two seconds if the send buffer is full. Returns false if the message is too long, or if sending
    // has failed, which ends the connection.
    bool send(TpktKind kind, OctetView message);
    // Blocks until a message arrives or the connection ends.
    std::variant<TpktFrame, DisconnectReason> receive();
    void shutDown();  // in both directions, so receive() returns

    // Returns how often TCP has retransmitted the oldest unacknowledged data, or std::nullopt if all data are
    // acknowledged.
    std::optional<int> unacknowledgedRetransmits() const;

    void SetTOS();  // applies the packet priority from the settings
    void applyTCPKeepAlive(const LinkKeepAlive& keepAlive);

private:
    const std::unique_ptr<Stream> m_stream;
    const TpktFormat m_format;
    TpktReader m_reader;
    std::atomic<bool> m_sendingFailed{false};
};

// Connects, from another local port if the first one is in use. Returns an empty descriptor if the server cannot be
// reached or the calling task has been told to stop. If no local port is usable, restarts the phone.
Descriptor connectToServer(const ConnectionParameters& parameters);
// Sets the packet priority, TCP_MAXSEG and TCP_NODELAY. Only needed for a connection that the server has opened.
void setSignallingOptions(int socket);
