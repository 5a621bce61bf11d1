// Lets the phone ring, and keeps the ring volume. Any task may call, and no call waits: the task "tAlert" makes the
// sound. A change of the volume also changes the top line, so do not call those functions under the display lock.
#pragma once

// What the call server wants the ring to tell the user. The values are the server's.
enum class RingKind { stop = 0, manualSignal = 1, intercom = 9, inside = 11, outside = 12, priority = 13, ping = 14 };

// Begins to ring for a call. A manual signal and a ping sound once; all others ring until they are stopped. While the
// phone may not ring, the ring waits.
void alerterRingKind(RingKind kind);
void alerterStopRequest();  // ends the ring of a call, but lets a preview play to its end
void alerterSetFlag();      // ends the ring of a call and a preview
bool alerterGetFlag();      // a call rings, or its ring waits until the phone may ring

// The phone may not ring while lifting the handset would not answer a call. True: a screen or pushed audio has taken
// the hook switch from the calls, so a ring stops and waits. False: the calls have it back, and a waiting ring begins.
void alerterHookChange(bool hookLeavesCalls);

// --- Previews of a ring: it sounds once, and not at all while a call rings ---
void alerterDistinctiveRing(int ringTone);  // 1 to 14, as the setting PERSONALWAV counts
void alerterFixedPhone();                   // the user's own ring, so that they hear a changed volume

// --- The ring volume: 0 is silent, 8 or 16 the loudest, depending on the model ---
int alerterGetRingVolume();
int alerterNominalRingVolume();  // the volume for a user who has chosen none
// Takes over a stored volume, which may be that of a model with twice the steps. `keep` false: with AUDASYS 2, the
// ringer is off instead.
void volumeScreenUpdate(int volume, bool keep);
struct RingSwitch {
    static void VolumeUp();
    static void VolumeDown();
};

// --- The setting AUDASYS: 0 never rings, 1 always rings, 2 and 3 let the user switch the ringer off ---
void alerterInit();                             // puts the stored volume into force
void alerterApplyAudioAlertingSystem();         // the same, and the style of the classic rings
bool alerterSetAudioAlertingSystem(int value);  // changes AUDASYS; false for a value that it cannot have
bool alerterIsAudasysTwoOrThree();
