// A soft key of the phone screen. The action determines its label.
#pragma once

#include <vector>

#include "application/53xx/phone/screen/phoneSnapshot.h"
#include "manager/graphics/line/softKeyRecord.h"

struct SoftKey {
    enum Action {
        none,  // the key is empty
        // For a call
        answer,
        answerAndHold,  // puts the active call on hold, and answers the ringing one
        answerAndDrop,  // ends the active call, and answers the ringing one
        ignore,         // stops the ringer, and leaves the call unanswered
        toVoiceMail,    // sends the ringing call to voice mail
        resume,
        bridge,  // joins a call at another phone with the same line
        hold,
        drop,
        clear,        // discards the digits that the user has dialled
        conference,   // starts a conference: the user calls another party
        addParty,     // the user calls another party to add it to the conference
        join,         // connects the new party with the held call or conference
        transfer,     // starts a transfer: the user calls the destination
        complete,     // transfers the held call to the new party
        cancelSetUp,  // drops the new party of a conference or a transfer, and resumes the held call
        details,      // shows the parties of a conference
        // For the phone
        otherFeature,  // presses `button`, whose feature the administrator has assigned to a soft key
        sendAllCalls,  // switches the server's feature on or off that redirects all calls, for example to voice mail
        release,       // presses the server's feature Release, with which an agent ends a call
        redial,        // dials the last number, or opens the list of dialled numbers
        emergency,     // dials the emergency number
        history,
        contacts,
        timer,      // shows or hides the duration of the call at the right end of every title line
        greeting,   // plays or stops the greeting for this call; if none is chosen, lists the greetings
        lightOff,   // switches the backlight off
        askLogOut,  // opens the view that asks whether to log out
        more,       // shows the other page of soft keys
        // For the other views
        selectRow,  // presses the selected button
        exitView,   // returns to the home view, and has the server end the display of a feature
        cancel,     // closes the view
        back,       // returns from the parties of a conference to the home view
        dialNumber,
        backspace,
        clearNumber,
        silenceParty,
        dropParty,
        refreshParties,
        logIn,      // opens the login screen
        logOut,     // confirms askLogOut
        sleepMode,  // logs off, switches the backlight off, and ends the VPN tunnel (sleepMode.h)
    };

    SoftKey(Action keyAction = none, int featureButton = NO_BUTTON) : action(keyAction), button(featureButton) {}

    Action action;
    int button;  // the button whose feature the administrator has assigned to this soft key, or NO_BUTTON
};
using SoftKeys = std::vector<SoftKey>;  // from left to right

// Converts the keys for the display. `snapshot` has the labels of feature buttons, and tells which features are on.
std::vector<D_SOFTKEY> softKeyRecords(const SoftKeys& keys, const PhoneSnapshot& snapshot);
