// Rings, and controls the ring volume. Thread-safe and non-blocking: the task "tAlert" plays the sound. Do not call
// functions that change the volume under the display lock, since they also change the top line.
#pragma once

// The kinds of ring that the call server requests. The values are the server's.
enum class RingKind { stop = 0, manualSignal = 1, intercom = 9, inside = 11, outside = 12, priority = 13, ping = 14 };

// Starts ringing. A manual signal and a ping ring once, all other kinds until they are stopped. While a screen or
// pushed audio controls the hook switch, the phone may not ring: a manual signal and a ping are then dropped, and other
// kinds deferred. RingKind::stop does the same as alerterStopRequest; an unknown value does nothing.
void alerterRingKind(RingKind kind);
void alerterStopRequest();  // stops ringing, but lets a ping or a preview finish
void alerterSetFlag();      // stops ringing and a preview, but lets a ping finish
// Returns whether a call is ringing, even if silently, because the ringer is off or the phone may not ring now. Returns
// false for a manual signal, for a ping, and for a call that the user ignores.
bool alerterGetFlag();

// Call with true when a screen or pushed audio takes the hook switch from the calls. The phone stops ringing, since
// lifting the handset would not answer the call. Call with false when the calls have the hook switch again. The phone
// then rings again if the call is still waiting, and "tAudio" is notified whether the handset was lifted or replaced in
// the meantime.
void alerterHookChange(bool hookLeavesCalls);

// --- Previews: ring once, if the ringer is on, no call is ringing and no screen controls the hook switch ---
void alerterDistinctiveRing(int ringTone);  // 1 to 14, as in the setting PERSONALWAV
void alerterFixedPhone();                   // the user's own ring, to demonstrate a new volume

// --- The ring volume: 0 is silent; the maximum is 8 or 16, depending on the model ---
int alerterGetRingVolume();
int alerterNominalRingVolume();  // the default volume
// Applies a stored volume, except on a phone that never rings (AUDASYS 0). On a phone that always rings (AUDASYS 1),
// the default volume replaces 0. A volume above this model's maximum is halved, since it is from a model with twice as
// many steps. Pass true for `keep`: with AUDASYS 2, false would switch the ringer off.
void volumeScreenUpdate(int volume, bool keep);
// Changes the ring volume and its setting by one step. Does nothing with AUDASYS 0; with AUDASYS 1 the volume remains
// above 0.
struct RingSwitch {
    static void VolumeUp();
    static void VolumeDown();
};

// --- The setting AUDASYS: 0 never rings, 1 always rings, 2 and 3 let the user switch the ringer off ---
void alerterInit();                             // applies AUDASYS and the stored volume
void alerterApplyAudioAlertingSystem();         // calls alerterInit(), and applies the style of the classic rings
bool alerterSetAudioAlertingSystem(int value);  // changes and applies AUDASYS; false for an invalid value
bool alerterIsAudasysTwoOrThree();
