/*
 * Shows one status screen for the whole push and refills it at each stage from a table of texts
 * and keys. Key presses do not act here: they become messages to the audio task, which decides
 * whether they still fit the stage. The screen's priority depends on the direction of the push and
 * on whether it barges.
 */
#include "manager/audio/audio/push/pushScreen.h"

#include <utility>

#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "core/messages/sendToTask.h"
#include "manager/audio/audio/audioDelegates.h"
#include "manager/resources/texts/textIds.h"
#include "platform/tables/rowFor.h"

namespace {

struct Page {
    int title, subTitle, text;
    int continueKey;  // on the first soft key
    MessageKind<> continueMessage;
    int endKey;
};
constexpr int CONTINUE_KEY_INDEX = 0, END_KEY_INDEX = 3;

// One row for each PushStage, in the order of the enum: the fourth row belongs to awaitsConsent
// and so carries PUSH_CONSENTED. A new stage needs its row at the same position.
constexpr Page PAGES[] = {
    {PROMPT_YOU_ARE_RECEIVING_AN_AUDIO_ALERT,
     NO_TEXT_ID,
     PROMPT_PRESS_CANCEL_TO_END_AUDIO_ALERT,
     NO_TEXT_ID,
     {},
     SK_CANCEL},
    {PROMPT_YOU_ARE_RECEIVING_AN_AUDIO_ALERT,
     NO_TEXT_ID,
     PROMPT_PRESS_CANCEL_TO_RESUME_CALL,
     NO_TEXT_ID,
     {},
     SK_CANCEL},
    {TEXT_VOICE_ALERT, TEXT_SET_UP, PROMPT_TURN_ON_SPEAKER_OR_HEADSET_OR_LIFT_HANDSET, NO_TEXT_ID, {}, SK_CANCEL},
    {TEXT_VOICE_ALERT, TEXT_SET_UP, PROMPT_WOULD_YOU_LIKE_TO_SEND_A_VOICE_ALERT, TEXT_YES, PUSH_CONSENTED, SK_CANCEL},
    {TEXT_VOICE_ALERT, TEXT_SET_UP, PROMPT_WHEN_YOU_ARE_READY_TO_SPEAK_PRESS_TALK, SK_TALK, PUSH_TALK, SK_CANCEL},
    {TEXT_VOICE_ALERT, TEXT_SENDING, PROMPT_YOU_ARE_SENDING_A_VOICE_ALERT_HANG_UP, NO_TEXT_ID, {}, SK_EXIT},
};

// A pushed page covers the screen of a receive push, and the screen of a transmit push covers the page.
struct Priorities {
    ScreenPriority transmit, page, receive;
};
constexpr Priorities BARGING{ScreenPriority::bargingTransmitPush, ScreenPriority::urgent,
                             ScreenPriority::bargingReceivePush};
constexpr Priorities NON_BARGING{ScreenPriority::transmitPush, ScreenPriority::pushedPage, ScreenPriority::receivePush};

void handleKey(const Page& page, int keyClass, int keyIndex) {
    if (keyClass != KEY_CLASS_SOFT)
        return;
    // The first soft key counts only on pages that label it, since the others hold an empty
    // message that must not be sent.
    if (keyIndex == END_KEY_INDEX)
        sendToTask(TASK_AUDIO, STOP_AUDIO_PUSH);
    else if (keyIndex == CONTINUE_KEY_INDEX && page.continueKey != NO_TEXT_ID)
        sendToTask(TASK_AUDIO, page.continueMessage);
}

}  // namespace

void PushScreen::show(PushStage stage, const ValidatedPush& push) {
    const Page& page = rowFor(PAGES, stage);
    const Priorities& priorities = push.isBarge ? BARGING : NON_BARGING;
    // Later stages reuse the screen, so every field is set again below, even those that a page
    // leaves without text.
    if (!m_screen)
        m_screen = std::make_shared<CStatusAppScreen>();
    m_screen->setTitle(page.title);
    m_screen->setSubTitle(page.subTitle);
    m_screen->setPrompt(push.prompt);
    m_screen->setLongLine(page.text);
    m_screen->setSKs(CONTINUE_KEY_INDEX, page.continueKey);
    m_screen->setSKs(END_KEY_INDEX, page.endKey);
    m_screen->setDialOut(true);
    // The handler keeps a reference to the page, which relies on the rows of PAGES living as long
    // as the program.
    m_screen->setKeyHandler([&page](int keyClass, int keyIndex) { handleKey(page, keyClass, keyIndex); });
    // A pushed page that is already open is moved to its place relative to this screen. remove()
    // sets the web application back to its ordinary priority.
    if (isPushedPageShown())
        updateFocusPriority(UIAPP_WEB, priorities.page);
    displayStatusAppScreenMsg(m_screen, push.transmits ? priorities.transmit : priorities.receive);
}

void PushScreen::remove() {
    // Emptying m_screen makes the next show() create a new screen.
    removeStatusAppScreenMsg(std::exchange(m_screen, nullptr));
    updateFocusPriority(UIAPP_WEB, ScreenPriority::application);
}
