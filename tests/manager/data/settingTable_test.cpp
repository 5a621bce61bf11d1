/*
 * Checks the table that describes each setting: its tag, name, type, storage key and links to
 * other settings. Stored files refer to settings by key alone, so a key must stay with its
 * setting, belong to no other and fit the type of its values.
 */
#include "manager/data/settingTable.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "core/product/modelType.h"
#include "manager/data/store/settingText.h"

namespace {

// After an upgrade, a phone must still find its stored settings.
TEST(SettingTable, keepsEveryStorageKey) {
    // The included file is a list of KEY(name, key) entries, which the macro turns into pairs of
    // tag and key.
    const std::pair<DATA_TAG, uint32_t> written[] = {
#define KEY(name, key) {eDATA_##name, key},
#include "tests/manager/data/storageKeys.inc"
#undef KEY
    };
    for (auto [tag, key] : written)
        EXPECT_EQ(settingRowByTlvTag(key), settingRow(tag)) << getTagName(tag);
}

TEST(SettingTable, givesEachKeyToOneSettingWhoseValuesItHolds) {
    // The bits that the mask below keeps depend on the type. An INT_DATA key, for example, must
    // look like 0x2xx2xxxx.
    const std::map<DataValueType, uint32_t> forms = {
        {UCHAR_DATA, 0},
        {USHORT_DATA, 0x00010000},
        {ULONG_DATA, 0x00020000},
        {IPV4ADDR_DATA, 0x00020000},
        {INT_DATA, 0x20020000},
        {ASCII_STR_DATA, 0x40000000},
        {IPV6ADDR_DATA, 0x40000000},
        {UNICODE_STR_DATA, 0x40010000},
        {INT_ARRAY_DATA, 0x60020000},
    };
    constexpr uint32_t CHECKSUM = 0x00020001, OLD_KEY_OF_QUEUE_MODE = 0x100100A6;
    // Seeded with the reserved keys, so that a setting that claims one of them fails like a
    // duplicate.
    std::set<uint32_t> keys{0, CHECKSUM};
    for (const SettingSpec& setting : allSettings()) {
        if (setting.tlvTag == 0 || setting.tlvTag == OLD_KEY_OF_QUEUE_MODE)
            continue;
        EXPECT_TRUE(isNonVolatile(setting.tag)) << setting.name;
        EXPECT_TRUE(keys.insert(setting.tlvTag).second) << setting.name;
        // at() throws for a type without an entry above, so a stored setting of such a type fails
        // the test too.
        EXPECT_EQ(setting.tlvTag & 0xF00F0000, forms.at(setting.type())) << setting.name;
    }
}

TEST(SettingTable, findsSettingsByTheirExactNames) {
    EXPECT_EQ(getTagByName("L2QVLAN"), eDATA_L2QVLAN);
    EXPECT_EQ(getTagByName("l2qvlan"), eDATA_NONE);
    EXPECT_EQ(getTagByName(""), eDATA_NONE);
    EXPECT_STREQ(getTagName(eDATA_IPADDV6LLSTR), "IPADDV6LLSTR");
    // Differs from a real tag in bit 28 alone, so a lookup that ignored this bit would wrongly
    // succeed.
    EXPECT_FALSE(settingRow(static_cast<DATA_TAG>(eDATA_L2QVLAN ^ 1u << 28)));
    EXPECT_FALSE(settingRow(static_cast<DATA_TAG>(0x110D0000)));
}

// Values are copied along these links without further checks.
TEST(SettingTable, linksOnlySettingsOfOneType) {
    for (const SettingSpec& setting : allSettings()) {
        // The default source of a server list may have another type, so it is left out here; its
        // mirror is still checked.
        DATA_TAG source = setting.type() == SERVER_LIST_DATA ? eDATA_NONE : setting.extras.defaultFromTag;
        for (DATA_TAG linked : {source, setting.extras.mirrorTag})
            EXPECT_TRUE(!linked || valueType(linked) == setting.type()) << setting.name;
    }
}

}  // namespace
