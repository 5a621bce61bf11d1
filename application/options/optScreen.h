// One screen of the options. It says what it shows; the application draws that, scrolls, clicks and works its keys.
//
// Every screen is made once, by its row in screenTable.cpp, and runs in "tOptionsApp" alone.
#pragma once

#include "application/options/optionPage.h"
#include "application/options/optionScreenId.h"
#include "core/messages/taskMessage.h"

class CScrollPanel;
class OptionsApp;

class COptScreen {
public:
    virtual ~COptScreen() = default;

    // Asked after every key and every message, while the screen shows.
    virtual OptionPage buildLines() = 0;

    virtual void open() {}   // it is about to show: time to read its values
    virtual void close() {}  // another takes its place, or the options lose the focus: what is not saved is forgotten
    virtual bool controlScreen(int /*key*/) { return false; }  // sees every key first; true: it has dealt with it
    virtual void onSelection() {}                              // the user has moved it
    virtual bool take(const TaskMessage&) { return false; }    // hears every message, also while it does not show
    virtual void reloadSettings() {}  // at the start, and when a restore or a new user has changed them

protected:
    bool isCurrent() const;
    bool exists(OptionScreenId screen) const;  // in this phone
    void showScreen(OptionScreenId screen);
    void showParentScreen();
    OptionAction opens(OptionScreenId screen);
    OptionAction goesBack();
    void turnPage();  // to another tab or step of this screen: the list is shown from its top

    int selectedRow() const;
    void selectRow(int row);         // also in open()
    OptionAction changesSelected();  // what the selected row does
    void refuseKey();                // the error tone in place of the click
    CScrollPanel& panel();           // for a screen that edits text

private:
    friend class OptionsApp;
    OptionsApp* m_app = nullptr;
};
