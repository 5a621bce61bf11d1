#include "manager/autologin/signOnMessages.h"

#include <gtest/gtest.h>

namespace {

using Type = SignOnCommand::Type;

std::optional<SignOnCommand> parsed(const std::string& body) {
    return ParseMsg(compacted(R"(<?xml version="1.0" ?> <Velor-SSO SS_Version="1.0">)" + body + "</Velor-SSO>\r"));
}

TEST(SignOnMessages, ReadsALoginWhoseTextsComeInPieces) {
    const auto command = parsed(
        "<Register>\t<Extension> 20 1</Extension><Password>12&amp;3&#52;</Password>"
        "<RandomString>a\"b'c</RandomString></Register>");
    ASSERT_TRUE(command);
    EXPECT_EQ(command->type, Type::login);
    EXPECT_EQ(command->credentials, (Credentials{"201", "12&34"}));
    EXPECT_EQ(command->randomString, "a\"b'c");
}

TEST(SignOnMessages, GoesByTheWholePathOfAnElement) {
    const std::pair<const char*, Type> CASES[] = {
        {"<Unregister/>", Type::logout},           {"<Lock/>", Type::lock},
        {"<Other/><Unlock/>", Type::unlock},       {"<FAC><FACvalue>*8</FACvalue></FAC>", Type::featureCode},
        {"<Other><Lock/></Other>", Type::unknown}, {"<S/><Lock/>", Type::lock},
    };
    for (const auto& [body, type] : CASES)
        EXPECT_EQ(parsed(body).value().type, type) << body;
    EXPECT_EQ(parsed("<FAC><FACvalue>*8,1</FACvalue></FAC>")->featureCode, "*8,1");
}

TEST(SignOnMessages, RefusesWhatIsNoXmlOrDefinesEntities) {
    EXPECT_FALSE(parsed("<Lock>"));
    EXPECT_FALSE(ParseMsg("Lock"));
    EXPECT_FALSE(ParseMsg(R"(<!DOCTYPE a [<!ENTITY b "c">]><Velor-SSO><Lock/></Velor-SSO>)"));
}

}  // namespace
