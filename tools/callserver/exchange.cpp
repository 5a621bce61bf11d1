/*
 * Decides what a user's action does to the calls, and updates the phones afterwards. handle()
 * picks the handler for an action, the handlers change the station's appearances, and
 * notifyPhones() sends the result to all stations. Digits pass through dial() to route(), which
 * waits for a complete number and then calls a service or a user. Some handlers also call
 * notifyPhones() halfway, because the next lines overwrite a state that the phones should still be
 * told about.
 */
#include "tools/callserver/exchange.h"

#include <algorithm>

#include "tools/callserver/calls.h"

namespace {

constexpr auto CALLBACK_DELAY = std::chrono::seconds(5);
constexpr int PHONE_GROUP = 0, DROP = 2, CONFERENCE = 3, TRANSFER = 4, HOLD = 5;
constexpr int DISPLAY_GROUP = 2, LEAVE_DISPLAY = 2, MESSAGE = 3;

}  // namespace

// The caller may keep the reference: m_stations is a list, so it stays valid until
// removeStation(), whatever other stations come and go.
Station& Exchange::addStation(const User& user, Terminal& terminal) {
    Station& station = m_stations.emplace_back(user, m_configuration, m_server);
    station.terminal = &terminal;
    return station;
}

// Calls are released while the station still exists, because release() works on it. The reference
// is invalid after the removal.
void Exchange::removeStation(Station& station) {
    for (int appearance = 0; appearance < Configuration::MAX_APPEARANCES; appearance++)
        release(station, appearance);
    // Compared by address, since several phones without a user share the empty extension.
    m_stations.remove_if([&](const Station& other) { return &other == &station; });
    notifyPhones();
}

// Call this after any change of calls. Each step runs for all stations before the next one begins,
// so that when sendMedia() runs for one phone, chooseKey() has already run for the phone at the
// other end.
void Exchange::notifyPhones() {
    for (Station& station : m_stations)
        station.showTeam([this](const std::string& name) {
            // A team button may hold a name or an extension; extensionOf() accepts both. A member
            // who is not logged in has no station and counts as not active.
            const Station* const member = stationOf(m_configuration.extensionOf(name));
            return member && member->activeAppearance();
        });
    for (const auto step : {&Station::sendChanges, &Station::chooseKey, &Station::sendMedia})
        for (Station& station : m_stations)
            (station.*step)();
}

// Form input is ignored if the station has no screen. The phones are updated once the handler is
// done, whatever the action was.
void Exchange::handle(Station& station, const UserAction& action) {
    if (const auto* hook = std::get_if<HookReport>(&action))
        handleHook(station, *hook);
    else if (const auto* dialled = std::get_if<Dialled>(&action))
        dial(station, dialled->digits);
    else if (const auto* button = std::get_if<ButtonPress>(&action))
        press(station, button->button);
    else if (const auto* key = std::get_if<RemoteKey>(&action))
        handleScreenKey(station, *key);
    else if (const auto* input = std::get_if<FormInput>(&action); input && station.screen)
        station.screen->handle(*input);
    notifyPhones();
}

void Exchange::handleScreenKey(Station& station, const RemoteKey& key) {
    // Without a screen the request is empty, and the key does nothing. If a request both ends a
    // call and has a number, the call ends first, which leaves the station free to dial.
    const OfficeScreen::Request request = station.screen ? station.screen->handle(key) : OfficeScreen::Request();
    if (request.endsCall)
        pressDrop(station);
    if (!request.number.empty())
        dial(station, request.number);
}

// Runs from a timer, so the station is looked up again by its extension: the phone may have logged
// out since. Nothing rings if it is gone or has no idle appearance. It must notify the phones
// itself, as handle() is not involved.
void Exchange::ringFromEcho(const std::string& extension) {
    Station* station = stationOf(extension);
    if (const auto idle = station ? station->first(Appearance::Idle) : std::nullopt)
        ring(*station, *idle, serviceParty(Service::Echo));
    notifyPhones();
}

void Exchange::handleHook(Station& station, const HookReport& hook) {
    station.offHook = hook.offHook;
    const auto active = station.activeAppearance();
    // Hanging up ends only the active call, and not if the report is marked as requested. Held
    // calls stay.
    if (!hook.offHook && active && !hook.requested)
        release(station, *active);
    if (!hook.offHook || active)
        return;
    // A ringing call comes before a new one, so lifting the handset answers if there is something
    // to answer.
    if (const auto ringing = station.first(Appearance::Ringing))
        answer(station, *ringing);
    else if (const auto idle = station.first(Appearance::Idle))
        beginDialling(station, *idle);
}

