// The screens on which an agent lists, names, records and deletes greetings, and chooses the calls for them.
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
    bool handle(const TaskMessage& message) override;

    void go(Step step);
    MenuAction goes(Step step);
    std::u16string* editedText();  // null: the selected row has no text to edit
    void readEditedText();         // copies to editedText() what the user has typed
    // A page about the greeting that is edited.
    MenuPage pageOfOne(std::vector<MenuRow> rows, std::array<MenuKey, 4> keys);

    MenuPage list();
    void edit(int index);  // opens the form for the greeting in this place, or for a new one if there is none
    void dropUnsaved();    // deletes the recording of a new greeting that was not saved

    MenuPage form();
    // Gives a new greeting its number and file name. False: all places are taken, or the file cannot be renamed.
    bool assignPlace();
    // Stores a new recording or type at once if the greeting was saved before. Then leads back to the form.
    void storeChange();
    void store(const AgentGreeting& greeting);

    MenuPage typeChoice();
    bool changeChoice(int key);  // shows the next or previous value of the selected row; false: for another key

    MenuPage recorder();
    void recordOrPlay(bool (GreetingRecording::*start)());  // refuses the key if `start` fails

    MenuPage deletion();
    void remove();

    Step m_step = Step::list;
    std::string m_agent;       // whose greetings these are: agentIdForFiles()
    int m_index = 0;           // the place of the greeting that is edited, from 0
    AgentGreeting m_greeting;  // with the changes that are not saved yet
    bool m_isNew = false;      // agentGreetings() does not have it yet
    AgentGreeting m_choice;    // m_greeting with another type or match, until the agent confirms it
    std::optional<GreetingRecording> m_recording;
    MessageTimer m_tick;  // keeps m_recording up to date
};
