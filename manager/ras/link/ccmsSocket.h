// A connection to the call server, plain TCP or TLS, on which both sides send whole messages.
//
// One task receives. Any task may send or shut the connection down. They share the object by a shared_ptr, and the
// object's end closes the socket.
#pragma once

#include <memory>
#include <variant>

#include "manager/ras/registration/signallingPlan.h"
#include "platform/h323/q931/tpkt.h"
#include "platform/network/stream.h"

// How the phone has lost a connection.
enum class DisconnectReason {
    closedInOrder,  // by the server, or by shutDown()
    reset,          // by the server
    broken,         // the network has failed, or the server does not answer
    badFrame,       // the server has sent something that cannot be read, so nothing after it can be trusted
    released,       // the server has ended the signalling channel by a message. receive() never returns this
};

class CCcmsSocket {
public:
    CCcmsSocket(std::unique_ptr<Stream> stream, TpktFormat format);

    bool isPlainTcp() const { return m_format == TpktFormat::Plain; }  // false: TLS
    size_t longestMessage() const;                                     // in octets; send() refuses longer ones

    // Waits up to two seconds for room to send. False: the message is too long; or sending has failed, which ends the
    // connection.
    bool send(TpktKind kind, OctetView message);
    // Waits without limit for a message or for the end of the connection.
    std::variant<TpktFrame, DisconnectReason> receive();
    void shutDown();  // ends it in both directions: receive() returns

    // How often TCP has repeated a message that the server does not acknowledge. None: it has acknowledged them all.
    std::optional<int> repeatsWithoutAcknowledgement() const;

    void SetTOS();  // gives the packets the priority that the settings have now
    void applyTCPKeepAlive(const LinkKeepAlive& keepAlive);  // how soon TCP is to notice that the server is gone

private:
    const std::unique_ptr<Stream> m_stream;
    const TpktFormat m_format;
    TpktReader m_reader;
    std::atomic<bool> m_sendingFailed{false};
};

// Connects, from another local port if the first port is taken. Empty: the server cannot be reached, or the calling
// task has been asked to end. When no port can be used, the phone restarts.
Descriptor connectToServer(const SignallingPlan& plan);
// Sets the packets' priority and greatest size, and has them sent at once. Only needed for a connection that the server
// has opened.
void setSignallingOptions(int socket);
