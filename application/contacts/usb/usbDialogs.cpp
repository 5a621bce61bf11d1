#include "application/contacts/usb/usbDialogs.h"

#include <algorithm>

#include "application/contacts/book/contactBook.h"
#include "application/contacts/book/favorites.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/usbContacts.h"
#include "core/text/widenedText.h"
#include "manager/data/backupFlags.h"
#include "manager/graphics/screen/textMeasure.h"

namespace {

constexpr int FIRST_KEY = 0, LAST_KEY = 3;
constexpr int MAX_COUNT = MAX_CONTACTS;

struct DialogKey {
    int serial;
    bool confirms;
};
constexpr MessageKind<DialogKey> DIALOG_KEY{mtUSBCONTACTS, stPRESS};

bool isSameEntry(const ContactRecord& one, const ContactRecord& other) {
    return one.name == other.name &&
           std::ranges::equal(one.numbers, other.numbers, {}, &ContactNumber::digits, &ContactNumber::digits);
}

std::vector<ScreenText> wrapped(int textId) {
    std::vector<ScreenText> rows;
    for (std::u16string rest = ScreenText(textId).inCurrentLanguage(); !rest.empty();) {
        const size_t fitting = std::clamp(DrawTextClipped(rest.c_str()), 1, int{LineField::LENGTH});
        const size_t space = rest.rfind(u' ', fitting);
        const size_t length = fitting >= rest.size() || space == rest.npos ? fitting : space + 1;
        rows.emplace_back(rest.substr(0, length));
        rest.erase(0, length);
    }
    return rows;
}

}  // namespace

bool UsbDialogs::handle(const TaskMessage& message) {
    if (const auto key = message.get(DIALOG_KEY)) {
        if (m_screen && key->serial == m_serial)
            handleKey(key->confirms);
        return true;
    }
    if (const auto drive = message.get(OFFER_USB_CONTACTS)) {
        offer(drive->hasLoginOrPictures);
        return true;
    }
    if (message.is(CLOSE_USB_MENU)) {
        m_menu.close();
        close();
        return true;
    }
    const std::pair<MessageKind<>, void (UsbDialogs::*)()> FLOWS[] = {
        {MERGE_USB_CONTACTS, &UsbDialogs::merge},       {REPLACE_BY_USB_CONTACTS, &UsbDialogs::replace},
        {WRITE_USB_CONTACTS, &UsbDialogs::askToWrite},  {USE_USB_CONTACTS, &UsbDialogs::offerTemporaryUse},
        {USB_DRIVE_REMOVED, &UsbDialogs::driveRemoved},
    };
    for (const auto& [kind, flow] : FLOWS)
        if (message.is(kind)) {
            m_driveIsGone = kind == USB_DRIVE_REMOVED;
            (this->*flow)();
            return true;
        }
    return false;
}

void UsbDialogs::offer(bool driveHasLoginOrPictures) {
    m_driveIsGone = false;
    m_menu.setDriveHasLoginOrPictures(driveHasLoginOrPictures);
    m_menu.setFileIsInvalid(false);
    if (!m_screen)
        m_menu.show();
}

// --- The flows ---

std::optional<UsbContacts> UsbDialogs::readFile() {
    UsbContacts file = readUsbContacts();
    if (!file.entries.empty())
        return file;
    using enum UsbContacts::State;
    m_menu.setFileIsInvalid(file.state == notUnicode || file.state == tooLarge || file.state == good);
    if (file.state == notUnicode || file.state == tooLarge)
        show({.title = TEXT_INVALID_CONTACTS_FILE,
              .lines = {USB_CONTACTS_NAME,
                        file.state == tooLarge ? PROMPT_FILE_IS_TOO_LARGE : PROMPT_NOT_A_VALID_UNICODE_FILE},
              .firstKey = SK_BACK});
    else if (file.state == good)
        show({.title = TEXT_INVALID_CONTACTS_FILE,
              .longText =
                  ScreenText(PROMPT_NO_VALID_CONTACTS_ENTRIES_FOUND).inCurrentLanguage() + u' ' + USB_CONTACTS_NAME,
              .firstKey = SK_BACK});
    else
        showDeviceError();
    return std::nullopt;
}

