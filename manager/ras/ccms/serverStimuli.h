// Executes the call server's stimuli in order, in the calling task.
#pragma once

#include "manager/ras/ccms/labelCollector.h"
#include "manager/ras/ccms/userStimuli.h"
#include "platform/delegates/delegate.h"

// Sets the ring that the server has chosen for the user, numbered from 0. If the user's settings are still to be
// restored from a backup, the ring changes after that. Ignored if the user has a ring that the server does not know.
inline Delegate<void(int index)> setServerRingPattern{"CBRTransfer::SetServerRingPattern"};

class ServerStimuli {
public:
    // `userStimuli` is notified when the server switches the tones of the dial pad on or off.
    explicit ServerStimuli(UserStimuli& userStimuli) : m_userStimuli(userStimuli) {}

    // Parses a frame and executes all stimuli in it. If one takes the phone on or off hook, this waits until the audio
    // task has done so.
    void executeFrame(OctetView octets);

private:
    void execute(ccms::Command command);
    void execute(const ccms::LabelElement& element);
    template <typename Stimulus>
    void execute(const Stimulus& stimulus);  // for all others, which need no member of this class

    UserStimuli& m_userStimuli;
    LabelCollector m_labels;
};
