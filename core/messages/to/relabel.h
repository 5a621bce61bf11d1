// Messages to "tOptionsApp" about the labels that the user gives to the buttons.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// While the user changes labels, they have pressed this button of the phone or of a button module.
struct RelabelPressMsg {
    int index = 0;  // among all buttons that the call server has given to the phone
    bool isCallAppearance = false;
};
inline constexpr MessageKind<RelabelPressMsg> RELABEL_PRESS{mtBUTTONREQUEST, stRELABELKEY};

inline constexpr MessageKind<> START_RELABELLING{1005};  // the user has pressed the key "Label" of a button module
