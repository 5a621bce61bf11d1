// Tests the contacts application through its screens. The test stands in for its task and for the UI manager.
#include "application/contacts/contactsApp.h"

#include "application/contacts/book/littleEndianUnits.h"
#include "application/uimgr/services/status/statusApp.h"
#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "core/messages/to/alert.h"
#include "core/messages/to/phone.h"
#include "core/messages/to/usbContacts.h"
#include "manager/data/setting.h"
#include "tests/application/contacts/bookFixture.h"
#include "tests/manager/graphics/screenTest.h"
#include "tests/support/ownNamespaces.h"

namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

constexpr int TASKS[] = {TASK_ADDRBK, TASK_PHONE, TASK_ALERT, TASK_STATUSAPP};

class ContactsScreens : public ScreenTest {
protected:
    ContactsScreens() {
        for (const int task : TASKS)
            setTaskMsgQId(task, msgQCreate(500));
    }
    ~ContactsScreens() override {
        app.handle({FOCUS_SET, {}});
        for (const int task : TASKS) {
            msgQDelete(getTaskMsgQId(task));
            setTaskMsgQId(task, 0);
        }
    }

    void notify(const TaskMessage& message) {
        app.handle(message);
        while (const auto next = TaskMessage::receive(getTaskMsgQId(TASK_ADDRBK), NO_WAIT))
            app.handle(*next);
        while (const auto next = TaskMessage::receive(getTaskMsgQId(TASK_STATUSAPP), NO_WAIT))
            status.handle(*next);
    }
    void open(const Contacts& contacts) {
        CAddrBk::putABDataTffs(contacts);
        press({KEY_Contacts});
        notify({FOCUS_SET, {UIAPP_CONTACTS, true}});
    }
    void press(std::initializer_list<int> keys) {
        for (const int key : keys)
            notify({KEY_PRESSED, {key}});
    }
    // Presses a key on the status screen.
    void answer(int key) {
        status.handleKey(key);
        notify(KEY_UP);
    }
    std::string see(const std::string& name) {
        look("contacts-" + name);
        return shownTexts();
    }
    static std::optional<TaskMessage> lastTo(int task) {
        std::optional<TaskMessage> last;
        while (auto next = TaskMessage::receive(getTaskMsgQId(task), NO_WAIT))
            last = next;
        return last;
    }
    static bool wasRefused() { return lastTo(TASK_ALERT).value().is(ALERT_ERROR_TONE); }
    static std::u16string dialled() { return lastTo(TASK_PHONE).value().get(AUTO_DIAL).value().digits; }

    const TaskMessage KEY_UP{KEY_RELEASED, {}};
    const Contacts three{{u"Anna Schröder", {{{}, {u"202", NumberType::work}, {u"0171 555", NumberType::mobile}}}},
                         contactOf(u"Ben", u"203"),
                         contactOf(u"Dora", u"204")};
    ContactBook& book = emptyBook();
    ContactsApp app;
    CStatusApp status;
};
INSTANTIATE_TEST_SUITE_P(Displays, ContactsScreens, THREE_DISPLAYS);
using ContactsRules = ContactsScreens;
INSTANTIATE_TEST_SUITE_P(Display, ContactsRules, ONE_DISPLAY);

TEST_P(ContactsScreens, AddEditAndDelete) {
    open({});
    EXPECT_THAT(see("empty"), HasSubstr("Press New to add entry"));
    press({KEY_Sk1, KEY_NUM_3, KEY_NUM_3, KEY_NUM_8, KEY_NUM_8, KEY_NUM_8, KEY_NUM_2, KEY_NavOk});
    EXPECT_TRUE(wasRefused()) << "it has no number";
    press({KEY_NavDown, KEY_NUM_2, KEY_NUM_0, KEY_NUM_2, KEY_NavDown, KEY_NavLeft});
    EXPECT_THAT(see("type"), HasSubstr("Home"));
    press({KEY_NavDown, KEY_NUM_7});
    EXPECT_THAT(see("form"), HasSubstr("Save"));
    press({KEY_Sk2});
    EXPECT_EQ(CAddrBk::getABData(), (Contacts{{u"Eva", {{{u"202", NumberType::home}, {u"7"}}}}}));

    press({KEY_Sk3});
    EXPECT_THAT(see("details"), AllOf(HasSubstr("Eva"), HasSubstr("Back")));
    // The last keys select "Primary".
    press({KEY_Sk2, KEY_Sk1, KEY_NavDown, KEY_NavDown, KEY_NavDown, KEY_Sk4, KEY_Sk1, KEY_NavOk});
    EXPECT_EQ(CAddrBk::getABData(), (Contacts{{u"Ev", {{{u"7"}, {u"202", NumberType::home}}}}}));

    press({KEY_Sk3});
    EXPECT_THAT(see("delete"), HasSubstr("Press Delete again"));
    press({KEY_Sk1});
    book.readFiles();
    EXPECT_EQ(CAddrBk::getABData(), Contacts{});
}

