#include <map>

#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/labels/labelFiles.h"
#include "application/calllog/callLogData.h"
#include "application/contacts/addrBk.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "core/text/widenedText.h"
#include "manager/audio/audio/greeting/greetingChecksum.h"
#include "manager/backup_restore/format/agentFile.h"
#include "manager/backup_restore/greetingBackup.h"
#include "manager/backup_restore/reportUpload.h"
#include "manager/backup_restore/storedGreetings.h"
#include "manager/backup_restore/uploadQueue.h"
#include "manager/backup_restore/userBackup.h"
#include "manager/data/backupFlags.h"
#include "manager/graphics/display/displayState.h"
#include "platform/board/phoneClock.h"
#include "platform/files/atomicWrite.h"
#include "platform/programs/program.h"
#include "tests/manager/provisioning/freshPhone.h"
#include "tests/support/webServer.h"

namespace {

using Reason = UserBackup::Reason;
using enum UserBackup::RestoreMode;
constexpr int SUCCEEDED = 2, FAILED = 3;
const std::string ANNAS = "/201_53xxdata.txt";
const Contacts ANNAS_CONTACTS{{u"Bo", {{{u"202"}}}}}, OTHER_CONTACTS{{u"Cy", {{{u"203"}}}}};

const std::tm TODAY{.tm_mday = 28, .tm_mon = 11, .tm_year = 126};

class Transfers : public FreshPhone {
protected:
    Transfers() {
        CCallLogData::instance().clearUser();
        setSetting<eDATA_BRURI>(m_web.url());
        time_SetSystemTime(TODAY);
        logIn("201");
    }

    void logIn(const std::string& extension) { logIn(extension, m_owner, m_user); }

    static void logIn(const std::string& extension, DataOwner& owner, UserBackup& user) {
        setSetting<eDATA_NVPHONEXT>(extension);
        owner.saveAndClearUser();
        setSetting<eDATA_NVPREVPHONEXT>(extension);  // the backup task may be busy until then
        user.uploadDataOfAbsentUsers();
        user.onLogin(true);
        CAddrBk::putABDataTffs({});
        user.restoreDataSetAside();
    }

    void logOff() {
        m_owner.saveAndClearUser();
        m_user.uploadDataOfAbsentUsers();
    }

    // Tries twice, because a phone needs two responses to conclude that the server has no file.
    bool tryAgainLater(UserBackup& user) {
        bool isAllDone = false;
        for (int i = 0; i < 2; ++i) {
            m_server.retries().beginRound();
            isAllDone = user.tryAgain();
            m_server.retries().endRound(isAllDone);
        }
        return isAllDone;
    }

    // The server's thread is idle between two requests, so the test may access these members then.
    std::string answer(const WebRequest& seen) {
        if (m_meanwhile)
            std::exchange(m_meanwhile, nullptr)();
        if (!m_trouble.empty())
            return m_trouble;
        if (seen.path() == m_guarded)
            return webAnswer(401);
        if (seen.has("PUT ")) {
            m_files[seen.path()] = seen.body;
            if (m_losesAnswers)
                return webAnswer(500);
        }
        if (!m_files.contains(seen.path()))
            return webAnswer(m_statusOfMissing, "<html>");
        if (seen.has("DELETE "))
            m_files.erase(seen.path());
        return seen.has("GET ") ? webAnswer(200, m_files[seen.path()], "Last-Modified: Fri, 27 Mar 2026 12:00:00 GMT")
                                : webAnswer(201);
    }

