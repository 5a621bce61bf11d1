// The call server: owns the ports and the connections, and executes the commands.
#pragma once

#include "tools/callserver/gatekeeper.h"

class CallServer : private Link::Listener {
public:
    explicit CallServer(const SocketAddress& address);

    bool hasItsPorts() const { return m_ras && m_plain && m_secure; }
    void execute(const std::string& line);  // executes a command of README.md. Throws BadCommand if that fails

private:
    void readRas();
    void accept(const Descriptor& listener, bool tls);
    void connect(const std::u16string& identifier, int attemptsLeft);
    // `endpoint` is nullptr if it is not known yet which phone has the connection.
    void addLink(Descriptor socket, const SocketAddress& peer, bool tls, Endpoint* endpoint);
    void received(Link& link, const TpktFrame& frame) override;
    void closed(Link& link) override;
    Endpoint* ownerOf(const Link& link);

    // Returns the phone whose name is the next word. Throws BadCommand if it is not registered.
    Endpoint& registeredPhone(Words& words);
    // The commands.
    void sendFrame(Words& words);
    void sendRaw(Words& words);
    void sendNsd(Words& words);
    void planNextResponse(Words& words);
    void unregister(Words& words);
    void silence(Words& words);
    void closeChannel(Words& words);
    void openChannel(Words& words);
    void ring(Words& words);
    void ping(Words& words);
    void trace(Words& words);

    const SocketAddress m_address;
    Configuration m_configuration;
    TlsContext m_tls;
    bool m_responds = true;

    const Descriptor m_ras, m_plain, m_secure;
    const std::array<Subscription, 3> m_listening;
    std::list<std::shared_ptr<Link>> m_links;
    // Pending connection attempts to phones, and the timers of retries. The key is the identifier of the registration.
    std::map<std::u16string, Subscription> m_connecting;
    // Connections to phones on which nothing has been received yet, with the number of retries left.
    std::map<const Link*, int> m_unconfirmed;

    Exchange m_exchange;
    Gatekeeper m_gatekeeper;
};