TEST_P(ContactsScreens, SearchAndDial) {
    Contacts contacts = parseUsbContacts(bytesOf(u"\uFEFF山田太郎\t3003\r\nמשה\t3002\t/1/\r\nИван\t3001\r\n")).entries;
    contacts.insert(contacts.end(), three.begin(), three.end());
    open(contacts);
    EXPECT_THAT(see("list"), HasSubstr("202"));
    press({KEY_NUM_3});
    EXPECT_THAT(see("search"), HasSubstr("Search for"));
    press({KEY_NUM_9, KEY_NUM_2});
    EXPECT_THAT(see("no-match"), HasSubstr("No match found"));
    press({KEY_NUM_2});
    EXPECT_TRUE(wasRefused());
    press({KEY_Sk2, KEY_Sk2, KEY_NUM_2, KEY_NUM_2, KEY_NavOk});
    EXPECT_EQ(dialled(), u"203");
    press({KEY_NavUp, KEY_Sk3, KEY_NavOk});
    EXPECT_TRUE(wasRefused()) << "she has no first number";
    press({KEY_La4});
    EXPECT_EQ(dialled(), u"0171 555");
    press({KEY_Sk4, KEY_NavDownPage, KEY_NavDownPage, KEY_NavDown});
    EXPECT_THAT(see("scripts"), HasSubstr("山田太郎"));
}

TEST_P(ContactsRules, KeepADraftThroughACallAndARestore) {
    open(three);
    notify({FOCUS_SET, {UIAPP_CONTACTS}});
    notify({ADD_CONTACT, {std::u16string(40, u'n'), u"555"}});
    notify({FOCUS_SET, {UIAPP_CONTACTS, true}});
    press({KEY_NavDown, KEY_NUM_1});
    notify(OLD_USER_LOGGED_IN);
    notify({FOCUS_SET, {UIAPP_CONTACTS}});
    open({three[1]});
    press({KEY_NUM_2, KEY_NavOk});
    EXPECT_EQ(CAddrBk::getABData(), (Contacts{three[1], contactOf(std::u16string(27, u'n'), u"55512")}));
}

TEST_P(ContactsRules, DeleteNoOtherContactAfterARestore) {
    open(three);
    press({KEY_Sk3, KEY_Sk3});
    CAddrBk::putABDataTffs({three[1], three[2]});
    press({KEY_NavOk});
    EXPECT_EQ(CAddrBk::getABData().size(), 2u);
}

TEST_P(ContactsRules, CallWhomTheirUserComesBackToInPlaceOfDeletingHim) {
    open(three);
    press({KEY_NavDown, KEY_Sk3, KEY_Sk3});
    notify({FOCUS_SET, {UIAPP_CONTACTS}});
    press({KEY_Contacts});
    notify({FOCUS_SET, {UIAPP_CONTACTS, true}});
    press({KEY_NavOk});
    EXPECT_EQ(dialled(), u"203");
    EXPECT_EQ(CAddrBk::getABData(), three);
}

TEST_P(ContactsRules, TellOfASaveThatFailed) {
    if (rerunInOwnNamespaces())
        return;
    TinyFileSystem flash(phonePath("/VelorDir/customerdata"));
    open(three);
    std::filesystem::remove(phonePath(SECOND_COPY));  // otherwise the space that it takes would be enough for the save
    flash.fill();
    press({KEY_Sk3, KEY_Sk2, KEY_Sk1, KEY_NavOk});
    EXPECT_TRUE(wasRefused());
    EXPECT_THAT(see("failed"), HasSubstr("Failed, try again."));
    EXPECT_EQ(ContactsFile().read(), three);
    flash.makeRoom();
    press({KEY_NavOk});
    EXPECT_EQ(ContactsFile().read().at(0).name, u"Anna Schröde");
}

TEST_P(ContactsRules, StayWithThePhoneOnlyWhenTheyAreClosed) {
    open(three);
    setSetting<eDATA_APPSTAT>(3);
    notify(NEW_USER_LOGGED_IN);
    EXPECT_THAT(see("closed"), AllOf(HasSubstr("Ben"), Not(HasSubstr("More"))));
    EXPECT_FALSE(CAddrBk::mayAddContact());
    setSetting<eDATA_APPSTAT>(1);
    book.useUsb({.entries = three});
    notify(NEW_USER_LOGGED_IN);
    EXPECT_EQ(ContactsFile().read(), Contacts{});
    EXPECT_FALSE(book.usesUsb()) << "the last user has left his drive";
}

