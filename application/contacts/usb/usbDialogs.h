// What the contacts menu of a USB drive sets going: merge, replace, write, use for the time being. Each shows its
// outcome or its question as a status screen. Belongs to "tAddrBk".
#pragma once

#include <functional>

#include "application/contacts/usb/usbContactsFile.h"
#include "application/contacts/usb/usbMenu.h"
#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/taskMessage.h"

class UsbDialogs {
public:
    bool take(const TaskMessage& message);  // false: it is not about a drive

private:
    struct Dialog {
        int title;
        ScreenText prompt;
        std::vector<ScreenText> lines;
        ScreenText longText;  // in place of the lines
        int firstKey = NO_TEXT_ID;
        int lastKey = NO_TEXT_ID;       // which closes it
        std::function<void()> confirm;  // by the first key or OK; without one they close it
        std::function<void()> cancel;
        bool outlivesDrive = false;  // what it asks about has been read already
    };
    struct Counts {
        int total = 0;  // of a merge
        int noRoom = 0;
        int loaded = 0;
        int duplicates = 0;
        int invalid = 0;
    };
    static Counts countsOf(const UsbContacts& file);
    static std::vector<ScreenText> linesOf(std::vector<ScreenText> lines, const Counts& counts);

    std::optional<UsbContacts> readFile();  // nothing: the user has been told why
    void merge();
    void saveMerge(const Contacts& added, const Counts& counts);
    void replace();
    bool saveReplacement(const Contacts& contacts);
    void offerTemporaryUse();
    void askToWrite();
    void writeFile();
    void driveRemoved();
    void offer(bool driveHasOtherUse);

    void show(Dialog dialog);
    void showDeviceError();
    void showFailedSave();
    void takeKey(bool confirms);
    void close();
    void backToMenu();

    UsbMenu m_menu;
    Dialog m_dialog{};
    StatusScreenPointer m_screen;  // null: none shows
    int m_serial = 0;              // of the screen: a key for an earlier one does not count
    bool m_driveIsGone = false;
};
