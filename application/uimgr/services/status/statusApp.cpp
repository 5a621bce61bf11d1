#include "application/uimgr/services/status/statusApp.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "core/messages/sendToTask.h"
#include "manager/resources/texts/textIds.h"

void CStatusApp::keyToScreen() {
    sendToTask(TASK_STATUSAPP, USB_LOGIN_OVER);
}

bool CStatusApp::handle(const TaskMessage& message) {
    if (const auto shown = message.get(SHOW_STATUS_SCREEN))
        m_screens.post(shown->screen, shown->priority, std::chrono::seconds(shown->displaySeconds), Clock::now());
    else if (const auto removed = message.get(REMOVE_STATUS_SCREEN))
        m_screens.remove(*removed);
    else if (message.is(USB_LOGIN_OVER))
        removeUsbLoginNotice();
    else
        return false;
    update();
    return true;
}

void CStatusApp::removeUsbLoginNotice() {
    const ScreenText notice = PROMPT_AUTOMATICALLY_LOGGING_IN_WITH_USB;
    const StatusScreenPointer front = m_screens.front();
    if (front && front->getLongLine().inCurrentLanguage() == notice.inCurrentLanguage())
        m_screens.remove(front);
}

void CStatusApp::update() {
    m_screens.removeExpired(Clock::now());
    const StatusScreenPointer front = m_screens.front();
    if (!front) {
        claimFocus(std::nullopt);
        leaveDisplay();
        return;
    }
    const StatusScreenContent content = front->content();
    claimFocus(claimFor(content));
    if (m_hasFocus)
        show(content);
}

FocusClaim CStatusApp::claimFor(const StatusScreenContent& content) const {
    return {.application = UIAPP_STATUSAPP,
            .priority = m_screens.frontPriority(),
            .keyMode = content.keyMode,
            .dialOut = content.dialOut,
            .acceptsDialKeys = content.sendDialKeys || content.textEntry,
            .craftAccess = content.craftAccess};
}

// Releases the focus if there is no claim. Retries if the UI manager's queue is full, since this task would otherwise
// keep the display indefinitely.
void CStatusApp::claimFocus(const std::optional<FocusClaim>& claim) {
    m_nextTry.reset();
    if (claim == m_claim)
        return;
    if (claim ? requestFocusWithPriority(*claim) : releaseFocus(UIAPP_STATUSAPP))
        m_claim = claim;
    else
        m_nextTry = Clock::now() + std::chrono::seconds(1);
}

void CStatusApp::show(const StatusScreenContent& content) {
    const bool isNewScreen = m_shown != m_screens.front();
    m_shown = m_screens.front();
    m_view.show(content, isNewScreen);
}

void CStatusApp::leaveDisplay() {
    m_shown.reset();
    m_view.leave();
}

void CStatusApp::onFocusChanged(const FocusSetMsg& message) {
    m_hasFocus = message.gained;
    if (!m_hasFocus)
        leaveDisplay();
    acknowledgeFocus(message);
    if (m_hasFocus)
        update();
}

// Redraws everything, since a long text is only translated then.
void CStatusApp::changeLanguage() {
    if (m_shown)
        m_view.show(m_shown->content(), true);
}

void CStatusApp::handleKey(int key) {
    const StatusScreenPointer screen = m_shown;  // keeps the screen while its key handler runs
    if (!screen)
        return;
    const std::optional<int> id = m_view.handleKey(key);
    if (m_view.isEditing())
        screen->storeTypedText(m_view.editedLine(), m_view.typedText(), m_view.isTextOffered());
    if (id)
        callScreenKeyHandler(key, *id);
}

void CStatusApp::callScreenKeyHandler(int key, int id) {
    const bool isTouch = keyClass(key) >= KEY_CLASS_TOUCH;
    m_shown->handleKey(isTouch ? key : keyClass(key), id);
}
