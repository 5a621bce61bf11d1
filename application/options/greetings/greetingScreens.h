// Where an agent lists, names, records, assigns and deletes his greetings.
#pragma once

#include <optional>

#include "application/options/greetings/greetingRecording.h"
#include "application/options/optScreen.h"
#include "core/timers/messageTimer.h"

class CGreetingScreens final : public COptScreen {
    enum class Step { list, form, type, recording, deletion };

    void open() override;
    void close() override;
    OptionPage buildLines() override;
    bool controlScreen(int key) override;
    bool take(const TaskMessage& message) override;

    void go(Step step);
    OptionAction goes(Step step);
    void holdDialPad(bool hold);
    std::u16string* editedText();  // null unless the selected row has one
    void readEditedText();
    OptionPage pageOfOne(std::vector<OptionRow> rows, std::array<OptionKey, 4> keys);

    OptionPage list();
    void edit(int index);
    void dropUnsaved();

    OptionPage form();
    void keepChange();
    void store(const AgentGreeting& greeting);

    OptionPage typeChoice();
    bool turnChoice(int key);

    OptionPage recorder();
    void recordOrPlay(bool (GreetingRecording::*start)());

    OptionPage deletion();
    void remove();

    Step m_step = Step::list;
    std::string m_agent;
    int m_index = 0;
    AgentGreeting m_greeting;  // as edited
    bool m_isNew = false;      // the table does not have it yet
    AgentGreeting m_choice;    // of type and match, until it is confirmed
    std::optional<GreetingRecording> m_recording;
    MessageTimer m_tick;
    bool m_holdsDialPad = false;
};
