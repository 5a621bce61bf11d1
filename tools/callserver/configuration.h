// The server's configuration, set by the lines of its configuration files and by commands (README.md).
#pragma once

#include <map>
#include <optional>

#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/h245.h"
#include "platform/h323/messages/nsd.h"
#include "platform/network/socketAddress.h"
#include "tools/callserver/words.h"

struct User {
    std::string extension;  // empty for a phone without a user
    std::string password;
    std::string name;
    std::vector<nsd::ButtonRecord> buttons;  // sorted by module and number
};

// Services that users can call. Callback hangs up, and calls the user after five seconds. Outside: see OutsideParty.
enum class Service { Echo, Tone, Callback, Outside };
enum class Profile { Password, KeyExchange, Tls };  // how a phone authenticates its user
// Who opens the signalling connection. With ServerOnAdmission the server does, after an admission request.
enum class ChannelOpener { Phone, Server, ServerOnAdmission };
enum class MediaProtection { Plain, Srtp, Aes };

struct Codec {
    uint16_t capability = h245::AudioCapability::g711Ulaw64k;
    uint32_t milliseconds = 20;  // of audio per packet
    bool operator==(const Codec&) const = default;
};

// A program outside the server that exchanges RTP packets with a phone.
struct OutsideParty {
    SocketAddress rtpAddress;
    Octets key;  // followed by the salt; for both directions. Unused if Configuration::media is Plain
};

struct Configuration {
    static constexpr int FIRST_APPEARANCE_BUTTON = 7;
    static constexpr int APPEARANCES = 3;                              // on the phone
    static constexpr int MAX_APPEARANCES = APPEARANCES + 1;            // including one on a button module
    static constexpr uint16_t CALL_APPEARANCE = 6, TEAM_BUTTON = 305;  // types of buttons
    static constexpr int SEND_ALL_BUTTON = 10;  // while "Send All" is on, other users cannot call this one
    // A feature number. Without this feature the server sends lamps instead of call states.
    static constexpr uint32_t NATIVE_CALL_STATES = 6;

    std::map<std::string, User> users;        // by extension
    std::map<std::string, Service> services;  // by the number that a user dials
    OutsideParty outside;

    Profile profile = Profile::Password;
    std::string certificateFile, keyFile;
    ChannelOpener opener = ChannelOpener::Phone;
    std::vector<uint32_t> features{NATIVE_CALL_STATES};
    bool isSmallOffice = false;  // a small-office server, which draws its own screens on the phone
    // The gatekeeper identifier. If it is not set, there is a default for serverOpensChannel(), and otherwise none.
    std::optional<std::u16string> identifier;
    std::optional<uint32_t> timeToLive;         // of a registration, in seconds; a default if it is not set
    std::vector<h225::AlternateGK> alternates;  // sent to phones when they register

    MediaProtection media = MediaProtection::Plain;  // between users and for Outside; echo and tones are always Plain
    Codec codec;                                     // of calls and the echo; tones always use the default
    nsd::RtcpParameters rtcp{.rtcpEnable = true, .reportPeriod = 5};

    // Returns false if there is no such command. Throws BadCommand if its arguments are invalid.
    bool execute(const std::string& command, Words& words);

    bool serverOpensChannel() const { return opener != ChannelOpener::Phone; }
    std::string numberOf(Service service) const;  // empty if no number is set for it
    // Returns the extension of the user with this name, or the name itself if there is no such user.
    std::string extensionOf(const std::string& name) const;
};