    std::map<std::string, std::string> m_files;
    std::string m_trouble;
    bool m_losesAnswers = false;
    int m_statusOfMissing = 404;
    // The server rejects requests for this file, as if the phone no longer had the user's password.
    std::string m_guarded;
    std::function<void()> m_meanwhile;
    const WebServer m_web{[this](const WebRequest& seen) { return answer(seen); }};
    BackupServer m_server;
    DataOwner m_owner;
    UserBackup m_user{m_server, m_owner};
};

TEST_F(Transfers, AFailedRestoreCostsNeitherThePhonesDataNorTheServersCopy) {
    const std::string copy = m_files[ANNAS] = buildFiletoStore({.contacts = ANNAS_CONTACTS});
    const std::string whole = webAnswer(200, copy);
    CAddrBk::putABDataTffs(OTHER_CONTACTS);
    for (const std::string& trouble : {whole.substr(0, whole.size() - 20), webAnswer(401), webAnswer(500),
                                       webAnswer(304), webAnswer(200, "<html>a portal</html>")}) {
        m_trouble = trouble;
        m_user.restore(merge);
        EXPECT_EQ(setting<eDATA_LASTRETRIEVAL>(), FAILED) << trouble;
        EXPECT_TRUE(CAddrBk::getABData() == OTHER_CONTACTS);
        m_user.backUp(Reason::automatic);
        EXPECT_TRUE(m_files[ANNAS] == copy);
    }
    m_trouble.clear();
    m_user.restore(replace);
    EXPECT_TRUE(CAddrBk::getABData() == ANNAS_CONTACTS);
}

TEST_F(Transfers, WhoAsksForHisDataGetsWhatTheServerHas) {
    m_files[ANNAS] = buildFiletoStore({.contacts = ANNAS_CONTACTS});
    for (const bool beforeTheLinkIsLost : {false, true}) {
        m_user.restore(replace);
        m_trouble = webAnswer(500);
        CAddrBk::putABDataTffs({});  // by mistake
        if (beforeTheLinkIsLost)
            m_user.backUp(Reason::automatic);
        m_user.onLogin(false);
        m_user.restore(merge);
        m_trouble.clear();

        m_user.restore(replace);
        EXPECT_TRUE(CAddrBk::getABData() == ANNAS_CONTACTS);
        m_user.backUp(Reason::silent);
        EXPECT_TRUE(parseBackupFile(m_files[ANNAS]).value().contacts == ANNAS_CONTACTS);
    }
}

TEST_F(Transfers, WhatIsEnteredWhileTheServerIsAwayIsLostToNobody) {
    const auto storedContacts = [this] { return parseBackupFile(m_files[ANNAS]).value().contacts; };
    m_files[ANNAS] = buildFiletoStore({.contacts = ANNAS_CONTACTS, .options = {{eDATA_PHNTIMERS, 0}}});
    m_user.restore(merge);
    CAddrBk::putABDataTffs(OTHER_CONTACTS);
    setSetting<eDATA_PHNTIMERS>(1);
    m_trouble = webAnswer(500);
    m_user.backUp(Reason::automatic);
    EXPECT_EQ(setting<eDATA_LASTBACKUP>(), FAILED);

    clearBRFlags();  // as a restart does
    DataOwner owner;
    UserBackup restarted(m_server, owner);
    restarted.onLogin(false);
    m_trouble.clear();
    restarted.restore(merge);
    EXPECT_TRUE(CAddrBk::getABData() == OTHER_CONTACTS);
    EXPECT_EQ(setting<eDATA_PHNTIMERS>(), 1);
    restarted.tryAgain();
    EXPECT_TRUE(storedContacts() == OTHER_CONTACTS);

    m_trouble = webAnswer(500);
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    restarted.backUp(Reason::automatic);
    owner.saveAndClearUser();
    restarted.uploadDataOfAbsentUsers();
    logIn("202", owner, restarted);
    const std::string beforeAll = m_files[ANNAS];
    const StoredData kept = uploadQueue::find("201_53xxdata.txt").value();
    for (const bool hasBeenElsewhere : {false, true}) {
        m_trouble.clear();
        if (hasBeenElsewhere)
            m_files[ANNAS] = buildFiletoStore({.contacts = {{u"Di", {{{u"204"}}}}}});
        UserBackup(m_server, m_owner).tryAgain();
        EXPECT_EQ(storedContacts().size(), hasBeenElsewhere ? 2u : 1u) << "what Anna has deleted does not come back";
        EXPECT_FALSE(m_files.contains("/202_53xxdata.txt"));
        m_files[ANNAS] = beforeAll;
        uploadQueue::add(kept);
    }
}

// Anna has added Cy on the other phone while the server was unavailable. That phone uploads the contact only now.
TEST_F(Transfers, ABackupKeepsTheNewsOfAnotherPhone) {
    m_files[ANNAS] = buildFiletoStore({.contacts = ANNAS_CONTACTS});
    m_user.restore(merge);
    m_files[ANNAS] = buildFiletoStore({.contacts = {ANNAS_CONTACTS[0], OTHER_CONTACTS[0]}});
    CAddrBk::putABDataTffs({ANNAS_CONTACTS[0], {u"Di", {{{u"204"}}}}});
    m_user.backUp(Reason::automatic);
    EXPECT_EQ(parseBackupFile(m_files[ANNAS]).value().contacts.size(), 3u);
    EXPECT_EQ(CAddrBk::getABData().size(), 3u);

    CAddrBk::putABDataTffs(OTHER_CONTACTS);
    m_user.backUp(Reason::automatic);
    EXPECT_TRUE(parseBackupFile(m_files[ANNAS]).value().contacts == OTHER_CONTACTS) << "the others are deleted";
    UserBackup restarted(m_server, m_owner);
    restarted.onLogin(false);
    restarted.restore(merge);
    EXPECT_TRUE(CAddrBk::getABData() == OTHER_CONTACTS);
}

TEST_F(Transfers, WhatTheServerHasOfAnAbsentUserCanBeReplacedForADay) {
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    logOff();
    tryAgainLater(m_user);
    EXPECT_TRUE(m_files.contains(ANNAS));
    m_files.clear();  // the server's disk was missing for a while, and now the old one is back
    EXPECT_FALSE(tryAgainLater(m_user));
    EXPECT_TRUE(parseBackupFile(m_files[ANNAS]).value().contacts == ANNAS_CONTACTS);

    const auto copy = phonePath(std::string(ABSENT_USERS) + "unsent" + ANNAS);
    std::filesystem::last_write_time(copy.c_str(), std::filesystem::file_time_type::clock::now() - 25h);
    EXPECT_TRUE(tryAgainLater(m_user));
    EXPECT_FALSE(std::filesystem::exists(copy.c_str()));
}

TEST_F(Transfers, AfterWeeksInACupboardAPhoneLeavesItsFormerUsersFileAlone) {
    for (const bool hasLoggedOff : {true, false}) {
        SCOPED_TRACE(hasLoggedOff);
        time_SetSystemTime(TODAY);
        logIn("201");
        CAddrBk::putABDataTffs(ANNAS_CONTACTS);
        m_user.backUp(Reason::byUser);
        ASSERT_TRUE(m_files.contains(ANNAS));
        if (hasLoggedOff)
            logOff();
        const auto copy = phonePath(std::string(ABSENT_USERS) + (hasLoggedOff ? "unsent" + ANNAS : "present"));
        tryAgainLater(m_user);
        std::filesystem::last_write_time(copy.c_str(), std::filesystem::file_time_type::clock::now() - 25h);
        m_files.clear();  // the administrator has deleted the files, since Anna has left the company

        invalidateSystemTime();
        DataOwner owner;
        UserBackup restarted(m_server, owner);
        logIn("202", owner, restarted);
        tryAgainLater(restarted);
        EXPECT_FALSE(m_files.contains(ANNAS)) << "without the time the phone does not know how old its data are";
        time_SetSystemTime(TODAY);
        EXPECT_TRUE(tryAgainLater(restarted));
        EXPECT_FALSE(m_files.contains(ANNAS));
    }
}

TEST_F(Transfers, AFileThatWantsItsUsersPasswordHoldsUpNobody) {
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    logIn("202");
    tryAgainLater(m_user);
    m_guarded = ANNAS;
    m_trouble = webAnswer(500);
    CAddrBk::putABDataTffs(OTHER_CONTACTS);
    logIn("203");
    m_trouble.clear();
    EXPECT_FALSE(tryAgainLater(m_user));
    EXPECT_TRUE(m_files.contains("/202_53xxdata.txt"));

    const auto copy = phonePath(std::string(ABSENT_USERS) + "unsent" + ANNAS);
    std::filesystem::last_write_time(copy.c_str(), std::filesystem::file_time_type::clock::now() - 25h);
    tryAgainLater(m_user);
    EXPECT_FALSE(std::filesystem::exists(copy.c_str())) << "the server has had it";
}

TEST_F(Transfers, WhoClearsThePhoneDeletesNothingOnTheServer) {
    for (const bool isRestarted : {false, true}) {
        m_files[ANNAS] = buildFiletoStore({.contacts = ANNAS_CONTACTS});
        logIn("201");
        m_user.restore(merge);
        CAddrBk::putABDataTffs({});
        remove_tree(ABSENT_USERS);
        DataOwner ownerSinceRestart;
        UserBackup userSinceRestart(m_server, ownerSinceRestart);
        (isRestarted ? ownerSinceRestart : m_owner).saveAndClearUser();
        tryAgainLater(isRestarted ? userSinceRestart : m_user);
        EXPECT_TRUE(parseBackupFile(m_files[ANNAS]).value().contacts == ANNAS_CONTACTS);
    }
}

TEST_F(Transfers, AFileEditedByHandKeepsItsLastLine) {
    const std::string byPhone =
                          contentOf({.data = {.contacts = ANNAS_CONTACTS}, .name = &ANNAS[1], .versions = {{1, 1}}}),
                      byHand = buildFiletoStore({.contacts = ANNAS_CONTACTS});
    std::string unixLines = byHand;
    for (size_t at; (at = unixLines.find(std::string("\r\0", 2))) != std::string::npos;)
        unixLines.erase(at, 2);
    KeyedLineWriter line;
    line.add("HOMEFAV", 1, 2, u"202\037\037Bo");
    const std::string more = line.file().substr(2, line.size() - 6);  // without the byte order mark and the end mark
    const struct {
        std::string file;
        FetchedUserFile::Outcome first;
    } rows[] = {{byPhone + more, FetchedUserFile::found},
                {byHand + more, FetchedUserFile::failed},  // may still be being uploaded
                {unixLines + more, FetchedUserFile::failed}};
    for (const auto& row : rows) {
        m_files[ANNAS] = row.file;
        EXPECT_EQ(m_server.getUserFile({&ANNAS[1]}, {}).outcome, row.first);
        m_server.retries().beginRound();
        const FetchedUserFile later = m_server.getUserFile({&ANNAS[1]}, {});
        EXPECT_EQ(later.outcome, FetchedUserFile::found);
        EXPECT_TRUE(later.file.data.contacts == ANNAS_CONTACTS);
        EXPECT_EQ(later.file.data.favourites.size(), 1u);
        m_files[ANNAS] = byHand;
        m_server.getUserFile({&ANNAS[1]}, {});
    }
}

TEST_F(Transfers, HalfAFileDoesNotTakeThePlaceOfTheWholeOne) {
    const std::string whole =
                          contentOf({.data = {.contacts = ANNAS_CONTACTS}, .name = &ANNAS[1], .versions = {{1, 1}}}),
                      half = whole.substr(0, whole.size() / 2);
    m_files[ANNAS] = half;
    m_user.restore(merge);
    EXPECT_TRUE(tryAgainLater(m_user));
    EXPECT_TRUE(m_files[ANNAS] == half) << "the server may still have the rest";
}

TEST_F(Transfers, AFileThatTheAdministratorHasRenamedIsHisWhoHasNone) {
    const std::string bos = "/203_53xxdata.txt",
                      copy = contentOf({.data = {.contacts = ANNAS_CONTACTS}, .name = &ANNAS[1], .versions = {{1, 1}}});
    logIn("203");
    m_user.restore(merge);
    m_files[bos] = copy;
    m_server.retries().beginRound();
    m_user.tryAgain();
    EXPECT_TRUE(CAddrBk::getABData().empty()) << "the server may have taken one file for another";
    tryAgainLater(m_user);
    EXPECT_TRUE(CAddrBk::getABData() == ANNAS_CONTACTS);
    EXPECT_EQ(readUserFile(m_files[bos]).value().name, &bos[1]);

    CAddrBk::putABDataTffs(OTHER_CONTACTS);
    m_user.backUp(Reason::automatic);
    m_files[bos] = copy;
    m_user.restore(merge);
    tryAgainLater(m_user);
    EXPECT_TRUE(CAddrBk::getABData() == OTHER_CONTACTS) << "the user has a file already";
}

TEST_F(Transfers, WhatIsEnteredDuringARestoreStays) {
    m_files[ANNAS] = buildFiletoStore({.contacts = ANNAS_CONTACTS});
    m_meanwhile = [] { CAddrBk::putABDataTffs(OTHER_CONTACTS); };
    m_user.restore(merge);
    EXPECT_EQ(CAddrBk::getABData().size(), 2u);
}

// The phone applies the user's labels when the signalling channel becomes active.
TEST_F(Transfers, LabelsThatSettleDuringARestoreAreNoNewsOfTheUser) {
    m_files[ANNAS] = contentOf(
        {.data = {.contacts = OTHER_CONTACTS, .phoneLabels = {{2, u"Lab"}}}, .name = &ANNAS[1], .versions = {{1, 1}}});
    m_user.restore(merge);
    m_files[ANNAS] = contentOf({.data = {.contacts = ANNAS_CONTACTS}, .name = &ANNAS[1], .versions = {{2, 1}, {1, 1}}});
    m_user.onLogin(false);
    m_meanwhile = [] { RESTORED_PHONE_LABELS.remove(); };
    m_user.restore(merge);
    EXPECT_TRUE(CAddrBk::getABData() == ANNAS_CONTACTS) << "what Anna has deleted at another phone does not come back";
}

TEST_F(Transfers, TwoFullListsDoNotEndTheBackups) {
    const auto contacts = [](int first) {
        Contacts many;
        for (int number = first; number < first + 200; ++number)
            many.push_back({widened(std::to_string(number)), {{{u"1"}}}});
        return many;
    };
    m_files[ANNAS] = buildFiletoStore({.contacts = contacts(1000)});
    CAddrBk::putABDataTffs(contacts(2000));
    m_user.backUp(Reason::automatic);
    EXPECT_EQ(setting<eDATA_LASTBACKUP>(), SUCCEEDED);
    EXPECT_EQ(parseBackupFile(m_files[ANNAS]).value().contacts.size(), 250u);
}

TEST_F(Transfers, AnOptionThatNoBackupHasOutlivesARestart) {
    m_files[ANNAS] = buildFiletoStore({.options = {{eDATA_PHNTIMERS, 1}}});
    m_user.restore(merge);
    setSetting<eDATA_PHNTIMERS>(0);
    m_trouble = webAnswer(500);
    m_user.backUp(Reason::automatic);
    clearBRFlags();
    DataOwner owner;
    UserBackup restarted(m_server, owner);
    restarted.onLogin(false);
    m_trouble.clear();
    restarted.restore(merge);
    EXPECT_EQ(setting<eDATA_PHNTIMERS>(), 0);
    restarted.tryAgain();
    EXPECT_EQ(parseBackupFile(m_files[ANNAS]).value().options.at(eDATA_PHNTIMERS), 0);
}

// The phone was available before the server, and Anna had logged off even earlier.
TEST_F(Transfers, ALastBackupAfterAPowerCutCostsNoOption) {
    m_files[ANNAS] = buildFiletoStore({.options = {{eDATA_PHNTIMERS, 0}}});
    m_user.restore(merge);
    clearBRFlags();
    m_trouble = webAnswer(500);
    DataOwner owner;
    UserBackup restarted(m_server, owner);
    restarted.onLogin(false);
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    restarted.backUp(Reason::automatic);
    owner.saveAndClearUser();
    restarted.uploadDataOfAbsentUsers();
    m_trouble.clear();
    restarted.tryAgain();
    const UserData stored = parseBackupFile(m_files[ANNAS]).value();
    EXPECT_TRUE(stored.contacts == ANNAS_CONTACTS);
    EXPECT_TRUE(stored.options.contains(eDATA_PHNTIMERS));
}

TEST_F(Transfers, WhoComesBackDuringAnOutageGoesOnWhereHeLeft) {
    for (const std::string whoIsThereMeanwhile : {"nobody", "a guest", "another user"}) {
        SCOPED_TRACE(whoIsThereMeanwhile);
        m_trouble.clear();
        CAddrBk::putABDataTffs(ANNAS_CONTACTS);
        setSetting<eDATA_PHNTIMERS>(1);
        m_user.backUp(Reason::byUser);
        m_trouble = webAnswer(500);
        CAddrBk::putABDataTffs({ANNAS_CONTACTS[0], OTHER_CONTACTS[0]});
        setSetting<eDATA_PHNTIMERS>(0);
        setBRFlag(eDATA_PHNTIMERS);
        m_user.backUp(Reason::automatic);

        if (whoIsThereMeanwhile == "nobody") {
            logOff();
            m_user.onLogin(false);
            m_user.restoreDataSetAside();
        } else {
            setSetting<eDATA_NVOPTGUESTLOGIN>(whoIsThereMeanwhile == "a guest");
            logIn("202");
            setSetting<eDATA_NVOPTGUESTLOGIN>(0);
            setSetting<eDATA_PHNTIMERS>(1);
            logIn("201");
        }
        EXPECT_EQ(CAddrBk::getABData().size(), 2u);
        EXPECT_EQ(setting<eDATA_PHNTIMERS>(), 0);
        m_user.restore(merge);
        CAddrBk::putABDataTffs(OTHER_CONTACTS);
        m_user.backUp(Reason::automatic);
        m_trouble.clear();
        m_user.tryAgain();
        EXPECT_TRUE(CAddrBk::getABData() == OTHER_CONTACTS) << "what Anna has deleted does not come back";
        EXPECT_TRUE(parseBackupFile(m_files[ANNAS]).value().contacts == OTHER_CONTACTS);
    }
}

TEST_F(Transfers, WhoeverHasAnotherPasswordGetsWhatAUserHasLeftOnlyFromTheServer) {
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    m_trouble = webAnswer(500);
    logIn("202");
    setSetting<eDATA_NVPHONEPSWD>("5678");
    logIn("201");
    EXPECT_TRUE(CAddrBk::getABData().empty());
    m_trouble.clear();
    tryAgainLater(m_user);
    EXPECT_TRUE(CAddrBk::getABData() == ANNAS_CONTACTS);
}

TEST_F(Transfers, UnseenCallsAreAsManyAfterAGuestAsBefore) {
    CCallLogData::instance().addUnseen(2);
    setSetting<eDATA_NVOPTGUESTLOGIN>(1);
    logIn("202");
    CCallLogData::instance().resetUnseen();
    setSetting<eDATA_NVOPTGUESTLOGIN>(0);
    logIn("201");
    EXPECT_EQ(CCallLogData::instance().unseenCount(), 2);
}

TEST_F(Transfers, WhatIsDeletedAfterAGuestHasLeftStaysDeleted) {
    // In another order than that of the phone, which sorts the contacts.
    m_files[ANNAS] = buildFiletoStore({.contacts = {OTHER_CONTACTS[0], ANNAS_CONTACTS[0]}});
    m_user.restore(merge);
    setSetting<eDATA_NVOPTGUESTLOGIN>(1);
    logIn("202");
    m_trouble = webAnswer(500);
    setSetting<eDATA_NVOPTGUESTLOGIN>(0);
    logIn("201");
    CAddrBk::putABDataTffs(OTHER_CONTACTS);
    m_user.backUp(Reason::automatic);
    m_trouble.clear();
    m_user.tryAgain();
    EXPECT_TRUE(CAddrBk::getABData() == OTHER_CONTACTS);
}

TEST_F(Transfers, WhatThePhoneHasHadWithoutAServerOutlivesAnOldFile) {
    m_files[ANNAS] = buildFiletoStore({.contacts = ANNAS_CONTACTS});
    const std::string url = setting<eDATA_BRURI>();
    setSetting<eDATA_BRURI>("");
    logIn("201");
    m_user.restore(merge);
    CAddrBk::putABDataTffs(OTHER_CONTACTS);
    m_user.backUp(Reason::automatic);

    setSetting<eDATA_BRURI>(url);
    UserBackup restarted(m_server, m_owner);
    restarted.onLogin(false);
    restarted.restore(merge);
    EXPECT_EQ(CAddrBk::getABData().size(), 2u);
    restarted.tryAgain();
    EXPECT_EQ(parseBackupFile(m_files[ANNAS]).value().contacts.size(), 2u);
}

TEST_F(Transfers, ALoginThatIsForgottenOrWasNeverCompleteCostsNobodyHisData) {
    setSetting<eDATA_BRURI>("");
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    for (const char* lastLogin : {"", "202"}) {
        setSetting<eDATA_NVPREVPHONEXT>(lastLogin);
        logIn("201");
        EXPECT_TRUE(CAddrBk::getABData() == ANNAS_CONTACTS);
    }
    setSetting<eDATA_NVPREVPHONEXT>("");
    logIn("202");
    EXPECT_TRUE(CAddrBk::getABData().empty());
}

TEST_F(Transfers, NobodyTakesOverAPhoneWithoutRoomForItsUsersData) {
    EXPECT_TRUE(m_owner.saveForReturn());
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    ASSERT_EQ(mkdirParents(std::string(ABSENT_USERS) + "aside.new/x"), 0);  // blocks the creation of the directory
    EXPECT_FALSE(m_owner.saveForReturn());
    setSetting<eDATA_BRURI>("");
    logOff();
    EXPECT_FALSE(m_owner.saveForReturn());
    logIn("201");
    EXPECT_TRUE(CAddrBk::getABData() == ANNAS_CONTACTS) << "they have waited in memory";
}

TEST_F(Transfers, WhatTheUserStoresByHandIsNewerThanWhatIsOwed) {
    m_trouble = webAnswer(500);
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    m_user.backUp(Reason::automatic);
    logOff();
    m_user.onLogin(false);
    m_user.restoreDataSetAside();
    CAddrBk::putABDataTffs(OTHER_CONTACTS);
    m_trouble.clear();
    m_user.backUp(Reason::byUser);
    m_user.tryAgain();
    EXPECT_TRUE(parseBackupFile(m_files[ANNAS]).value().contacts == OTHER_CONTACTS);
}

TEST_F(Transfers, WhoIsReplacedWithoutLoggingOffStillGetsHisBackup) {
    m_trouble = webAnswer(500);
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    m_user.backUp(Reason::automatic);
    DataOwner ownerSinceRestart;
    UserBackup restarted(m_server, ownerSinceRestart);
    logIn("202", ownerSinceRestart, restarted);
    m_trouble.clear();
    tryAgainLater(restarted);
    ASSERT_TRUE(m_files.contains(ANNAS));
    EXPECT_TRUE(parseBackupFile(m_files[ANNAS]).value().contacts == ANNAS_CONTACTS);
}

TEST_F(Transfers, WhoeverHasThePhoneForAWhileCostsItsOwnerNothing) {
    setSetting<eDATA_BRURI>("");
    setSetting<eDATA_LOGACTIVE>(1);
    const std::vector<CallLogBackupRecord> calls{{u"Bo", u"202", 2, u"03/27/26", u"14:05"}};
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    CCallLogDataCall::Restore(calls, 0);
    CCallLogData::instance().addUnseen(3);
    setSetting<eDATA_PHNTIMERS>(0);
    logOff();
    CCallLogData::instance().resetUnseen();
    CCallLogDataCall::Restore({}, 0);

    for (const bool isAfterAPowerCut : {false, true}) {
        setSetting<eDATA_NVOPTGUESTLOGIN>(1);
        logIn("202");
        CCallLogData::instance().resetUnseen();
        setSetting<eDATA_PHNTIMERS>(1);
        EXPECT_TRUE(CAddrBk::getABData().empty());
        CAddrBk::putABDataTffs(OTHER_CONTACTS);
        if (!isAfterAPowerCut)
            logOff();

        setSetting<eDATA_NVOPTGUESTLOGIN>(0);
        logIn("201");
        EXPECT_TRUE(CAddrBk::getABData() == ANNAS_CONTACTS);
        EXPECT_TRUE(CCallLogDataCall::Backup() == calls);
        EXPECT_EQ(CCallLogData::instance().unseenCount(), 3);
        EXPECT_EQ(setting<eDATA_PHNTIMERS>(), 0);
    }

    setSetting<eDATA_NVPHONEPSWD>("5678");
    logIn("201");
    EXPECT_TRUE(CAddrBk::getABData().empty()) << "somebody else has got the extension";
    setSetting<eDATA_NVPHONEPSWD>("");
    logIn("201");
    EXPECT_TRUE(CAddrBk::getABData().empty()) << "nobody's data wait for long";
}

TEST_F(Transfers, CallsThatAreDeletedWhileTheServerIsAwayDoNotComeBack) {
    setSetting<eDATA_LOGACTIVE>(1);
    m_files[ANNAS] = buildFiletoStore({.calls = {{u"Bo", u"202", 1, u"03/27/26", u"14:05"}}});
    m_user.restore(merge);
    EXPECT_EQ(CCallLogDataCall::Backup().size(), 1u);
    CCallLogDataCall::Restore({}, 0);
    m_trouble = webAnswer(500);
    m_user.backUp(Reason::silent);
    m_trouble.clear();
    UserBackup restarted(m_server, m_owner);
    restarted.onLogin(false);
    restarted.restore(merge);
    EXPECT_TRUE(CCallLogDataCall::Backup().empty());
}

TEST_F(Transfers, TheFileOfThePcTakesNoCallAwayWhenItComesLate) {
    setSetting<eDATA_LOGACTIVE>(1);
    setSetting<eDATA_CALL_LOG_JOURNAL>(1);
    m_files[ANNAS] = buildFiletoStore({});
    m_files["/201_ArixCdata.txt"] = buildFiletoStore({.calls = {{u"Bo", u"202", 1, u"03/27/26", u"14:05"}}});
    m_trouble = webAnswer(500);
    m_user.restore(merge);
    CCallLogDataCall::Restore({{u"Cy", u"203", 1, u"03/28/26", u"9:05"}}, 0);
    m_trouble.clear();
    m_user.tryAgain();
    EXPECT_EQ(CCallLogDataCall::Backup().size(), 2u);
}

// The phone retries within a minute, without any key press.
TEST_F(Transfers, AFileThatIsLateAtTheLoginComesByItself) {
    m_files[ANNAS] = buildFiletoStore({.contacts = ANNAS_CONTACTS});
    m_trouble = webAnswer(503);
    m_user.restore(merge);
    EXPECT_FALSE(m_server.retries().beginRound());
    EXPECT_TRUE(m_web.requests().back().has("HEAD " + ANNAS)) << "a server that is away is asked for nothing else";
    m_trouble = webAnswer(401);  // the server requires a password, which the phone does not send with this request
    EXPECT_TRUE(m_server.retries().beginRound());
    m_trouble.clear();
    EXPECT_TRUE(m_user.tryAgain());
    EXPECT_TRUE(CAddrBk::getABData() == ANNAS_CONTACTS);
    EXPECT_EQ(setting<eDATA_LASTRETRIEVAL>(), SUCCEEDED);
}

TEST_F(Transfers, ABackupFirstReadsWhatTheRestoreCouldNot) {
    setSetting<eDATA_LOGACTIVE>(1);
    const CallLogBackupRecord before{u"Bo", u"202", 1, u"03/27/26", u"14:05"},
        since{u"Cy", u"203", 1, u"03/28/26", u"9:05"};
    m_files[ANNAS] = buildFiletoStore({.contacts = ANNAS_CONTACTS, .calls = {before}});
    m_trouble = webAnswer(500);
    m_user.restore(merge);
    m_trouble.clear();
    CAddrBk::putABDataTffs(OTHER_CONTACTS);
    CCallLogDataCall::Restore({since}, 0);
    m_user.backUp(Reason::silent);
    UserData stored = parseBackupFile(m_files[ANNAS]).value();
    EXPECT_EQ(stored.contacts.size(), 2u) << "the phone had known nothing of this user";
    EXPECT_EQ(stored.calls.size(), 2u);
    EXPECT_EQ(stored.calls.at(0).number, since.number);

    // After a restart or a lost link, the phone has all the data.
    CCallLogDataCall::Restore({since}, 0);
    CAddrBk::putABDataTffs(OTHER_CONTACTS);
    UserBackup(m_server, m_owner).backUp(Reason::silent);
    stored = parseBackupFile(m_files[ANNAS]).value();
    EXPECT_TRUE(stored.contacts == OTHER_CONTACTS);
    EXPECT_EQ(stored.calls.size(), 1u);

    m_user.onLogin(false);
    m_user.backUp(Reason::silent);
    EXPECT_EQ(parseBackupFile(m_files[ANNAS]).value().calls.size(), 1u);
}

TEST_F(Transfers, WhatAUserAddsAtAnotherPhoneOutlivesAFailedRestore) {
    m_files[ANNAS] = buildFiletoStore({.contacts = ANNAS_CONTACTS});
    m_user.restore(merge);
    logOff();
    m_files[ANNAS] = buildFiletoStore({.contacts = OTHER_CONTACTS});

    m_user.onLogin(false);
    m_trouble = webAnswer(500);
    m_user.restore(merge);
    m_trouble.clear();
    m_user.backUp(Reason::automatic);
    EXPECT_EQ(parseBackupFile(m_files[ANNAS]).value().contacts.size(), 2u);
}

TEST_F(Transfers, ALostLinkCostsNothingThatNoBackupHas) {
    setSetting<eDATA_LOGACTIVE>(1);
    m_user.restore(merge);
    m_user.backUp(Reason::automatic);
    CCallLogDataCall::Restore({{u"Bo", u"202", 1, u"03/27/26", u"14:05"}}, 0);  // its backup waits for a timer
    m_user.onLogin(false);
    m_user.restore(merge);
    EXPECT_EQ(CCallLogDataCall::Backup().size(), 1u);

    CAddrBk::putABDataTffs(OTHER_CONTACTS);
    m_trouble = webAnswer(500);
    m_user.backUp(Reason::automatic);
    m_trouble.clear();
    m_user.onLogin(false);
    m_user.restore(merge);
    EXPECT_TRUE(CAddrBk::getABData() == OTHER_CONTACTS);
}

TEST_F(Transfers, BackupsBeginOnceTheServerHasNoFileOrTheUserAsks) {
    m_trouble = webAnswer(500);
    m_user.backUp(Reason::automatic);
    m_trouble.clear();
    EXPECT_TRUE(m_files.empty());
    m_user.restore(merge);
    EXPECT_EQ(setting<eDATA_LASTRETRIEVAL>(), SUCCEEDED);
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    m_user.backUp(Reason::automatic);
    EXPECT_TRUE(m_files.empty()) << "its disk may only be late";
    EXPECT_TRUE(tryAgainLater(m_user));
    EXPECT_TRUE(m_files.contains(ANNAS));

    logIn("202");
    m_user.restore(replace);
    EXPECT_EQ(setting<eDATA_LASTRETRIEVAL>(), FAILED) << "the user has asked for a file that is not there";
    for (const int status : {404, 302, 401, 201}) {
        m_trouble = webAnswer(status);
        m_user.backUp(Reason::byUser);
        EXPECT_EQ(setting<eDATA_LASTBACKUP>(), status == 201 ? SUCCEEDED : FAILED) << status;
    }
}

TEST_F(Transfers, ANewUsersFileIsWrittenSoonAfterTheServerIsBack) {
    Retries& retries = m_server.retries();
    m_trouble = webAnswer(503);
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    for (int i = 0; i < 6; ++i) {
        retries.beginRound();
        retries.endRound(m_user.tryAgain());
    }
    EXPECT_GT(retries.nextRound().remaining(), 2min);
    m_trouble.clear();
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(retries.beginRound());
        retries.endRound(m_user.tryAgain());
        EXPECT_LE(retries.nextRound().remaining(), 1min);
    }
    EXPECT_TRUE(m_files.contains(ANNAS));
}

