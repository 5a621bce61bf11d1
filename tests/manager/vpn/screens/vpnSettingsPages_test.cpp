/*
 * Walks through the VPN settings pages by key presses and reads the titles and rows they show.
 * Walk replaces the way out of the pages by a counter, and a table of screens lets the fixture
 * open either the pages directly or the code entry before them. Screens are made by plain
 * functions, so the counter is global, as is vpnChangeIsDue. The fixture's constructor resets both
 * and sets the settings the tests start from.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/keys/keyCodes.h"
#include "core/text/utf8Text.h"
#include "manager/vpn/screens/vpnAccess.h"
#include "tests/application/uimgr/shownMenu.h"

namespace {

using testing::HasSubstr;
using testing::Not;

enum class Screen { none, access, walk };
int timesLeft;

class Walk : public VpnSettingsPages {
public:
    Walk() : VpnSettingsPages(vpnRight) {}

private:
    void leave() override { ++timesLeft; }
};

std::unique_ptr<MenuScreen> makePages() {
    return std::make_unique<Walk>();
}

constexpr MenuScreenRow SCREENS[] = {
    {Screen::access, Screen::none, [] { return std::unique_ptr<MenuScreen>(std::make_unique<VpnAccess>(makePages)); }},
    {Screen::walk, Screen::none, makePages},
};

class VpnPages : public ShownMenu {
protected:
    VpnPages() : ShownMenu(SCREENS) {
        setSetting<eDATA_VPNPROC>(2);
        setSetting<eDATA_NVVPNSVENDOR>(4);
        setSetting<eDATA_NVVPNPSWDTYPE>(1);
        timesLeft = 0;
        vpnChangeIsDue = false;
    }

    std::string subTitle() { return toUtf8(menu.view().page().subTitle); }
    bool isSummary() { return menu.view().page().readOnly; }
    // Returns all rows, not only those that fit on the display.
    std::string rows() {
        std::string all;
        for (int row = 0; row < menu.view().page().rowCount(); ++row)
            for (const auto& field : menu.view().page().row(row).line.fields)
                all += toUtf8(field.text) + '|';
        return all;
    }
};

// Tests which pages appear for which settings of the gateway. "Back" leads through the same pages, and the summary
// lists their values.
TEST_F(VpnPages, ComeForWhatTheGatewayAsksFor) {
    struct Case {
        // The first four are settings, and the flags say which optional pages must appear. The
        // password page, for example, is missing for the kinds 3 and 4 even where a user is asked
        // for.
        int vendor, authentication, userAuthentication, passwordKind;
        bool user, password, key;
    };
    constexpr Case CASES[] = {
        {2, 3, 1, 1, false, false, true}, {2, 4, 1, 1, true, true, true},  {4, 4, 1, 3, true, false, true},
        {1, 5, 1, 2, true, true, false},  {3, 6, 1, 5, true, true, false}, {1, 7, 1, 1, false, false, false},
        {5, 7, 1, 1, true, true, false},  {5, 5, 2, 4, true, false, true},
    };
    for (const Case& each : CASES) {
        SCOPED_TRACE(testing::Message() << each.vendor << ' ' << each.authentication);
        setSetting<eDATA_NVVPNSVENDOR>(each.vendor);
        setSetting<eDATA_NVVPNAUTHTYPE>(each.authentication);
        setSetting<eDATA_VOVORAAUTH>(each.userAuthentication);
        setSetting<eDATA_NVVPNPSWDTYPE>(each.passwordKind);
        // The first case asks for the key alone and so has six pages: General, Auth. Type, IKE PSK
        // and the last three.
        std::vector<std::string> expected{"General", "Auth. Type"};
        for (const auto& [counts, title] : {std::pair(each.user, "User Cred."),
                                            std::pair(each.password, "Password Entry"), std::pair(each.key, "IKE PSK")})
            if (counts)
                expected.push_back(title);
        expected.insert(expected.end(), {"IKE Phase 1", "IKE Phase 2", "IKE Over TCP"});

        std::vector<std::string> seen;
        for (show(Screen::walk); !isSummary(); press({KEY_NavRight}))
            seen.push_back(subTitle());
        EXPECT_EQ(seen, expected);
        EXPECT_EQ(rows().find("VPN User Type") != std::string::npos, each.user);
        EXPECT_EQ(rows().find("User Password") != std::string::npos, each.password);
        EXPECT_EQ(rows().find("Pre-Shared Key") != std::string::npos, each.key);
        // The first press leads from the summary to the last page. Each further one must show the
        // page before it, until one press too many leaves the pages and is counted.
        for (press({KEY_NavLeft}); timesLeft == 0; press({KEY_NavLeft})) {
            EXPECT_EQ(subTitle(), seen.back());
            seen.pop_back();
        }
        EXPECT_TRUE(seen.empty());
        // Without this the loop of the next case would stop at once.
        timesLeft = 0;
    }
    // Going through all pages without changing a value must not count as a change.
    EXPECT_FALSE(vpnChangeIsDue);
}

TEST_F(VpnPages, StoreAPageWhenTheUserGoesOnAndForgetItWhenHeGoesBack) {
    show(Screen::walk);
    // KEY_Sk2 switches the VPN on, but "back" leaves the first page without storing it.
    press({KEY_Sk2, KEY_NavLeft});
    EXPECT_EQ(setting<eDATA_NVVPNMODE>(), 0);
    show(Screen::walk);
    press({KEY_Sk2, KEY_Sk2, KEY_NavRight});  // on, and off again
    EXPECT_FALSE(vpnChangeIsDue);

    show(Screen::walk);
    press({KEY_Sk2, KEY_NavDown, KEY_NavOk, KEY_NavRight});  // on, and then the vendor after "Other"
    // The vendor was 4 from the fixture, and one step on makes it 5. Both values are stored
    // together when the user goes on.
    EXPECT_EQ(setting<eDATA_NVVPNMODE>(), 1);
    EXPECT_EQ(setting<eDATA_NVVPNSVENDOR>(), 5);
    EXPECT_TRUE(vpnChangeIsDue);
}

TEST_F(VpnPages, KeepAPasswordInFlashOnlyIfItIsOfThatKind) {
    constexpr int PASSWORD_KIND_ROW = 4;
    setSetting<eDATA_NVVPNAUTHTYPE>(6);
    setSetting<eDATA_NVVPNPSWD>("sesam");
    show(Screen::walk);
    press({KEY_NavRight, KEY_NavRight});
    menu.view().selectRow(PASSWORD_KIND_ROW);
    // This moves the kind from 1 to 2. Storing the page must also wipe the password that is in
    // flash already, because kind 2 may not stay there.
    press({KEY_NavOk, KEY_NavRight});
    EXPECT_EQ(setting<eDATA_NVVPNPSWDTYPE>(), 2);
    EXPECT_EQ(setting<eDATA_NVVPNPSWD>(), "");

    EXPECT_EQ(subTitle(), "Password Entry");
    EXPECT_THAT(rows(), Not(HasSubstr("*")));
    // One character is typed, yet eight asterisks appear, so the display does not tell the length.
    // The password is there for the page although flash stays empty.
    press({KEY_NavOk, KEY_NUM_2, KEY_NavOk, KEY_NavRight, KEY_NavLeft});
    EXPECT_THAT(rows(), HasSubstr("********"));
    EXPECT_EQ(setting<eDATA_NVVPNPSWD>(), "");
}

TEST_F(VpnPages, OpenForTheCodeAsFarAsTheAdministratorAllows) {
    const std::initializer_list<int> type593 = {KEY_NUM_5, KEY_NUM_9, KEY_NUM_3, KEY_NavOk};
    show(Screen::access);
    // A wrong code closes the screen, so it has to be shown again before the next try.
    press({KEY_NUM_5, KEY_NUM_9, KEY_NavOk});
    EXPECT_FALSE(menu.current());

    show(Screen::access);
    press(type593);
    EXPECT_EQ(subTitle(), "General");

    // With 1 the right code opens just the summary, and "back" does not lead from there into the
    // pages.
    setSetting<eDATA_VPNPROC>(1);
    show(Screen::access);
    press(type593);
    EXPECT_TRUE(isSummary());
    press({KEY_NavLeft});
    EXPECT_TRUE(isSummary());
    press({KEY_Sk4});
    // Showing another screen over the earlier pages did not call leave, so this is the first
    // count.
    EXPECT_EQ(timesLeft, 1);
}

}  // namespace
