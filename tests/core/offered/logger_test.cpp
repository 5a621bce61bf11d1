/*
 * Checks the path of a message through CLogger: its level is compared with the threshold for
 * primary or secondary sinks, debug messages also need an enabled category, and the text is then
 * formatted and handed to the sinks. Some calls address a single sink or leave out the time. The
 * last test follows an error of the shared logger instance into the maintenance task's queue,
 * which involves global bindings that it resets at the end.
 */
#include "core/offered/log/logger.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/log/maintenanceReport.h"
#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "core/offered/files/file.h"
#include "core/offered/log/loggerSink.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/temporaryRoot.h"

using testing::ElementsAre;
using Utils::CLogger;
using Utils::CStringW;

namespace {

// Collects the texts, but remembers just for the latest one whether it came with a time.
struct Sink : Utils::ILogSink {
    void write(int, const CStringW& text, int, const Utils::CDateTime* time) override {
        texts.push_back(text.str());
        stamped = time != nullptr;
    }
    std::vector<std::wstring> texts;
    bool stamped = false;
};

TEST(Logger, LetsThroughWhatASinkAdmits) {
    CLogger logger;
    Sink primary, secondary;
    logger.AddSink(&primary, true);
    logger.AddSink(&secondary, false);
    logger.SetPrimaryThreshold(CLogger::ERR);
    logger.SetSecondaryThreshold(CLogger::DBG);
    logger.EnableCategory(CLogger::HTTP);
    logger.SetTimeStamps(true);

    logger.ErrorW(CLogger::CORE, L"%s %d", L"wide", 1);
    // CORE is not enabled, yet the secondary sink receives this: categories hold back debug
    // messages, not errors or warnings.
    logger.WarningW(CLogger::CORE, L"warning");
    logger.DebugA(CLogger::CORE, "not enabled");
    logger.DebugA(CLogger::HTTP, "%s", "narrow");
    // The category is enabled, but DebugHigh is more detailed than the DBG threshold admits.
    logger.DebugHighA(CLogger::HTTP, "too much");
    EXPECT_THAT(primary.texts, ElementsAre(L"wide 1"));
    EXPECT_THAT(secondary.texts, ElementsAre(L"wide 1", L"warning", L"narrow"));
    EXPECT_TRUE(secondary.stamped);

    // The explicit length of 3 keeps the zero byte in the data. The resulting text has four
    // characters, so it was not cut at that byte.
    logger.Bytes(CLogger::HTTP, std::string_view("a\0b", 3), &secondary, true);
    EXPECT_EQ(secondary.texts.back().size(), 4u);
    EXPECT_FALSE(secondary.stamped);

    logger.ErrorW(CLogger::CORE, L"%30000d", 1);
    // The format asks for 30000 characters; a message is cut to 19999.
    EXPECT_EQ(primary.texts.back().size(), 19999u);

    EXPECT_EQ(logger.RemoveAllSinks(), 1);
    logger.ErrorW(CLogger::CORE, L"nobody");
    // The two are "wide 1" and the long number. Nothing arrives once the sinks are removed.
    EXPECT_EQ(primary.texts.size(), 2u);
}

TEST(Logger, ReportsToOneSinkAloneAndWithoutTheTime) {
    Sink meant, other;
    CLogger logger;
    logger.AddSink(&meant, true);
    logger.AddSink(&other, true);
    logger.SetPrimaryThreshold(CLogger::DBG);
    logger.EnableAllCategories();
    logger.SetTimeStamps(true);

    logger.ErrorToA(CLogger::CORE, &meant, "%d", 1);
    EXPECT_TRUE(meant.stamped);
    // A message of level NOT passes the DBG threshold and comes without a time, although time
    // stamps are on.
    logger.LogNoTimeToW(CLogger::CORE, &meant, CLogger::NOT, L"%s", L"2");
    EXPECT_FALSE(meant.stamped);
    // Naming the sink directly does not get round its threshold.
    logger.DebugHighToW(CLogger::CORE, &meant, L"too much");
    logger.DebugA("%s", "all");
    EXPECT_THAT(meant.texts, ElementsAre(L"1", L"2", L"all"));
    EXPECT_THAT(other.texts, ElementsAre(L"all"));
}

TEST(Logger, ReadsCategoriesFromTheBeginningsOfTheirNames) {
    CLogger logger;
    CStringW names;
    // Names match by their beginning and without regard to case, so "sip" selects SIPEVENTS. An
    // unknown word gives NOCATEGORY, an empty text no name at all.
    const std::pair<const wchar_t*, const wchar_t*> cases[] = {
        {L"core;http", L"CORE,HTTP"}, {L"sip", L"SIPEVENTS"}, {L"nonsense", L"NOCATEGORY"}, {L"", L""}};
    for (const auto& [text, expected] : cases) {
        logger.SetCategoriesFromText(text);
        logger.GetCategoryNames(names);
        EXPECT_EQ(names, expected);
    }
    logger.SetCategoriesFromText(L"core all");
    // The word "all" is accepted after a space as well, and selects every category, 46 names in
    // total.
    EXPECT_EQ(logger.GetCategoryNames(names), 46);
}

// For example, a file that cannot be opened.
TEST(Logger, TellsTheEventLogOfErrors) {
    const int maintenance = msgQCreate(1);
    setTaskMsgQId(TASK_MOAM, maintenance);
    logServerLevel.bind([] { return 5; });
    logErrorsOfLogger();
    const TemporaryRoot directory;
    // The failing Open logs an error with the shared logger instance, which passes it on as a
    // message to the maintenance queue.
    Utils::CFile().Open(directory.file("missing"), Utils::CFile::READ);
    // The instance outlives this test, so the sink installed by logErrorsOfLogger must not stay
    // behind.
    CLogger::GetInstance().RemoveAllSinks();

    // Without waiting, a report that never came fails the test instead of blocking it.
    const auto report = TaskMessage::receive(maintenance, NO_WAIT);
    ASSERT_TRUE(report);
    const auto content = report->get(REPORT_TEXT);
    ASSERT_TRUE(content);
    EXPECT_TRUE(content->text.starts_with("Unable to open file"));
    logServerLevel.bind(nullptr);
    setTaskMsgQId(TASK_MOAM, 0);
}

}  // namespace
