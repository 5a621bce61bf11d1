/*
 * Checks the contact book from its files up to the lookups made with it. Contacts saved through
 * CAddrBk land in two equal files, and readFiles() loads them again, so tests change or interrupt
 * the files in between and look at what the book then holds. Further tests cover sorting by
 * language, finding callers by number, favorites, and the tab-separated text file for USB sticks,
 * which is also tested with fuzzed input.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>

#include <filesystem>
#include <fstream>

#include "application/53xx/phone/callMgr.h"
#include "application/contacts/book/favorites.h"
#include "application/contacts/book/littleEndianUnits.h"
#include "application/uimgr/services/language/multiLingual.h"
#include "manager/data/setting.h"
#include "manager/graphics/screen/viewManager.h"
#include "platform/files/phonePath.h"
#include "tests/application/contacts/bookFixture.h"
#include "tests/support/fuzz.h"
#include "tests/support/soon.h"
#include "tests/support/temporaryRoot.h"

namespace {

using namespace std::string_literals;
using enum NumberType;

// Members are initialized in this order. emptyBook() works under the phone root that is current
// when it runs, so the book comes last.
class ContactBookTest : public testing::Test {
protected:
    const TemporaryRoot root;
    const MachinePath top = root.file("/");
    ContactBook& book = emptyBook();
};

std::u16string namesOf(const Contacts& contacts) {
    std::u16string names;
    for (const ContactRecord& contact : contacts)
        names += contact.name + u'|';
    return names;
}

TEST_F(ContactBookTest, WritesBothFilesToTheByte) {
    // The second number is empty, so the file has its type but no number element. The contact
    // without any number is not saved at all.
    const ContactRecord contact{u"Al", {{{u"1", work}, {u"", home}, {u"2", mobile}}}, u"x", -2};
    ASSERT_TRUE(CAddrBk::putABDataTffs({contact, contactOf(u"No number", u"")}));
    // A size counts what follows the 8-byte header: the contact's elements take 0x5a = 90 bytes,
    // and the list has 8 + 90 + 12 = 110 = 0x6e with the contact's header and the checksum. The s
    // suffix keeps the zero bytes in the string.
    const std::string expected =
        "\x02\x00\x00\x80\x6e\x00\x00\x00"                          // list
        "\x01\x00\x00\x80\x5a\x00\x00\x00"                          // contact
        "\x01\x00\x01\x40\x06\x00\x00\x00\x41\x00\x6c\x00\x00\x00"  // name
        "\x02\x00\x01\x40\x04\x00\x00\x00\x31\x00\x00\x00"          // number 1
        "\x01\x00\x01\x00\x02\x00\x00\x00\x01\x00"                  // type 1
        "\x02\x00\x01\x00\x02\x00\x00\x00\x03\x00"                  // type 2
        "\x04\x00\x01\x40\x04\x00\x00\x00\x32\x00\x00\x00"          // number 3
        "\x03\x00\x01\x00\x02\x00\x00\x00\x02\x00"                  // type 3
        "\x05\x00\x01\x40\x04\x00\x00\x00\x78\x00\x00\x00"          // text
        "\x04\x00\x01\x00\x02\x00\x00\x00\xfe\xff"                  // mark
        "\x01\x00\x02\x00\x04\x00\x00\x00\x9d\x4d\x7c\x09"s;        // checksum
    EXPECT_EQ(bytesIn(FIRST_COPY), expected);
    EXPECT_EQ(bytesIn(SECOND_COPY), expected);
    book.readFiles();
    EXPECT_EQ(CAddrBk::getABData(), Contacts{contact});
}

TEST_F(ContactBookTest, ShowsAStrangerOnlyTheContactsOfTheSite) {
    ASSERT_TRUE(CAddrBk::putABDataTffs({contactOf(u"Al", u"1")}));
    // The contact stays in the book, and contactsInUse() merely hides it until APPSTAT is 3 or
    // native mode ends.
    CCallMgr::EnterNativeMode();
    EXPECT_TRUE(book.contactsInUse()->all().empty());
    EXPECT_FALSE(CAddrBk::mayAddContact());
    setSetting<eDATA_APPSTAT>(3);
    EXPECT_EQ(book.contactsInUse()->all().size(), 1u);
    setSetting<eDATA_APPSTAT>(1);
    CCallMgr::LeaveNativeMode();
    EXPECT_EQ(book.contactsInUse()->all().size(), 1u);
}

TEST_F(ContactBookTest, MendsEitherFileFromTheOther) {
    ASSERT_TRUE(CAddrBk::putABDataTffs(manyContacts(250)));
    const std::string good = bytesIn(FIRST_COPY);
    for (const char* copy : {FIRST_COPY, SECOND_COPY})
        for (const std::string& bad : {good.substr(0, 5000), std::string(good).replace(5000, 1, "?")}) {
            // Damages one file at a time, by cutting it off or changing a single byte. Reading
            // must restore the file itself, not only the list in memory.
            putBytes(copy, bad);
            book.readFiles();
            EXPECT_EQ(CAddrBk::getABData(), manyContacts(250));
            EXPECT_EQ(bytesIn(copy), good);
        }
}

TEST_F(ContactBookTest, KeepsTheLastSavedListWhenItIsKilledWhileItSaves) {
    // Shared memory, because after fork() an ordinary variable of the child is a copy that the
    // parent cannot see.
    void* shared = mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    auto& lastSaved = *new (shared) std::atomic<int>;
    // Counts from 1 to 250 and starts over: after(250) is 1.
    const auto after = [](int count) { return count % 250 + 1; };
    for (int round = 0; round < 20; ++round) {
        lastSaved = 0;
        const pid_t saver = fork();
        // Only the child enters this loop, and it saves lists of changing length until it is
        // killed.
        for (int count = round * 10 + 2; saver == 0; count = after(count))
            if (ContactsFile().write(manyContacts(count)))
                lastSaved = count;
        // Waits for the first complete save, without which there would be no list to keep.
        EXPECT_TRUE(soon([&] { return lastSaved != 0; }));
        // Shifts the kill by 0.3 ms each round, up to 5.7 ms, to hit different moments of a save.
        usleep(round * 300);
        kill(saver, SIGKILL);
        waitpid(saver, nullptr, 0);
        book.readFiles();
        const Contacts found = CAddrBk::getABData();
        // The child may die after a save but before it notes the count, so the next list is as
        // valid as the last one noted.
        EXPECT_TRUE(found == manyContacts(lastSaved) || found == manyContacts(after(lastSaved))) << found.size();
    }
    munmap(shared, sizeof lastSaved);
}

TEST_F(ContactBookTest, SortsAndFindsNamesByTheirWeights) {
    const Contacts contacts{contactOf(u"山田", u"1"), contactOf(u"Борис", u"1"), contactOf(u"zoë", u"1"),
                            contactOf(u"Zoe", u"2"),  contactOf(u"משה", u"1"),   contactOf(u"A.nne", u"2"),
                            contactOf(u"anne", u"1"), contactOf(u"Émile", u"1"), contactOf(u"Ёлка", u"1"),
                            contactOf(u"Carl", u"1"), contactOf(u"7up", u"1"),   contactOf(u"An Lu", u"1"),
                            contactOf(u"юра", u"1")};
    const ContactList latin(contacts);
    EXPECT_EQ(namesOf(latin.all()), u"7up|An Lu|anne|A.nne|Carl|Émile|zoë|Zoe|Борис|Ёлка|юра|משה|山田|");
    // Case, accents and punctuation do not count in a search: "a-nN" finds anne at 2, and "em"
    // finds Émile at 5. What is typed must be the beginning of a name, so "Annex" finds nothing.
    EXPECT_EQ(latin.findName(u"a-nN"), 2);
    EXPECT_EQ(latin.findName(u"em"), 5);
    EXPECT_EQ(latin.findName(u"Annex"), std::nullopt);

    std::filesystem::create_directories(phonePath("/VelorDir/customerdata/lang"));
    std::ofstream(phonePath("/VelorDir/customerdata/lang/russian.txt"))
        << "Russian\nCODE=ru\nNATIVE=Русский\nSK_BACK=Назад\n";
    ASSERT_TRUE(setSettingFromText(eDATA_LANG1FILE, "russian.txt", SET_BY_SETTINGS_FILE));
    CMultiLingual::getInstance()->applyLanguage("ru");
    const ContactList cyrillic(contacts);
    // The list was built under "ru" and keeps that order after the switch back. Latin and Cyrillic
    // names now mix: Ёлка stands before Émile, and Carl moves behind Zoe.
    CMultiLingual::getInstance()->applyLanguage("en");
    CViewManager::getInstance()->reset();
    EXPECT_EQ(namesOf(cyrillic.all()), u"7up|An Lu|anne|A.nne|Борис|Ёлка|Émile|zoë|Zoe|Carl|юра|משה|山田|");
    EXPECT_EQ(cyrillic.all().at(cyrillic.findName(u"Ю").value()).name, u"юра");
}

TEST_F(ContactBookTest, KnowsACallerAlsoBehindTheDialPrefixes) {
    // Punctuation is ignored, and the stored number may begin with 9, 91 or 9011. Other prefixes,
    // or the local part alone, do not match.
    const std::pair<std::u16string, bool> stored[] = {
        {u"3035551234", true},   {u"+(303) 555*1234", true}, {u"93035551234", true},
        {u"913035551234", true}, {u"90113035551234", true},  {u"813035551234", false},
        {u"13035551234", false}, {u"9993035551234", false},  {u"5551234", false},
    };
    for (const auto& [number, matches] : stored) {
        // The number is the contact's third, behind an empty one, so the search may not stop at
        // the gap.
        ASSERT_TRUE(CAddrBk::putABDataTffs({{u"Anna", {{{u"7"}, {}, {number}}}}}));
        EXPECT_EQ(CAddrBk::getContactName(u"303-555-1234").has_value(), matches) << narrowed(number);
    }
    EXPECT_FALSE(CAddrBk::getContactName(u"*"));
}

TEST_F(ContactBookTest, KeepsOnlyFavoritesThatHaveAContact) {
    const ContactRecord anna{u"Anna", {{{u"1"}, {u"2", mobile}}}};
    CAddrBk::putABDataTffs({anna, contactOf(u"Ben", u"3")});
    // Anne is no contact and Ben's entry has no number, so both are dropped. The type is taken
    // from the contact, as in "2" becoming mobile.
    ASSERT_TRUE(CAddrBk::restoreFavorites(
        {{u"Anna", u"2", u"Car"}, {u"Anne", u"1"}, {u"Ben", u"3"}, {u"Anna", u"1"}, {u"Ben", u""}}));
    EXPECT_EQ(readFavorites(), (Favorites{{u"Anna", u"2", u"Car", mobile}, {u"Ben", u"3"}, {u"Anna", u"1"}}));
    const std::string file = bytesIn("/VelorDir/customerdata/FAVORITES.TXT");
    // The file always has room for 16 records of 188 bytes, 3008 in all. Ben's record therefore
    // begins at 188, within the last piece compared below.
    ASSERT_EQ(file.size(), 3008u);
    EXPECT_EQ(file.substr(56, 2) + file.substr(118, 2) + file.substr(180, 10), "2\0C\0\2\0\2\0\0\0\0\0B\0"s);
    removeFavoritesOf(anna);
    EXPECT_EQ(readFavorites(), (Favorites{{u"Ben", u"3"}}));
}

TEST(UsbContactsFile, LosesOnlyTheBadLine) {
    // A line without a contact must count as invalid. A type follows its number, and of two types
    // the last one wins, but three are an error, as are a fourth number, anything behind the mark,
    // and a line without its carriage return. Names are cut to 27 characters.
    const std::pair<std::u16string, std::optional<ContactRecord>> lines[] = {
        {u"Some Name\t123\r", contactOf(u"Some Name", u"123")},
        {u"\"A \"B\"\"\t\t\"1\"\t/2/\t456\t/3/\t/*/\r",
         ContactRecord{u"A \"B\"", {{{u"1", mobile}, {u"456", home}}}, u"", 1}},
        {u"Name\t123\t/1/\t/2/\r", ContactRecord{u"Name", {{{u"123", mobile}}}}},
        {std::u16string(40, u'n') + u"\t1\r", contactOf(std::u16string(27, u'n'), u"1")},
        {u"Name\t123\t/1/\t/2/\t/3/\r", {}},
        {u"Name\t1\t2\t3\t4\r", {}},
        {u"Name\t123\t/*/\t4\r", {}},
        {u"Name\t123\t/4/\r", {}},
        {u"Name\t/12/\r", {}},
        {u"Name\"\t1234\r", {}},
        {u"\tName\t1234\r", {}},
        {u"Only a name\r", {}},
        {u"Name\t12345", {}},
        {std::u16string(300, u'n') + u"\t1\r", {}},
    };
    for (const auto& [line, contact] : lines) {
        // A good line follows each tested one, to show that reading goes on after an error.
        const UsbContacts file = parseUsbContacts(bytesOf(u"\uFEFF" + line + u"\n\r\nThe last\t9\r"));
        Contacts expected{contactOf(u"The last", u"9")};
        if (contact)
            expected.insert(expected.begin(), *contact);
        EXPECT_EQ(file.entries, expected) << narrowed(line);
        EXPECT_EQ(file.invalidLines, contact ? 0 : 1) << narrowed(line);
    }
    // Only little-endian UTF-16 with its byte order mark is accepted, so big-endian, 8-bit and
    // empty texts are refused as a whole.
    for (const std::string& other : {"\xFE\xFF\0N"s, "Name\t123\r\n"s, ""s})
        EXPECT_EQ(parseUsbContacts(other).state, UsbContacts::State::notUnicode);
}

TEST(Fuzz, UsbContacts) {
    // The quotes in the name and the number "/1/" look like syntax of the file, and must still
    // come back unchanged.
    const Contacts contacts{contactOf(u"A", u"1"), {u"\"Bo\"", {{{u"/1/", work}, {u"22/"}, {u"3", home}}}, u"", 1}};
    const std::string seed = formatUsbContacts(contacts);
    EXPECT_TRUE(seed.starts_with(bytesOf(u"\uFEFF\"A\"\t1\t/0/\r\n")));
    ASSERT_EQ(parseUsbContacts(seed).entries, contacts);
    fuzz({seed}, 3000, [](std::string_view bytes) {
        // Changed bytes may yield any contacts, so the check is only that writing them and reading
        // them again loses none.
        const Contacts read = parseUsbContacts(bytes).entries;
        ASSERT_EQ(parseUsbContacts(formatUsbContacts(read)).entries.size(), read.size())
            << "what was read can be written";
    });
}

}  // namespace
