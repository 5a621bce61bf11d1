#include "manager/vpn/control/vpnCredentials.h"

#include <gmock/gmock.h>

namespace {

Octets octets(const std::string& text) {
    return {text.begin(), text.end()};
}

const VpnSettings ANNA{.user = "anna", .password = "sesam"};

Octets valueOf(const XauthRequest& request, uint16_t type) {
    for (const IkeAttribute& attribute : request.reply)
        if (attribute.type == type)
            return attribute.value;
    return {};
}

TEST(XauthAnswer, givesWhatIsAskedFor) {
    XauthRequest request{.reply = {{XAUTH_USER_NAME}, {XAUTH_PASSCODE}}};
    CompleteXAuthReq(request, ANNA);
    EXPECT_EQ(valueOf(request, XAUTH_USER_NAME), octets("anna"));
    EXPECT_EQ(valueOf(request, XAUTH_PASSCODE), octets("sesam"));
}

TEST(XauthAnswer, provesThePasswordWithoutTellingIt) {
    XauthRequest request{.identifier = 7,
                         .requested = {{XAUTH_TYPE, {0, 1}}, {XAUTH_CHALLENGE, octets("challenge")}},
                         .reply = {{XAUTH_USER_PASSWORD}}};
    CompleteXAuthReq(request, ANNA);
    const Octets answer = valueOf(request, XAUTH_USER_PASSWORD);
    ASSERT_EQ(answer.size(), 17);
    EXPECT_EQ(answer[0], 7);
    EXPECT_EQ(answer[1], 0x74);  // first octet of the MD5 digest of "\7sesamchallenge"
}

TEST(XauthAnswer, canBeARefusal) {
    XauthRequest request{.reply = {{XAUTH_USER_NAME}}};
    refuseXauth(request);
    EXPECT_EQ(valueOf(request, XAUTH_STATUS), (Octets{0, 0}));
}

// The user may be absent, and their own gateway may be available again before they return.
TEST(VpnCredentials, asksNobodyWhenAStrangeGatewayRefusesTheUser) {
    VpnSettings anna = ANNA;
    VpnProgress progress;
    VpnCredentials credentials(anna, progress, false);
    XauthRequest request{.reply = {{XAUTH_USER_NAME}, {XAUTH_USER_PASSWORD}}};
    EXPECT_TRUE(credentials.answer(request));
    EXPECT_FALSE(credentials.answer(request));
    EXPECT_EQ(valueOf(request, XAUTH_STATUS), (Octets{0, 0}));
}

}  // namespace
