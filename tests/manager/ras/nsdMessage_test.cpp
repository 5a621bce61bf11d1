/*
 * Sends vendor messages through their encoding and back: NsdMessage wraps them under an
 * identifier, fromNonStandard checks that identifier, and decode() then parses the content, so a
 * foreign message and a damaged one fail at different steps.
 */
#include "manager/ras/nsdMessage.h"

#include <gtest/gtest.h>

#include "platform/files/phonePath.h"
#include "platform/h323/identifiers.h"
#include "tests/support/temporaryRoot.h"

namespace {
TEST(NsdMessage, IsKnownByEitherOfItsIdentifiers) {
    const nsd::LogoutRequest logout{.forceLogout = true, .reason = 2015};
    const h225::NonStandardParameter parameter = NsdMessage::forNonStandardParameter(logout).value();
    for (const auto& own : {parameter, NsdMessage::forAlgorithm(logout, 8).value()})
        EXPECT_EQ(std::get<nsd::LogoutRequest>(NsdMessage::fromNonStandard(own).value().decode().value()).reason, 2015);

    // The data are valid in both cases and only the identifier is foreign, so the refusal comes
    // before any decoding. Algorithm 9 has no message form, and a text of 41 characters is too
    // long to encode.
    EXPECT_FALSE(NsdMessage::fromNonStandard({identifiers::stimulusData, parameter.data}));
    EXPECT_FALSE(NsdMessage::fromNonStandard({h225::H221NonStandard{181, 0, 22085}, parameter.data}));
    EXPECT_FALSE(NsdMessage::forAlgorithm(logout, 9));
    EXPECT_FALSE(NsdMessage::forNonStandardParameter(nsd::LogoutRequest{.text = std::string(41, 'x')}));
}

TEST(NsdMessage, IsRefusedWhenCutOrWithAnEmptyListOfButtons) {
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    // Cuts `lost` octets off the end. The identifier stays intact, so false means that decode()
    // has failed.
    const auto accepted = [](const nsd::NonStandardDataMessage& message, size_t lost = 0) {
        h225::NonStandardParameter parameter = NsdMessage::forNonStandardParameter(message).value();
        parameter.data.resize(parameter.data.size() - lost);
        return NsdMessage::fromNonStandard(parameter).value().decode().has_value();
    };
    // A list that is absent, as in LoginAccepted{}, differs from one that is present but empty:
    // the first is accepted there, the second is not.
    const std::vector<nsd::ButtonRecord> none, one(1);
    EXPECT_TRUE(accepted(nsd::LoginAccepted{}));
    EXPECT_TRUE(accepted(nsd::LoginAccepted{.buttonInfo = one}));
    EXPECT_FALSE(accepted(nsd::LoginAccepted{.buttonInfo = one}, 1));
    EXPECT_FALSE(accepted(nsd::LoginAccepted{.buttonInfo = none}));
    EXPECT_TRUE(accepted(nsd::LoginInfoUpdate(one)));
    EXPECT_FALSE(accepted(nsd::LoginInfoUpdate(none)));
    EXPECT_TRUE(accepted(nsd::SwitchInfoResponse{.responseData = none})) << "the end of a list that came in parts";
}
}  // namespace
