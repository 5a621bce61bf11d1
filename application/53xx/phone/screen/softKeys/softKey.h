// One soft key of the phone screen. Its label follows from what it does.
#pragma once

#include <vector>

#include "application/53xx/phone/screen/phoneFacts.h"
#include "manager/graphics/line/softKeyRecord.h"

struct SoftKey {
    enum Action {
        none,  // the key is empty
        // For a call
        answer,
        answerAndHold,
        answerAndDrop,
        ignore,
        toVoiceMail,
        resume,
        bridge,  // joins a call at another phone with the same line
        hold,
        drop,
        clear,  // gives up what the user has dialled
        conference,
        addParty,
        join,
        transfer,
        complete,
        cancelSetUp,  // of a conference or a transfer
        details,      // the parties of a conference
        // For the phone
        otherFeature,  // that the administrator has put on a soft key: `button` has it
        sendAllCalls,
        release,
        redial,
        emergency,
        history,
        contacts,
        timer,
        greeting,
        lightOff,
        askLogOut,
        more,  // shows the other page of soft keys
        // For the other views
        selectRow,
        exitView,
        cancel,
        back,
        dialNumber,
        backspace,
        clearNumber,
        silenceParty,
        dropParty,
        refreshParties,
        logIn,
        logOut,
        sleepMode,
    };

    SoftKey(Action what = none, int featureButton = NO_BUTTON) : action(what), button(featureButton) {}

    Action action;
    int button;  // for otherFeature and sendAllCalls; else NO_BUTTON
};
using SoftKeys = std::vector<SoftKey>;  // from left to right

// As the display takes them.
std::vector<D_SOFTKEY> softKeyRecords(const SoftKeys& keys, const PhoneFacts& facts);
