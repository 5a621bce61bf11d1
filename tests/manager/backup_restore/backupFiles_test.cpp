#include <gtest/gtest.h>

#include <algorithm>

#include "application/options/settings/settingTables.h"
#include "manager/backup_restore/backupServer.h"
#include "manager/backup_restore/format/agentFile.h"
#include "manager/backup_restore/format/userData.h"
#include "manager/data/settingTable.h"
#include "tests/support/fuzz.h"

namespace {

std::string fileOf(std::u16string_view lines) {
    std::string file = "\xFF\xFE";
    for (const char16_t unit : lines)
        file += {static_cast<char>(unit), static_cast<char>(unit >> 8)};
    return file;
}

const UserData ANNA{
    .weatherLocation = u"Köln",
    .weatherUnits = 1,
    .contacts = {{u"Bo", {{{u"202", NumberType::work}, {}, {u"+49 1", NumberType::home}}}}},
    .favourites = {{u"Bo", u"202", u"Desk"}},
    .phoneLabels = {{3, u"שלום"}},
    .moduleLabels = {{72, u"Last"}},
    .calls = {{u"Bo", u"202", 1, u"03/27/26", u"14:05", u"0:42", true, 12, u"b"}},
    .dateFormat = 129,
    .options = {{eDATA_PERSONALWAV, 12}, {eDATA_RINGERVOLUME, 0}},
    .language = u"German",
};
const std::string ANNAS_FILE = fileOf(
    u"Weather Location ID=Köln\r\nEnglish/Metric Units=1\r\n"
    u"ABKNAME001=Bo\r\nABKNUMBER001=202\037\037+49 1\037\r\nABKTYPE001=1\037\0373\037\r\n"
    u"PHNLABEL03=שלום\r\nSBMLABEL72=Last\r\n"
    u"CLNAME001=Bo\r\nCLNUMBER001=202\r\nCLTYPE001=1\r\nCLDATE001=03/27/26\r\nCLTIME001=14:05\r\n"
    u"CLDURATION001=0:42\r\nCLBRIDGEDFLAG001=1\r\nCLMISSEDCNTR001=12\r\nCLBCALBL001=b\r\nLOGTDFORMAT=129\r\n"
    u"Personalized Ring Value=12\r\nDisplay Language=German\r\nRinger Volume=0\r\nHOMEFAV01=202\037Desk\037Bo\r\n");

TEST(UserFile, IsWrittenAsOtherPhonesReadItAndReadInEitherByteOrder) {
    EXPECT_EQ(buildFiletoStore(ANNA), ANNAS_FILE);
    EXPECT_TRUE(parseBackupFile(ANNAS_FILE) == ANNA);
    std::string twin = ANNAS_FILE;
    for (size_t i = 0; i < twin.size(); i += 2)
        std::swap(twin[i], twin[i + 1]);
    EXPECT_TRUE(parseBackupFile(twin) == ANNA);

    for (const std::string& bad : {ANNAS_FILE.substr(2), ANNAS_FILE.substr(0, 8), ANNAS_FILE + std::string(130000, 0)})
        EXPECT_FALSE(parseBackupFile(bad));
}

TEST(UserFile, HasRoomForWhateverTheMenuOffers) {
    for (const SettingTable& table : userSettingTables())
        for (const MenuSetting& row : table.rows) {
            if (row.setting == eDATA_NONE)
                continue;
            const auto saved = std::ranges::find_if(
                savedOptions(), [&](const SavedOption& option) { return option.setting == DATA_TAG{row.setting}; });
            ASSERT_NE(saved, savedOptions().end()) << getTagName(row.setting) << " would be lost with the phone";
            for (const MenuSetting::Choice& choice : row.choices)
                EXPECT_TRUE(choice.value >= saved->lowest && choice.value <= saved->highest) << saved->label;
        }
}

TEST(UserFile, LosesOnlyItsBadLines) {
    const std::u16string bad[] = {u"PHNLABEL1=One digit\r",
                                  u"PHNLABEL25=No button\r",
                                  u"ABKNAME000=Nobody\r",
                                  u"ABKNUMBER002=No name\r",
                                  u"Audio Path=3\r",
                                  u"Redial=yes\r",
                                  u"PHNLABEL02\r",
                                  u"",
                                  u"ABKNAME001=" + std::u16string(200, u'x') + u"\r"};
    const UserData rest{.options = {{eDATA_RINGERVOLUME, 7}}};
    for (const std::u16string& line : bad)
        EXPECT_TRUE(parseBackupFile(fileOf(line + u"\n ringer  volume =7")) == rest) << &line - bad;
}

TEST(UserFile, LetsNoTextBeginALineOfItsOwn) {
    const auto read = parseBackupFile(buildFiletoStore({.contacts = {{u"Eve\r\nRedial=0"}}}));
    EXPECT_TRUE(read == UserData{.contacts = {{u"Eve"}}});
}

TEST(UserFile, OfTheFullestPhoneLeavesOutOnlyTheOldestCalls) {
    const std::u16string name(27, u'n'), number(30, u'1'), label(13, u'l');
    UserData full = ANNA;
    full.contacts.assign(MAX_CONTACTS, {name, {{{number}, {number}, {number}}}});
    full.favourites.assign(MAX_FAVORITES, {name, number, number});
    full.calls.assign(100, {name, number, 1, u"03/27/26", u"14:05", u"1:00:42", true, 12, label});
    full.calls[0].name = u"Newest";
    for (int button = 1; button <= 72; ++button)
        full.phoneLabels[button % 24 + 1] = full.moduleLabels[button] = label;
    const UserData read = parseBackupFile(buildFiletoStore(full)).value();
    ASSERT_GT(read.calls.size(), 50u);
    ASSERT_LT(read.calls.size(), 100u);
    full.calls.resize(read.calls.size());
    EXPECT_TRUE(read == full);
}

const std::string AGENTS_FILE = fileOf(
    u"GREETINGLBL002=Sales\r\nGREETINGFILE002=/VelorDir/H323/customerdata/CCwave/5001_2.wav\r\n"
    u"GREETINGTYPE002=2.300000\r\nGREETINGDATA002=44\r\nGREETINGALG002=SHA256\r\nGREETINGCHKSUM002=c3Vt\r\n"
    u"GREETINGDUR002=0:07\r\n");

TEST(AgentFile, DescribesTheGreetingsAndLeadsNowhereElse) {
    AgentGreetings greetings;
    greetings[1] = {u"Sales",
                    "/VelorDir/customerdata/CCwave/5001_2.wav",
                    AgentGreeting::Type::vdn,
                    AgentGreeting::ON_RIGHT,
                    u"44",
                    "c3Vt",
                    u"0:07"};
    EXPECT_EQ(buildCCAgentFileToStore(greetings), AGENTS_FILE);
    EXPECT_TRUE(parseAgentFile(AGENTS_FILE) == greetings);
    const auto sly =
        parseAgentFile(fileOf(u"GREETINGLBL001=A\r\nGREETINGFILE001=/VelorDir/customerdata/CCwave/../config.ini"));
    EXPECT_EQ(sly.value()[0].fileName, "/VelorDir/customerdata/CCwave/config.ini");
}

TEST(BackupUrl, IsTheBaseWithAPlainName) {
    EXPECT_EQ(composeURL("http://h/br", "1_a.txt"), "http://h/br/1_a.txt");
    EXPECT_EQ(composeURL("https://h/", "#1_a.txt"), "https://h/%231_a.txt");
    EXPECT_EQ(composeURL("http://h/br/:8080", "a"), "http://h/br/a:8080");
    for (const char* name : {"", "../a", "%2e%2e", "a?b"})
        EXPECT_FALSE(composeURL("http://h/", name)) << name;
    for (const char* base : {"", "http://", "ftp://h/", "http://h/:x"})
        EXPECT_FALSE(composeURL(base, "a")) << base;
}

TEST(Fuzz, BackupFiles) {
    const std::string menu = fileOf(u"AMTYPE01=2\r\nAMLBL01=News\r\nAMDATA01=http://n/\r\nAMICON12=25\r\n");
    fuzz({ANNAS_FILE, AGENTS_FILE, menu}, 2000, [](std::string_view file) {
        parseAdminMenu(file);
        if (const auto greetings = parseAgentFile(file))
            buildCCAgentFileToStore(*greetings);
        if (const auto data = parseBackupFile(file)) {
            const UserData again = parseBackupFile(buildFiletoStore(*data)).value();
            ASSERT_EQ(again.options, data->options);
        }
    });
}

}  // namespace