TEST_F(Transfers, AServerThatRefusesWhatItLacksGetsTheFirstBackupByHand) {
    m_statusOfMissing = 403;
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    tryAgainLater(m_user);
    EXPECT_TRUE(m_files.empty()) << "the user may have a file";
    m_user.backUp(Reason::byUser);
    EXPECT_EQ(setting<eDATA_LASTBACKUP>(), SUCCEEDED);
    EXPECT_TRUE(m_files.contains(ANNAS));
}

TEST_F(Transfers, ANewUsersFileIsSafeOverARestartToo) {
    UserBackup restarted(m_server, m_owner);
    restarted.onLogin(false);
    m_trouble = webAnswer(500);
    restarted.backUp(Reason::automatic);
    m_trouble.clear();
    EXPECT_TRUE(m_files.empty());

    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    restarted.restore(merge);
    tryAgainLater(restarted);
    EXPECT_TRUE(m_files.contains(ANNAS));
}

TEST_F(Transfers, NothingOfOneUserGoesIntoTheFileOfAnother) {
    setSetting<eDATA_LOGBACKUP>(0);
    const UserData annas{.contacts = ANNAS_CONTACTS,
                         .calls = {{u"Bo", u"202", 1, u"03/27/26", u"14:05"}},
                         .options = {{eDATA_OPTCLICKS, 0}}};
    m_files[ANNAS] = buildFiletoStore(annas);
    m_user.restore(merge);
    m_files[ANNAS] = buildFiletoStore({});

    m_owner.saveAndClearUser();
    setSetting<eDATA_NVPHONEXT>("202");
    CAddrBk::putABDataTffs({});
    m_user.backUp(Reason::silent);  // this backup was still queued
    m_user.uploadDataOfAbsentUsers();
    EXPECT_TRUE(parseBackupFile(m_files[ANNAS]) == annas);
    m_files.clear();
    m_user.backUp(Reason::silent);  // the volume was changed
    EXPECT_TRUE(m_files.empty()) << "she may be at another phone";
    m_user.backUp(Reason::byUser);
    EXPECT_EQ(setting<eDATA_LASTBACKUP>(), FAILED) << "of one without an extension";

    logIn("202");
    m_user.backUp(Reason::byUser);
    EXPECT_TRUE(parseBackupFile(m_files["/202_53xxdata.txt"]) == UserData());
}

