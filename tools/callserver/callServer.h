// The whole server: its ports, its connections and its commands.
#pragma once

#include "tools/callserver/gatekeeper.h"

class CallServer : private Link::Listener {
public:
    explicit CallServer(const SocketAddress& address);

    bool hasItsPorts() const { return m_ras && m_plain && m_secure; }
    void execute(const std::string& line);  // a command as in README.md; throws BadCommand if it cannot be carried out

private:
    void readRas();
    void accept(const Descriptor& listener, bool tls);
    void connect(const std::u16string& identifier, int attemptsLeft);
    void adopt(Descriptor socket, const SocketAddress& peer, bool tls, Endpoint* endpoint);  // null: not known yet
    void received(Link& link, const TpktFrame& frame) override;
    void closed(Link& link) override;
    Endpoint* ownerOf(const Link& link);

    Endpoint& named(Words& words);  // the phone whose name is the next word
    // Each carries out a command.
    void sendFrame(Words& words);
    void sendRaw(Words& words);
    void sendNsd(Words& words);
    void planNextAnswer(Words& words);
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
    // Connections that are being opened to phones, by the identifier of the phone's registration.
    std::map<std::u16string, Subscription> m_connecting;
    std::map<const Link*, int> m_unproven;  // connections to phones on which nothing has come yet: the attempts left

    Exchange m_exchange;
    Gatekeeper m_gatekeeper;
};
