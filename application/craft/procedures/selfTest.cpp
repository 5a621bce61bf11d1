#include "application/craft/procedures/selfTest.h"

#include "application/craft/craftMessages.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/graphics/screen/viewManager.h"
#include "platform/board/lightTest.h"

MenuPage SelfTest::buildLines() {
    if (m_state == State::running)
        return {.title = TEXT_SELF_TEST_PROCEDURE};
    if (m_state == State::passed)
        return {.title = TEXT_SELF_TEST_PROCEDURE,
                .message = menuText(TEXT_SELF_TEST_PASSED),
                .keys = {MenuKey{}, {}, {}, menuKey(SK_BACK, goesBack())}};
    const MenuAction begins = [this] { begin(); };
    return {.title = TEXT_SELF_TEST_PROCEDURE,
            .prompt = menuText(PROMPT_PRESS_TEST_TO_CONFIRM),
            .keys = {suggestedKey(SK_TEST, begins), {}, {}, menuKey(SK_BACK, goesBack())},
            .confirm = begins};
}

void SelfTest::begin() {
    constexpr auto TIME_TO_LOOK = 5s;
    if (craftActiveFlag)  // the start has the lights
        return;
    m_state = State::running;
    CViewManager::getInstance()->showLcdTest(true);
    m_displayTest.start(TIME_TO_LOOK, TASK_CRAFT, DISPLAY_TEST_IS_OVER);
    LedTestModeEnter();
    lightGroup(0);
}

void SelfTest::lightGroup(int step) {
    constexpr int GROUPS = 2, PAUSE = GROUPS;  // after the last group all are dark for one step
    for (int group = 0; group < GROUPS; ++group)
        LedTestModeGroup(group, group == step);
    m_nextStep.start(500ms, TASK_CRAFT, SELF_TEST_STEP, step == PAUSE ? 0 : step + 1);
}

void SelfTest::endDisplayTest() {
    if (m_state != State::running)
        return;
    m_state = State::passed;
    CViewManager::getInstance()->showLcdTest(false);
}

void SelfTest::close() {
    endDisplayTest();
    m_displayTest.cancel();
    m_nextStep.cancel();
    LedTestModeExit();
}

bool SelfTest::controlScreen(int) {
    return m_state == State::running;
}

bool SelfTest::take(const TaskMessage& message) {
    if (const auto step = message.get(SELF_TEST_STEP))
        lightGroup(*step);
    else if (message.is(DISPLAY_TEST_IS_OVER))
        endDisplayTest();
    else
        return false;
    return true;
}
