/*
 * Checks how callerTextOf() turns a display and the logged party into the name and the number that
 * are shown, with the expected result written as "name/number".
 */
#include "application/53xx/phone/screen/rows/callerText.h"

#include <gtest/gtest.h>

#include "core/text/utf8Text.h"

namespace {

TEST(CallerText, PartsADisplayIntoNameAndNumber) {
    // A name and the text after the arrow share 20 characters: two long ones get 10 each, as in
    // "Anna Schr~", while "Bo" leaves 18 for the other. An unknown number is "Unavailable" for
    // incoming calls but empty for outgoing ones.
    const struct {
        bool incoming;
        const char16_t *display, *loggedName, *loggedNumber;
        const char* shown;
    } CASES[] = {
        {true, u"3035550100", u"", u"3035550100", "Unavailable/3035550100"},
        {true, u"Anna ► Reception", u"Anna", u"", "Anna ► Reception/Unavailable"},
        {true, u"Anna Schroeder-Meier ► Customer Service", u"Anna", u"201", "Anna Schr~ ► Customer ~/201"},
        {true, u"Bo ► Customer Service Department", u"Bo", u"201", "Bo ► Customer Service ~/201"},
        {true, u"Anna Schroeder       3035550100", u"", u"", "Anna Schroeder/3035550100"},
        {true, u"TRUNK 12", u"", u"", "TRUNK 12/Unavailable"},
        {false, u"Ben  202", u"Ben", u"202", "Ben/202"},
        {false, u"", u"", u"", "Unavailable/"},
    };
    for (const auto& [incoming, display, name, number, shown] : CASES) {
        const CallerText text = callerTextOf({.display = display, .partyName = name, .partyNumber = number}, incoming);
        EXPECT_EQ(toUtf8(text.name + u'/' + text.number), shown);
    }
}

}  // namespace
