// The options application: owns the screens, knows which one shows, and hands it keys and messages.
#pragma once

#include <map>
#include <memory>

#include "application/options/optScreen.h"
#include "application/options/optionView.h"
#include "application/options/userChange.h"
#include "core/messages/to/application.h"

class OptionsApp {
public:
    OptionsApp();

    bool take(const TaskMessage& message);  // false: nobody knows it

    // --- For its screens ---
    COptScreen* screen(OptionScreenId id) const;  // null for one that this phone lacks
    COptScreen* current() const { return screen(m_current); }
    void showScreen(OptionScreenId id);
    void showParentScreen();
    OptionView& view() { return m_view; }
    void actOnSelection();
    void refuseKey() { m_refused = true; }

private:
    bool takeOwn(const TaskMessage& message);
    void takeFocus(const FocusSetMsg& focus);
    void comeForward(OptionScreenId screen);
    void startRelabelFromModule();
    void takeKey(int key);
    void workUsualKey(int key);
    void refreshScreens();
    void display();

    OptionView m_view;
    std::map<OptionScreenId, std::unique_ptr<COptScreen>> m_screens;
    UserChange m_userChange{[this] { refreshScreens(); }};
    OptionScreenId m_current = OptionScreenId::none;
    OptionScreenId m_next = OptionScreenId::mainList;  // when the focus comes
    bool m_refused = false;
};

int tOptionsApp();
void answerOptionsQuestions();
