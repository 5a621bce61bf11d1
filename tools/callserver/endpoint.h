// A registered phone, and the signalling channel to it: one Q.931 call for its keys, lamps and speech.
#pragma once

#include "platform/h323/q931/q931Message.h"
#include "tools/callserver/eventLoop.h"
#include "tools/callserver/exchange.h"
#include "tools/callserver/link.h"
#include "tools/callserver/logicalChannels.h"

// What phone and server have agreed on by discovery and registration.
struct Registration {
    std::u16string identifier;  // the server's name for this registration
    SocketAddress rasAddress;
    std::optional<std::array<uint8_t, 6>> macAddress;
    std::shared_ptr<KeySession> session;  // null without a key exchange
    bool overTls = false;
    ChannelOpener opener = ChannelOpener::Phone;  // who opens the signalling connection
    Clock::time_point runsOut;                    // without a keep-alive until then, the phone counts as gone
};

// The name of a phone in the server's output and commands: the extension, or "unnamed" without a user.
std::string phoneName(const std::string& extension);

class Endpoint : public Terminal {
public:
    Endpoint(Exchange& exchange, const User& user) : m_exchange(exchange), m_station(exchange.admit(user, *this)) {}
    ~Endpoint() override;

    const User& user() const { return m_station.user; }
    std::string name() const { return phoneName(user().extension); }
    void changeUser(const User& user) { m_station.user = user; }  // does not tell the phone
    bool hasCall() const;                                         // also while the user dials, or the phone rings

    const Registration& registration() const { return m_registration; }
    // Takes the outcome of a login, the first or a later one. Calls go on; the phone begins the channel anew with a
    // Setup message.
    void handleRegistration(Registration registration);
    void renewUntil(Clock::time_point time) { m_registration.runsOut = time; }

    const std::shared_ptr<Link>& link() const { return m_link; }
    void attach(std::shared_ptr<Link> link);  // null: the phone has no connection now
    // Prints a Q.931 message from the phone, and obeys it if `answers` is true.
    void receive(const Octets& encoded, bool answers);

    bool listens() const override { return m_link && m_callReference; }  // there is a signalling channel
    void send(const Stimuli& stimuli) override;
    void talk(const std::optional<MediaPath>& path) override;  // starts the phone's speech; none: ends it

    void sendNsd(const Octets& encoded);  // an encoded non-standard message
    void sendReleaseComplete();           // tells the phone that the channel ends

private:
    bool isAuthentic(const Q931Message& message, const Octets& encoded) const;
    void handleSetup(const Q931Message& message, const h225::Setup_UUIE& setup, bool answers);
    void handleControl(const h225::NonStandardParameter& control, bool answers);
    void handleFrame(const Octets& frame, bool answers);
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
