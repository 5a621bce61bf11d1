// The state of a registered phone, with or without a user: its call appearances, and what the phone shows of them.
//
// A call appearance is a button on which the user can have one call.
#pragma once

#include <functional>
#include <set>

#include "tools/callserver/mediaPath.h"
#include "tools/callserver/officeScreen.h"
#include "tools/callserver/soundPort.h"
#include "tools/callserver/stimuli.h"

class Station;

// The far end of a call: a call appearance of another station, or a service.
struct Party {
    std::string number;
    std::string name;
    Station* station = nullptr;  // nullptr for a service
    int appearance = 0;          // of that station
    Sound sound = Sound::None;   // what a service plays
    bool isOutside = false;      // the service Outside, with media to Configuration::outside
};

struct Appearance {
    // RingBack: the far end rings. Busy: it cannot be reached. SoftHeld: on hold while the user makes a second call,
    // the leg, for a transfer or conference.
    enum State { Idle, Dialling, Ringing, RingBack, Busy, Talking, Held, SoftHeld };
    enum Purpose { Call, ConferenceLeg, TransferLeg };

    State state = Idle;
    Purpose purpose = Call;
    int softHeld = 0;  // for a leg: the appearance of the call that is SoftHeld
    std::string digits;
    // Empty while the appearance is Idle, Dialling or Busy. A conference has several parties, but media is exchanged
    // only with the one added last.
    std::vector<Party> parties;
};

// Sends messages to the phone.
class Terminal {
public:
    virtual ~Terminal() = default;
    virtual bool hasChannel() const = 0;  // returns whether the signalling channel is established
    virtual void send(const Stimuli& stimuli) = 0;
    virtual void setMedia(const std::optional<MediaPath>& path) = 0;  // std::nullopt stops the media stream
};

class Station {
public:
    Station(User user, const Configuration& configuration, const SocketAddress& server);

    User user;
    Terminal* terminal = nullptr;             // Exchange::addStation() sets it
    std::optional<SocketAddress> rtpAddress;  // where the phone receives media
    std::array<Appearance, Configuration::MAX_APPEARANCES> appearances;
    bool offHook = false;
    bool sendsAllCalls = false;          // "Send All" is on: other users cannot call this one
    std::optional<OfficeScreen> screen;  // only with a small-office server

    // Sent in the next frame, before and after the call states and lamps. Dropped if the phone has no channel.
    Stimuli before, after;

    std::optional<ButtonKey> keyOf(int appearance) const;  // std::nullopt if the user has no such appearance
    // Returns the name of the user on a team button, or nullptr if the key is no team button.
    const std::string* memberOn(ButtonKey key) const;
    void showTeam(const std::function<bool(const std::string& name)>& isBusy);  // updates the lamps of the team buttons

    std::optional<int> activeAppearance() const;  // the appearance that is Dialling, RingBack, Busy or Talking
    std::optional<int> first(Appearance::State state) const;
    Party asParty(int appearance) { return {user.extension, user.name, this, appearance}; }
    void showText(int appearance, const std::string& text);  // on the appearance's line of the display
    void showParty(int appearance);                          // shows the far end there, or nothing for a conference

    // Call when the phone has a new signalling channel: sendChanges() then sends everything. Media may continue.
    void handleNewChannel();
    const std::optional<MediaPath>& media() const { return m_media; }

    // Send the changes to the phone. Call them in this order, each for all stations before the next one: both stations
    // of a call must have chosen their media keys before these are sent.
    void sendChanges();
    void chooseKey();
    void sendMedia();

private:
    struct Shown {
        std::array<uint8_t, Configuration::MAX_APPEARANCES> states{};
        std::optional<int> selected;
        bool rings = false;
        bool sendsAllCalls = false;
    };

    Shown toShow() const;
    OfficeScreen::Call callOnScreen() const;
    void addStates(Stimuli& stimuli, const Shown& wanted) const;
    void addSelectLamp(Stimuli& stimuli, const Shown& wanted) const;
    const Party* heardParty() const;
    const Station* mediaPeer() const;
    Sound soundToPlay() const;
    std::optional<MediaPath> pathToUse() const;

    const Configuration& m_configuration;
    const bool m_usesCallStates;
    SoundPort m_sounds;
    Shown m_shown;
    std::set<std::string> m_busyMembers;  // the names that the phone shows as busy
    std::optional<MediaPath> m_media;
    const Station* m_sendKeyPeer = nullptr;
    Octets m_sendKey;
};
