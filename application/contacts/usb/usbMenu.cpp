#include "application/contacts/usb/usbMenu.h"

#include <utility>

#include "application/contacts/book/contactBook.h"
#include "application/contacts/usb/usbContactsFile.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/usbContacts.h"
#include "manager/data/setting.h"

namespace {

// Returns the line that the key selects, or -1. The arrow keys only move the selection, and wrap around.
int lineChosenBy(int keyClass, int id, CStatusAppScreen& screen, int lines) {
    const int selected = screen.getSelectedAppLine();
    const int key = keyClass == KEY_CLASS_LINE ? id : keyClass | id;
    if (key == KEY_NavOk || key == KEY_Sk1)
        return selected;
    if (key >= KEY_La1 && key < KEY_La1 + lines)
        return key - KEY_La1;
    if (key == KEY_NavDown || key == KEY_NavUp)
        screen.setSelectedAppLine((selected + (key == KEY_NavDown ? 1 : lines - 1)) % lines);
    return -1;
}

}  // namespace

std::vector<UsbMenu::Choice> UsbMenu::choices() const {
    const size_t phoneContactCount = ContactBook::instance().phoneContacts()->size();
    const bool hasFile = !m_fileIsInvalid && hasUsbContacts(), mayChange = setting<eDATA_APPSTAT>() == 1;
    const std::pair<bool, Choice> ALL[] = {
        {hasFile && mayChange && phoneContactCount > 0 && phoneContactCount < MAX_CONTACTS,
         {TEXT_ADD_CONTACTS_FROM_FLASH_DRIVE, MERGE_USB_CONTACTS}},
        {hasFile && mayChange, {TEXT_OVERWRITE_PHONE_CONTACTS, REPLACE_BY_USB_CONTACTS}},
        {phoneContactCount > 0, {TEXT_OVERWRITE_FLASH_DRIVE_CONTACTS, WRITE_USB_CONTACTS}},
        {hasFile, {TEXT_TEMPORARILY_USE_CONTACTS_FROM_FILE, USE_USB_CONTACTS}},
    };
    std::vector<Choice> possible;
    for (const auto& [isPossible, choice] : ALL)
        if (isPossible)
            possible.push_back(choice);
    return possible;
}

void UsbMenu::show() {
    const std::vector<Choice> offered = choices();
    if (offered.empty() && m_driveHasLoginOrPictures)
        return close();
    const auto screen = std::make_shared<CStatusAppScreen>();
    screen->setTitle(TEXT_USB_FLASH_DRIVE_DETECTED);
    for (int line = 0; const Choice& choice : offered)
        screen->setLine(line++, choice.text);
    if (offered.empty()) {
        screen->setLongLine(PROMPT_NO_FILES_RECOGNIZED_ON_USB_DRIVE);
        screen->setBlockMode(true);
    } else {
        screen->setSelectedAppLine(0);
        screen->setSKs(0, SK_SELECT);
    }
    screen->setSKs(3, SK_EXIT);
    screen->setDialOut(true);
    screen->setKeyHandler([offered, weak = std::weak_ptr(screen)](int keyClass, int id) {
        const StatusScreenPointer self = weak.lock();
        if ((keyClass | id) == KEY_Sk4)
            return sendToTask(TASK_ADDRBK, CLOSE_USB_MENU), void();
        if (!self || offered.empty())
            return;
        const int line = lineChosenBy(keyClass, id, *self, static_cast<int>(offered.size()));
        if (line >= 0)
            sendToTask(TASK_ADDRBK, offered[line].request);
        else
            displayStatusAppScreenMsg(self, ScreenPriority::notice);
    });
    const StatusScreenPointer previous = std::exchange(m_screen, screen);
    displayStatusAppScreenMsg(screen, ScreenPriority::notice);
    removeStatusAppScreenMsg(previous);
}

void UsbMenu::close() {
    removeStatusAppScreenMsg(std::exchange(m_screen, nullptr));
}
