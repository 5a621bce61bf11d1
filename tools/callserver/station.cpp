/*
 * Compares what a phone should show and hear with what it was last told, and sends only the
 * difference. Callers change the public state, such as appearances and offHook, and queue extra
 * messages in `before` and `after`. sendChanges() then turns the state into call states, lamps and
 * ringing, and remembers them in m_shown. Media follows separately: a path is worked out from the
 * sound to play or from the other station, whose key must already be chosen, and is compared with
 * m_media.
 */
#include "tools/callserver/station.h"

#include <algorithm>

namespace {

enum CallState : uint8_t {
    IDLE = 0x00,
    DIALLING = 0x02,
    RINGING = 0x03,
    CALLING = 0x04,
    TALKING = 0x05,
    IN_CONFERENCE = 0x06,
    HELD = 0x08,
    SOFT_HELD = 0x09,
    CONFERENCE_HELD = 0x0A,
    CONFERENCE_SOFT_HELD = 0x0B,
    CONFERENCE_LEG = 0x0C,  // while dialling; plus 1 while calling, plus 2 while talking
    TRANSFER_LEG = 0x0F,    // likewise
    NOT_SHOWN = 0xFF,
};

uint8_t callStateOf(const Appearance& appearance) {
    const bool conference = appearance.parties.size() > 1;
    // A leg's state is the base for its purpose plus the step. A transfer leg that is talking
    // gives 0x0F + 2 = 0x11, while an ordinary call uses the state passed in.
    const auto byPurpose = [&](int step, uint8_t ofCall) -> uint8_t {
        if (appearance.purpose == Appearance::Call)
            return ofCall;
        return (appearance.purpose == Appearance::ConferenceLeg ? CONFERENCE_LEG : TRANSFER_LEG) + step;
    };
    switch (appearance.state) {
        case Appearance::Dialling:
            return byPurpose(0, DIALLING);
        case Appearance::Ringing:
            return RINGING;
        case Appearance::RingBack:
        case Appearance::Busy:
            return byPurpose(1, CALLING);
        case Appearance::Talking:
            return byPurpose(2, conference ? IN_CONFERENCE : TALKING);
        case Appearance::Held:
            return conference ? CONFERENCE_HELD : HELD;
        case Appearance::SoftHeld:
            return conference ? CONFERENCE_SOFT_HELD : SOFT_HELD;
        default:
            return IDLE;
    }
}

// Several states share a lamp, so a phone without call states sees no difference between, for
// example, dialling and talking.
LampRate lampOf(uint8_t state) {
    switch (state) {
        case IDLE:
            return LampRate::Off;
        case RINGING:
            return LampRate::Ringing;
        case HELD:
        case CONFERENCE_HELD:
            return LampRate::Held;
        case SOFT_HELD:
        case CONFERENCE_SOFT_HELD:
            return LampRate::SoftHeld;
        default:
            return LampRate::Steady;
    }
}

// The comparison serves as the group number: 1 for the feature module, 0 for anything else.
ButtonKey keyOfRecord(const nsd::ButtonRecord& record) {
    return {record.buttonModule == nsd::ButtonModule::featureModule, record.buttonIndex};
}

}  // namespace

Station::Station(User who, const Configuration& configuration, const SocketAddress& server)
    : user(std::move(who)),
      m_configuration(configuration),
      m_usesCallStates(std::ranges::count(configuration.features, Configuration::NATIVE_CALL_STATES) > 0),
      m_sounds(server) {
    // Reads the member `user`, because `who` has already been moved from.
    if (configuration.isSmallOffice && !user.extension.empty())
        screen.emplace(configuration, user);
}

std::optional<ButtonKey> Station::keyOf(int appearance) const {
    if (appearance < Configuration::APPEARANCES)
        return ButtonKey{0, Configuration::FIRST_APPEARANCE_BUTTON + appearance};
    // Beyond the phone's own appearances, the index itself is not used: the result is the first
    // call-appearance button on the module, if the user has one.
    const auto onModule = std::ranges::find_if(user.buttons, [](const nsd::ButtonRecord& record) {
        return keyOfRecord(record).group == 1 && record.buttonType == Configuration::CALL_APPEARANCE;
    });
    return onModule == user.buttons.end() ? std::nullopt : std::optional(keyOfRecord(*onModule));
}

// The pointer refers into user.buttons, so it is valid only until that list changes. A team button
// without a label counts as none.
const std::string* Station::memberOn(ButtonKey key) const {
    const auto button = std::ranges::find_if(user.buttons, [key](const nsd::ButtonRecord& record) {
        return keyOfRecord(record) == key && record.buttonType == Configuration::TEAM_BUTTON;
    });
    return button == user.buttons.end() || !button->buttonLabel ? nullptr : &*button->buttonLabel;
}

