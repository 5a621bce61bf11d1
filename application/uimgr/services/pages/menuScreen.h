// One screen of a menu. It describes what it shows; MenuHost draws that, moves the selection, and handles the usual
// keys. All its functions run in the task of its application.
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

    // --- Called by MenuHost ---
    // Returns what the screen shows now. Called after every key and every message while isCurrent().
    virtual MenuPage buildLines() = 0;
    // open() and close() are not called when another screen is laid over this one and later goes back.
    virtual void open() {}   // before the screen is shown: it should read its values now
    virtual void close() {}  // the screen is no longer shown. It should forget what the user has not saved.
    virtual bool controlScreen(int /*key*/) { return false; }  // gets each key first. True: the key is handled.
    // Called after each key that moves the selection, even at the end of the list. Not called after the key beside a
    // row if that starts the row's action.
    virtual void onSelection() {}
    virtual bool handle(const TaskMessage&) { return false; }  // gets every message, shown or not. False: unknown.
    // The screen should put its stored settings into force, and show them. The options call this at the start, after
    // each login and restore, and when a backup has merged the server's file into the settings.
    virtual void reloadSettings() {}

protected:
    // --- For the screens themselves, but not for their constructors ---
    bool isCurrent() const;              // it is open, and no other screen lies over it
    bool exists(ScreenId screen) const;  // false: this phone does not have the screen
    void showScreen(ScreenId screen);
    void showParentScreen();  // goes back
    // Shows another screen over this one, which stays open and keeps its selection. When the other goes back, this one
    // shows again.
    void openOnTop(std::unique_ptr<MenuScreen> screen);
    void turnPage();  // call it when the screen shows other rows now, such as another tab. Selects the first row.
    // At the left and right keys, sets `tab` to the previous or next one of `count` tabs, and calls turnPage(). After
    // the last tab follows the first. False: it is another key.
    bool switchTab(int key, int& tab, int count);

    int selectedRow() const;  // 0 also when there is no row
    void selectRow(int row);
    void refuseKey();  // the present key gives an error tone instead of a click

    // These make the action of a row or a soft key.
    MenuAction opens(ScreenId screen);
    MenuAction goesBack();
    MenuAction changesSelected();  // does the same as OK: what the selected row does, or else MenuPage::confirm

    // For a screen in which a text is edited. Call holdDialPad(true) in open() and at each key: a call may have taken
    // the dial pad since then. Call holdDialPad(false) in close().
    CScrollPanel& panel();
    void holdDialPad(bool hold);

private:
    friend class MenuHost;
    MenuHost* m_host = nullptr;
};
