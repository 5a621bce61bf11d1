// Does what the user has chosen in the contacts menu of a USB drive (usbMenu.h): merges the contacts on the drive into
// the phone's, replaces either by the other, or uses those on the drive while it is in the phone. Questions and results
// are shown as dialogs. Only for the task "tAddrBk".
#pragma once

#include <functional>

#include "application/contacts/usb/usbContactsFile.h"
#include "application/contacts/usb/usbMenu.h"
#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/taskMessage.h"

class UsbDialogs {
public:
    bool handle(const TaskMessage& message);  // false: the message is not about a USB drive

private:
    // A dialog that the user ends leads back to the menu, unless the drive is gone.
    struct Dialog {
        int title;
        ScreenText prompt;
        std::vector<ScreenText> lines;
        ScreenText longText;            // shown in place of the lines, over several of them
        int firstKey = NO_TEXT_ID;      // the label of the first soft key, which does the same as OK
        int lastKey = NO_TEXT_ID;       // the label of the last soft key
        std::function<void()> confirm;  // called at the first soft key: ends or replaces the dialog. Null: ends it
        std::function<void()> cancel;   // called at the last soft key, which always ends the dialog
        bool outlivesDrive = false;     // stays when the drive is pulled: the file has been read already
    };
    // The numbers of contacts that a dialog shows.
    struct Counts {
        int total = 0;       // on the phone after a merge; 0: this is no merge
        int noRoom = 0;      // on the drive, but more than the phone can hold
        int loaded = 0;      // taken over from the drive
        int duplicates = 0;  // on the drive, but already on the phone
        int invalid = 0;     // lines of the file that are no contact
    };
    static Counts countsOf(const UsbContacts& file);
    static std::vector<ScreenText> linesOf(std::vector<ScreenText> lines, const Counts& counts);

    std::optional<UsbContacts> readFile();  // none: a dialog tells the user why
    void merge();
    void saveMerge(const Contacts& added, const Counts& counts);
    void replace();
    bool saveReplacement(const Contacts& contacts);  // false: nothing has changed, and the user must be told
    void offerTemporaryUse();
    void askToWrite();
    void writeFile();
    void driveRemoved();
    void offer(bool driveHasLoginOrPictures);  // shows the menu of a drive

    void show(Dialog dialog);
    void showDeviceError();
    void showFailedSave();
    void handleKey(bool confirms);
    void close();
    void backToMenu();

    UsbMenu m_menu;
    Dialog m_dialog{};
    StatusScreenPointer m_screen;  // null while no dialog is shown
    int m_serial = 0;              // the number of the dialog: keys that were pressed in an earlier one do not count
    bool m_driveIsGone = false;
};
