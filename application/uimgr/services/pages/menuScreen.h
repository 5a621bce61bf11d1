// One screen of a menu. It provides the content; MenuHost draws it, moves the selection, and handles keys that the
// screen does not. All functions run in the application's task.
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
    // Returns the current content of the screen. Called after every key and every message while isCurrent().
    virtual MenuPage buildLines() = 0;
    // open() and close() are not called when another screen is opened on top of this one, or closed again.
    virtual void open() {}   // called before the screen is shown, to load its values
    virtual void close() {}  // called when the screen has been closed, to discard unsaved changes
    virtual bool controlScreen(int /*key*/) { return false; }  // gets each key first; returns true if it has handled it
    // Called after each key that moves the selection, even at the end of the list. Not called for the key beside a row
    // if the row has an action.
    virtual void onSelection() {}
    // Gets every message, even while the screen is closed. Returns false if it does not know the message.
    virtual bool handle(const TaskMessage&) { return false; }
    // Applies the stored settings, and shows them. The options call this at startup, after each login and restore, and
    // when a backup has merged the server's file into the settings.
    virtual void reloadSettings() {}

protected:
    // --- For derived classes, but not in their constructors ---
    bool isCurrent() const;              // returns true if the screen is open and no other one is on top of it
    bool exists(ScreenId screen) const;  // returns false if this phone does not have the screen
    void showScreen(ScreenId screen);
    void showParentScreen();  // goes back
    // Opens another screen on top of this one, which stays open, keeps its selection, and is shown again when the other
    // one closes.
    void openOnTop(std::unique_ptr<MenuScreen> screen);
    void turnPage();  // call when the screen shows other rows, such as another tab. Selects the first row
    // For the left and right keys, sets `tab` to the previous or next of `count` tabs, wrapping around, and calls
    // turnPage(). Returns false for other keys.
    bool switchTab(int key, int& tab, int count);

    int selectedRow() const;  // returns 0 if there are no rows
    void selectRow(int row);
    void refuseKey();  // the current key plays an error tone instead of a click

    // These create actions for rows and soft keys.
    MenuAction opens(ScreenId screen);
    MenuAction goesBack();
    MenuAction changesSelected();  // the same as the OK key: the action of the selected row, or else MenuPage::confirm

    // For screens with an editor. Call holdDialPad(true) in open() and for each key, since a call may have taken the
    // dial pad, and holdDialPad(false) in close().
    CScrollPanel& panel();
    void holdDialPad(bool hold);

private:
    friend class MenuHost;
    MenuHost* m_host = nullptr;
};
