// One soft key of the phone screen: what it does, from which its label follows.
#pragma once

#include <vector>

#include "application/53xx/phone/screen/phoneFacts.h"
#include "manager/graphics/line/softKeyRecord.h"

struct SoftKey {
    enum Action {
        none,
        // Of a call
        answer,
        answerAndHold,
        answerAndDrop,
        ignore,
        toVoiceMail,
        resume,
        bridge,
        hold,
        drop,
        clear,
        conference,
        addParty,
        join,
        transfer,
        complete,
        cancelSetUp,
        details,
        // Of the phone
        otherFeature,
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
        more,
        // Of the other views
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
    int button;  // of a feature
};
using SoftKeys = std::vector<SoftKey>;  // by position

std::vector<D_SOFTKEY> softKeyRecords(const SoftKeys& keys, const PhoneFacts& facts);
