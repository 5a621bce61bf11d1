// One soft key of the phone screen. Its label follows from what it does.
#pragma once

#include <vector>

#include "application/53xx/phone/screen/phoneSnapshot.h"
#include "manager/graphics/line/softKeyRecord.h"

struct SoftKey {
    enum Action {
        none,  // the key is empty
        // For a call
        answer,
        answerAndHold,  // holds the call in hand, and answers this one
        answerAndDrop,  // ends the call in hand, and answers this one
        ignore,         // stops the ringer, and leaves the call unanswered
        toVoiceMail,    // sends the ringing call to voice mail
        resume,         // takes a held call back
        bridge,         // joins a call at another phone with the same line
        hold,
        drop,
        clear,        // presses "Drop" while the user is dialling, to give up the number
        conference,   // lets the user call somebody else, to make a conference
        addParty,     // lets the user call somebody else, to add them to the conference
        join,         // connects the held call and the new party of a conference
        transfer,     // lets the user call the party that is to get the call
        complete,     // gives the held call to the new party of a transfer
        cancelSetUp,  // drops the new party of a conference or a transfer, and takes the held call back
        details,      // shows the parties of a conference
        // For the phone
        otherFeature,  // presses `button`, whose feature the administrator has put on a soft key
        sendAllCalls,
        release,    // presses the server's feature Release, by which an agent ends a call
        redial,     // dials the last number, or opens the list of dialled numbers
        emergency,  // dials the emergency number
        history,
        contacts,
        timer,      // shows or hides the duration of the call above every page
        greeting,   // plays or stops the greeting for this call; if none is chosen, lists the greetings
        lightOff,   // switches the light of the display off
        askLogOut,  // opens the view that asks whether to log out
        more,       // shows the other page of soft keys
        // For the other views
        selectRow,  // presses the selected button
        exitView,   // leads to the home view, and clears what a feature has put on the server's display
        cancel,     // closes the view
        back,       // leads from the parties of a conference to the home view
        dialNumber,
        backspace,
        clearNumber,
        silenceParty,
        dropParty,
        refreshParties,
        logIn,      // opens the login screen
        logOut,     // answers yes to askLogOut
        sleepMode,  // logs off, switches the light of the display off, and ends the VPN tunnel (sleepMode.h)
    };

    SoftKey(Action what = none, int featureButton = NO_BUTTON) : action(what), button(featureButton) {}

    Action action;
    int button;  // the button whose feature the administrator has put on this soft key; else NO_BUTTON
};
using SoftKeys = std::vector<SoftKey>;  // from left to right

// As the display takes them.
std::vector<D_SOFTKEY> softKeyRecords(const SoftKeys& keys, const PhoneSnapshot& snapshot);