// Starts a call on an idle appearance if none is active, then enters the digits one by one. During
// a conversation no appearance is dialling, so the digits have no effect.
void Exchange::dial(Station& station, const std::string& digits) {
    if (const auto idle = station.first(Appearance::Idle); idle && !station.activeAppearance()) {
        pressLineKey(station, *idle);
        notifyPhones();
    }
    // The dialling appearance is looked up for each digit because route() may end the dialling. If
    // 201 is a user and 2015 is dialled, 201 is called and the 5 is dropped.
    for (const char digit : digits)
        if (const auto dialling = station.first(Appearance::Dialling)) {
            station.appearances[*dialling].digits += digit;
            route(station, *dialling);
        }
}

void Exchange::press(Station& station, ButtonKey pressed) {
    const auto is = [&](int group, int number) { return pressed == ButtonKey{group, number}; };
    // The station's own line keys are tried first, then its team buttons, and only then the fixed
    // button numbers.
    for (int appearance = 0; appearance < Configuration::MAX_APPEARANCES; appearance++)
        if (station.keyOf(appearance) == pressed)
            return pressLineKey(station, appearance);
    if (const std::string* const member = station.memberOn(pressed))
        dial(station, m_configuration.extensionOf(*member));
    else if (is(PHONE_GROUP, DROP))
        pressDrop(station);
    else if (is(PHONE_GROUP, CONFERENCE))
        pressTransferOrConference(station, Appearance::ConferenceLeg);
    else if (is(PHONE_GROUP, TRANSFER))
        pressTransferOrConference(station, Appearance::TransferLeg);
    else if (is(PHONE_GROUP, HOLD) && station.first(Appearance::Talking))
        leaveActiveCall(station);
    else if (is(PHONE_GROUP, Configuration::SEND_ALL_BUTTON))
        pressSendAll(station);
    else if (is(DISPLAY_GROUP, LEAVE_DISPLAY))
        station.before.diallingPermitted();
    else if (is(DISPLAY_GROUP, MESSAGE))
        callMailbox(station);
}

void Exchange::pressLineKey(Station& station, int appearance) {
    // Pressing the key of the active call changes nothing, so it neither holds nor ends that call.
    if (station.activeAppearance() == appearance)
        return;
    if (station.activeAppearance()) {
        leaveActiveCall(station);
        // The phones learn that the old call was left before the new one takes its place.
        notifyPhones();
    }
    // exchange() returns the previous state: the speaker is switched on only if the phone was on
    // hook.
    if (!std::exchange(station.offHook, true))  // the phone leaves this to the server
        station.after.speaker(true);
    Appearance::State& state = station.appearances[appearance].state;
    if (state == Appearance::Idle)
        beginDialling(station, appearance);
    else if (state == Appearance::Ringing)
        answer(station, appearance);
    else
        resume(station, appearance);
}

void Exchange::pressDrop(Station& station) {
    const auto active = station.activeAppearance();
    if (!active)
        return;
    // A copy, because the appearance is cleared below while the purpose and the held call are
    // still needed.
    const Appearance call = station.appearances[*active];
    if (call.parties.size() > 1)
        return dropNewestParty(station, *active);
    if (call.state != Appearance::Dialling)
        return endCall(station, *active);
    // Dropping while dialling starts over with no digits. The cleared state is sent in between,
    // and the purpose and softHeld are restored, so that a transfer or conference leg remains one.
    station.appearances[*active] = {};
    notifyPhones();
    station.appearances[*active] = {.purpose = call.purpose, .softHeld = call.softHeld};
    beginDialling(station, *active);
}

void Exchange::pressSendAll(Station& station) {
    station.sendsAllCalls = !station.sendsAllCalls;
    // Only switching it on rejects calls. Each release() takes one appearance out of the ringing
    // state, until none is left.
    while (const auto ringing = station.sendsAllCalls ? station.first(Appearance::Ringing) : std::nullopt)
        release(station, *ringing);
}

// Works in two presses. The first holds the call and starts a second one: from appearance 0, with
// 1 idle, 0 becomes SoftHeld and 1 dials with softHeld = 0. The second press, on that new call,
// joins the two.
void Exchange::pressTransferOrConference(Station& station, Appearance::Purpose purpose) {
    const auto active = station.activeAppearance();
    if (!active)
        return;
    Appearance& call = station.appearances[*active];
    // The leg has a party as soon as it rings at the other end, so the second press need not wait
    // for an answer.
    if (call.purpose == purpose && !call.parties.empty())
        return purpose == Appearance::TransferLeg ? transfer(station, *active) : confer(station, *active);
    const auto idle = station.first(Appearance::Idle);
    // A leg cannot start another leg, and without an idle appearance the call is not put on hold.
    if (call.purpose != Appearance::Call || call.state != Appearance::Talking || !idle)
        return;
    call.state = Appearance::SoftHeld;
    notifyPhones();
    station.appearances[*idle] = {.purpose = purpose, .softHeld = *active};
    beginDialling(station, *idle);
}