void Station::showTeam(const std::function<bool(const std::string& name)>& isBusy) {
    for (const nsd::ButtonRecord& record : user.buttons) {
        // Without a channel nothing is recorded as shown, because sendChanges() would drop the
        // queued lamp and the phone would never learn of the change.
        const std::string* const member = terminal->hasChannel() ? memberOn(keyOfRecord(record)) : nullptr;
        if (!member || isBusy(*member) == m_busyMembers.contains(*member))
            continue;
        before.selectLamp(keyOfRecord(record), isBusy(*member));
        if (isBusy(*member))
            m_busyMembers.insert(*member);
        else
            m_busyMembers.erase(*member);
    }
}

std::optional<int> Station::activeAppearance() const {
    // If several appearances are active, the order of these states decides, and only then the
    // lowest index.
    for (const auto state : {Appearance::Dialling, Appearance::RingBack, Appearance::Busy, Appearance::Talking})
        if (const auto appearance = first(state))
            return appearance;
    return std::nullopt;
}

std::optional<int> Station::first(Appearance::State state) const {
    // A phone without a user has only appearance 0. Appearances without a button are skipped, so
    // callers may dereference keyOf() for any result.
    const int count = user.extension.empty() ? 1 : Configuration::MAX_APPEARANCES;
    for (int appearance = 0; appearance < count; appearance++)
        if (appearances[appearance].state == state && keyOf(appearance))
            return appearance;
    return std::nullopt;
}

// The index covers the phone's own buttons, followed by those of its button module.
void Station::showText(int appearance, const std::string& text) {
    constexpr int PHONE_BUTTONS = 24;
    const ButtonKey key = keyOf(appearance).value_or(ButtonKey{});
    const int index = key.group == 0 ? appearance : PHONE_BUTTONS + key.number - 1;
    // The first character names the line: appearance 2 is 'c', or the octet 3 on phones with call
    // states. Button 1 of the module has index 24 and gives 'y' or 25.
    const char mark = static_cast<char>((m_usesCallStates ? 1 : 'a') + index);
    before.text(std::string{mark, '='} + text);
}

void Station::showParty(int appearance) {
    const std::vector<Party>& parties = appearances[appearance].parties;
    showText(appearance, parties.size() == 1 ? parties[0].name + "  " + parties[0].number : "");
}

void Station::handleNewChannel() {
    m_shown = {};
    // Forces all states to be sent, since the phone may still show a call that has ended.
    m_shown.states.fill(NOT_SHOWN);
    m_busyMembers.clear();
    if (screen)
        screen->resetShown();
    // This assignment discards whatever was queued for the old channel, so it must come before
    // showParty(), which appends to `before`.
    before = Stimuli().timeOfDay(std::time(nullptr)).terminalTypeRequest().localKeyTones().diallingPermitted();
    for (int appearance = 0; appearance < Configuration::MAX_APPEARANCES; appearance++)
        if (!appearances[appearance].parties.empty())
            showParty(appearance);
    after = Stimuli().hookStateRequest();
}

Station::Shown Station::toShow() const {
    const auto ringing = first(Appearance::Ringing);
    Shown shown{.selected = activeAppearance(), .rings = ringing.has_value(), .sendsAllCalls = sendsAllCalls};
    std::ranges::transform(appearances, shown.states.begin(), callStateOf);
    if (!shown.selected && !offHook)  // selects the one that the user gets by lifting the handset
        shown.selected = ringing ? ringing : first(Appearance::Idle);
    return shown;
}

// The selected appearance comes last, so that the previous call is held or ended before the next one becomes active.
void Station::addStates(Stimuli& stimuli, const Shown& wanted) const {
    for (const bool selected : {false, true})
        for (int appearance = 0; appearance < Configuration::MAX_APPEARANCES; appearance++) {
            const uint8_t state = wanted.states[appearance], old = m_shown.states[appearance];
            // If nothing is selected, the comparison is false for every appearance, and all
            // changes go out in the first pass.
            if ((appearance == wanted.selected) != selected || state == old || !keyOf(appearance))
                continue;
            if (m_usesCallStates)
                stimuli.callState(*keyOf(appearance), state);
            else if (lampOf(state) != lampOf(old))
                stimuli.statusLamp(*keyOf(appearance), lampOf(state));
        }
}

void Station::addSelectLamp(Stimuli& stimuli, const Shown& wanted) const {
    const bool moves = wanted.selected != m_shown.selected;
    if (moves && m_shown.selected)
        stimuli.selectLamp(*keyOf(*m_shown.selected), false);
    if (!wanted.selected)
        return;
    const uint8_t state = wanted.states[*wanted.selected], old = m_shown.states[*wanted.selected];
    // The lamp is also sent again without a move when the selected appearance leaves idle or
    // ringing for another state, for example from ringing to talking. A change from talking to
    // held sends nothing here.
    if (moves || (state != old && state != IDLE && (old == IDLE || old == RINGING)))
        stimuli.selectLamp(*keyOf(*wanted.selected), true);
}

