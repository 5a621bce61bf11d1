#include "application/uimgr/textMode.h"

#include "application/uimgr/focus.h"
#include "core/applicationIds.h"
#include "core/sendToTask.h"

void TextMode::request(int application, bool on) {
    const bool granted = !on || application == m_focus.application();
    if (granted && on && m_holder != application)
        withdraw();
    if (granted && on)
        m_holder = application;
    else if (m_holder == application)
        m_holder = 0;
    // The header of some requests names a queue that is not the application's own.
    sendToTask(taskOfApplication(application), TextModeReplyMsg{{}, !granted}, mtTEXTMODE, stTMREPLY);
}

void TextMode::withdraw() {
    if (m_holder != 0)
        sendToTask(taskOfApplication(m_holder), TaskMsgHeader{}, mtTEXTMODE, stTMOUT, getTaskMsgQId(TASK_UIMGR));
    m_holder = 0;
}

void TextMode::followFocus() {
    if (m_holder != 0 && m_holder != m_focus.application() && !m_focus.wants(m_holder))
        withdraw();
}

bool TextMode::hasDialPad() const {
    return m_holder != 0 && m_holder == m_focus.application();
}