TEST_F(Transfers, FilesThatASmallOfficesServerNamesStayWithTheirUsers) {
    isZpxMode = true;
    const auto logInAs = [this](const std::string& extension) {
        setSetting<eDATA_NVPHONEXT>(extension);
        m_owner.SetCallServerFileName(extension + ".txt");
        logIn(extension);
        m_user.restore(merge);
    };
    logInAs("201");
    CAddrBk::putABDataTffs(ANNAS_CONTACTS);
    m_trouble = webAnswer(500);
    logInAs("202");
    EXPECT_TRUE(CAddrBk::getABData().empty());
    m_trouble.clear();
    tryAgainLater(m_user);
    EXPECT_TRUE(parseBackupFile(m_files["/201.txt"]).value().contacts == ANNAS_CONTACTS);
    logIn("203");  // the server has not sent a file name for this user
    m_user.backUp(Reason::byUser);
    EXPECT_TRUE(m_files.contains("/203_53xxdata.txt"));
    isZpxMode = false;
}

TEST_F(Transfers, WhatTheAdministratorKeepsFromThePhoneStaysInTheFile) {
    setSetting<eDATA_APPSTAT>(0);
    setSetting<eDATA_OPSTAT>(0);
    const UserData annas{
        .contacts = ANNAS_CONTACTS, .phoneLabels = {{2, u"Lab"}}, .options = {{eDATA_PHNTIMERS, 0}}, .language = u"x"};
    m_files[ANNAS] = buildFiletoStore(annas);
    m_user.restore(merge);
    m_user.backUp(Reason::automatic);
    EXPECT_TRUE(parseBackupFile(m_files[ANNAS]) == annas);

    setSetting<eDATA_APPSTAT>(1);
    setSetting<eDATA_OPSTAT>(111);
    DataOwner owner;
    UserBackup restarted(m_server, owner);
    restarted.onLogin(false);
    restarted.restore(merge);
    restarted.backUp(Reason::automatic);
    EXPECT_TRUE(CAddrBk::getABData() == ANNAS_CONTACTS);
    EXPECT_TRUE(parseBackupFile(m_files[ANNAS])->phoneLabels == annas.phoneLabels);
}

