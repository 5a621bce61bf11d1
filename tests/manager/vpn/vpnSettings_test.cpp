/*
 * Sets VPN settings as text, loads them and checks what the rest of the VPN code makes of them:
 * errors, IKE proposals, identities, networks and what is kept of a password. The helper set
 * stores values, reloads the configuration and returns it. Values add up within a test, so a later
 * check also depends on the earlier calls. The fixture gives each test a temporary root and a
 * working basic configuration, and clears the settings afterwards.
 */
#include <gmock/gmock.h>

#include "manager/config/attach/tunnelAddress.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/digcert/certificateFacts.h"
#include "manager/vpn/ike/certificates/distinguishedName.h"
#include "manager/vpn/ike/certificates/phoneCredential.h"
#include "manager/vpn/settings/knownTime.h"
#include "manager/vpn/settings/tunnelConfiguration.h"
#include "tests/support/temporaryRoot.h"

namespace {

class VpnSettingsTest : public testing::Test {
protected:
    VpnSettingsTest() {
        setPhoneRoot(root.path());
        set({{eDATA_NVVPNMODE, "1"}, {eDATA_NVSGIP, "10.1.1.1"}, {eDATA_NVIKEPSK, "secret"}});
    }
    // The settings are reset while the temporary root still exists, because members are destroyed
    // after this body has run.
    ~VpnSettingsTest() override { CDataMgr::getInstance()->reset(CDataMgr::RESET_CLEAR); }

    // Without loading, GetVPNConfig would not be sure to know the values just stored.
    static VpnSettings set(std::initializer_list<std::pair<DATA_TAG, const char*>> values) {
        for (const auto& [tag, value] : values)
            EXPECT_TRUE(setSettingFromText(tag, value)) << value;
        LoadVPNConfig();
        return GetVPNConfig();
    }

