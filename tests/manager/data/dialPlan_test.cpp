/*
 * Checks that a number gets just the prefixes it lacks under a given plan, and that a refused plan
 * value leaves the former one in force. The first test passes its plans explicitly; the second
 * changes the plan that applies when none is passed.
 */
#include "manager/data/dialPlan.h"

#include <gtest/gtest.h>

namespace {

TEST(DialPlan, AddsThePrefixesThatANumberLacks) {
    // Under berlin, "+49 30 2468135" loses its 49 and gains one 0 to get outside and one for long
    // distance, while the five digits of "52468" make an extension that stays bare.
    const DialPlan berlin{"49", "0", "00", "0", 5, 9}, denver, longExtensions{"1", "9", "011", "1", 12, 10};
    const DialPlan flat{"45", "0", "00", "", 8, 8};
    const struct {
        const DialPlan& plan;
        const char *number, *dialled;
    } CASES[] = {
        {berlin, "+49 30 2468135", "00302468135"},
        {berlin, "+1 212 555 0100", "00012125550100"},
        {berlin, "+49302468135", "00049302468135"},  // without a separator, the area code has four digits
        {berlin, "52468", "52468"},
        {berlin, "5552468", "05552468"},
        {berlin, "0302468135", "00302468135"},
        {berlin, "Tel. +", ""},
        {berlin, "nobody", ""},
        {berlin, "+1 2345678901234567890123456789012", "000123456789012345678901234567"},
        {denver, "(303) 555-0100", "913035550100"},
        {denver, "1 303 555 0100", "913035550100"},
        {denver, "9 1 303 555 0100", "913035550100"},
        {denver, "9 303 555 0100", "93035550100"},
        {denver, "011 49 30 2468135", "901149302468135"},
        {denver, "*72,1#", "9*72,1#"},
        {longExtensions, "123456789012", "123456789012"},
        {longExtensions, "555", "9555"},
        {flat, "+45 1234 5678", "12345678"},
    };
    // The overlong number is cut: its result ends after 30 digits.
    for (const auto& [plan, number, dialled] : CASES)
        EXPECT_EQ(dial_string_from_e164(number, plan), dialled) << number;
}

TEST(DialPlan, KeepsAValueWhoseSuccessorIsRefused) {
    EXPECT_TRUE(dialplan_set_country_code("49"));
    for (const char* code : {"", "1234", "4a"})
        EXPECT_FALSE(dialplan_set_country_code(code));
    EXPECT_FALSE(dialplan_set_national_length(19));
    // The 49 is stripped only if it has outlived the three refused codes.
    EXPECT_EQ(dial_string_from_e164("+49 12345"), "12345");
}

}  // namespace