TEST_F(Transfers, ContactsThatAreOpenedToThePhoneAfterALostAnswerAreNotDeleted) {
    setSetting<eDATA_APPSTAT>(0);
    m_files[ANNAS] = buildFiletoStore({.contacts = ANNAS_CONTACTS});
    m_user.restore(merge);
    m_losesAnswers = true;
    m_user.backUp(Reason::automatic);

    setSetting<eDATA_APPSTAT>(1);
    DataOwner owner;
    UserBackup restarted(m_server, owner);
    restarted.onLogin(false);
    restarted.restore(merge);
    EXPECT_TRUE(CAddrBk::getABData() == ANNAS_CONTACTS);
}

TEST_F(Transfers, OptionsThatThePhoneHasAlreadyOrCannotTakeStayInTheFile) {
    setSetting<eDATA_PHNSCRWIDTH>(1);
    setSetting<eDATA_SYSAUDIOPATH>(1);
    const UserData annas{
        .options = {{eDATA_PHNSCRWIDTH, 1}, {eDATA_OPTTEXTSIZE, 0}, {eDATA_OPTAUDIOPATH, 2}, {eDATA_PHNTIMERS, 0}}};
    m_files[ANNAS] = buildFiletoStore(annas);
    m_user.restore(merge);
    m_user.backUp(Reason::automatic);
    EXPECT_TRUE(parseBackupFile(m_files[ANNAS]) == annas) << m_files[ANNAS];
}

