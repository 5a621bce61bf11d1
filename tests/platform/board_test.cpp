#include "platform/board/board.h"

#include <gtest/gtest.h>

#include "platform/board/permissions.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

namespace {

std::string eeprom(int entry) {
    char text[33];
    return EepromGetEntry(entry, text) == 0 ? text : "none";
}

TEST(Eeprom, KeepsWhatWasSetBesideItsDefaults) {
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    const std::string model = eeprom(EEPROM_MODEL);
    EXPECT_EQ(model.substr(0, 4), "5341");
    EXPECT_EQ(EepromSetEntry(EEPROM_MUTE_ENABLED, "MuteEnabled"), 0);
    EXPECT_EQ(EepromSetEntry(EEPROM_PHONE_SERIAL, "a=b"), 0);
    EXPECT_EQ(EepromSetEntry(EEPROM_PHONE_SERIAL, "x\n207=5308"), -1);
    EXPECT_EQ(eeprom(EEPROM_MUTE_ENABLED), "MuteEnabled");
    EXPECT_EQ(eeprom(EEPROM_PHONE_SERIAL), "a=b");
    EXPECT_EQ(eeprom(EEPROM_MODEL), model);
    EXPECT_EQ(eeprom(999), "none");
    setPhoneRoot("");
}

TEST(Permissions, AreGivenOneByOneAndTakenBackTogether) {
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    EXPECT_EQ(permissionList(), "serial 0\ntest 0\nfirmware 0\n");
    EXPECT_TRUE(permit("serial", "2") && permit("test", "1"));
    EXPECT_FALSE(permit("test", "2") || permit("serialmode", "1") || permit("firmware", ""));
    EXPECT_EQ(AuthFile_SetSerialMode(1), 0);
    EXPECT_EQ(permissionList(), "serial 2\ntest 1\nfirmware 0\n");
    EXPECT_TRUE(revokePermissions());
    int mode = -1;
    EXPECT_TRUE(AuthFile_GetSerialMode(mode) == 0 && mode == 0);
    EXPECT_EQ(permissionFor(Permission::PRODUCTION_TEST), 0);
    setPhoneRoot("");
}

TEST(Lights, ShowThePatternOfWhoTookThemLast) {
    constexpr int PHONE = 6, CALL_LOG = 8, LED = 22;
    LedMgrPattern(PHONE, LED, 3);
    EXPECT_EQ(GetLedPattern(LED), 3);
    LedMgrControl(PHONE, LED);
    LedMgrPattern(CALL_LOG, LED, 1);
    EXPECT_EQ(GetLedPattern(LED), 3);
    LedMgrControl(CALL_LOG, LED);
    EXPECT_EQ(GetLedPattern(LED), 1);
    LedMgrRelease(CALL_LOG, LED);
    EXPECT_EQ(GetLedPattern(LED), 3);
}

}  // namespace
