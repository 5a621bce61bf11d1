// Messages to "tAudio". Those that carry a call's media stand in manager/audio/audio/mediaMessages.h.
#pragma once

#include <optional>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// --- These move the call between handset, headset and speaker ---
// The buttons switch on what is off, and off what is on. But the speaker stays off if speakerUse() says `none`. When
// nothing is on, the phone is on hook: then all these messages are ignored while CUIMgr::hookBelongsToCalls is false.
// While pushed audio interrupts a call, going on hook ends only that audio, and DISCONNECT waits for its end.
inline constexpr MessageKind<> HANDSET_LIFTED{mtSWHOOK, stHANDOFFHK};
inline constexpr MessageKind<> HANDSET_REPLACED{mtSWHOOK, stHANDONHK};
inline constexpr MessageKind<> SPEAKER_BUTTON{mtSWHOOK, stSPKRBTN};
inline constexpr MessageKind<> HEADSET_BUTTON{mtSWHOOK, stHEADBTN};
inline constexpr MessageKind<> SPEAKER_ON{mtSWHOOK, stSPEAKERON};    // only if the phone is on hook
inline constexpr MessageKind<> SPEAKER_OFF{mtSWHOOK, stSPEAKEROFF};  // not if the handset is lifted
inline constexpr MessageKind<> HEADSET_ON{mtSWHOOK, stHEADSETON};
inline constexpr MessageKind<> HEADSET_OFF{mtSWHOOK, stHEADSETOFF};
// Switches on the headset or the speaker, as prefersHeadset() says. Only tests send it.
inline constexpr MessageKind<> PREFERRED_PATH_ON{mtSWHOOK, stAlertMsg};
// Switches off speaker and headset. But a lifted handset keeps the speaker on, and HEADSYS can keep the headset on.
inline constexpr MessageKind<> DISCONNECT{mtSWHOOK, stDISCONNECT};

// Both work only off hook.
inline constexpr MessageKind<> MUTE_BUTTON{mtAUDBTN, stMUTE};            // mutes the microphone, or ends that
inline constexpr MessageKind<> MUTE_BY_SERVER{mtAUDBTN, stFEATUREMUTE};  // mutes the microphone, and never ends that
// Tells the sound hardware the mute again. Nothing sends it.
inline constexpr MessageKind<> REAPPLY_MUTE{mtAUDBTN, stREAPPLYMUTE};
// These change the volume of the handset, headset or speaker, whichever is in use. On hook they do nothing.
inline constexpr MessageKind<> VOLUME_UP_BUTTON{mtAUDBTN, stVOLUP};
inline constexpr MessageKind<> VOLUME_DOWN_BUTTON{mtAUDBTN, stVOLDOWN};
inline constexpr MessageKind<int> SET_VOLUME{mtAUDBTN, stVOLSET};  // 0 is the lowest level. Nothing sends it

// --- Tones ---
// Plays the tone of a dial key for at most half a second, if the phone is off hook. The number is the key's place in
// "0123456789*#". No number: ends the tone.
inline constexpr MessageKind<std::optional<int>> KEY_TONE{mtAUDIOTONE, stDTMF};
inline constexpr MessageKind<> RING_WIRELESS_HEADSET{mtHEADSETTONE, stHEADSETRING};  // it sounds once
inline constexpr MessageKind<> PLAY_ZIP_TONE{mtZIPTONE};  // tells both parties that a call was answered automatically
// For the tone that tells both parties now and then that their call is recorded. Send them in every call: "tAudio"
// itself finds out whether the tone is wanted.
inline constexpr MessageKind<> TALK_BEGAN{mtRECORDINGTONE, stRECORDINGON};     // the user now talks in a call
inline constexpr MessageKind<> TALK_ENDED{mtRECORDINGTONE, stRECORDINGOFF};    // the user now talks in no call
inline constexpr MessageKind<> CALL_SECOND{mtRECORDINGTONE, stRECORDINGTICK};  // comes each second during a call

// --- The running stream ---
// Asks for a notice: when this stream ends, "tPTunnel" gets RTP_SESSION_ENDED. If no stream runs, no notice follows.
inline constexpr MessageKind<> REPORT_END_OF_STREAM{mtRTPINFO, stRTPOFFNOTIFY};
// Changes the DSCP of this stream's packets, 0 to 63. Later streams have that of the setting DSCPAUD.
inline constexpr MessageKind<int> CHANGE_AUDIO_DSCP{mtDSCP};