TEST_F(Transfers, TheServersRingWaitsForTheRestoreAndOverrulesOnlyClassicRings) {
    for (const auto& [restored, ring] : {std::pair(2, 5), std::pair(12, 12)}) {
        setSetting<eDATA_PERSONALWAV>(1);
        m_files[ANNAS] = buildFiletoStore({.options = {{eDATA_PERSONALWAV, restored}}});
        m_user.ResetFlags();
        m_user.SetServerRingPattern(4);
        EXPECT_EQ(setting<eDATA_PERSONALWAV>(), 1);
        m_user.restore(replace);
        EXPECT_EQ(setting<eDATA_PERSONALWAV>(), ring);
    }
}

TEST_F(Transfers, ThePhonesPasswordNeverTravelsInTheClear) {
    setSetting<eDATA_BRAUTH>(1);
    setSetting<eDATA_NVPHONEPSWD>("1234");
    setSetting<eDATA_AMADMIN>(m_web.url());
    setSetting<eDATA_BRURI>(m_web.url().insert(7, "u:p@"));
    m_server.get({"a"});
    m_server.get({.name = "menu", .isAdminMenu = true});
    EXPECT_TRUE(m_web.requests().at(0).has("Authorization: Basic dTpw\r"));
    EXPECT_FALSE(m_web.requests().at(1).has("Authorization"));
}

