// Connects the phone to a switch port that requires 802.1X: hostapd on a wired interface.
#include <fstream>

#include "manager/config/link/dot1x/dot1xCredentialsScreen.h"
#include "manager/config/link/linkServices.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "tests/support/phoneNetwork.h"

namespace {

class Dot1x : public PhoneNetwork {
protected:
    void TearDown() override {
        stopLinkServices();
        PhoneNetwork::TearDown();
    }
    void startAuthenticator() {
        const std::string users = root() / "users", settings = root() / "hostapd", control = root() / "hostapd.control";
        std::ofstream(users) << "\"001122334455\" MD5 736522637220657420\n";  // se"cr et, with a space
        std::ofstream(settings) << "interface=sw0\ndriver=wired\nieee8021x=1\neap_server=1\nuse_pae_group_addr=1\n"
                                << "eap_user_file=" << users << "\nctrl_interface=" << control << "\n";
        m_control = control;
        m_authenticator = ChildProgram(commandAtSwitch({"hostapd", settings}));
    }
    void startPhone(const std::string& password) {
        startAuthenticator();
        setSetting<eDATA_DOT1XSTAT>(1);
        setSetting<eDATA_DOT1XID>("001122334455");
        setSetting<eDATA_DOT1XPSWD>(password);
        startLinkServices();
    }
    bool isAuthorised() {
        return outputAtSwitch({"hostapd_cli", "-p", m_control, "-i", "sw0", "all_sta"}).find("AUTHORIZED") !=
               std::string::npos;
    }

private:
    std::string m_control;
    ChildProgram m_authenticator;
};

TEST_F(Dot1x, asksForTheMissingPasswordAndLogsInWithIt) {
    startPhone("");
    ASSERT_TRUE(soon([] { return displayState.credentialsScreenShown.load(); }));
    EXPECT_FALSE(isAuthorised());
    setSetting<eDATA_DOT1XPSWD>("se\"cr et ");
    dot1xCredentialsTyped = true;
    EXPECT_TRUE(soon([&] { return isAuthorised(); }));
    EXPECT_TRUE(soon([] { return !displayState.credentialsScreenShown; }));
}

TEST_F(Dot1x, asksAgainWhenTheNetworkRefusesThePassword) {
    startPhone("wrong");
    EXPECT_TRUE(soon([] { return displayState.credentialsScreenShown.load(); }));
    EXPECT_FALSE(isAuthorised());
}

}  // namespace
