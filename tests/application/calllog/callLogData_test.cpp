/*
 * Checks the call log: how it reads and writes times, orders and merges calls, offers numbers for
 * redial, and survives a restart or a backup. The log is one instance for the whole process, so
 * the fixture empties it before each test and gives it a temporary phone root. Tests add calls
 * through the fixture and compare the lists as strings of numbers, newest position first.
 */
#include "application/calllog/callLogData.h"

#include <gmock/gmock.h>

#include "application/calllog/callLogBackup.h"
#include "core/product/modelType.h"
#include "core/text/widenedText.h"
#include "manager/data/setting.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

namespace {

using enum CallKind;
using Source = CCallLogData::Source;

// Date order and clock share one value: YEAR_FIRST | HOURS_24 is 13, and its lowest bit selects
// the 24-hour clock.
constexpr uint16_t MONTH_FIRST = 0, DAY_FIRST = 4, YEAR_FIRST = 12, HOURS_24 = 1;

CCallLogEntry call(CallKind kind, const std::string& number, int day = 3, int hour = 12) {
    return {.kind = kind, .number = widened(number), .time = LogTime{{27, 3, day}, hour, 5}};
}

// Puts blanks between numbers and the count behind a star if it is above 1, as in "1*2 2". An
// entry without a number shows as two blanks in a row.
std::string numbers(const CallLogEntries& entries) {
    std::string text;
    for (const CCallLogEntry& entry : entries)
        text += (text.empty() ? "" : " ") + narrowed(entry.number) +
                (entry.missedTimes > 1 ? "*" + std::to_string(entry.missedTimes) : "");
    return text;
}

class CallLogData : public testing::Test {
protected:
    CallLogData() {
        setPhoneRoot(root.path());
        eModelType = MODELTYPE5311;
        setSetting<eDATA_LOGMISSEDONCE>(0);
        log.replaceAll({});
        // The count of unseen calls is kept apart from the entries, so it needs its own reset.
        log.resetUnseen();
    }

    // Offers the entry to the redial list as well as to the log. The returned id belongs to the
    // log entry.
    uint32_t add(const CCallLogEntry& entry, Source source = Source::thisPhone) {
        log.addToRedials(entry);
        return log.add(entry, source);
    }

