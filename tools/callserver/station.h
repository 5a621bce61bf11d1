// A user at a phone, as the exchange sees him: his call appearances, and what the phone was last told about them.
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
    Station* station = nullptr;
    int appearance = 0;
    Sound sound = Sound::None;  // of a service
    bool isOutside = false;
};

struct Appearance {
    enum State { Idle, Dialling, Ringing, RingBack, Busy, Talking, Held, SoftHeld };
    enum Purpose { Call, ConferenceLeg, TransferLeg };

    State state = Idle;
    Purpose purpose = Call;
    int softHeld = 0;  // of a leg: the appearance that waits for it
    std::string digits;
    std::vector<Party> parties;  // more than one in a conference; the last has the media
};

// The way to the phone.
class Terminal {
public:
    virtual ~Terminal() = default;
    virtual bool listens() const = 0;
    virtual void send(const Stimuli& stimuli) = 0;
    virtual void talk(const std::optional<MediaPath>& path) = 0;
};

class Station {
public:
    Station(User user, const Configuration& configuration, const SocketAddress& server);

    User user;
    Terminal* terminal = nullptr;
    std::optional<SocketAddress> rtpAddress;
    std::array<Appearance, Configuration::MOST_APPEARANCES> appearances;
    bool offHook = false;
    bool sendsAllCalls = false;
    std::optional<OfficeScreen> screen;  // in a small office

    // What the next frame holds before and after the states and lamps.
    Stimuli before, after;

    std::optional<ButtonKey> keyOf(int appearance) const;  // none: he does not have it
    const std::string* memberOn(ButtonKey key) const;      // whose name stands there
    void showTeam(const std::function<bool(const std::string& name)>& isBusy);

    std::optional<int> inUse() const;
    std::optional<int> first(Appearance::State state) const;
    Party asParty(int appearance) { return {user.extension, user.name, this, appearance}; }
    void showText(int appearance, const std::string& text);
    void showParty(int appearance);

    void greet();  // the phone has opened a new channel, and knows only its media
    const std::optional<MediaPath>& media() const { return m_media; }

    // Tell the phone what has changed. All stations choose their keys before any sends them.
    void sendChanges();
    void chooseKey();
    void sendMedia();

private:
    struct Shown {
        std::array<uint8_t, Configuration::MOST_APPEARANCES> states{};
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
    std::set<std::string> m_busyMembers;  // as the phone shows them
    std::optional<MediaPath> m_media;
    const Station* m_keyedFor = nullptr;
    Octets m_sendKey;
};