TEST_P(ContactsScreens, MergeReplaceWriteAndBorrowFromADrive) {
    status.onFocusChanged({UIAPP_STATUSAPP, true});
    notify(MERGE_USB_CONTACTS);
    EXPECT_THAT(see("usb-error"), HasSubstr("Device Error"));
    putBytes(USB_FILE, "Anna Berg\t2011\r\n");
    notify(MERGE_USB_CONTACTS);
    EXPECT_THAT(see("usb-not-unicode"), HasSubstr("Not a valid Unicode file."));
    answer(KEY_Sk1);
    EXPECT_THAT(shownTexts(), HasSubstr("No files recognized"));

    CAddrBk::putABDataTffs({three[1], manyContacts(1)[0]});
    putBytes(USB_FILE, formatUsbContacts(manyContacts(260)) + bytesOf(u"No number here\r\n"));
    notify(MERGE_USB_CONTACTS);
    EXPECT_THAT(see("usb-full"), AllOf(HasSubstr("No room for:11"), HasSubstr("Entries loaded:248")));
    EXPECT_EQ(CAddrBk::getABData().size(), 2u);
    answer(KEY_Sk1);
    EXPECT_THAT(see("usb-merged"), HasSubstr("Merged list saved"));
    answer(KEY_NavOk);
    EXPECT_EQ(readUsbContacts().entries.size(), 260u) << "the drive keeps what the phone has no room for";
    EXPECT_TRUE(CAddrBk::IsFull());

    CAddrBk::putABDataTffs({three[1]});
    writeUsbContacts({three[0]});
    notify(MERGE_USB_CONTACTS);
    EXPECT_THAT(shownTexts(), HasSubstr("Merged list saved"));
    answer(KEY_NavOk);
    EXPECT_EQ(readUsbContacts().entries, CAddrBk::getABData());
    CAddrBk::putABDataTffs(manyContacts(250));

    writeUsbContacts({three[2]});
    notify(USE_USB_CONTACTS);
    see("usb-temporary");
    answer(KEY_Sk1);
    EXPECT_EQ(CAddrBk::getContactName(u"204"), u"Dora");
    ASSERT_TRUE(book.changeContactsInUse([&](Contacts& contacts) { contacts.push_back(three[1]); }));
    EXPECT_EQ(CAddrBk::getABData().size(), 250u);

    notify(REPLACE_BY_USB_CONTACTS);
    notify(USB_DRIVE_REMOVED);
    EXPECT_FALSE(CAddrBk::getContactName(u"204"));
    EXPECT_THAT(see("usb-replace"), HasSubstr("Entries loaded:2"));
    answer(KEY_Sk1);
    EXPECT_EQ(ContactsFile().read(), (Contacts{three[1], three[2]}));

    std::filesystem::permissions(phonePath(USB_FILE), std::filesystem::perms::owner_read);
    notify(WRITE_USB_CONTACTS);
    answer(KEY_Sk1);
    EXPECT_THAT(shownTexts(), HasSubstr("Device Error"));
    answer(KEY_Sk4);
}

TEST_P(ContactsRules, AnyFileOnADriveIsOfferedAndItsFaultNamed) {
    status.onFocusChanged({UIAPP_STATUSAPP, true});
    const struct {
        std::string file;
        const char* outcome;
    } rows[] = {{"Anna\t201\r\n", "Not a valid Unicode file."},
                {std::string((4 << 20) + 1, ' '), "too large"},
                {formatUsbContacts(manyContacts(5000)), "Entries loaded:250"}};
    for (const auto& [file, outcome] : rows) {
        putBytes(USB_FILE, file);
        notify({OFFER_USB_CONTACTS, {}});
        EXPECT_THAT(shownTexts(), HasSubstr("Temporarily use contacts from file"));
        notify(USE_USB_CONTACTS);
        EXPECT_THAT(shownTexts(), HasSubstr(outcome));
        answer(KEY_Sk1);
    }
    EXPECT_EQ(book.contactsInUse()->size(), 250);
    EXPECT_FALSE(book.mayBeChanged() || book.changeContactsInUse([](Contacts& contacts) { contacts.pop_back(); }));
    EXPECT_EQ(readUsbContacts().entries.size(), 5000u);
}

}  // namespace