    const TemporaryRoot root;
    CCallLogData& log = CCallLogData::instance();
};

TEST(LogTime, IsReadInOneFormatAndWrittenInAnother) {
    // Midnight and noon are the edge cases: 12:05am is 00:05 and 12:05pm stays 12:05.
    const std::pair<CallTime, const char16_t*> CASES[] = {
        {{MONTH_FIRST, u" 2:05pm  3/04/27"}, u"04/03/27 14:05"},
        {{MONTH_FIRST, u"12:05am 12/04/27"}, u"04/12/27 00:05"},
        {{DAY_FIRST, u"12:05pm  3/04/27"}, u"03/04/27 12:05"},
        {{YEAR_FIRST | HOURS_24, u"23:59   27/04/03"}, u"03/04/27 23:59"},
    };
    for (const auto& [given, expected] : CASES) {
        const LogTime time = readLogTime(given).value();
        EXPECT_EQ(dateText(time.date, DAY_FIRST) + u" " + timeText(time, HOURS_24), expected);
    }
    EXPECT_EQ(timeText({.hour = 0, .minute = 5}, 0), u"12:05am");
    EXPECT_EQ(timeText({.hour = 13}, 0), u"1:00pm");
    EXPECT_EQ(shortDateText({27, 4, 3}, YEAR_FIRST), u"04/03");
    // Blank and empty texts yield no time at all.
    EXPECT_FALSE(readLogTime({0, std::u16string(16, u' ')}));
    EXPECT_FALSE(readLogTime({}));
}

TEST_F(CallLogData, StandsByTheBeginningOfEachCallAndKeepsAHundred) {
    add(call(answered, "1", 3, 12));
    add(call(answered, "2", 3, 11));
    add(call(answered, "3", 2, 23));
    add(call(missed, "4", 1, 9), Source::server);
    // Call 2 began an hour before call 1 and goes below it. Call 3 bears the previous day's date
    // but still goes on top, while call 4 from the server is sorted to the end.
    EXPECT_EQ(numbers(log.calls()), "3 1 2 4");
    // 97 more calls make 101, so the last one, 4, drops out and 2 becomes the last.
    for (int i = 0; i < 97; ++i)
        add(call(answered, "5", 4));
    EXPECT_EQ(log.calls().size(), 100u);
    EXPECT_EQ(log.calls().back().number, u"2");
}

TEST_F(CallLogData, CountsARepeatedMissedCallInOneEntryIfAskedTo) {
    setSetting<eDATA_LOGMISSEDONCE>(1);
    const uint32_t first = add(call(missed, "1"));
    add(call(missed, "2"));
    // The repeated call returns the id of the existing entry, which moves to the top.
    EXPECT_EQ(add(call(missed, "1")), first);
    EXPECT_EQ(numbers(log.calls()), "1*2 2");
    EXPECT_EQ(log.unseenCount(), 3);
    for (int i = 0; i < 120; ++i)
        add(call(missed, "1"));
    // The count of an entry and that of unseen calls both stop at 99.
    EXPECT_EQ(numbers(log.calls()), "1*99 2");
    EXPECT_EQ(log.unseenCount(), 99);
}

TEST_F(CallLogData, DropsOnlyTheMissedCallsOfTheNumberCalledBack) {
    for (const char* number : {"5551234", "915551234", "1234", "9155", "", "551234"})
        add(call(missed, number));
    add(call(answered, "5551234"));
    // Besides equal numbers, 551234 goes because the given number ends with it. 1234 is an ending
    // too, but stays. So do 9155, the empty number and the answered call.
    EXPECT_TRUE(log.removeMissedCallsOf(u"915551234"));
    EXPECT_EQ(numbers(log.calls()), "5551234  9155 1234");
}

TEST_F(CallLogData, OffersTheLastDifferentNumbersForRedial) {
    uint32_t third = 0;
    // The hour is the number of calls so far, so each call begins later than the one before. The
    // call to "2" at the end moves that number to the front instead of listing it twice.
    for (const std::string number : {"1", "2", "3", "4", "5", "2"})
        if (const uint32_t id = add(call(outgoing, number, 3, static_cast<int>(log.calls().size()))); number == "3")
            third = id;
    CCallLogEntry withPin = call(outgoing, "6");
    // A private call is not offered for redial.
    withPin.isPrivate = true;
    add(withPin);
    EXPECT_EQ(numbers(log.redials()), "2 5 4 3");
    // Only four numbers are offered, and once 3 is gone, the older 1 moves up.
    log.remove(third);
    EXPECT_EQ(numbers(log.redials()), "2 5 4 1");
    log.removeKind(missed);
    EXPECT_EQ(log.redialCount(), 4u);
    log.removeKind(outgoing);
    EXPECT_EQ(log.redialCount(), 0u);
}

TEST_F(CallLogData, OutlivesARestartButNotItsUser) {
    CCallLogEntry forwarded{
        .name = u"Ben", .number = u"202", .bridged = true, .bridgedLabel = u"Boss", .missedTimes = 3};
    forwarded.takenElsewhere = true;
    add(forwarded);
    add(call(outgoing, "203"));
    CCallLogEntry withPin = call(outgoing, "204");
    withPin.isPrivate = true;
    add(withPin);
    log.save();
    EXPECT_TRUE(log.isSaved());
    // Empties the memory, so that what load() brings back must come from the file.
    log.replaceAll({});
    log.resetUnseen();
    log.load();
    // The private call 204 was not saved.
    EXPECT_EQ(numbers(log.calls()), "203 202*3");
    EXPECT_EQ(numbers(log.redials()), "203");
    EXPECT_EQ(log.unseenCount(), 1);
    EXPECT_EQ(log.calls()[0].time, call(outgoing, "").time);
    const CCallLogEntry back = log.calls()[1];
    EXPECT_TRUE(back.isMissed() && back.bridged && back.takenElsewhere && !back.time);
    EXPECT_EQ(back.name + back.bridgedLabel, u"BenBoss");

    // load() still finds nothing afterwards, so the stored log is cleared too.
    log.clearUser();
    log.load();
    EXPECT_TRUE(log.calls().empty() && log.redials().empty());
    EXPECT_EQ(log.unseenCount(), 0);
}

TEST_F(CallLogData, ComesBackFromABackupOfAnotherDateOrder) {
    const CallLogBackupRecord forwarded{u"Ben", u"202", 4, u"27/03/02", u"09:05", u"", true, 3, u"Boss"};
    // Only three records survive: those with an unreadable date, an unknown type or no number are
    // dropped, and the long name is cut to 27 characters.
    CCallLogDataCall::Restore({forwarded,
                               {u"", u"203", 3, u"27/03/04", u"08:00", u"0:42"},
                               {u"", u"no date", 3, u"27/xx/04", u"08:00"},
                               {u"", u"no type", 7, u"27/03/04", u"08:00"},
                               {u"", u"", 1, u"27/03/04", u"08:00"},
                               {std::u16string(40, u'x'), u"204", 2, u"26/12/31", u"23:59"}},
                              YEAR_FIRST);
    EXPECT_EQ(numbers(log.calls()), "203 202*3 204");
    EXPECT_EQ(log.calls().back().name.size(), 27u);
    EXPECT_EQ(numbers(log.redials()), "203");
    // Restored missed calls do not count as unseen.
    EXPECT_EQ(log.unseenCount(), 0);

    CCallLogEntry withPin = call(outgoing, "6", 9);
    withPin.isPrivate = true;
    add(withPin);
    // The backup writes dates in the order now set, so 27/03/02 comes out as 02/03/27. The private
    // call is left out, which leaves three records.
    setSetting<eDATA_NVTDFORMAT>(DAY_FIRST);
    CallLogBackupRecord expected = forwarded;
    expected.date = u"02/03/27";
    EXPECT_THAT(CCallLogDataCall::Backup(), testing::ElementsAre(testing::_, expected, testing::_));
}

}  // namespace