void UsbDialogs::merge() {
    auto file = readFile();
    if (!file)
        return;
    const ContactListPointer phone = ContactBook::instance().phoneContacts();
    Contacts& added = file->entries;
    const int duplicates = static_cast<int>(std::erase_if(added, [&](const ContactRecord& entry) {
        return std::ranges::any_of(phone->all(), std::bind_front(isSameEntry, std::cref(entry)));
    }));
    const int wanted = static_cast<int>(added.size()), loaded = std::min(wanted, MAX_COUNT - phone->size());
    added.resize(loaded);
    const Counts counts{phone->size() + loaded, wanted - loaded, loaded, duplicates, file->invalidLines};
    if (counts.noRoom == 0)
        return saveMerge(added, counts);
    show({.title = TEXT_MERGE_CONTACTS,
          .prompt = TEXT_LIST_FULL_CANNOT_MERGE_ALL_CONTACTS,
          .lines = linesOf({PROMPT_SAVE_INCOMPLETE_MERGE_IN_PHONE}, counts),
          .firstKey = SK_SAVE,
          .lastKey = SK_CANCEL,
          .confirm = [=, this] { saveMerge(added, counts); },
          .outlivesDrive = true});
}

void UsbDialogs::saveMerge(const Contacts& added, const Counts& counts) {
    const auto append = [&](Contacts& contacts) { contacts.insert(contacts.end(), added.begin(), added.end()); };
    if (!ContactBook::instance().changePhoneContacts(append))
        return showFailedSave();
    requestBackup();
    if (m_driveIsGone)
        return close();
    if (counts.noRoom > 0)  // writing the merged list would delete contacts from the drive that are not on the phone
        return show({.title = TEXT_MERGE_CONTACTS,
                     .prompt = TEXT_MERGED_LIST_SAVED_IN_PHONE,
                     .lines = linesOf({}, counts),
                     .firstKey = SK_OK});
    show({.title = TEXT_MERGE_CONTACTS,
          .prompt = TEXT_MERGED_LIST_SAVED_IN_PHONE,
          .lines = linesOf({PROMPT_SAVE_MERGED_LIST_TO_FLASH_DRIVE}, counts),
          .firstKey = SK_SAVE,
          .lastKey = SK_EXIT,
          .confirm = [this] { writeFile(); }});
}

void UsbDialogs::replace() {
    const auto file = readFile();
    if (!file)
        return;
    Dialog dialog{.title = TEXT_REPLACE_CONTACTS_FROM_FILE, .prompt = TEXT_CONTACTS_READ_FROM_FILE};
    if (ContactBook::instance().phoneContacts()->size() > 0) {
        dialog.lines = linesOf({PROMPT_SAVING_WILL_DISCARD_PHONE_CONTACTS}, countsOf(*file));
        dialog.firstKey = SK_SAVE;
        dialog.lastKey = SK_CANCEL;
        dialog.confirm = [=, this] {
            if (saveReplacement(file->entries))
                backToMenu();
            else
                showFailedSave();
        };
        dialog.outlivesDrive = true;
    } else if (saveReplacement(file->entries)) {
        dialog.lines = linesOf({}, countsOf(*file));
        dialog.firstKey = SK_OK;
    } else {
        return showFailedSave();
    }
    show(std::move(dialog));
}

bool UsbDialogs::saveReplacement(const Contacts& contacts) {
    if (!ContactBook::instance().changePhoneContacts([&](Contacts& stored) { stored = ContactList(contacts).all(); }))
        return false;
    writeFavorites({});
    requestBackup();
    tAlert_send(ALERT_FEEDBACK);
    return true;
}

void UsbDialogs::offerTemporaryUse() {
    const auto file = readFile();
    if (!file)
        return;
    const auto use = [=, this] {
        ContactBook::instance().useUsb(*file);
        backToMenu();
    };
    show({.title = TEXT_USB_CONTACTS,
          .prompt = PROMPT_PRESS_OK_TO_USE_TEMPORARY_CONTACTS,
          .lines = linesOf(wrapped(PROMPT_USE_FLASH_FILE_INSTEAD_OF_PHONE_CONTACTS), countsOf(*file)),
          .firstKey = SK_OK,
          .lastKey = SK_CANCEL,
          .confirm = use,
          .cancel = [] { ContactBook::instance().stopUsingUsb(); }});
}

void UsbDialogs::askToWrite() {
    show({.title = TEXT_WRITE_CONTACTS_FILE,
          .longText = PROMPT_PRESS_SAVE_TO_WRITE_PHONE_CONTACTS,
          .firstKey = SK_SAVE,
          .lastKey = SK_CANCEL,
          .confirm = [this] { writeFile(); }});
}

