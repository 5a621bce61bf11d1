// Asks "tAlert" to ring, and keeps the ring volume. Any task may call; none of them waits. What changes the volume
// changes the top line, so not under the display lock.
#pragma once

// The values are the call server's.
enum class RingKind { stop = 0, manualSignal = 1, intercom = 9, inside = 11, outside = 12, priority = 13, ping = 14 };

// A manual signal and a ping sound once. The others ring until they are stopped, and wait while the phone may not ring.
void alerterRingKind(RingKind kind);
void alerterStopRequest();  // lets a preview play to its end
void alerterSetFlag();      // stops that as well
bool alerterGetFlag();      // a ring sounds or waits

// The screen in front, or pushed audio, has taken the hook from the calls (true), or has given it back.
void alerterHookChange(bool hookLeavesCalls);

// --- Previews: one burst, unless a call rings ---
void alerterDistinctiveRing(int ringTone);  // 1 to 14, as PERSONALWAV counts
void alerterFixedPhone();                   // the user's own ring, at the new volume

// --- Volume: 0 is silent ---
int alerterGetRingVolume();
int alerterNominalRingVolume();
void volumeScreenUpdate(int volume, bool keep);  // not `keep`: off, where the ringer may be
struct RingSwitch {
    static void VolumeUp();
    static void VolumeDown();
};

// --- The alerting system, AUDASYS: 0 never rings, 1 always does, 2 and 3 let the user switch the ringer off ---
void alerterInit();
void alerterApplyAudioAlertingSystem();  // and the style of the classic rings
bool alerterSetAudioAlertingSystem(int value);
bool alerterIsAudasysTwoOrThree();
