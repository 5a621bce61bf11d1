// Carries out the call server's stimuli, each one whole before the next, in the task that calls.
#pragma once

#include "manager/ras/ccms/labelCollector.h"
#include "manager/ras/ccms/userStimuli.h"
#include "platform/questions/question.h"

inline Question<void(int index)> setServerRingPattern{"CBRTransfer::SetServerRingPattern"};

class ServerStimuli {
public:
    explicit ServerStimuli(UserStimuli& user) : m_user(user) {}

    void obeyFrame(OctetView octets);

private:
    void obey(ccms::Command command);
    void obey(const ccms::LabelElement& element);
    template <typename Stimulus>
    void obey(const Stimulus& stimulus);  // those that need nothing of this class

    UserStimuli& m_user;
    LabelCollector m_labels;
};
