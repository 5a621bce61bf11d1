#include "application/craft/procedures/selfTest.h"

#include "application/craft/craftMessages.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/module/modMgr.h"
#include "platform/board/lightTest.h"

MenuPage SelfTest::buildLines() {
    if (m_state == State::running)
        return {.title = TEXT_SELF_TEST_PROCEDURE};
    if (m_state == State::passed)
        return {.title = TEXT_SELF_TEST_PROCEDURE,
                .message = menuText(TEXT_SELF_TEST_PASSED),
                .keys = {MenuKey{}, {}, {}, menuKey(SK_BACK, goesBack())}};
    const MenuAction begins = [this] { start(); };
    return {.title = TEXT_SELF_TEST_PROCEDURE,
            .prompt = menuText(PROMPT_PRESS_TEST_TO_CONFIRM),
            .keys = {suggestedKey(SK_TEST, begins), {}, {}, menuKey(SK_BACK, goesBack())},
            .confirm = begins};
}

void SelfTest::start() {
    constexpr auto DISPLAY_TIME = 5s;
    if (craftActiveFlag)  // during startup, the lamps show the progress
        return;
    m_state = State::running;
    CViewManager::getInstance()->showLcdTest(true);
    modmgr_send_to_all();
    m_displayTest.start(DISPLAY_TIME, TASK_CRAFT, DISPLAY_TEST_IS_OVER);
    LedTestModeEnter();
    modmgr_send_cmd17(1);
    lightGroup(0);
}

// The lamps of the phone come first, in two groups, followed by two groups for each button module.
void SelfTest::lightGroup(int step) {
    constexpr int GROUPS = 2;
    const int pause = GROUPS + 2 * modmgr_count_modules();  // after the last group, a step with all lamps off
    for (int group = 0; group < GROUPS; ++group)
        LedTestModeGroup(group, group == step);
    lightModules(step - GROUPS);
    m_nextStep.start(500ms, TASK_CRAFT, SELF_TEST_STEP, step >= pause ? 0 : step + 1);
}

void SelfTest::lightModules(int lit) {
    for (int half = 0; half < 2 * modmgr_count_modules(); ++half)
        modmgr_send_text16(half % 2, half == lit ? LampRate::steady : LampRate::off, half / 2 + 1);
}

void SelfTest::endDisplayTest() {
    if (m_state != State::running)
        return;
    m_state = State::passed;
    CViewManager::getInstance()->showLcdTest(false);
    modmgr_send_display_on();
}

void SelfTest::close() {
    endDisplayTest();
    m_displayTest.cancel();
    m_nextStep.cancel();
    LedTestModeExit();
    lightModules(NONE);
}

bool SelfTest::controlScreen(int) {
    return m_state == State::running;
}

bool SelfTest::handle(const TaskMessage& message) {
    if (const auto step = message.get(SELF_TEST_STEP))
        lightGroup(*step);
    else if (message.is(DISPLAY_TEST_IS_OVER))
        endDisplayTest();
    else
        return false;
    return true;
}