TEST_F(Transfers, TheUserIsAskedForTheLoginThatTheServerWants) {
    const WebServer guarded([](const WebRequest& request) {
        return request.has("Authorization: Basic dTpw\r") ? webAnswer(200, "his")
                                                          : webAnswer(401, "", "WWW-Authenticate: Basic realm=\"r\"");
    });
    setSetting<eDATA_BRURI>(guarded.url());
    for (const std::string password : {"wrong", "p"}) {
        EXPECT_EQ(m_server.get({"a"}).outcome, FileResponse::failed);
        EXPECT_TRUE(m_server.isLoginPromptOpen());
        m_server.logIn({originOf(guarded.url()), "r", {"u", password}});
    }
    EXPECT_EQ(m_server.get({"a"}).content, "his");
    EXPECT_EQ(BackupServer().get({"a"}).content, "his") << "after a restart";
    BACKUP_LOGIN.set("", {});
    logIn("202");
    EXPECT_EQ(m_server.get({"a"}).outcome, FileResponse::failed) << "another user";

    m_server.closeLoginPrompt();
    m_server.logIn({originOf(guarded.url()), "r", {}});
    EXPECT_EQ(m_server.get({"a"}).outcome, FileResponse::failed);
    EXPECT_FALSE(m_server.isLoginPromptOpen()) << "the user has declined";
}

TEST_F(Transfers, NobodyIsAskedAnyMoreOnceTheServerWantsNoLogin) {
    for (const bool wantsLogin : {true, false}) {
        m_trouble = wantsLogin ? webAnswer(401, "", "WWW-Authenticate: Basic realm=\"r\"") : webAnswer(404);
        m_server.get({"a"});
        EXPECT_EQ(m_server.isLoginPromptOpen(), wantsLogin);
    }
}

class Greetings : public Transfers {
protected:
    struct Change {
        int index;
        std::string wave;  // also its label; empty if it is deleted
    };

    Greetings() { logInAgent(u"5001"); }

    static void logInAgent(const std::u16string& agent) {
        {
            CallLock lock;
            callModel().agent.id = agent;
        }
        setAgentGreetings(loadGreetings());
    }

    static AgentGreetings changed(AgentGreetings greetings, const Change& change) {
        greetings[change.index] = {};
        if (!change.wave.empty())
            greetings[change.index] = {.label = widened(change.wave),
                                       .fileName = GREETING_FOLDER + greetingWaveName("5001", change.index),
                                       .checksum = Greeting_ChecksumBuf(change.wave).value()};
        return greetings;
    }

    static void changeHere(const Change& change) {
        std::filesystem::create_directories(phonePath(GREETING_FOLDER).c_str());
        ASSERT_TRUE(atomicWrite(phonePath(GREETING_FOLDER + greetingWaveName("5001", change.index)), change.wave));
        setAgentGreetings(changed(agentGreetings(), change));
    }

    void changeOnServer(const Change& change) {
        const auto table = parseAgentFile(m_files[TABLE]).value_or(AgentGreetings());
        m_files[TABLE] = buildCCAgentFileToStore(changed(table, change));
        m_files["/" + greetingWaveName("5001", change.index)] = change.wave;
    }

    static std::string wavesOf(const AgentGreetings& greetings, const std::function<std::string(int)>& read) {
        std::string waves;
        for (int index = 0; index < std::ssize(greetings); ++index) {
            const std::string wave = read(index);
            EXPECT_EQ(widened(wave), greetings[index].label);
            waves += wave + ' ';
        }
        return waves;
    }

    static std::string here() {
        return wavesOf(agentGreetings(), [](int index) {
            return readWholeFile(GREETING_FOLDER + greetingWaveName("5001", index)).value_or("");
        });
    }

