// Messages to "tAudio".
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> HANDSET_LIFTED{mtSWHOOK, stHANDOFFHK};
inline constexpr MessageKind<> HANDSET_REPLACED{mtSWHOOK, stHANDONHK};
inline constexpr MessageKind<> SPEAKER_BUTTON{mtSWHOOK, stSPKRBTN};
inline constexpr MessageKind<> HEADSET_BUTTON{mtSWHOOK, stHEADBTN};
inline constexpr MessageKind<> MUTE_BUTTON{mtAUDBTN, stMUTE};
inline constexpr MessageKind<> VOLUME_UP_BUTTON{mtAUDBTN, stVOLUP};
inline constexpr MessageKind<> VOLUME_DOWN_BUTTON{mtAUDBTN, stVOLDOWN};
