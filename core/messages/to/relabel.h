// Messages to "tOptionsApp" about the labels that the user gives to the buttons.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// The user has pressed a button of the phone or of a button module to change its label. Opens the editor for it if the
// list of labels is shown and the label may be changed.
struct RelabelPressMsg {
    int index = 0;                  // the button's index (buttonIndex.h)
    bool isCallAppearance = false;  // selects the tab of the list
};
inline constexpr MessageKind<RelabelPressMsg> RELABEL_PRESS{mtBUTTONREQUEST, stRELABELKEY};

// The user has pressed the key "Label" of a button module: opens the list of labels if the user may change them now.
inline constexpr MessageKind<> START_RELABELLING{1005};
