/*
 * Covers two kinds of memory of the VPN: the last error, which lives in global state, and the log,
 * which is saved to a file below the phone's root directory and loaded again.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "core/log/blackBox.h"
#include "manager/resources/texts/textIds.h"
#include "manager/vpn/log/lastError.h"
#include "manager/vpn/log/vpnLogFile.h"
#include "tests/support/temporaryRoot.h"

namespace {

TEST(VpnLog, tellsWhatAnotherGatewayMayCure) {
    // The last error is shared by the whole process, so the test clears it before and after.
    vpn_clear_last_errors();
    EXPECT_EQ(vpn_last_error(), std::nullopt);
    vpnSetLastError(VpnError::noPhase1Response, "TEST");
    EXPECT_FALSE(vpn_has_config_error());
    vpnSetLastError(VpnError::wrongSecret, "TEST");
    EXPECT_TRUE(vpn_has_config_error());
    EXPECT_EQ(infoOf(*vpn_last_error()).textId, TEXT_IKE_ID_PSK_INVALID);
    EXPECT_EQ(infoOf(VpnError::addressConflict).textId, TEXT_INVALID_CONFIGURATION);
    vpn_clear_last_errors();
}

TEST(VpnLog, keepsWhatWasLoggedBeforeTheRestart) {
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    std::filesystem::create_directories(root.path() / "VelorDir/application/LogFiles");
    std::filesystem::create_directories(root.path() / "VelorDir/customerdata");
    CBlackBox::getInstance().WriteRecentRecord({.text = "The tunnel is lost"});
    StoreNVRAMVPNLog();
    // Storing again must replace the file, not extend it: the size below stays at 20 octets plus
    // 130000 of text.
    StoreNVRAMVPNLog();
    const auto image = LoadNVRAMVPNLog();
    ASSERT_TRUE(image);
    EXPECT_EQ(image->size(), 130020);
    EXPECT_TRUE(image->substr(20).starts_with("<>"));
    EXPECT_THAT(*image, testing::HasSubstr("The tunnel is lost"));

    // Opening for reading as well as writing keeps the content, so only the first octet changes.
    // The temporary stream is closed before the next line loads the file, which must be rejected
    // and deleted.
    std::fstream(root.path() / "VelorDir/customerdata/VPNLOG", std::ios::in | std::ios::out | std::ios::binary) << 'x';
    EXPECT_FALSE(LoadNVRAMVPNLog());
    EXPECT_FALSE(std::filesystem::exists(root.path() / "VelorDir/customerdata/VPNLOG"));
}

}  // namespace
