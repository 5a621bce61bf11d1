// Carries out the call server's stimuli, one after the other, in the calling task.
#pragma once

#include "manager/ras/ccms/labelCollector.h"
#include "manager/ras/ccms/userStimuli.h"
#include "platform/questions/question.h"

// Tells the backup which ring the server has chosen for the user, counted from 0. The backup then sets it.
inline Question<void(int index)> setServerRingPattern{"CBRTransfer::SetServerRingPattern"};

class ServerStimuli {
public:
    explicit ServerStimuli(UserStimuli& user) : m_user(user) {}

    void obeyFrame(OctetView octets);  // reads a frame and carries out all stimuli in it

private:
    void obey(ccms::Command command);
    void obey(const ccms::LabelElement& element);
    template <typename Stimulus>
    void obey(const Stimulus& stimulus);  // all others, which need no member of this class

    UserStimuli& m_user;
    LabelCollector m_labels;
};