void UsbDialogs::writeFile() {
    ContactBook& book = ContactBook::instance();
    if (!writeUsbContacts(book.phoneContacts()->all()))
        return showDeviceError();
    m_menu.setFileIsInvalid(false);
    if (book.usesUsb())
        book.useUsb(readUsbContacts());
    tAlert_send(ALERT_FEEDBACK);
    backToMenu();
}

void UsbDialogs::driveRemoved() {
    constexpr int SECONDS_TO_READ = 3;
    ContactBook::instance().stopUsingUsb();
    if (!m_screen)
        m_menu.close();
    else if (m_dialog.title == TEXT_DEVICE_ERROR)
        displayStatusAppScreenMsg(m_screen, ScreenPriority::notice, SECONDS_TO_READ);
    else if (!m_dialog.outlivesDrive)
        close();
}

// --- The screens ---

UsbDialogs::Counts UsbDialogs::countsOf(const UsbContacts& file) {
    const int valid = static_cast<int>(file.entries.size());
    return {
        .noRoom = std::max(0, valid - MAX_COUNT), .loaded = std::min(valid, MAX_COUNT), .invalid = file.invalidLines};
}

std::vector<ScreenText> UsbDialogs::linesOf(std::vector<ScreenText> lines, const Counts& counts) {
    const auto add = [&](int label, int count, bool shown) {
        if (shown)
            lines.emplace_back(ScreenText(label).inCurrentLanguage() + widened(std::to_string(count)));
    };
    const bool isMerge = counts.total > 0;
    add(TEXT_TOTAL_CONTACTS, counts.total, isMerge);
    add(TEXT_NO_ROOM_FOR, counts.noRoom, isMerge && counts.noRoom > 0);
    add(TEXT_ENTRIES_LOADED, counts.loaded, true);
    add(TEXT_NO_ROOM_FOR, counts.noRoom, !isMerge && counts.noRoom > 0);
    add(TEXT_DUPLICATES, counts.duplicates, counts.duplicates > 0);
    add(TEXT_INVALID_ENTRIES, counts.invalid, counts.invalid > 0);
    return lines;
}

void UsbDialogs::show(Dialog dialog) {
    close();
    m_menu.close();
    m_dialog = std::move(dialog);
    m_screen = std::make_shared<CStatusAppScreen>();
    m_screen->setTitle(m_dialog.title);
    m_screen->setPrompt(m_dialog.prompt);
    for (int line = 0; const ScreenText& text : m_dialog.lines)
        m_screen->setLine(line++, text);
    if (!m_dialog.longText.isEmpty())
        m_screen->setLongLine(m_dialog.longText);
    m_screen->setSKs(FIRST_KEY, m_dialog.firstKey);
    m_screen->setSKs(LAST_KEY, m_dialog.lastKey);
    m_screen->setBlockMode(true);
    m_screen->setDialOut(true);
    m_screen->setKeyHandler([serial = ++m_serial](int keyClass, int id) {
        const int key = keyClass | id;
        if (key == KEY_NavOk || key == KEY_Sk1 + FIRST_KEY || key == KEY_Sk1 + LAST_KEY)
            sendToTask(TASK_ADDRBK, DIALOG_KEY, {serial, key != KEY_Sk1 + LAST_KEY});
    });
    displayStatusAppScreenMsg(m_screen, ScreenPriority::notice);
}

void UsbDialogs::showDeviceError() {
    tAlert_send(ALERT_ERROR_TONE);
    show({.title = TEXT_DEVICE_ERROR, .longText = PROMPT_AN_ERROR_OCCURRED_WHILE_TRYING_TO_ACCESS, .lastKey = SK_EXIT});
}

void UsbDialogs::showFailedSave() {
    tAlert_send(ALERT_ERROR_TONE);
    show({.title = SK_CONTACTS, .lines = {PROMPT_FAILED_TRY_AGAIN}, .firstKey = SK_BACK});
}

void UsbDialogs::handleKey(bool confirms) {
    if ((confirms ? m_dialog.firstKey : m_dialog.lastKey) == NO_TEXT_ID)
        return;
    const std::function<void()> action = confirms ? m_dialog.confirm : m_dialog.cancel;  // it may show another dialog
    if (action)
        action();
    if (!action || !confirms)
        backToMenu();
}

void UsbDialogs::close() {
    removeStatusAppScreenMsg(std::exchange(m_screen, nullptr));
}

void UsbDialogs::backToMenu() {
    if (!m_driveIsGone)
        m_menu.show();
    close();
}
