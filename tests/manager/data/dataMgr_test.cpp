#include "manager/data/dataMgr.h"

#include "core/net/ipAddress.h"
#include "manager/data/serverList.h"
#include "manager/data/settingTable.h"
#include "tests/manager/data/storeFixture.h"

namespace {

using CDataMgrTest = StoreFixture;

constexpr SetOrigin ORIGINS[] = {SET_BY_APP, SET_BY_DHCP_LEASE, SET_BY_DHCP_OPTION, SET_BY_SETTINGS_FILE};

// Returns a text that the setting accepts and that differs from the current one.
std::string anotherValue(const SettingSpec& setting, const std::string& current) {
    switch (setting.type()) {
        case IPV4ADDR_DATA:
            return current == "10.1.2.3" ? "10.1.2.4" : "10.1.2.3";
        case UCHAR_DATA:
            return current == "A" ? "B" : "A";
        case ASCII_STR_DATA:
        case UNICODE_STR_DATA:
            return std::string(std::max(1, setting.min), current.starts_with('x') ? 'y' : 'x');
        case ULONG_DATA:
            return current == "4294967295" ? "7" : "4294967295";
        default:
            return std::to_string(current == std::to_string(setting.max) ? setting.min : setting.max);
    }
}

// Returns an empty string if every value that can be written is in range.
std::string valueOutOfRange(const SettingSpec& setting) {
    bool isText = setting.type() == ASCII_STR_DATA || setting.type() == UNICODE_STR_DATA;
    if (isText)
        return std::string(setting.max + 1, 'x');
    bool isBounded = setting.type() == USHORT_DATA || setting.type() == INT_DATA;
    return isBounded ? std::to_string(setting.max + 1) : "";
}

TEST_F(CDataMgrTest, takesFromEachOriginWhatEachSettingAllows) {
    for (const SettingSpec& setting : allSettings()) {
        bool isPlain = setting.type() != SERVER_LIST_DATA && setting.type() != INT_ARRAY_DATA &&
                       setting.type() != IPV6ADDR_DATA && !setting.extras.setHook && !setting.extras.getHook;
        if (!isPlain || !*setting.name || setting.tag == eDATA_SIG)  // has its own rule, tested below
            continue;
        SCOPED_TRACE(setting.name);
        std::string refused = valueOutOfRange(setting), text, current = store->getValue_str(setting.tag);
        EXPECT_FALSE(!refused.empty() && store->setValue_str(setting.tag, refused, SET_BY_APP));
        for (SetOrigin origin : ORIGINS) {
            std::string value = anotherValue(setting, current);
            bool permitted = setting.permissionMask & origin;
            EXPECT_EQ(store->setValueByName(setting.name, value, origin), permitted);
            EXPECT_TRUE(store->getValueByName(setting.name, text));
            EXPECT_EQ(text, permitted ? value : current);
            DATA_TAG mirror = setting.extras.mirrorTag;
            EXPECT_TRUE(!mirror || !permitted || store->getValue_str(mirror) == value);
            current = text;
        }
    }
}

// Uses the setter of the setting's type.
bool setTyped(CDataMgr& store, DATA_TAG tag, const SettingValue& value, SetOrigin origin) {
    switch (valueType(tag)) {
        case USHORT_DATA:
            return store.setValue_ushort(tag, std::get<uint32_t>(value), origin);
        case INT_DATA:
            return store.setValue_int(tag, std::get<uint32_t>(value), origin);
        case UCHAR_DATA:
            return store.setValue_uchar(tag, std::get<uint32_t>(value), origin);
        case ASCII_STR_DATA:
            return store.setValue_str(tag, std::get<std::string>(value), origin);
        case UNICODE_STR_DATA:
            return store.setValue_ustr(tag, std::get<std::u16string>(value), origin);
        case INT_ARRAY_DATA:
            return store.setValue_intArray(tag, std::get<SettingArray>(value), origin);
        case IPV6ADDR_DATA:
            return store.setValue_bytes(tag, std::get<IPv6Bytes>(value).data(), origin);
        default:
            return store.setValue_ulong(tag, std::get<uint32_t>(value), origin);
    }
}

// Calls every getter, and returns the values of those that support the setting's type.
std::vector<SettingValue> getTyped(CDataMgr& store, DATA_TAG tag) {
    std::vector<SettingValue> answers;
    if (uint16_t value; store.getValue_ushort(tag, value))
        answers.push_back(uint32_t{value});
    if (int32_t value; store.getValue_int(tag, value))
        answers.push_back(static_cast<uint32_t>(value));
    if (uint32_t value; store.getValue_ulong(tag, value))
        answers.push_back(value);
    if (uint8_t value; store.getValue_uchar(tag, value))
        answers.push_back(uint32_t{value});
    if (std::string value; valueType(tag) == ASCII_STR_DATA && store.getValue_str(tag, value))
        answers.push_back(value);
    if (std::u16string value; store.getValue_ustr(tag, value))
        answers.push_back(value);
    if (SettingArray value; store.getValue_intArray(tag, value))
        answers.push_back(value);
    if (IPv6Bytes value; store.getValue_bytes(tag, value))
        answers.push_back(value);
    return answers;
}

struct Bounds {
    std::vector<SettingValue> within, beyond;
};

Bounds boundsOf(const SettingSpec& setting) {
    const uint32_t min = setting.min, max = setting.max;
    Bounds bounds;
    switch (setting.type()) {
        case USHORT_DATA:
        case INT_DATA:
            bounds.within = {min, max};
            if (min > 0)
                bounds.beyond.push_back(min - 1);
            if (max != UINT16_MAX)
                bounds.beyond.push_back(max + 1);
            return bounds;
        case ASCII_STR_DATA:
            bounds = {{std::string(min, 'a'), std::string(max, 'b')}, {std::string(max + 1, 'c')}};
            if (min > 0)
                bounds.beyond.push_back(std::string(min - 1, 'd'));
            return bounds;
        case UNICODE_STR_DATA:  // reading returns at most one unit less than can be written
            return {{std::u16string(), std::u16string(max - 1, u'\u0416')}, {std::u16string(max + 1, u'c')}};
        case INT_ARRAY_DATA:
            return {{SettingArray{}, SettingArray{7, 8, 9}}};
        case IPV6ADDR_DATA:
            return {{IPv6Bytes{}, IPv6Bytes{0x20, 1, 0x0D, 0xB8, 5}}};
        case UCHAR_DATA:
            return {{0u, 255u}};
        default:
            return {{0u, 0xFFFFFFFFu}};
    }
}

TEST_F(CDataMgrTest, takesByTagWhatLiesWithinTheBoundsOfEachSetting) {
    for (const SettingSpec& setting : allSettings()) {
        SCOPED_TRACE(setting.name);
        const DATA_TAG tag = setting.tag, mirror = setting.extras.mirrorTag;
        for (SetOrigin origin : ORIGINS)
            EXPECT_EQ(store->isSetPermitted(tag, origin), (setting.permissionMask & origin) != 0);
        if (setting.type() == SERVER_LIST_DATA) {
            EXPECT_TRUE(getTyped(*store, tag).empty());
            EXPECT_NE(store->getValue_serverList(tag), nullptr);
            EXPECT_EQ(store->getServerListByName(setting.name), store->getValue_serverList(tag));
            continue;
        }
        const Bounds bounds = boundsOf(setting);
        std::vector<SettingValue> current = getTyped(*store, tag);
        ASSERT_EQ(current.size(), 1u);
        for (SetOrigin origin : ORIGINS) {
            const bool permitted = setting.permissionMask & origin;
            if (permitted && setting.extras.setHook)  // the hooks have their own tests
                continue;
            for (const SettingValue& value : bounds.within) {
                EXPECT_EQ(setTyped(*store, tag, value, origin), permitted);
                current = permitted ? std::vector{value} : current;
                EXPECT_TRUE(getTyped(*store, tag) == current);
                EXPECT_TRUE(!permitted || !mirror || getTyped(*store, mirror) == current);
            }
            for (const SettingValue& value : bounds.beyond)
                EXPECT_FALSE(setTyped(*store, tag, value, origin));
            EXPECT_TRUE(getTyped(*store, tag) == current);
        }
    }
}

TEST_F(CDataMgrTest, startsEachCopyOfAStoredSettingWithWhatWasStored) {
    std::vector<std::pair<DATA_TAG, std::string>> copies;
    for (const SettingSpec& copy : allSettings()) {
        if (!copy.extras.defaultFromTag || isNonVolatile(copy.tag))
            continue;
        const SettingSpec& source = allSettings()[*settingRow(copy.extras.defaultFromTag)];
        if (!source.tlvTag)  // exists in memory only
            continue;
        const std::string value = source.extras.setHook ? "1234" : anotherValue(source, source.defaultText);
        ASSERT_TRUE(store->setValue_str(source.tag, value, SET_BY_APP)) << source.name;
        copies.emplace_back(copy.tag, value);
    }
    ASSERT_TRUE(store->commit());
    start();
    for (const auto& [tag, value] : copies) {
        if (CServerList* servers = store->getValue_serverList(tag))
            EXPECT_EQ(servers->getDisplayText(), value) << getTagName(tag);
        else if (valueType(tag) == INT_ARRAY_DATA)
            EXPECT_TRUE(store->storedValue(tag) == SettingValue(SettingArray{std::stoi(value)})) << getTagName(tag);
        else
            EXPECT_EQ(store->getValue_str(tag), value) << getTagName(tag);
    }
    EXPECT_GT(copies.size(), 50u);
}

TEST_F(CDataMgrTest, tellsWhichPhoneThisIs) {
    std::string mac = store->getValue_str(eDATA_MACADDR);
    EXPECT_EQ(mac, store->macAddrString());
    EXPECT_EQ(std::erase(mac, ':'), 5u);
    EXPECT_EQ(store->getValue_str(eDATA_DOT1XID), mac);
    EXPECT_TRUE(store->compare("MODEL4", "5341"));
    EXPECT_TRUE(CDataMgr::isIfPermitted("MODEL4"));
    EXPECT_FALSE(CDataMgr::isIfPermitted("PHONESN"));
}

TEST_F(CDataMgrTest, readsAndWritesOnlyTheRightType) {
    uint16_t number = 77;
    EXPECT_FALSE(store->getValue_ushort(eDATA_NVOLDSIDLEN, number));
    EXPECT_EQ(number, 77);
    EXPECT_FALSE(store->setValue_ushort(eDATA_NVOLDSIDLEN, 3, SET_BY_APP));
    EXPECT_TRUE(store->setValue_int(eDATA_DSCPAUD, 20, SET_BY_APP));
    EXPECT_EQ(store->getValue_ushort(eDATA_DSCPAUD), 20);
    EXPECT_FALSE(store->setValue_int(eDATA_DSCPAUD, 65536 + 20, SET_BY_APP)) << "more than the setting can hold";
    EXPECT_FALSE(store->setValue_int(eDATA_NVIPADDV6, 1, SET_BY_APP));
    EXPECT_FALSE(store->setValue_ushort(eDATA_NONE, 1, SET_BY_APP));
    EXPECT_FALSE(store->setValue_str(eDATA_HTTPSRVR, "10.0.0.1", SET_BY_APP));
}

struct TextCase {
    DATA_TAG tag;
    const char* text;
    bool accepted;
    const char* result;
};

TEST_F(CDataMgrTest, understandsTexts) {
    const TextCase cases[] = {
        {eDATA_DSCPAUD, "12a", false, "46"},
        {eDATA_DSCPAUD, "-1", false, "46"},
        {eDATA_DSCPAUD, "4294967297", false, "46"},
        {eDATA_CALLSRVRINUSE, "10.0.0.300", false, "0.0.0.0"},
        {eDATA_NVGIPADD, "::ffff:10.0.0.5", true, "10.0.0.5"},
        {eDATA_NVGIPADD, "gateway", false, "10.0.0.5"},
        {eDATA_NVGIPADD, "2001:db8::1", false, "10.0.0.5"},
        {eDATA_NVGIPADD, "", true, "0.0.0.0"},
        {eDATA_GENERICOPTIONS, "A", true, "A"},
        {eDATA_OPSTAT, "1", true, "7"},
        {eDATA_OPSTAT, "101", true, "5"},
        {eDATA_OPSTAT, "10", true, "2"},
        {eDATA_OPSTAT, "2", true, "2"},
        {eDATA_OPSTAT, "3", false, "2"},
        {eDATA_OPSTAT, "12", false, "2"},
        {eDATA_NVPROCPSWD, "123", false, "86049"},
        {eDATA_NVPROCPSWD, "12x4", false, "86049"},
        {eDATA_PROCPSWD, "123", true, "123"},
        {eDATA_NVPROCPSWD, "5678", true, "5678"},
        {eDATA_PUSHCAP, "123", true, "0120"},
        {eDATA_PUSHCAP, "2a1", true, "0201"},
        {eDATA_NVIPSECSUBNET, "10.0.0.0/8,192.168.1.0/24", true, "10.0.0.0/8,192.168.1.0/24"},
        {eDATA_NVIPSECSUBNET, "10.0.0.0/255.0.255.0", false, "10.0.0.0/8,192.168.1.0/24"},
        {eDATA_NVIPSECSUBNET, "10.0.0.0", false, "10.0.0.0/8,192.168.1.0/24"},
        {eDATA_NVIPSECSUBNET, "10.0.0.0/33", false, "10.0.0.0/8,192.168.1.0/24"},
        {eDATA_NVIPSECSUBNET, "1.0.0.0/8,2.0.0.0/8,3.0.0.0/8,4.0.0.0/8,5.0.0.0/8,6.0.0.0/8", false,
         "10.0.0.0/8,192.168.1.0/24"},
        {eDATA_NVIPSECSUBNET, "10.0.0.0/255.0.0.0,0.0.0.0/0", true, "10.0.0.0/255.0.0.0,0.0.0.0/0"},
        {eDATA_PERSONALRING, "5", true, "5"},
        {eDATA_PERSONALRING, "8", false, "5"},
        {eDATA_NVIKEDHGRP, "3", false, "2"},
        {eDATA_NVIKEDHGRP, "14", true, "14"},
        {eDATA_NVPFSDHGRP, "0", true, "0"},
        {eDATA_NVVPNENCAPS, "3", false, "0"},
        {eDATA_NVVPNCFGPROF, "7", false, "0"},
        {eDATA_NVIKEIDTYPE, "4", false, "3"},
        {eDATA_VPNCODE, "123456789", true, "1234567"},
        {eDATA_L2QVLAN, "4095", false, "0"},
    };
    for (const TextCase& test : cases) {
        EXPECT_EQ(store->setValue_str(test.tag, test.text, SET_BY_APP), test.accepted)
            << getTagName(test.tag) << " " << test.text;
        EXPECT_EQ(store->getValue_str(test.tag), test.result) << getTagName(test.tag) << " " << test.text;
    }
    EXPECT_EQ(store->personalRingNibble(), 13);
    EXPECT_TRUE(store->setValue_str(eDATA_BRURI, std::string(255, 'x'), SET_BY_APP));
    EXPECT_TRUE(store->compare("BRURI", std::string(255, 'x')));
}

TEST_F(CDataMgrTest, keepsTheIPv6AddressOfAServerInStep) {
    IPv6Bytes address;
    stackConfiguredTo = IP_MODE_DUAL;
    EXPECT_TRUE(store->setValue_str(eDATA_CURRHTTPSRVR, "10.0.0.7", SET_BY_APP));
    EXPECT_TRUE(store->getValue_bytes(eDATA_CURRHTTPSRVR6, address));
    EXPECT_EQ(ipv6Text(address), "::ffff:10.0.0.7");
    EXPECT_TRUE(store->setValue_str(eDATA_CURRHTTPSRVR, "2001:db8::1", SET_BY_APP));
    EXPECT_TRUE(store->getValue_bytes(eDATA_CURRHTTPSRVR6, address));
    EXPECT_EQ(ipv6Text(address), "2001:db8::1");
    EXPECT_EQ(store->getValue_ulong(eDATA_CURRHTTPSRVR), 0u);
    EXPECT_FALSE(store->setValue_str(eDATA_CURRHTTPSRVR, "2001:db8::g", SET_BY_APP));
    EXPECT_TRUE(store->getValue_bytes(eDATA_CURRHTTPSRVR6, address));
    EXPECT_EQ(ipv6Text(address), "2001:db8::1") << "a typing error takes nothing away";
    EXPECT_TRUE(store->setValue_ulong(eDATA_CALLSRVRINUSE, 0x0A000008, SET_BY_APP));
    EXPECT_EQ(store->getValue_str(eDATA_CALLSRVRIPV6INUSESTR), "::ffff:10.0.0.8");

    stackConfiguredTo = IP_MODE_IPV6;
    CDSIPAddress server;
    server.setIPAddress("2001:db8::2");
    EXPECT_TRUE(store->setValue_ipAddress(eDATA_CALLSRVRINUSE, &server, SET_BY_APP));
    EXPECT_TRUE(store->setValue_bytes(eDATA_CURRHTTPSRVR, server.getIP6Address().data(), SET_BY_APP));
    EXPECT_TRUE(store->getValue_bytes(eDATA_CURRHTTPSRVR6, address));
    EXPECT_EQ(ipv6Text(address), "2001:db8::2");
    EXPECT_EQ(store->getValue_str(eDATA_CALLSRVRIPV6INUSESTR), "2001:db8::2");
    EXPECT_EQ(store->getValue_ulong(eDATA_CALLSRVRINUSE), 0x0A000008u);

    stackConfiguredTo = IP_MODE_IPV4;
    EXPECT_FALSE(store->setValue_bytes(eDATA_NVGIPADD, address.data(), SET_BY_APP));
    EXPECT_TRUE(store->setValue_bytes(eDATA_NVGIPADD, ipv4_to_mapped_ipv6(0x0A000009).data(), SET_BY_APP));
    EXPECT_EQ(store->getValue_str(eDATA_NVGIPADD), "10.0.0.9");
}

TEST_F(CDataMgrTest, letsTheSignallingProtocolAloneOnceTheUserHasChosenIt) {
    EXPECT_FALSE(store->setValueByName("SIG", "0", SET_BY_SETTINGS_FILE));
    EXPECT_TRUE(store->setValueByName("SIG", "1", SET_BY_SETTINGS_FILE));
    store->setValue_ushort(eDATA_NVSIGPROC, 1, SET_BY_APP);
    EXPECT_FALSE(store->setValueByName("SIG", "2", SET_BY_DHCP_OPTION));
    EXPECT_TRUE(store->setValueByName("SIG", "2", SET_BY_APP));
}

SettingArray entriesOf(CDataMgr& store, DATA_TAG tag) {
    SettingArray entries{};
    store.getValue_intArray(tag, entries);
    return entries;
}

TEST_F(CDataMgrTest, addsToLists) {
    EXPECT_TRUE(store->setValue_str(eDATA_IDLEFEATURES, "1100", SET_BY_SETTINGS_FILE));
    for (const char* unknown : {"1100", "70000", "hold"})
        EXPECT_TRUE(store->setValue_str(eDATA_DIALFEATURES, unknown, SET_BY_SETTINGS_FILE));
    EXPECT_EQ(entriesOf(*store, eDATA_DIALFEATURES), SettingArray{}) << "an unknown feature is passed over";
    for (uint16_t feature = 11; feature <= 19; ++feature)
        EXPECT_TRUE(store->setValue_ushort(eDATA_IDLEFEATURES, feature, SET_BY_APP));
    EXPECT_EQ(entriesOf(*store, eDATA_IDLEFEATURES), (SettingArray{19, 11, 12, 13, 14, 15, 16, 17, 18}));

    EXPECT_FALSE(store->setValue_ushort(eDATA_NVVLANLIST, 4095, SET_BY_APP));
    EXPECT_TRUE(store->setValue_ushort(eDATA_NVVLANLIST, 42, SET_BY_APP));
    EXPECT_TRUE(store->setValue_ushort(eDATA_NVVLANLIST, 42, SET_BY_APP));
    EXPECT_TRUE(store->setValue_intArray(eDATA_VLANLIST, {7, 8, 9}, SET_BY_APP));
    EXPECT_EQ(entriesOf(*store, eDATA_NVVLANLIST), (SettingArray{42}));
    EXPECT_EQ(entriesOf(*store, eDATA_VLANLIST), (SettingArray{7, 8, 9}));
    EXPECT_TRUE(store->isInVlanList(9));
    EXPECT_FALSE(store->isInVlanList(0));

    for (uint16_t feature = 1; feature <= 5; ++feature)
        EXPECT_TRUE(store->setValue_ushort(eDATA_NVDIALFEATURESSET, feature, SET_BY_APP));
    EXPECT_FALSE(store->setValue_ushort(eDATA_NVDIALFEATURESSET, 6, SET_BY_APP)) << "it has five entries";
}

TEST_F(CDataMgrTest, bringsVpnSettingsInLineWithTheGateway) {
    EXPECT_TRUE(store->setValue_ushort(eDATA_NVVPNCFGPROF, 9, SET_BY_APP));
    EXPECT_EQ(store->getValue_ushort(eDATA_NVVPNSVENDOR), 1);
    EXPECT_EQ(store->getValue_ushort(eDATA_NVVPNAUTHTYPE), 5);
    EXPECT_EQ(store->getValue_ushort(eDATA_NVIKEIDTYPE), 9);
    EXPECT_TRUE(store->setValue_ushort(eDATA_NVVPNSVENDOR, 2, SET_BY_APP));
    EXPECT_EQ(store->getValue_ushort(eDATA_NVVPNCFGPROF), 0);
    EXPECT_EQ(store->getValue_ushort(eDATA_NVIKEIDTYPE), 11);
}

TEST_F(CDataMgrTest, letsTheAdministratorFixTheAudioPath) {
    EXPECT_TRUE(store->setValue_ushort(eDATA_SYSAUDIOPATH, 2, SET_BY_SETTINGS_FILE));
    EXPECT_EQ(store->getValue_ushort(eDATA_OPTAUDIOPATH), 2);
    EXPECT_FALSE(store->setValue_ushort(eDATA_OPTAUDIOPATH, 1, SET_BY_APP));
    EXPECT_TRUE(store->setValue_ushort(eDATA_SYSAUDIOPATH, 0, SET_BY_SETTINGS_FILE));
    EXPECT_TRUE(store->setValue_ushort(eDATA_OPTAUDIOPATH, 1, SET_BY_APP));
}

TEST_F(CDataMgrTest, followsTheScreenColumnsUntilTheUserSetsAWidth) {
    EXPECT_TRUE(store->setValue_ushort(eDATA_PHNSCRCOLUMNS, 1, SET_BY_SETTINGS_FILE));
    EXPECT_FALSE(store->setValue_ushort(eDATA_PHNSCRWIDTH, 1, SET_BY_APP));
    EXPECT_TRUE(store->setValue_ushort(eDATA_PHNSCRWIDTH, 0, SET_BY_APP));
    EXPECT_EQ(store->getValue_ushort(eDATA_PHNSCRWIDTH), 0);
}

TEST_F(CDataMgrTest, resetsWhatEachResetMayReset) {
    store->setValue_ushort(eDATA_DSCPAUD, 1, SET_BY_APP);    // reset by both kinds
    store->setValue_ushort(eDATA_OPTCLICKS, 0, SET_BY_APP);  // an option: reset only for another user
    store->setValue_ushort(eDATA_AUDASYS, 1, SET_BY_APP);    // starts as a copy of a stored setting
    EXPECT_FALSE(store->reset(5));
    EXPECT_FALSE(store->reset(eDATA_MODEL));
    EXPECT_TRUE(store->reset(1));
    EXPECT_EQ(store->getValue_ushort(eDATA_DSCPAUD), 46);
    EXPECT_EQ(store->getValue_ushort(eDATA_AUDASYS), 3);
    EXPECT_EQ(store->getValue_ushort(eDATA_OPTCLICKS), 0);
    EXPECT_TRUE(store->reset(2));
    EXPECT_EQ(store->getValue_ushort(eDATA_OPTCLICKS), 1);
}

TEST_F(CDataMgrTest, fillsServerListsFromStoredServers) {
    store->setValue_str(eDATA_NVHTTPSRVR, "10.0.0.1,files.example", SET_BY_APP);
    store->setValue_str(eDATA_NVEXTGIPADD, "10.0.0.2", SET_BY_APP);
    CServerList* servers = store->getServerListByName("HTTPSRVR");
    store->loadDefaults();
    EXPECT_EQ(store->getValue_serverList(eDATA_HTTPSRVR), servers) << "tasks keep the pointer";
    EXPECT_EQ(servers->getDisplayText(), "10.0.0.1,files.example");
    EXPECT_EQ(store->getValue_serverList(eDATA_EXTGIPADD)->getNth(1)->ip, 0x0A000002u);
    EXPECT_EQ(store->getValue_serverList(eDATA_DSCPAUD), nullptr);
}

TEST_F(CDataMgrTest, hasNoDisplayOptionsOnTheConferenceModel) {
    eModelType = MODELTYPE_NOTSET;
    start();
    EXPECT_FALSE(store->setValue_ushort(eDATA_PUSHPORT, 100, SET_BY_APP));
    EXPECT_TRUE(store->setValue_ushort(eDATA_NVDSPLOG, 1, SET_BY_APP));
    EXPECT_EQ(store->getValue_ushort(eDATA_SIG), 1);
    EXPECT_TRUE(store->setValue_ushort(eDATA_OPTCLICKS, 0, SET_BY_APP));
    EXPECT_TRUE(store->setValue_ushort(eDATA_PHNREDIAL, 0, SET_BY_APP));
    uint16_t redial = 7;
    EXPECT_TRUE(store->getValue_ushort(eDATA_PHNREDIAL, redial));
    EXPECT_EQ(redial, 1) << "its default, whatever is stored";
    EXPECT_TRUE(store->getValue_ushort(eDATA_PHNREDIAL, redial, true));
    EXPECT_EQ(redial, 0);
}

TEST_F(CDataMgrTest, programsOptionsOnceForEachRequest) {
    EXPECT_FALSE(store->updateGenericOptions(0x20, 0xF0));
    store->setValue_ushort(eDATA_ENABLEPROGRAMMING, 1, SET_BY_APP);
    EXPECT_TRUE(store->updateGenericOptions(0x2F, 0xF0));
    EXPECT_TRUE(store->genericOptionBit5Set());
    EXPECT_EQ(store->genericOptionMode(), 2) << "the lower bits stay";
    EXPECT_FALSE(store->updateGenericOptions(0, 0xFF));
}

TEST_F(CDataMgrTest, remembersThirtyRefusedSettings) {
    store->recordBadSetting("DSCPAUD", BadSetting::SETTINGS_FILE);
    store->recordBadSetting("DSCPAUD", BadSetting::SETTINGS_FILE);
    store->recordBadSetting("DSCPAUD", BadSetting::DHCP_OPTION);
    EXPECT_EQ(store->badSettings().size(), 2u);
    for (int i = 0; i < 40; ++i)
        store->recordBadSetting(std::to_string(i), BadSetting::SETTINGS_FILE);
    EXPECT_EQ(store->badSettings().size(), 30u);
}

TEST_F(CDataMgrTest, showsEverySettingButNoSecret) {
    for (const SettingSpec& setting : allSettings()) {
        if (setting.extras.secret && setting.type() == ASCII_STR_DATA)
            store->storeValue(setting.tag, std::string("4711secret"));
    }
    store->storeValue(eDATA_NVOLDMK, SettingArray{4711, 4711});
    store->storeValue(eDATA_BRURI, std::string("http://user:4711@backup/"));
    for (const char* server : {"user:4711@first", "http://user:4711@second/"})
        store->getValue_serverList(eDATA_SUBSCRIBELIST)->setFromString(server);
    char* text = nullptr;
    size_t length = 0;
    FILE* out = open_memstream(&text, &length);
    store->printList(out);
    fclose(out);
    std::string dump(text, length);
    free(text);
    EXPECT_EQ(dump.find("4711"), dump.npos);
    EXPECT_NE(dump.find("@second/"), dump.npos);
    EXPECT_NE(dump.find("DSCPAUD"), dump.npos);
    EXPECT_NE(dump.find("(ushort) ~46~"), dump.npos);
    EXPECT_NE(dump.find("in the mDataList is " + std::to_string(SETTING_COUNT)), dump.npos);
}

}  // namespace
