// A registered phone, with or without a user: its call appearances, and what it has been told of them.
//
// A call appearance is a button with room for one call.
#pragma once

#include <functional>
#include <set>

#include "tools/callserver/mediaPath.h"
#include "tools/callserver/officeScreen.h"
#include "tools/callserver/soundPort.h"
#include "tools/callserver/stimuli.h"

class Station;

// The other end of a call: an appearance of a station, or a service.
struct Party {
    std::string number;
    std::string name;
    Station* station = nullptr;  // null: a service
    int appearance = 0;          // of that station
    Sound sound = Sound::None;   // what a service plays
    bool isOutside = false;      // the service Outside: the phone exchanges speech with Configuration::outside
};

struct Appearance {
    // RingBack: the other side rings. Busy: it cannot be reached. SoftHeld: the call waits while the user makes another
    // one, the leg, to transfer or confer it.
    enum State { Idle, Dialling, Ringing, RingBack, Busy, Talking, Held, SoftHeld };
    enum Purpose { Call, ConferenceLeg, TransferLeg };

    State state = Idle;
    Purpose purpose = Call;
    int softHeld = 0;  // for a leg: the appearance that is SoftHeld meanwhile
    std::string digits;
    // Empty while the appearance is Idle, Dialling or Busy. A conference has several parties, but the phone
    // exchanges speech only with the party that was added last.
    std::vector<Party> parties;
};

// The phone as Station uses it.
class Terminal {
public:
    virtual ~Terminal() = default;
    virtual bool listens() const = 0;  // there is a signalling channel
    virtual void send(const Stimuli& stimuli) = 0;
    virtual void talk(const std::optional<MediaPath>& path) = 0;  // starts its speech; none: ends it
};

class Station {
public:
    Station(User user, const Configuration& configuration, const SocketAddress& server);

    User user;
    Terminal* terminal = nullptr;             // Exchange::admit() sets it
    std::optional<SocketAddress> rtpAddress;  // where the phone receives speech
    std::array<Appearance, Configuration::MAX_APPEARANCES> appearances;
    bool offHook = false;
    bool sendsAllCalls = false;          // "Send All" is on: no other user can call this one
    std::optional<OfficeScreen> screen;  // only a small-office server draws one

    // Put into the next frame, before and after the states of calls and the lamps. Lost while the phone has no channel.
    Stimuli before, after;

    std::optional<ButtonKey> keyOf(int appearance) const;  // none: this user has no such appearance
    const std::string* memberOn(ButtonKey key) const;  // the name of the user on that team button; null: there is none
    void showTeam(const std::function<bool(const std::string& name)>& isBusy);  // on the lamps of the team buttons

    std::optional<int> inUse() const;  // the appearance that is Dialling, RingBack, Busy or Talking
    std::optional<int> first(Appearance::State state) const;  // the first appearance in this state
    Party asParty(int appearance) { return {user.extension, user.name, this, appearance}; }
    void showText(int appearance, const std::string& text);  // on the appearance's line of the display
    void showParty(int appearance);  // writes there who the other side is; for a conference, empties the line

    void greet();  // the phone has a new channel: sendChanges() then sends everything again. The speech may go on
    const std::optional<MediaPath>& media() const { return m_media; }

    // These tell the phone what has changed, in this order. Each is called for all users before the next one: the keys
    // for the speech must be chosen on both sides before they are sent.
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
    const Station* talksTo() const;
    Sound soundToPlay() const;
    std::optional<MediaPath> pathToUse() const;

    const Configuration& m_configuration;
    const bool m_takesCallStates;
    SoundPort m_sounds;
    Shown m_shown;
    std::set<std::string> m_busyMembers;  // whom the phone shows as busy
    std::optional<MediaPath> m_media;
    const Station* m_keyedFor = nullptr;
    Octets m_sendKey;
};
