// Carries out the call server's stimuli, one after the other, in the calling task.
#pragma once

#include "manager/ras/ccms/labelCollector.h"
#include "manager/ras/ccms/userStimuli.h"
#include "platform/delegates/delegate.h"

// The server has chosen a ring for the user, counted from 0. The backup sets it, with a backup server only after
// reading the user's file. The choice is ignored if the phone now has a ring that the server does not know.
inline Delegate<void(int index)> setServerRingPattern{"CBRTransfer::SetServerRingPattern"};

class ServerStimuli {
public:
    // `userStimuli` is told when the server switches the tones of the dial pad.
    explicit ServerStimuli(UserStimuli& userStimuli) : m_userStimuli(userStimuli) {}

    // Reads a frame and carries out all stimuli in it. If the server orders the phone on or off hook, this waits
    // until the audio task has done so.
    void executeFrame(OctetView octets);

private:
    void execute(ccms::Command command);
    void execute(const ccms::LabelElement& element);
    template <typename Stimulus>
    void execute(const Stimulus& stimulus);  // all others, which need no member of this class

    UserStimuli& m_userStimuli;
    LabelCollector m_labels;
};
