// Messages to "tAudio". Those for the media of a call are in manager/audio/audio/mediaMessages.h.
#pragma once

#include <optional>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// --- These switch between handset, headset and speaker ---
// The buttons toggle their device, but the speaker stays off if speakerUse() returns `none`. When no device is on, the
// phone is on hook: all these messages are then ignored while CUIMgr::hookBelongsToCalls is false. While pushed audio
// interrupts a call, going on hook ends only that audio, and DISCONNECT is deferred until it has ended.
inline constexpr MessageKind<> HANDSET_LIFTED{mtSWHOOK, stHANDOFFHK};
inline constexpr MessageKind<> HANDSET_REPLACED{mtSWHOOK, stHANDONHK};
inline constexpr MessageKind<> SPEAKER_BUTTON{mtSWHOOK, stSPKRBTN};
inline constexpr MessageKind<> HEADSET_BUTTON{mtSWHOOK, stHEADBTN};
inline constexpr MessageKind<> SPEAKER_ON{mtSWHOOK, stSPEAKERON};    // ignored off hook
inline constexpr MessageKind<> SPEAKER_OFF{mtSWHOOK, stSPEAKEROFF};  // ignored while the handset is lifted
inline constexpr MessageKind<> HEADSET_ON{mtSWHOOK, stHEADSETON};
inline constexpr MessageKind<> HEADSET_OFF{mtSWHOOK, stHEADSETOFF};
// Switches on the headset or the speaker, depending on prefersHeadset(). Sent only by tests.
inline constexpr MessageKind<> PREFERRED_PATH_ON{mtSWHOOK, stAlertMsg};
// Switches off speaker and headset, but a lifted handset keeps the speaker on, and HEADSYS can keep the headset on.
inline constexpr MessageKind<> DISCONNECT{mtSWHOOK, stDISCONNECT};

// Both are ignored on hook.
inline constexpr MessageKind<> MUTE_BUTTON{mtAUDBTN, stMUTE};            // toggles the mute
inline constexpr MessageKind<> MUTE_BY_SERVER{mtAUDBTN, stFEATUREMUTE};  // mutes the microphone, but never unmutes it
// Applies the current mute to the audio hardware again. Never sent.
inline constexpr MessageKind<> REAPPLY_MUTE{mtAUDBTN, stREAPPLYMUTE};
// These change the volume of the device in use. Ignored on hook.
inline constexpr MessageKind<> VOLUME_UP_BUTTON{mtAUDBTN, stVOLUP};
inline constexpr MessageKind<> VOLUME_DOWN_BUTTON{mtAUDBTN, stVOLDOWN};
inline constexpr MessageKind<int> SET_VOLUME{mtAUDBTN, stVOLSET};  // 0 is the lowest level. Never sent

// --- Tones ---
// Plays the tone of a dial key for at most half a second, if the phone is off hook. The content is the index of the key
// in "0123456789*#"; std::nullopt stops the tone.
inline constexpr MessageKind<std::optional<int>> KEY_TONE{mtAUDIOTONE, stDTMF};
inline constexpr MessageKind<> RING_WIRELESS_HEADSET{mtHEADSETTONE, stHEADSETRING};  // sounds once
inline constexpr MessageKind<> PLAY_ZIP_TONE{mtZIPTONE};  // tells both parties that a call was answered automatically
// For the periodic tone that tells both parties that their call is being recorded. Send these in every call: "tAudio"
// decides whether the tone is needed.
inline constexpr MessageKind<> TALK_BEGAN{mtRECORDINGTONE, stRECORDINGON};     // the user now talks in a call
inline constexpr MessageKind<> TALK_ENDED{mtRECORDINGTONE, stRECORDINGOFF};    // the user no longer talks in a call
inline constexpr MessageKind<> CALL_SECOND{mtRECORDINGTONE, stRECORDINGTICK};  // sent every second during a call

// --- The current stream ---
// When the current stream ends, "tPTunnel" gets RTP_SESSION_ENDED. Ignored if there is no stream.
inline constexpr MessageKind<> REPORT_END_OF_STREAM{mtRTPINFO, stRTPOFFNOTIFY};
// Sets the DSCP (0 to 63) of the current stream. Later streams use the setting DSCPAUD.
inline constexpr MessageKind<int> CHANGE_AUDIO_DSCP{mtDSCP};
