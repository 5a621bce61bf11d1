// To "tOptionsApp", about the labels that the user gives his buttons.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// While he changes them: he has pressed this button on the side panel or on a module.
struct RelabelPressMsg {
    int index = 0;
    bool isCallAppearance = false;
};
inline constexpr MessageKind<RelabelPressMsg> RELABEL_PRESS{mtBUTTONREQUEST, stRELABELKEY};

inline constexpr MessageKind<> START_RELABELLING{1005};  // a module has a key for it