// There is no mailbox: the echo answers instead.
void Exchange::callMailbox(Station& station) {
    dial(station, m_configuration.numberOf(Service::Echo));
}

// Called after each digit. It calls as soon as the digits match a service or a user, and a service
// wins if both match. Digits that match nothing wait while a longer number exists: if all numbers
// have three digits, 99 waits and 999 goes on to callUser(), which reports that there is no such
// number.
void Exchange::route(Station& station, int appearance) {
    const std::string digits = station.appearances[appearance].digits;
    const auto service = m_configuration.services.find(digits);
    if (service == m_configuration.services.end() && !m_configuration.users.contains(digits) && isTooShort(digits))
        return;
    station.before.diallingOver();
    if (service != m_configuration.services.end())
        callService(station, appearance, service->second);
    else
        callUser(station, appearance);
}

void Exchange::callService(Station& station, int appearance, Service service) {
    Appearance& call = station.appearances[appearance];
    call.state = Appearance::RingBack;
    call.parties = {serviceParty(service)};
    station.showParty(appearance);
    // The service answers at once, but the phone is sent the ringing state first, as in a call to
    // a user.
    notifyPhones();
    call.state = Appearance::Talking;
    if (service != Service::Callback)
        return;
    notifyPhones();
    endCall(station, appearance);
    const std::string extension = station.user.extension;
    // The timer lives as long as its entry in m_callbacks. Assigning to the same extension
    // releases the earlier timer, so a second request within the five seconds restarts the wait.
    // The extension is captured rather than the station, which may be gone by then.
    m_callbacks[extension] = after(CALLBACK_DELAY, [this, extension] { ringFromEcho(extension); });
}

void Exchange::callUser(Station& station, int appearance) {
    Appearance& call = station.appearances[appearance];
    Station* called = stationOf(call.digits);
    // A user who calls their own number gets no idle appearance here, and so hears busy.
    const auto idle = called && called != &station ? called->first(Appearance::Idle) : std::nullopt;
    if (idle && !called->sendsAllCalls) {
        call.state = Appearance::RingBack;
        call.parties = {called->asParty(*idle)};
        station.showParty(appearance);
        return ring(*called, *idle, station.asParty(appearance));
    }
    call.state = Appearance::Busy;
    const auto user = m_configuration.users.find(call.digits);
    const bool isKnown = user != m_configuration.users.end();
    // Builds, for example, "201  Not logged in" after the name of a known user; an unknown number
    // has no name in front.
    station.showText(appearance, (isKnown ? user->second.name + "  " : "") + call.digits + "  " +
                                     (!isKnown ? "No such number"
                                      : called ? "Busy"
                                               : "Not logged in"));
    // An idle appearance at this point means that "Send All" rejected the call. A phone whose
    // appearances are all in use gets no missed call.
    if (idle)
        called->after.missedCall(station.user.extension, station.user.name);
}

// Compares lengths only, not leading digits: 9 waits for more even if no number begins with 9.
bool Exchange::isTooShort(const std::string& digits) const {
    const auto isLonger = [&](const auto& entry) { return entry.first.size() > digits.size(); };
    return std::ranges::any_of(m_configuration.users, isLonger) ||
           std::ranges::any_of(m_configuration.services, isLonger);
}

Party Exchange::serviceParty(Service service) const {
    const std::string number = m_configuration.numberOf(service);
    if (service == Service::Echo)
        return {.number = number, .name = "Echo", .sound = Sound::Echo};
    if (service == Service::Tone)
        return {.number = number, .name = "Test tone", .sound = Sound::TestTone};
    if (service == Service::Outside)
        return {.number = number, .name = "Outside", .isOutside = true};
    // Callback has neither a sound nor an outside address, since its call ends at once.
    return {.number = number, .name = "Callback"};
}

// Returns nullptr if no phone is logged in with this extension, even if the user is configured.
Station* Exchange::stationOf(const std::string& extension) {
    const auto found = std::ranges::find(m_stations, extension, [](const Station& at) { return at.user.extension; });
    return found == m_stations.end() ? nullptr : &*found;
}
