// Executes what the user has selected in the contacts menu of a USB drive (usbMenu.h): merges the contacts on the drive
// into the phone's, replaces either with the other, or uses those on the drive while it is in the phone. Shows
// questions and results as dialogs. Only for the task "tAddrBk".
#pragma once

#include <functional>

#include "application/contacts/usb/usbContactsFile.h"
#include "application/contacts/usb/usbMenu.h"
#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/taskMessage.h"

class UsbDialogs {
public:
    bool handle(const TaskMessage& message);  // returns false if the message is not about a USB drive

private:
    // After a dialog, the menu is shown again, unless the drive has been removed.
    struct Dialog {
        int title;
        ScreenText prompt;
        std::vector<ScreenText> lines;
        ScreenText longText;        // shown instead of the lines, and wrapped
        int firstKey = NO_TEXT_ID;  // label of the first soft key, which has the same function as OK
        int lastKey = NO_TEXT_ID;   // label of the last soft key
        // Called for the first soft key: ends or replaces the dialog. If it is nullptr, the key ends the dialog.
        std::function<void()> confirm;
        std::function<void()> cancel;  // called for the last soft key, which always ends the dialog
        bool outlivesDrive = false;    // stays when the drive is removed, since the file has already been read
    };
    // The numbers of contacts that a dialog shows.
    struct Counts {
        int total = 0;       // on the phone after a merge; 0 if this is not a merge
        int noRoom = 0;      // on the drive, but without room on the phone
        int loaded = 0;      // copied from the drive
        int duplicates = 0;  // on the drive, but already on the phone
        int invalid = 0;     // lines of the file that are not a valid contact
    };
    static Counts countsOf(const UsbContacts& file);
    static std::vector<ScreenText> linesOf(std::vector<ScreenText> lines, const Counts& counts);

    std::optional<UsbContacts> readFile();  // std::nullopt after a dialog that shows the reason
    void merge();
    void saveMerge(const Contacts& added, const Counts& counts);
    void replace();
    // Returns false if nothing has changed; the caller then shows an error.
    bool saveReplacement(const Contacts& contacts);
    void offerTemporaryUse();
    void askToWrite();
    void writeFile();
    void driveRemoved();
    void offer(bool driveHasLoginOrPictures);  // shows the menu for a new drive

    void show(Dialog dialog);
    void showDeviceError();
    void showFailedSave();
    void handleKey(bool confirms);
    void close();
    void backToMenu();

    UsbMenu m_menu;
    Dialog m_dialog{};
    StatusScreenPointer m_screen;  // nullptr while no dialog is shown
    int m_serial = 0;              // number of the dialog; keys that were pressed in a previous one are ignored
    bool m_driveIsGone = false;
};
