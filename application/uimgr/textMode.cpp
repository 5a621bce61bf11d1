#include "application/uimgr/textMode.h"

#include "application/uimgr/outbox.h"
#include "core/messages/applicationIds.h"

void TextMode::request(int application, bool on, bool hasFocus) {
    if (hasFocus)
        m_holder = on ? application : 0;
    const bool refused = on && !hasFocus;
    // The header of some requests names a queue that is not the application's own.
    m_outbox.post(taskOfApplication(application), {TextModeReplyMsg{{}, refused}, mtTEXTMODE, stTMREPLY});
}

void TextMode::withdraw() {
    if (isHeld())
        m_outbox.post(taskOfApplication(m_holder), {TaskMsgHeader{}, mtTEXTMODE, stTMOUT, getTaskMsgQId(TASK_UIMGR)});
    m_holder = 0;
}