void Station::sendChanges() {
    // Both queues are emptied before the channel is tested, so messages for a phone without a
    // channel are dropped and not sent later.
    Stimuli stimuli = std::exchange(before, {});
    const Stimuli last = std::exchange(after, {});
    if (!terminal->hasChannel())
        return;
    const Shown wanted = toShow();
    // Ringing stops before the new call states are sent, and starts only after them.
    if (m_shown.rings && !wanted.rings)
        stimuli.ringer(false);
    addStates(stimuli, wanted);
    addSelectLamp(stimuli, wanted);
    if (wanted.sendsAllCalls != m_shown.sendsAllCalls)
        stimuli.statusLamp({0, Configuration::SEND_ALL_BUTTON}, sendsAllCalls ? LampRate::Steady : LampRate::Off);
    if (wanted.rings && !m_shown.rings)
        stimuli.ringer(true);
    m_shown = wanted;
    if (!stimuli.add(last).empty())
        terminal->send(stimuli);
    for (const Stimuli& line : screen ? screen->takeChanges(callOnScreen()) : std::vector<Stimuli>())
        terminal->send(line);
}

OfficeScreen::Call Station::callOnScreen() const {
    // These states imply at least one party, which back() relies on. An appearance in one of them
    // must never have an empty list.
    for (const auto state : {Appearance::Talking, Appearance::RingBack, Appearance::Ringing})
        if (const auto appearance = first(state))
            return {appearances[*appearance].parties.back().name, state == Appearance::Talking};
    return {};
}

const Party* Station::heardParty() const {
    const auto talking = first(Appearance::Talking);
    return talking ? &appearances[*talking].parties.back() : nullptr;
}

// Returns the station at the far end of the media stream, or nullptr if there is none.
const Station* Station::mediaPeer() const {
    const Party* party = heardParty();
    const Party* itsParty = party && party->station ? party->station->heardParty() : nullptr;
    // Both stations must be hearing each other. If B puts A on hold, A still has B as its party,
    // but B no longer hears A, so neither gets a media path to the other.
    return itsParty && itsParty->station == this ? party->station : nullptr;
}

Sound Station::soundToPlay() const {
    // The dial tone ends with the first digit. Dialling comes before the other states, so a new
    // call's tone wins over any other sound.
    if (const auto dialling = first(Appearance::Dialling))
        return appearances[*dialling].digits.empty() ? Sound::DialTone : Sound::Silence;
    if (first(Appearance::RingBack))
        return Sound::RingBack;
    if (first(Appearance::Busy))
        return Sound::BusyTone;
    return heardParty() ? heardParty()->sound : Sound::None;
}

std::optional<MediaPath> Station::pathToUse() const {
    // A sound from the server takes precedence over a direct stream. Only an echo uses the
    // configured codec, since the tones have a fixed encoding.
    if (const Sound sound = soundToPlay(); sound != Sound::None)
        return MediaPath{m_sounds.address(), sound == Sound::Echo ? m_configuration.codec : Codec{}};
    if (const Party* party = heardParty(); party && party->isOutside) {
        const auto& [address, key] = m_configuration.outside;
        return MediaPath{address, m_configuration.codec, m_configuration.media, key, key};
    }
    const Station* other = mediaPeer();
    if (!other || !other->rtpAddress)
        return std::nullopt;
    const bool bothHavePasswords = !user.extension.empty() && !other->user.extension.empty();
    // The other station builds its path with the two keys swapped, so each one's sending key is
    // the other's receiving key. The configured protection applies only if both stations have
    // users.
    return MediaPath{*other->rtpAddress, m_configuration.codec,
                     bothHavePasswords ? m_configuration.media : MediaProtection::Plain, m_sendKey, other->m_sendKey};
}

void Station::chooseKey() {
    // A new key is made only when the peer changes. Otherwise the path would differ on every call
    // and sendMedia() would restart a running stream. After a hold the peer has changed twice, so
    // the resumed stream gets a new key. The old pointer is compared but never dereferenced.
    if (const Station* other = mediaPeer(); std::exchange(m_sendKeyPeer, other) != other)
        m_sendKey = randomOctets(MediaPath::KEY_OCTETS + MediaPath::SALT_OCTETS);
}

void Station::sendMedia() {
    // Returning before m_media changes keeps the difference pending, so a later call still sends
    // it.
    if (!terminal->hasChannel() || !rtpAddress)
        return;
    const std::optional<MediaPath> path = pathToUse();
    const std::optional<MediaPath> old = std::exchange(m_media, path);
    if (old && path != old)  // the phone accepts a new address only after the previous stream has ended
        terminal->setMedia(std::nullopt);
    if (path && path != old)
        terminal->setMedia(path);
    // Called even if the path is unchanged, since one tone can follow another on the same path.
    // play() ignores a repeated sound.
    m_sounds.play(soundToPlay(), *rtpAddress);
}
