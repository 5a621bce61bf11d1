#include "application/uimgr/services/status/CStatusApp.h"

#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/applicationIds.h"
#include "core/keyCodes.h"

void CStatusApp::display(const StatusAppMsg& message) {
    if (const StatusScreenPointer screen = takePostedScreen(message.screen))
        m_screens.post(screen, message.priority, std::chrono::seconds(message.displaySeconds), Clock::now());
    update();
}

void CStatusApp::remove(const StatusAppMsg& message) {
    m_screens.remove(takePostedScreen(message.screen));
    update();
}

void CStatusApp::update() {
    m_screens.removeExpired(Clock::now());
    const StatusScreenPointer front = m_screens.front();
    if (!front) {
        claimFocus(std::nullopt);
        m_shown.reset();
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
            .takesDialKeys = content.sendDialKeys || content.textEntry,
            .craftAccess = content.craftAccess};
}

// Without a claim it gives the display back. That must not get lost while the UI manager is busy: nobody else could
// bring the display back to the user.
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

void CStatusApp::takeFocus(const FocusSetMsg& message) {
    m_hasFocus = message.gained != 0;
    if (!m_hasFocus)
        m_shown.reset();
    acknowledgeFocus(message);
    if (m_hasFocus)
        update();
}

// The text of a screen that shows one long text is translated when it is handed over.
void CStatusApp::changeLanguage() {
    if (m_shown)
        m_view.show(m_shown->content(), true);
}

void CStatusApp::takeKey(int key) {
    const StatusScreenPointer screen = m_shown;  // a key may remove it
    if (!screen)
        return;
    const std::optional<int> id = m_view.takeKey(key);
    if (m_view.isEditing())
        screen->setLineText(m_view.editedLine(), m_view.typedText());
    if (id)
        callScreenKeyHandler(key, *id);
}

void CStatusApp::callScreenKeyHandler(int key, int id) {
    const bool isTouch = keyClass(key) >= KEY_CLASS_TOUCH;
    m_shown->handleKey(isTouch ? key : keyClass(key), id);
}
