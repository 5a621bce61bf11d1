// Lets the phone ring, and keeps the ring volume. Any task may call, and no call waits: the task "tAlert" makes the
// sound. A change of the volume also changes the top line, so do not call those functions under the display lock.
#pragma once

// What the call server wants the ring to tell the user. The values are the server's.
enum class RingKind { stop = 0, manualSignal = 1, intercom = 9, inside = 11, outside = 12, priority = 13, ping = 14 };

// Begins to ring for a call. A manual signal and a ping sound once, and not at all while the phone may not ring. All
// others ring until they are stopped, and wait while the phone may not ring. RingKind::stop ends the ring.
void alerterRingKind(RingKind kind);
void alerterStopRequest();  // ends the ring of a call, but lets a preview play to its end
void alerterSetFlag();      // ends the ring of a call and a preview
bool alerterGetFlag();      // a call rings, or its ring waits until the phone may ring

// Call it with true when a screen or pushed audio has taken the hook switch from the calls. Lifting the handset then
// does not answer a call, so the phone may not ring: a ring stops and waits. Call it with false when the calls have the
// hook switch back: a waiting ring begins again. The ring volume also calls it, as the ringer is switched off or on.
void alerterHookChange(bool hookLeavesCalls);

// --- Previews: a ring sounds once, if no call rings and the calls have the hook switch ---
void alerterDistinctiveRing(int ringTone);  // 1 to 14, as the setting PERSONALWAV counts
void alerterFixedPhone();                   // the user's own ring, so that they hear its volume

// --- The ring volume: 0 is silent, 8 or 16 the loudest, depending on the model ---
int alerterGetRingVolume();
int alerterNominalRingVolume();  // the volume for a user who has chosen none
// Puts a stored volume into force, which may be that of a model with twice the steps. With AUDASYS 2 and `keep` false,
// the ringer is off instead.
void volumeScreenUpdate(int volume, bool keep);
struct RingSwitch {  // changes the ring volume by one step, also in the settings
    static void VolumeUp();
    static void VolumeDown();
};

// --- The setting AUDASYS: 0 never rings, 1 always rings, 2 and 3 let the user switch the ringer off ---
void alerterInit();                             // puts the stored volume into force
void alerterApplyAudioAlertingSystem();         // puts the stored volume and the style of the classic rings into force
bool alerterSetAudioAlertingSystem(int value);  // changes AUDASYS; false for a value that it cannot have
bool alerterIsAudasysTwoOrThree();
