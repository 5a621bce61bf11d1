// The screens on which an agent manages greetings: their labels, recordings, and the calls for which they are played.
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
    std::u16string* editedText();  // returns nullptr if the selected row is not editable
    void readEditedText();         // copies the text from the editor to editedText()
    // Returns a page for the greeting that is being edited.
    MenuPage greetingPage(std::vector<MenuRow> rows, std::array<MenuKey, 4> keys);

    MenuPage list();
    void edit(int index);  // opens the form for the greeting in this slot, or for a new one if it is empty
    void dropUnsaved();    // deletes the recording of a new greeting that has not been saved

    MenuPage form();
    // Assigns a slot and a file name to a new greeting. Returns false if no slot is free or the file cannot be renamed.
    bool assignSlot();
    // Stores a new recording or type immediately if the greeting has been saved before, and returns to the form.
    void storeChange();
    void store(const AgentGreeting& greeting);

    MenuPage typeChoice();
    bool changeChoice(int key);  // selects the next or previous value in the selected row; returns false for other keys

    MenuPage recorder();
    void recordOrPlay(bool (GreetingRecording::*start)());  // refuses the key if `start` fails

    MenuPage deletion();
    void remove();

    Step m_step = Step::list;
    std::string m_agent;       // agentIdForFiles() when the screen was opened
    int m_index = 0;           // the slot of the greeting that is being edited, from 0
    AgentGreeting m_greeting;  // includes unsaved changes
    bool m_isNew = false;      // not in agentGreetings() yet
    AgentGreeting m_choice;    // m_greeting with another type or match, until the agent confirms it
    std::optional<GreetingRecording> m_recording;
    MessageTimer m_tick;  // calls m_recording->update()
};
