// Where an agent lists, names, records, assigns and deletes his greetings.
#pragma once

#include <optional>

#include "application/options/greetings/greetingRecording.h"
#include "application/uimgr/services/pages/menuScreen.h"
#include "core/timers/messageTimer.h"

class CGreetingScreens final : public MenuScreen {
    enum class Step { list, form, type, recording, deletion };

    void open() override;
    void close() override;
    MenuPage buildLines() override;
    bool controlScreen(int key) override;
    bool take(const TaskMessage& message) override;

    void go(Step step);
    MenuAction goes(Step step);
    std::u16string* editedText();  // null unless the selected row has one
    void readEditedText();
    MenuPage pageOfOne(std::vector<MenuRow> rows, std::array<MenuKey, 4> keys);

    MenuPage list();
    void edit(int index);
    void dropUnsaved();

    MenuPage form();
    bool takePlace();  // for a new one; false: there is none
    void keepChange();
    void store(const AgentGreeting& greeting);

    MenuPage typeChoice();
    bool turnChoice(int key);

    MenuPage recorder();
    void recordOrPlay(bool (GreetingRecording::*start)());

    MenuPage deletion();
    void remove();

    Step m_step = Step::list;
    std::string m_agent;
    int m_index = 0;
    AgentGreeting m_greeting;  // as edited
    bool m_isNew = false;      // the table does not have it yet
    AgentGreeting m_choice;    // of type and match, until it is confirmed
    std::optional<GreetingRecording> m_recording;
    MessageTimer m_tick;
};
