// A registered phone and its signalling channel, a single Q.931 call that carries keys, lamps and the media addresses.
#pragma once

#include "platform/h323/q931/q931Message.h"
#include "tools/callserver/eventLoop.h"
#include "tools/callserver/exchange.h"
#include "tools/callserver/link.h"
#include "tools/callserver/logicalChannels.h"

// The result of discovery and registration.
struct Registration {
    std::u16string identifier;  // the endpoint identifier, assigned by the server
    SocketAddress rasAddress;
    std::optional<std::array<uint8_t, 6>> macAddress;
    std::shared_ptr<KeySession> session;  // nullptr without a key exchange
    bool overTls = false;
    ChannelOpener opener = ChannelOpener::Phone;  // who opens the signalling connection
    Clock::time_point expires;                    // unless the phone sends a keep-alive before
};

// The name of a phone in the server's output and commands: the extension, or "unnamed" without a user.
std::string phoneName(const std::string& extension);

class Endpoint : public Terminal {
public:
    Endpoint(Exchange& exchange, const User& user)
        : m_exchange(exchange), m_station(exchange.addStation(user, *this)) {}
    ~Endpoint() override;

    const User& user() const { return m_station.user; }
    std::string name() const { return phoneName(user().extension); }
    void changeUser(const User& user) { m_station.user = user; }  // does not notify the phone
    bool hasCall() const;                                         // including one that is being dialled or is ringing

    const Registration& registration() const { return m_registration; }
    // Call after each login, not only the first. Calls continue, but the signalling channel must be set up again.
    void handleRegistration(Registration registration);
    void renewUntil(Clock::time_point time) { m_registration.expires = time; }

    const std::shared_ptr<Link>& link() const { return m_link; }
    void attach(std::shared_ptr<Link> link);  // nullptr if the phone has no connection
    // Logs a Q.931 message from the phone, and handles it if `responds` is true.
    void receive(const Octets& encoded, bool responds);

    bool hasChannel() const override { return m_link && m_callReference; }
    void send(const Stimuli& stimuli) override;
    void setMedia(const std::optional<MediaPath>& path) override;

    void sendNsd(const Octets& encoded);  // sends an encoded non-standard message
    void sendReleaseComplete();           // ends the signalling channel

private:
    bool isAuthentic(const Q931Message& message, const Octets& encoded) const;
    void handleSetup(const Q931Message& message, const h225::Setup_UUIE& setup, bool responds);
    void handleControl(const h225::NonStandardParameter& control, bool responds);
    void handleFrame(const Octets& frame, bool responds);
    void sendControl(const asn1::ObjectIdentifier& identifier, const Octets& data);
    void sendMessage(Q931Type type, h225::H323_UU_PDU content);
    h225::FastStart channelsFor(const std::optional<MediaPath>& path) const;

    Exchange& m_exchange;
    Station& m_station;
    Registration m_registration;
    std::shared_ptr<Link> m_link;
    std::optional<uint16_t> m_callReference;
    std::optional<h225::CallIdentifier> m_callIdentifier;
    PhoneOffers m_offers;
};
