/*
 * Changes the state of calls on all stations that take part in them. An appearance lists its far
 * ends as parties, and a far end that is a station lists this appearance in return, so each
 * operation has to update both sides. A party without a station has no appearance to update.
 * Transfers and conferences link two appearances of one station through `softHeld`, and separate()
 * dissolves that link.
 */
#include "tools/callserver/calls.h"

#include <algorithm>

namespace {

// The party must have a station, so callers check that first.
Appearance& appearanceOf(const Party& party) {
    return party.station->appearances[party.appearance];
}

// Keeps a reference to the station, so the result must not outlive it.
auto isEndAt(const Station& station, int appearance) {
    return [=, &station](const Party& party) { return party.station == &station && party.appearance == appearance; };
}

// Turns the second call of a transfer or conference, and the call on soft hold, into two independent calls.
// `appearance` is either of them.
void separate(Station& station, int appearance) {
    for (int other = 0; other < Configuration::MAX_APPEARANCES; other++) {
        Appearance& leg = station.appearances[other];
        // `softHeld` counts only if the purpose is not Call. If appearance 1 is the second call
        // and 0 is on soft hold, both separate(station, 0) and separate(station, 1) select leg 1.
        if (leg.purpose == Appearance::Call || (other != appearance && leg.softHeld != appearance))
            continue;
        leg.purpose = Appearance::Call;
        if (Appearance& waiting = station.appearances[leg.softHeld]; waiting.state == Appearance::SoftHeld)
            waiting.state = Appearance::Held;
    }
}

void makeIdle(Station& station, int appearance) {
    // Determined before the reset, which can change the active appearance. Without an active call,
    // this one counts as shown. separate() also has to run first, since it needs the purpose and
    // `softHeld`.
    const bool wasShown = station.activeAppearance().value_or(appearance) == appearance;
    separate(station, appearance);
    station.appearances[appearance] = {};
    if (wasShown)
        station.after.text("").diallingPermitted();
}

// Puts the phone on hook only if it has no other call, not even one on hold. The phone reports that it has gone on
// hook, which would end the other call if the user has resumed it before the report arrives.
void hangUpAfterLastCall(Station& station) {
    const auto isIdle = [](const Appearance& appearance) { return appearance.state == Appearance::Idle; };
    if (station.offHook && std::ranges::all_of(station.appearances, isIdle))
        station.after.speaker(false);
}

// Removes this appearance from the party's call, and ends the call if nobody else is in it.
void disconnectFrom(const Party& party, const Station& station, int appearance) {
    if (!party.station)
        return;
    // If A has a conference with B and C, A lists both, but B and C list only A. When B leaves, A
    // still has C. When A leaves, the lists of B and C become empty and both calls end.
    std::vector<Party>& left = appearanceOf(party).parties;
    std::erase_if(left, isEndAt(station, appearance));
    if (!left.empty())
        return party.station->showParty(party.appearance);
    makeIdle(*party.station, party.appearance);
    hangUpAfterLastCall(*party.station);
}

// Replaces this appearance by `newEnd` in the party's call.
void handOver(const Party& party, const Station& station, int appearance, const Party& newEnd) {
    if (!party.station)
        return;
    Appearance& call = appearanceOf(party);
    std::ranges::replace_if(call.parties, isEndAt(station, appearance), newEnd);
    party.station->showParty(party.appearance);
    // After a transfer to a phone that is still ringing, the party that was talking has to wait
    // for the answer, and answer() looks for this state.
    if (call.state == Appearance::Talking && newEnd.station && appearanceOf(newEnd).state == Appearance::Ringing)
        call.state = Appearance::RingBack;
}

}  // namespace

void beginDialling(Station& station, int appearance) {
    station.appearances[appearance].state = Appearance::Dialling;
    station.showText(appearance, "");
    station.before.diallingPermitted();
}

void ring(Station& station, int appearance, const Party& caller) {
    // Replaces the whole appearance, so it must be idle.
    station.appearances[appearance] = {.state = Appearance::Ringing, .parties = {caller}};
    station.showParty(appearance);
}

void answer(Station& station, int appearance) {
    Appearance& call = station.appearances[appearance];
    call.state = Appearance::Talking;
    // A ringing call has its caller as first party. If the caller is no longer in RingBack, its
    // state stays as it is.
    if (const Party& caller = call.parties[0]; caller.station && appearanceOf(caller).state == Appearance::RingBack)
        appearanceOf(caller).state = Appearance::Talking;
}

void leaveActiveCall(Station& station) {
    const auto active = station.activeAppearance();
    if (!active)
        return;
    // A call that is not answered yet cannot be held.
    if (station.appearances[*active].state != Appearance::Talking)
        return release(station, *active);
    separate(station, *active);
    station.appearances[*active].state = Appearance::Held;
}

void resume(Station& station, int appearance) {
    // Resuming either call of a pending transfer or conference cancels it, and leaves two ordinary
    // calls.
    separate(station, appearance);
    station.appearances[appearance].state = Appearance::Talking;
}

void transfer(Station& station, int leg) {
    const int waiting = station.appearances[leg].softHeld;
    if (station.appearances[waiting].parties.size() != 1)
        return;
    // Copies, because the lists change below. If the user has B on hold and C on the leg, B's
    // entry for the user becomes C, and C's becomes B. makeIdle() then clears the user's side
    // without disconnecting them.
    const Party older = station.appearances[waiting].parties[0], newer = station.appearances[leg].parties[0];
    handOver(older, station, waiting, newer);
    handOver(newer, station, leg, older);
    makeIdle(station, waiting);
    makeIdle(station, leg);
    hangUpAfterLastCall(station);
}

void confer(Station& station, int leg) {
    Appearance& conference = station.appearances[leg];
    const int waiting = conference.softHeld;
    // A copy, because makeIdle() empties this appearance before the parties are inserted below.
    const std::vector<Party> older = station.appearances[waiting].parties;
    for (const Party& party : older)
        if (party.station)
            std::ranges::replace_if(appearanceOf(party).parties, isEndAt(station, waiting), station.asParty(leg));
    makeIdle(station, waiting);
    // The older parties go in front, so [C] becomes [B, C]. dropNewestParty() relies on the newest
    // being last.
    conference.parties.insert(conference.parties.begin(), older.begin(), older.end());
    conference.state = Appearance::Talking;
    station.showParty(leg);
}

void dropNewestParty(Station& station, int appearance) {
    std::vector<Party>& parties = station.appearances[appearance].parties;
    const Party newest = parties.back();
    parties.pop_back();
    // Updates the far side only, so the party was removed from this side before.
    disconnectFrom(newest, station, appearance);
    station.showParty(appearance);
}

void release(Station& station, int appearance) {
    if (station.appearances[appearance].state == Appearance::Idle)
        return;
    // A copy, because makeIdle() clears the list that the loop needs.
    const std::vector<Party> parties = station.appearances[appearance].parties;
    makeIdle(station, appearance);
    for (const Party& party : parties)
        disconnectFrom(party, station, appearance);
}

// release() alone leaves this phone off hook, which suits leaveActiveCall(), where another call
// follows.
void endCall(Station& station, int appearance) {
    release(station, appearance);
    hangUpAfterLastCall(station);
}
