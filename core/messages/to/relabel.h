// To "tOptionsApp" while the user changes labels: he has pressed this button on the side panel or on a module.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct RelabelPressMsg {
    int index = 0;
    bool isCallAppearance = false;
};
inline constexpr MessageKind<RelabelPressMsg> RELABEL_PRESS{mtBUTTONREQUEST, stRELABELKEY};