    std::string onServer() {
        return wavesOf(parseAgentFile(m_files[TABLE]).value_or(AgentGreetings()),
                       [&](int index) { return m_files["/" + greetingWaveName("5001", index)]; });
    }

    const std::string TABLE = "/5001_CCdata.txt";
};

TEST_F(Greetings, GiveWayOnlyToThoseThatHaveComeWhole) {
    changeOnServer({0, "one"});
    changeOnServer({1, "two"});
    AgentGreetings described = parseAgentFile(m_files[TABLE]).value(), older = described;
    older[0].checksum = older[1].checksum = "";
    m_files[TABLE] = buildCCAgentFileToStore(older);
    GreetingBackup backup(m_server);
    backup.retrieve();
    EXPECT_EQ(here(), "one two     ");
    EXPECT_TRUE(parseAgentFile(m_files[TABLE]) == described) << "the older file has got its checksums";

    described[1].checksum = Greeting_ChecksumBuf("another").value();
    for (const std::string& table : {buildCCAgentFileToStore(described), std::string("no such file")}) {
        m_files[TABLE] = table;
        backup.retrieve();
        EXPECT_EQ(here(), "one two     ");
    }
    m_meanwhile = [] { changeHere({2, "new"}); };
    backup.retrieve();
    EXPECT_EQ(here(), "one two new    ");
    backup.backUp();
    EXPECT_EQ(onServer(), "one two new    ");
}

TEST_F(Greetings, ChangedWhileTheServerIsAwayOutliveARestart) {
    const struct {
        std::vector<Change> here, onServer;  // on this phone, and on the server by another phone
        std::string result;
    } cases[] = {
        {{{2, "new"}}, {}, "one two new    "},
        {{{0, "new"}}, {}, "new two     "},
        {{{0, ""}}, {}, " two     "},
        {{{0, ""}, {1, ""}}, {}, "      "},
        {{{2, "new"}}, {{2, "other"}}, "one two other new   "},
        {{{2, "new"}}, {{0, ""}, {1, "other"}}, " other new    "},
        {{{0, ""}}, {{1, "other"}}, " other     "},
    };
    for (const auto& row : cases)
        for (const bool anotherAgentIsThere : {false, true}) {
            SCOPED_TRACE(row.result + (anotherAgentIsThere ? "with another agent" : ""));
            m_files.clear();
            changeOnServer({0, "one"});
            changeOnServer({1, "two"});
            logInAgent(u"5001");
            GreetingBackup backup(m_server);
            backup.retrieve();
            m_trouble = webAnswer(500);
            for (const Change& change : row.here) {
                changeHere(change);
                backup.backUp();
            }

            GreetingBackup restarted(m_server);
            logInAgent(anotherAgentIsThere ? u"5002" : u"5001");
            EXPECT_FALSE(restarted.tryAgain() && anotherAgentIsThere);
            restarted.retrieve();
            m_trouble.clear();
            for (const Change& change : row.onServer)
                changeOnServer(change);
            EXPECT_TRUE(restarted.tryAgain());
            EXPECT_EQ(onServer(), row.result);
            EXPECT_TRUE(agentsWithStoredGreetings().empty());

            if (anotherAgentIsThere) {
                logInAgent(u"5001");
                restarted.retrieve();
            }
            EXPECT_EQ(here(), row.result);
        }
}

TEST_F(Greetings, DeletedAfterHalfARetrievalStayDeleted) {
    changeOnServer({0, "one"});
    changeOnServer({1, "two"});
    GreetingBackup backup(m_server);
    m_meanwhile = [this] {  // first the table is read, then the first recording
        m_meanwhile = [this] { m_meanwhile = [this] { m_trouble = webAnswer(500); }; };
    };
    backup.retrieve();
    ASSERT_EQ(here(), "one      ");
    changeHere({0, ""});
    backup.backUp();
    m_trouble.clear();
    EXPECT_TRUE(backup.tryAgain());
    EXPECT_EQ(here(), " two     ");
    EXPECT_EQ(onServer(), " two     ");
}

TEST_F(Greetings, RecordedDuringARetrievalKeepTheirVoice) {
    changeOnServer({0, "one"});
    GreetingBackup backup(m_server);
    m_meanwhile = [this] { m_meanwhile = [] { changeHere({0, "new"}); }; };
    backup.retrieve();
    EXPECT_EQ(here(), "new      ");
    backup.backUp();
    EXPECT_EQ(onServer(), "one new     ");
}

TEST_F(Greetings, OfAnAbsentAgentAskNobodyToLogIn) {
    m_trouble = webAnswer(500);
    changeHere({0, "one"});
    GreetingBackup backup(m_server);
    backup.backUp();
    logInAgent(u"");
    logOff();
    m_trouble = webAnswer(401, "", "WWW-Authenticate: Basic realm=\"r\"");
    EXPECT_FALSE(backup.tryAgain());
    EXPECT_FALSE(m_server.isLoginPromptOpen());
}

// The phone has no free slot for the server's greeting.
TEST_F(Greetings, ThatFindNoRoomCostTheServerNone) {
    for (int index = 0; index < std::ssize(agentGreetings()); ++index)
        changeHere({index, "own" + std::to_string(index)});
    changeOnServer({0, "one"});
    GreetingBackup(m_server).backUp();
    EXPECT_EQ(onServer(), "one      ");
    EXPECT_EQ(here(), "own0 own1 own2 own3 own4 own5 ");
}

TEST_F(Greetings, StayForTheLastAgentWhereThereIsNoServer) {
    setSetting<eDATA_BRURI>("");
    changeHere({0, "one"});
    GreetingBackup(m_server).backUp();
    logInAgent(u"");  // the agent has logged out before the phone retried
    logInAgent(u"5001");
    EXPECT_EQ(here(), "one      ");
    logInAgent(u"5002");
    EXPECT_TRUE(std::filesystem::is_empty(phonePath(GREETING_FOLDER).c_str()));
}

TEST_F(Transfers, AReportGoesToTheServerOrElseToTheFlash) {
    std::filesystem::create_directories(phonePath("/tmp/logs").c_str());
    CDataMgr::getInstance()->commit();
    handleReport(PhoneReportKind::phone, m_server);
    EXPECT_TRUE(m_files["/201_report.tgz"].starts_with("\x1f\x8b"));

    m_trouble = webAnswer(500);
    handleReport(PhoneReportKind::phone, m_server);
    std::string names;
    EXPECT_EQ(runProgram({"tar", "-tzf", phonePath("/VelorDir/var/log/201_report.tgz")}, names), 0);
    EXPECT_NE(names.find("53x1_dump"), std::string::npos);
    EXPECT_EQ(names.find("customerdata"), std::string::npos);
}

}  // namespace
