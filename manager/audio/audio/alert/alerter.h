// Lets the phone ring, and keeps the ring volume. Any task may call, and no call waits: the task "tAlert" makes the
// sound. Functions that change the volume also change the top line: do not call them under the display lock.
#pragma once

// What the call server wants the ring to tell the user. The values are the server's.
enum class RingKind { stop = 0, manualSignal = 1, intercom = 9, inside = 11, outside = 12, priority = 13, ping = 14 };

// Begins to ring. A manual signal and a ping sound once. All other kinds ring until they are stopped. While a screen or
// pushed audio has the hook switch, the phone may not ring: then a manual signal and a ping are lost, and other kinds
// wait. RingKind::stop does the same as alerterStopRequest; an unknown value does nothing.
void alerterRingKind(RingKind kind);
void alerterStopRequest();  // ends the ring, but lets a ping or a preview play to its end
void alerterSetFlag();      // ends the ring and a preview, but lets a ping play to its end
// True while a call rings, also if nothing is heard: the ringer is off, or the phone may not ring now. False for a
// manual signal and a ping, and for a call that the user ignores.
bool alerterGetFlag();

// True: a screen or pushed audio has taken the hook switch from the calls. The ring stops, since lifting the handset
// would not answer the call. False: the calls have the hook switch back. A call that still waits rings again, and
// "tAudio" learns whether the handset was lifted or replaced meanwhile.
void alerterHookChange(bool hookLeavesCalls);

// --- Previews: a ring sounds once, if the ringer is on, no call rings and no screen has the hook switch ---
void alerterDistinctiveRing(int ringTone);  // 1 to 14, as the setting PERSONALWAV counts
void alerterFixedPhone();                   // the user's own ring, so that they hear its new volume

// --- The ring volume: 0 is silent, 8 or 16 the loudest, depending on the model ---
int alerterGetRingVolume();
int alerterNominalRingVolume();  // the volume for a user who has chosen none
// Makes a stored volume the present one, except on a phone that never rings (AUDASYS 0). On a phone that always rings
// (AUDASYS 1), the nominal volume replaces a 0. A volume above this model's loudest is halved: it comes from a model
// with twice the steps. Pass true for `keep`: with AUDASYS 2, false would switch the ringer off.
void volumeScreenUpdate(int volume, bool keep);
// Changes the ring volume by one step, also in the settings. Nothing happens with AUDASYS 0, and with AUDASYS 1 the
// volume stays above 0.
struct RingSwitch {
    static void VolumeUp();
    static void VolumeDown();
};

// --- The setting AUDASYS: 0 never rings, 1 always rings, 2 and 3 let the user switch the ringer off ---
void alerterInit();                             // applies AUDASYS and the stored volume
void alerterApplyAudioAlertingSystem();         // calls alerterInit(), and applies the style of the classic rings
bool alerterSetAudioAlertingSystem(int value);  // changes AUDASYS and applies it; false for a value that it cannot have
bool alerterIsAudasysTwoOrThree();
