// One screen of a menu. It says what it shows; MenuHost draws that, scrolls, clicks and works its keys.
//
// A screen runs in the task of its application alone.
#pragma once

#include <memory>

#include "application/uimgr/services/pages/menuPage.h"
#include "application/uimgr/services/pages/screenId.h"
#include "core/messages/taskMessage.h"

class CScrollPanel;
class MenuHost;

class MenuScreen {
public:
    virtual ~MenuScreen() = default;

    // Asked after every key and every message, while the screen shows.
    virtual MenuPage buildLines() = 0;

    virtual void open() {}   // it is about to show: time to read its values
    virtual void close() {}  // another takes its place, or the menu loses the focus: what is not saved is forgotten
    virtual bool controlScreen(int /*key*/) { return false; }  // sees every key first; true: it has dealt with it
    virtual void onSelection() {}                              // the user has moved it
    virtual bool take(const TaskMessage&) { return false; }    // hears every message, also while it does not show
    virtual void reloadSettings() {}  // at the start, and when a restore or a new user has changed them

protected:
    bool isCurrent() const;
    bool exists(ScreenId screen) const;  // in this phone
    void showScreen(ScreenId screen);
    void showParentScreen();
    MenuAction opens(ScreenId screen);
    MenuAction goesBack();
    // Until that screen goes back, this one keeps its values and its selection.
    void layOver(std::unique_ptr<MenuScreen> screen);
    void turnPage();  // to another tab or step of this screen: the list is shown from its top
    bool turnTab(int key, int& tab, int count);  // by left and right, from end to end; false: another key

    int selectedRow() const;
    void selectRow(int row);       // also in open()
    MenuAction changesSelected();  // what the selected row does
    void refuseKey();              // the error tone in place of the click
    CScrollPanel& panel();         // for a screen that edits text
    void holdDialPad(bool hold);   // likewise: from open() on, and at every key, by which it comes back from a call

private:
    friend class MenuHost;
    MenuHost* m_host = nullptr;
};