    TemporaryRoot root;
};

TEST_F(VpnSettingsTest, sayWhatIsMissing) {
    EXPECT_EQ(ValidateVPNConfig(GetVPNConfig()), std::nullopt);
    EXPECT_EQ(ValidateVPNConfig(set({{eDATA_NVIKEID, ""}})), VpnError::noSecret);
    EXPECT_EQ(set({{eDATA_NVVPNAUTHTYPE, "4"}}).groupName, "VPNPHONE") << "whom gateways know by default";
    EXPECT_EQ(ValidateVPNConfig(set({{eDATA_NVIKEPSK, ""}})), VpnError::noSecret);
    // The secret is still missing from the step before, so the missing address is reported ahead
    // of it. In the same way the unsuitable authentication is reported next, ahead of both.
    EXPECT_EQ(ValidateVPNConfig(set({{eDATA_NVSGIP, ""}})), VpnError::noGatewayAddress);
    EXPECT_EQ(ValidateVPNConfig(set({{eDATA_NVVPNSVENDOR, "3"}, {eDATA_NVVPNAUTHTYPE, "4"}})),
              VpnError::noConfiguration);
    // Nothing that is missing matters once the VPN is switched off.
    EXPECT_EQ(ValidateVPNConfig(set({{eDATA_NVVPNMODE, "0"}})), std::nullopt);
}

TEST_F(VpnSettingsTest, keepAPasswordOnlyWhereItMayBeKept) {
    struct Row {
        const char* kind;
        bool inFlash, inMemory;
    };
    for (const Row& row :
         {Row{"1", true, true}, {"2", false, true}, {"3", false, false}, {"4", false, false}, {"5", false, true}}) {
        set({{eDATA_NVVPNPSWD, ""}, {eDATA_NVVPNPSWDTYPE, row.kind}});
        SetVPNPassword("sesam");
        EXPECT_EQ(!setting<eDATA_NVVPNPSWD>().empty(), row.inFlash) << row.kind;
        EXPECT_EQ(!GetVPNConfig().password.empty(), row.inMemory) << row.kind;
    }
}

TEST_F(VpnSettingsTest, needASecretOnlyWhereTheGatewayAsksForIt) {
    for (const auto& [authentication, isNeeded] : {std::pair{"3", true}, {"4", true}, {"6", false}, {"7", false}}) {
        const VpnSettings settings =
            set({{eDATA_NVIKEPSK, ""}, {eDATA_NVVPNAUTHTYPE, authentication}, {eDATA_NVIKEIDTYPE, "3"}});
        // No configuration comes back where the secret is needed, as it was emptied above.
        EXPECT_EQ(!BuildIkeCfgFromVPNConfig(settings, 0x0A010101), isNeeded) << authentication;
    }
}

TEST_F(VpnSettingsTest, offerAllThatIsNotChosen) {
    // No cipher or hash is chosen here, so each phase offers its whole list. The chosen group 5
    // still applies to the phase 2 proposals, down to the last one.
    const auto all = BuildIkeCfgFromVPNConfig(set({{eDATA_NVPFSDHGRP, "5"}}), 0x0A010101);
    ASSERT_TRUE(all);
    EXPECT_EQ(all->phase1.size(), 10);
    EXPECT_EQ(all->phase1.front(), (Phase1Proposal{IkeCipher::aes, 16, IkeHash::sha1}));
    EXPECT_EQ(all->phase2.size(), 12);
    EXPECT_EQ(all->phase2.back().cipher, EspCipher::null);
    EXPECT_EQ(all->phase2.back().group, 5);
    EXPECT_EQ(all->authentication, IkeAuthentication::sharedSecret);

    // Choosing a cipher and a hash reduces each list to a single proposal. The cipher value 5
    // gives AES with 32 octets of key in phase 1, for example.
    const auto one = BuildIkeCfgFromVPNConfig(set({{eDATA_NVIKEP1ENCALG, "5"},
                                                   {eDATA_NVIKEP1AUTHALG, "1"},
                                                   {eDATA_NVIKEP2ENCALG, "2"},
                                                   {eDATA_NVIKEP2AUTHALG, "2"},
                                                   {eDATA_NVVPNAUTHTYPE, "4"}}),
                                              0x0A010101);
    EXPECT_THAT(one->phase1, testing::ElementsAre(Phase1Proposal{IkeCipher::aes, 32, IkeHash::md5}));
    ASSERT_EQ(one->phase2.size(), 1);
    EXPECT_EQ(one->phase2[0].cipher, EspCipher::tripleDes);
    EXPECT_EQ(one->phase2[0].hash, IpsecHash::sha1);
    EXPECT_EQ(one->authentication, IkeAuthentication::sharedSecretAndXauth);
}

TEST_F(VpnSettingsTest, askForAUserOnlyWhereTheGatewayDoes) {
    const struct {
        // For vendor 4 the authentication decides. Vendor 5 asks for a user even with 3 and 7, for
        // which vendor 4 does not.
        const char *vendor, *authentication;
        bool isAsked;
    } cases[] = {{"4", "3", false}, {"4", "4", true}, {"4", "5", true}, {"4", "7", false}, {"1", "3", false},
                 {"2", "7", false}, {"3", "6", true}, {"5", "3", true}, {"5", "7", true}};
    for (const auto& [vendor, authentication, isAsked] : cases)
        EXPECT_EQ(VPNXauthUserNeeded(set({{eDATA_NVVPNSVENDOR, vendor}, {eDATA_NVVPNAUTHTYPE, authentication}})),
                  isAsked)
            << vendor << " " << authentication;
    // Authentication 4 alone would ask for a user, but here the setting for XAUTH overrules it.
    const VpnSettings switchedOff =
        set({{eDATA_NVVPNSVENDOR, "2"}, {eDATA_NVVPNCFGPROF, "3"}, {eDATA_NVVPNAUTHTYPE, "4"}, {eDATA_NVXAUTH, "2"}});
    EXPECT_FALSE(VPNXauthUserNeeded(switchedOff));
}

TEST_F(VpnSettingsTest, nameThePhoneAsItsIdentityWants) {
    // If no tunnel can be built, value_or gives an empty one, so the comparison fails instead of
    // the access. Types and names set in one call still hold in the next.
    const auto identity = [](std::initializer_list<std::pair<DATA_TAG, const char*>> values) {
        return BuildIkeCfgFromVPNConfig(set(values), 0x0A010101).value_or(IkeTunnel{}).identity.data;
    };
    storeOutsideLease({.address = 0x0A01010A});
    // The identity ends in 10, so it comes from the stored lease and not from the address
    // 0x0A010101 that is passed in.
    EXPECT_EQ(identity({{eDATA_NVIKEIDTYPE, "1"}}), (Octets{10, 1, 1, 10})) << "the default name is no address";
    EXPECT_EQ(identity({{eDATA_NVIKEID, "10.2.3.4"}}), (Octets{10, 2, 3, 4}));

    const Octets subject = pki_get_my_subject_der().value();
    EXPECT_EQ(identity({{eDATA_NVIKEIDTYPE, "9"}, {eDATA_NVVPNAUTHTYPE, "7"}}), subject) << "that names nobody";
    EXPECT_EQ(identity({{eDATA_NVIKEID, "cn=phone"}}), pkiASCIItoDER("cn=phone"));
}

TEST_F(VpnSettingsTest, aCertificateThatThePhoneMakesForIkeDoesNotExpire) {
    // The value does not fit into 32 bits with a sign, hence the wider type.
    constexpr int64_t YEAR_2100 = 4102444800;
    EXPECT_GT(validUntil(phoneCredential().value().certificate.get()), YEAR_2100);
}

TEST_F(VpnSettingsTest, knowTheNetworksAndThePhonesOwnNames) {
    const VpnSettings settings =
        set({{eDATA_NVIPSECSUBNET, "10.0.0.0/8,192.168.1.7/255.255.255.0"}, {eDATA_NVVPNUSER, "$MACADDRxyz"}});
    // A network may have a prefix length or a mask. The bits outside the mask are cleared, so an
    // address ending in 7 becomes a network ending in 0.
    EXPECT_THAT(settings.networks,
                testing::ElementsAre(Ipv4Network{0x0A000000, 0xFF000000}, Ipv4Network{0xC0A80100, 0xFFFFFF00}));
    // A hardware address has 12 hex digits without its colons. The length leaves no room for
    // "xyz", so the text after the variable is not kept.
    EXPECT_EQ(settings.user.size(), 12);
    EXPECT_EQ(settings.user.find(':'), std::string::npos);
}

TEST_F(VpnSettingsTest, expectTheGatewayUnderTheNameThatWasTyped) {
    const auto tunnel = BuildIkeCfgFromVPNConfig(set({{eDATA_NVSGIP, "gw.example, 10.1.1.1:1443"}}), 0x0A010101);
    // The space after the comma and the port are cut off, since a certificate is compared with the
    // bare name or address.
    EXPECT_THAT(tunnel->certificateRules.names, testing::ElementsAre("gw.example", "10.1.1.1"));
}

TEST_F(VpnSettingsTest, remembersTheTimeLessAnHour) {
    EXPECT_EQ(GetLastKnownDateTime(), std::nullopt);
    SetLastKnownDateTime(917827200);  // 1 February 1999
    // 917827200 comes back as 917823600, so the remembered time is an hour behind the one that was
    // set.
    EXPECT_EQ(GetLastKnownDateTime(), 917827200 - 3600);
}

}  // namespace
