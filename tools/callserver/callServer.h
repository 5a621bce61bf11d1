// The whole server: its ports and connections, and the commands of its file and its door.
#pragma once

#include "tools/callserver/gatekeeper.h"

class CallServer : private Link::Listener {
public:
    explicit CallServer(const SocketAddress& address);

    bool hasItsPorts() const { return m_ras && m_plain && m_secure; }
    void obey(const std::string& line);  // throws BadCommand

private:
    void readRas();
    void accept(const Descriptor& listener, bool tls);
    void connect(const std::u16string& endpoint, int attemptsLeft);
    void adopt(Descriptor socket, const SocketAddress& peer, bool tls, Endpoint* endpoint);
    void received(Link& link, const TpktFrame& frame) override;
    void closed(Link& link) override;
    Endpoint* ownerOf(const Link& link);

    Endpoint& named(Words& words);
    void sendFrame(Words& words);
    void sendRaw(Words& words);
    void sendNsd(Words& words);
    void planDetour(Words& words);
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
    bool m_answers = true;

    const Descriptor m_ras, m_plain, m_secure;
    const std::array<Subscription, 3> m_listening;
    std::list<std::shared_ptr<Link>> m_links;
    std::map<std::u16string, Subscription> m_connecting;  // by endpoint
    std::map<const Link*, int> m_unproven;                // opened by the server, and silent so far: attempts left

    Exchange m_exchange;
    Gatekeeper m_gatekeeper;
};
