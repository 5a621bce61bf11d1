// A connection to the call server, in the clear or under TLS, that carries whole messages.
//
// One task receives; any may send or shut it down. They share its ownership, so the socket is closed when the last of
// them has let go.
#pragma once

#include <memory>
#include <variant>

#include "manager/ras/registration/signallingPlan.h"
#include "platform/h323/q931/tpkt.h"
#include "platform/network/stream.h"

enum class LinkLoss {
    closedInOrder,
    reset,
    broken,    // the network has failed, or the server is silent
    badFrame,  // nothing behind it can be trusted
    released,  // by a message of the server
};

class CCcmsSocket {
public:
    CCcmsSocket(std::unique_ptr<Stream> stream, TpktFormat format);

    bool isPlainTcp() const { return m_format == TpktFormat::Plain; }
    size_t longestMessage() const;  // that is sent

    // A server that takes nothing for two seconds loses its connection.
    bool send(TpktKind kind, OctetView message);
    std::variant<TpktFrame, LinkLoss> receive();
    void shutDown();

    // How often TCP has repeated a message that the server does not acknowledge. None: it has acknowledged them all.
    std::optional<int> repeatsWithoutAcknowledgement() const;

    void SetTOS();
    void applyTCPKeepAlive(const LinkKeepAlive& keepAlive);

private:
    const std::unique_ptr<Stream> m_stream;
    const TpktFormat m_format;
    TpktReader m_reader;
    std::atomic<bool> m_sendingFailed{false};
};

// Both give the socket the options of signalling.
Descriptor connectToServer(const SignallingPlan& plan);  // empty on failure, which is logged
void setSignallingOptions(int socket);
