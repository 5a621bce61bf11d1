// The users that the server knows, and how it behaves. Its file and its control socket change this by the lines in
// README.md.
#pragma once

#include <map>
#include <optional>

#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/h245.h"
#include "platform/h323/messages/nsd.h"
#include "platform/network/socketAddress.h"
#include "tools/callserver/words.h"

struct User {
    std::string extension;  // empty for a phone that nobody has logged in at
    std::string password;
    std::string name;
    std::vector<nsd::ButtonRecord> buttons;  // sorted by module and number
};

// What answers when a user dials its number. Callback: hangs up, and calls the user five seconds later.
// Outside: the program in Configuration::outside.
enum class Service { Echo, Tone, Callback, Outside };
enum class Profile { Password, KeyExchange, Tls };  // how a phone proves its user
// Who opens the signalling connection. ServerOnAdmission: the server, but only after an admission request.
enum class ChannelOpener { Phone, Server, ServerOnAdmission };
enum class MediaProtection { Plain, Srtp, Aes };

struct Codec {
    uint16_t capability = h245::AudioCapability::g711Ulaw64k;
    uint32_t milliseconds = 20;  // of speech in each packet
    bool operator==(const Codec&) const = default;
};

// Another program, which exchanges RTP packets with a phone.
struct OutsideParty {
    SocketAddress rtpAddress;
    Octets key;  // with its salt, for both directions; unused while Configuration::media is Plain
};

struct Configuration {
    static constexpr int FIRST_APPEARANCE_BUTTON = 7;
    static constexpr int APPEARANCES = 3;                              // on the phone
    static constexpr int MAX_APPEARANCES = APPEARANCES + 1;            // with one on a module
    static constexpr uint16_t CALL_APPEARANCE = 6, TEAM_BUTTON = 305;  // types of buttons
    static constexpr int SEND_ALL_BUTTON = 10;  // "Send All": while it is on, no other user can call this phone
    // The number of a feature. Without it the server sends lamps in place of call states.
    static constexpr uint32_t NATIVE_CALL_STATES = 6;

    std::map<std::string, User> users;        // by extension
    std::map<std::string, Service> services;  // by the number that a user dials
    OutsideParty outside;

    Profile profile = Profile::Password;
    std::string certificateFile, keyFile;
    ChannelOpener opener = ChannelOpener::Phone;
    std::vector<uint32_t> features{NATIVE_CALL_STATES};
    bool isSmallOffice = false;  // the server of a small office, which draws screens of its own on the phone
    // The gatekeeper identifier. None: the usual one if serverOpensChannel(), otherwise the server has none.
    std::optional<std::u16string> identifier;
    std::optional<uint32_t> timeToLive;         // seconds that a registration lives; none: the usual time
    std::vector<h225::AlternateGK> alternates;  // the list of servers that a phone gets when it registers

    MediaProtection media = MediaProtection::Plain;  // between users, and to the outside. Echo and tones are Plain
    Codec codec;                                     // of speech and echo; tones always have the default
    nsd::RtcpParameters rtcp{.rtcpEnable = true, .reportPeriod = 5};

    // False when there is no such command. Throws BadCommand if its words are wrong.
    bool execute(const std::string& command, Words& words);

    bool serverOpensChannel() const { return opener != ChannelOpener::Phone; }
    std::string numberOf(Service service) const;  // empty: no number is set for it
    // The extension of the user with this name. Without such a user, returns the name itself.
    std::string extensionOf(const std::string& name) const;
};
