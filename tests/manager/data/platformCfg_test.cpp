/*
 * Checks how single values are read from and written to files of KEY=value lines. Reading tells a
 * missing file (-1) from a missing key (0); writing replaces the whole line of a key or adds one,
 * and a refused write leaves the file as it was.
 */
#include "manager/data/platformCfg.h"

#include "tests/manager/data/storeFixture.h"

namespace {

using PlatformCfgTest = StoreFixture;

constexpr char FILE_NAME[] = "/VelorDir/nvdata/platform.cfg";

TEST_F(PlatformCfgTest, readsAndReplacesValues) {
    std::string value;
    EXPECT_EQ(platformCfgGet(PLATFORM_CFG, PLATFORM_SIGINUSE, value), -1);
    // The value of the first line contains a second equals sign, and the last line has no line
    // break; the later write must add one before its own line.
    writeFile(FILE_NAME, "APPINUSE=app=1\n\nSIGINUSE=H323");
    constexpr auto SHARED_WITH_GROUP = std::filesystem::perms(0660);
    std::filesystem::permissions(phonePath(FILE_NAME), SHARED_WITH_GROUP);
    EXPECT_EQ(platformCfgGet(PLATFORM_CFG, PLATFORM_SIGINUSE, value), 3);
    EXPECT_EQ(value, "H323");
    EXPECT_EQ(platformCfgGet(PLATFORM_CFG, PLATFORM_RFSWORKINGID, value), 0);

    EXPECT_EQ(platformCfgSet(PLATFORM_CFG, PLATFORM_RFSWORKINGID, "2"), 0);
    EXPECT_EQ(readFile(FILE_NAME), "APPINUSE=app=1\n\nSIGINUSE=H323\nRFSWORKINGID=2\n");
    EXPECT_EQ(platformCfgSet(PLATFORM_CFG, PLATFORM_APPINUSE, "new"), 0);
    // A replaced key moves to the end, and the empty line is gone.
    EXPECT_EQ(readFile(FILE_NAME), "SIGINUSE=H323\nRFSWORKINGID=2\nAPPINUSE=new\n");
    // A file created anew for the write would not have these permissions by itself.
    EXPECT_EQ(std::filesystem::status(phonePath(FILE_NAME)).permissions(), SHARED_WITH_GROUP);

    EXPECT_EQ(platformCfgSet(ENET_CFG, PLATFORM_ENETCFG_IPADDR, "10.0.0.1"), 0);
    EXPECT_EQ(readFile("/VelorDir/nvdata/etc/enet.cfg"), "ENETCFG_IPADDR=10.0.0.1\n");
}

TEST_F(PlatformCfgTest, leavesTheFileAloneWhenItCannotWriteIt) {
    writeFile(FILE_NAME, "APPINUSE=app\n");
    EXPECT_EQ(platformCfgSet(PLATFORM_CFG, PLATFORM_APPINUSE, std::string(128, 'x')), -1);
    // Written as it is, the line break would smuggle in a second APPINUSE line.
    EXPECT_EQ(platformCfgSet(PLATFORM_CFG, PLATFORM_BACKUPAPP, "old\nAPPINUSE=other"), -1);
    EXPECT_EQ(readFile(FILE_NAME), "APPINUSE=app\n");
    std::filesystem::remove_all(phonePath("/VelorDir/nvdata/etc"));
    EXPECT_EQ(platformCfgSet(ENET_CFG, PLATFORM_ENETCFG_IPADDR, "10.0.0.1"), -1);
}

}  // namespace
