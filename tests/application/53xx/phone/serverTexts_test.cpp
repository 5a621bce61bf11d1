// Tests how the phone parses texts and labels from the server, without any call.
#include <gtest/gtest.h>

#include "application/53xx/phone/agent/agentId.h"
#include "application/53xx/phone/agent/greeting.h"
#include "application/53xx/phone/buttons/callRecord.h"
#include "application/53xx/phone/buttons/callTimer.h"
#include "application/53xx/phone/callLog/serverEntries.h"
#include "application/53xx/phone/display/dcpCharacters.h"
#include "application/53xx/phone/display/serverClock.h"
#include "application/53xx/phone/keys/dialStrings.h"
#include "core/text/utf8Text.h"

using namespace std::string_literals;

namespace {

// At the start of a word 0xAF is the capital Ò, elsewhere the small ò, while 0xE1 stays small even
// there. The programming of the server can turn # into £, or the upper codes into katakana.
// NO_CHARACTER marks codes that show nothing.
TEST(DcpCharacters, DependOnTheirPlaceAndOnTheProgramming) {
    const struct {
        uint8_t code;
        bool startsWord;
        DcpCharacterSet set;
        char16_t unit;
    } cases[] = {
        {0x07, false, {}, u' '},
        {'#', false, {}, u'#'},
        {'#', false, {.pound = true}, u'£'},
        {0x7F, false, {}, 0x2592},
        {0x85, false, {}, NO_CHARACTER},
        {0xAF, true, {}, u'Ò'},
        {0xAF, false, {}, u'ò'},
        {0xE1, true, {}, u'ä'},
        {0xFF, false, {}, 0x25AE},
        {0xB1, false, {.katakana = true}, 0x30A2},
        {0xDF, false, {.katakana = true}, 0x309A},
        {0xE0, false, {.katakana = true}, NO_CHARACTER},
        {0xFC, false, {.katakana = true}, u'¥'},
    };
    // The code is printed as an int because a uint8_t would come out as a character.
    for (const auto& [code, startsWord, set, unit] : cases)
        EXPECT_EQ(dcpCharToUnicode(code, startsWord, set), unit) << int{code};
}

// The last group of digits is the number, so "Room 12 4711" is split before 4711. What follows
// "to" is not part of the other party. A later text may complete the record but not exchange the
// party: 20114 grows to 201145, while a text about Ben after one about Ann changes nothing.
TEST(CallRecord, TakesTheOtherPartyFromTextsThatFollowOneAnother) {
    const struct {
        std::vector<std::u16string> displays;
        const char* party;
    } cases[] = {
        {{u"Adams, Ann      20114"}, "Adams, Ann|20114"},
        {{u"Room 12 4711"}, "Room 12|4711"},
        {{u"Ann  to Sales"}, "Ann|"},
        {{u"Ada", u"Adams  201"}, "Adams|201"},
        {{u"Ann  20114", u"Ann  201145"}, "Ann|201145"},
        {{u"Ann  20114", u"Ben  20115"}, "Ann|20114"},
        {{u"Ann  201", u"Ann  201 555-0100"}, "Ann|555-0100"},
    };
    for (const auto& [displays, party] : cases) {
        CallRecord call;
        for (const std::u16string& display : displays)
            call.readDisplay(display, false);
        EXPECT_EQ(toUtf8(call.name() + u'|' + call.number()), party);
    }
}

// The timer runs on from case to case, as seconds is not reset. 40000 seconds would be 11:06:40,
// but the text stays at 9:59:59. Shorter times are padded on the left to seven characters.
TEST(CallTimer, StopsBeforeTenHours) {
    CallTimer timer;
    timer.run(CallTimer::Mode::foreground);
    int seconds = 0;
    for (const auto& [until, text] :
         {std::pair{1, "   0:01"}, {600, "  10:00"}, {3600, "1:00:00"}, {40000, "9:59:59"}}) {
        for (; seconds < until; ++seconds)
            timer.tick();
        EXPECT_EQ(toUtf8(timer.text()), text);
    }
}

// The octets are hour, minute, second, day, month and year. The format chooses between 24 and 12
// hours, where 0:30 becomes 12:30am, and the order of the date. No time comes from 29 February
// 2023, which was no leap year, nor from hour 24, month 13, year 100 or a record that ends before
// the year.
TEST(ServerTime, IsShownInItsFormatIfItIsOne) {
    const struct {
        std::vector<uint8_t> octets;
        uint16_t format;
        const char* text;
    } cases[] = {
        {{14, 5, 0, 3, 3, 24}, 0x01, "14:05    3/03/24"},
        {{0, 30, 0, 29, 2, 24}, 0x04, "12:30am 29/02/24"},
        {{13, 30, 0, 9, 12, 7}, 0x0C, " 1:30pm 07/12/09"},
        {{0, 0, 0, 29, 2, 23}, 0, ""},
        {{24, 0, 0, 1, 1, 24}, 0, ""},
        {{0, 0, 0, 1, 13, 24}, 0, ""},
        {{0, 0, 0, 1, 1, 100}, 0, ""},
        {{0, 0, 0, 1, 1}, 0, ""},
    };
    for (const auto& [octets, format, text] : cases) {
        OctetReader reader(octets);
        const auto time = readServerTime(reader);
        EXPECT_EQ(time ? toUtf8(callTimeOf(*time, format).text) : "", text);
    }
}

// Puts an entry into one string: number, name, bridged label and seconds, then the words for what
// is set. An absent entry is "refused".
std::string described(const std::optional<CallLogEntryMsg>& entry) {
    if (!entry)
        return "refused";
    return toUtf8(entry->number + u'|' + entry->name + u'|' + entry->bridgedLabel) + '|' +
           std::to_string(entry->duration) + (entry->kind == CallKind::answered ? " answered" : "") +
           (entry->flags.forwarded ? " forwarded" : "") + (entry->lastLogEntry ? " last" : "");
}

TEST(ServerEntries, OfMissedCalls) {
    // The literals are split after the first octet because an octal escape takes up to three
    // digits: "\1202" would begin with \120. The suffix s keeps a zero at the end. \37 ends the
    // number. A number of 32 digits refuses the record, while a name of 29 units is merely left
    // out.
    const std::pair<std::string, const char*> cases[] = {
        {"\1"
         "202\37Bén\0"s,
         "202|Bén||0"},
        {"\2"
         "202",
         "202|||0 forwarded"},
        {"\3"
         "202\37Ben",
         "refused"},
        {"\1" + std::string(32, '1') + "\37Ben", "refused"},
        {"\1"
         "202\37" +
             std::string(29, 'n'),
         "202|||0"},
    };
    for (const auto& [record, entry] : cases)
        EXPECT_EQ(described(readMissedCall(octetsOf(record))), entry);
}

TEST(ServerEntries, OfTheTimeBeforeTheLogin) {
    // The six octets after the name are the time: 9, 23, 19, then day 10, month 9, year 13. The
    // duration has four octets, lowest first, so \74 is 60 seconds.
    const std::string call = "202\37Ben\37\11\27\23\12\11\15\37", minute = "\74\0\0\0"s;
    // The first octet is the kind of record: 3 and 4 are answered calls with a duration, 2 and 4
    // can name a bridged label. \377 at the end marks the last entry, \0 does not, and a record
    // with neither is refused. So is a label of fourteen units.
    const std::pair<std::string, const char*> cases[] = {
        {"\1" + call + "\377", "202|Ben||0 last"},
        {"\2" + call + "Boss\37\0"s, "202|Ben|Boss|0"},
        {"\3" + call + minute + "\37\377", "202|Ben||60 answered last"},
        {"\4" + call + minute + "\37Boss\37\0"s, "202|Ben|Boss|60 answered"},
        {"\4" + call + '\0', "202|Ben||0 answered"},
        {"\3" + call + "\377", "refused"},
        {"\2" + call + "Fourteen units\37\377", "refused"},
        {"\1" + call, "refused"},
        {"\5" + call + "\377", "refused"},
    };
    for (const auto& [record, entry] : cases)
        EXPECT_EQ(described(readOfflineCall(octetsOf(record), 1)), entry);
    EXPECT_EQ(toUtf8(readOfflineCall(octetsOf(cases[0].first), 1)->time.text), "09:23    9/10/13");
}

// Each octet holds two digits, the lower half first: 0x76 gives 6 and 7. The digit zero is sent as
// 0xA, and a half of 0 ends the number, so the 0x33 of the second case is not reached.
TEST(AgentId, EndsAtWhatIsNoDigit) {
    EXPECT_EQ(toUtf8(unpackAgentId(octetsOf("\x76\x08"))), "678");
    EXPECT_EQ(toUtf8(unpackAgentId(octetsOf("\xA1\x02\x33"))), "102");
}

TEST(Greetings, AreChosenByTheClosestRule) {
    using enum Greeting::Trigger;
    using enum Greeting::Match;
    // The first greeting has no condition and is taken when no other fits. For "Ann Adams" with
    // 4711 both "Ann" and "digits" fit, and the caller's name wins. Whole words keep Anton and
    // Anna from matching Ann. The last call has no "to", hence no called party that could match
    // Sales.
    const std::vector<Greeting> greetings = {
        {.file = "any"},
        {.file = "digits", .trigger = callerInfo, .match = atStart, .matchText = u"47"},
        {.file = "Ann", .trigger = caller, .match = wholeWords, .matchText = u"Ann"},
        {.file = "sales", .trigger = calledNumber, .match = atEnd, .matchText = u"Sales"}};
    const std::pair<GreetedCall, const char*> cases[] = {
        {{u"Ann Adams to Service", u"to", u"Info: 4711"}, "Ann"},
        {{u"Anton   to   Car Sales ", u"to"}, "sales"},
        {{u"Anna to Service", u"to", u"Info: 4711"}, "digits"},
        {{u"Sales", u"to"}, "any"},
    };
    for (const auto& [call, file] : cases)
        EXPECT_EQ(greetingFor(call, greetings)->file, file);
}

TEST(DialSteps, KeepPausesAndUseBlocksWhereTheServerTakesThem) {
    // A delay stands before the step it holds up. The first step waits 500 ms and each comma adds
    // 2000 ms, so ",12" begins after 2500 ms and ",," gives 4000 ms. A comma at the end is
    // dropped. With enbloc a group of digits becomes one block, but a single digit stays a key.
    // With smart a number with + is a step of its own kind, and + alone gives no step.
    const struct {
        const char* number;
        bool enbloc, smart;
        const char* steps;
    } cases[] = {
        {"12,34", false, false, "500ms 1 200ms 2 2000ms 3 4 "},
        {"12,34", true, false, "500ms [12] 2000ms [34] "},
        {"5,,6,", true, false, "500ms 5 4000ms 6 "},
        {",12", true, false, "2500ms [12] "},
        {"+4930,12", true, true, "500ms {+4930} 2000ms [12] "},
        {"+", true, true, ""},
    };
    for (const auto& [number, enbloc, smart, expected] : cases) {
        std::string steps;
        for (const auto& [delay, kind, digits] : dialSteps(number, enbloc, smart)) {
            steps += delay.count() > 0 ? std::to_string(delay.count()) + "ms " : "";
            steps += kind == DialStep::key     ? digits + ' '
                     : kind == DialStep::block ? '[' + digits + "] "
                                               : '{' + digits + "} ";
        }
        EXPECT_EQ(steps, expected) << number;
    }
}

}  // namespace
