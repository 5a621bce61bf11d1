#include "application/uimgr/textMode.h"

#include "application/uimgr/outbox.h"
#include "core/messages/applicationIds.h"
#include "core/messages/keyPress.h"
#include "core/messages/to/application.h"

void TextMode::request(int application, bool on, bool hasFocus) {
    if (hasFocus)
        m_holder = on ? application : 0;
    const bool refused = on && !hasFocus;
    m_outbox.post(taskOfApplication(application), {TEXT_MODE_REPLY, {refused}});
}

void TextMode::withdraw() {
    if (!isHeld())
        return;
    m_outbox.post(taskOfApplication(m_holder), TEXT_MODE_WITHDRAWN);
    m_holder = 0;
    if (!causingKeyPress.isRecent())
        onTyping();  // the user may be about to press the next key
}

void TextMode::onTyping() {
    constexpr auto PAUSE = 1s;
    m_typingUntil = PAUSE;
}
