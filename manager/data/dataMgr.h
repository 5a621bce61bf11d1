// Stores all settings, and also much of the state that the phone's tasks share. New code uses setting.h instead.
//
// Thread-safe. Reading a setting blocks only while another task writes the same setting. Functions that change
// something return false if they reject the change, and then change nothing. Nonvolatile settings are written to the
// settings file five seconds after the last change, or immediately by commit().
#pragma once

#include <array>
#include <cstdint>
#include <cstdio>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "manager/data/dataTag.h"
#include "manager/data/settingValue.h"
#include "platform/tasks/mutex.h"

class CDSIPAddress;
class CServerList;
struct SettingElement;
struct SettingSpec;
struct AccessTraces;

// A setting that a script or a DHCP option could not change, because it is unknown, the value is invalid, or the change
// is not permitted.
struct BadSetting {
    enum Source { DHCP_OPTION = 1, SETTINGS_FILE = 2 };  // SETTINGS_FILE: a script
    // For a script line with another error, the first 31 characters of the line.
    std::string name;
    Source source;
    bool operator==(const BadSetting&) const = default;
};

class CDataMgr {
public:
    static CDataMgr* getInstance();  // the first call, at startup, calls init()

    CDataMgr();
    ~CDataMgr();
    // Loads the phone's identity, the settings file and the defaults. Always returns true. Only tests, which create
    // stores of their own, need to call it.
    bool init();

    // --- Reading ---
    // Return false, and do not change `value`, if the setting is of another type or cannot be read. The conference
    // model does not support some settings, and always returns their defaults; `bypassExclusion` returns the stored
    // values.
    bool getValue_short(DATA_TAG tag, int16_t& value, bool bypassExclusion = false);
    bool getValue_ushort(DATA_TAG tag, uint16_t& value, bool bypassExclusion = false);
    bool getValue_int(DATA_TAG tag, int32_t& value, bool bypassExclusion = false);
    bool getValue_uint(DATA_TAG tag, uint32_t& value, bool bypassExclusion = false);
    bool getValue_long(DATA_TAG tag, int32_t& value, bool bypassExclusion = false);
    bool getValue_ulong(DATA_TAG tag, uint32_t& value, bool bypassExclusion = false);  // IPv4 addresses too
    bool getValue_char(DATA_TAG tag, char& value, bool bypassExclusion = false);
    bool getValue_uchar(DATA_TAG tag, uint8_t& value, bool bypassExclusion = false);
    // A text with the setting's maximum length is returned without its last character.
    bool getValue_ustr(DATA_TAG tag, std::u16string& value, bool bypassExclusion = false);
    // Copies the array's nine numbers, or as many as fit into `entries`.
    bool getValue_intArray(DATA_TAG tag, std::span<int32_t> entries, bool bypassExclusion = false);
    bool getValue_bytes(DATA_TAG tag, IPv6Bytes& address);  // for IPv6 addresses

    // These return a setting as text. An IPv6 address is returned as its 16 bytes, and a UCHAR_DATA setting as the
    // character with this code. They return false for arrays and server lists.
    bool getValue_str(DATA_TAG tag, std::string& text);
    bool getValueByName(std::string_view name, std::string& text);
    bool getDataValueStr(DATA_TAG tag, std::string& text, bool bypassExclusion);  // like getValue_str()
    // Returns whether the setting has this text. Only used by tests.
    bool compare(std::string_view name, std::string_view text);

    // These return the value itself. They return 0 or an empty text if the functions of the same name above would
    // return false.
    uint16_t getValue_ushort(DATA_TAG tag);
    uint32_t getValue_ulong(DATA_TAG tag);
    std::string getValue_str(DATA_TAG tag);
    std::u16string getValue_ustr(DATA_TAG tag);

    // Returns nullptr for settings of other types. The list lives as long as the store.
    CServerList* getValue_serverList(DATA_TAG tag);
    CServerList* getServerListByName(std::string_view name);

    // --- Writing ---
    bool setValue_short(DATA_TAG tag, int16_t value, SetOrigin origin);
    // If the setting is an array, setValue_ushort and setValue_int append the number. A full array rejects it, but in
    // VLANLIST, NVVLANLIST and the settings ...FEATURES it replaces the first number. NVOLDSID and NVOLDMK reject any
    // single number.
    bool setValue_ushort(DATA_TAG tag, uint16_t value, SetOrigin origin);
    // For settings of any number type except CHAR_DATA and UCHAR_DATA.
    bool setValue_int(DATA_TAG tag, int32_t value, SetOrigin origin);
    bool setValue_uint(DATA_TAG tag, uint32_t value, SetOrigin origin);
    bool setValue_long(DATA_TAG tag, int32_t value, SetOrigin origin);
    bool setValue_ulong(DATA_TAG tag, uint32_t value, SetOrigin origin);  // IPv4 addresses too
    bool setValue_char(DATA_TAG tag, char value, SetOrigin origin);
    bool setValue_uchar(DATA_TAG tag, uint8_t value, SetOrigin origin);
    bool setValue_ustr(DATA_TAG tag, std::u16string_view text, SetOrigin origin);
    // Replaces the array, except for VLANLIST, NVVLANLIST and the settings ...FEATURES: there it adds the numbers.
    bool setValue_intArray(DATA_TAG tag, const SettingArray& entries, SetOrigin origin);
    // `address` is an IPv6 address of 16 bytes, or nullptr for no address.
    bool setValue_bytes(DATA_TAG tag, const uint8_t* address, SetOrigin origin);
    // For any type except server lists and IPv6 addresses.
    // - UCHAR_DATA: sets the code of the first character, not a number.
    // - Other numbers: an empty text is treated as 0.
    // - Arrays: appends the number. Rejects an empty text, but ignores any other text that is not a number up to 65535,
    //   and returns true.
    bool setValue_str(DATA_TAG tag, std::string_view text, SetOrigin origin);
    bool setValueByName(std::string_view name, std::string_view text, SetOrigin origin);
    // For an IPv4 setting. If the phone uses IPv6, only the setting's IPv6 companion is set. Otherwise `tag` is set,
    // and an IPv6 address becomes 0.
    bool setValue_ipAddress(DATA_TAG tag, const CDSIPAddress* address, SetOrigin origin);

    bool isSetPermitted(DATA_TAG tag, SetOrigin origin) const;  // whether `origin` may change the setting
    bool isSetPermittedByName(std::string_view name, SetOrigin origin) const;
    static bool isIfPermitted(std::string_view name);  // whether an IF line of a script may test the setting
    static bool isServerListName(std::string_view name);

    // --- Defaults. These mark the setting as not set, which removes it from the settings file ---
    enum ResetKind {
        RESET_EVERYTHING = 0,  // all settings, including those with R0 in settings.inc
        RESET_VALUES = 1,      // the settings with R1 or R12 in settings.inc
        RESET_CLEAR = 2,       // those with R2 or R12, for a phone that is moved to another site or user
    };
    bool reset(int kind);                      // takes a ResetKind; returns false for other numbers
    bool reset(DATA_TAG tag);                  // returns false if the setting has R0 in settings.inc
    bool reinit(DATA_TAG tag);                 // restores the default, but leaves the setting marked as set if it was
    bool loadDefaults();                       // for the volatile settings; called during boot
    bool loadDefault(DATA_TAG tag);            // also for a setting with R0; does not write the settings file
    bool loadDefault(SettingStorage storage);  // for all settings with this storage
    bool testLoadDefault(SettingStorage storage);  // only for tests: also writes the settings file five seconds later

    // --- The settings file ---
    bool commit();      // blocks until all changes are in flash; returns false if they cannot be written
    bool writeFlash();  // writes the file; only for the configuration task

    // --- The phone's identity, from the board's EEPROM. "?bad?" if it cannot be read. "pwb" is the circuit board ---
    const std::string& macAddrString() const { return m_identity.macAddress; }
    const std::string& phoneSerialString() const { return m_identity.phoneSerial; }
    const std::string& pwbSerialString() const { return m_identity.boardSerial; }
    const std::string& phoneComcodeString() const { return m_identity.phoneComcode; }
    const std::string& pwbComcodeString() const { return m_identity.boardComcode; }
    const std::string& modelString() const { return m_identity.model; }
    const std::string& hwVersionString() const { return m_identity.hardwareVersion; }

    // --- Bits and groups of settings ---
    // Bits of GENERICOPTIONS, with which the call server restricts the user. The functions for bits 2, 6 and 7 are
    // unused.
    bool genericOptionBit1Clear();  // the user may use the speaker
    bool genericOptionBit2Clear();
    bool genericOptionBit5Set();  // each call begins with the default volume
    bool genericOptionBit6Clear();
    bool genericOptionBit7Clear();
    bool genericOptionAlwaysOn() { return true; }  // not a bit
    // Returns 1 if the speaker may only be used for listening. The other results, 0, 2 and 3, are equivalent.
    int genericOptionMode();
    // Changes the bits in `mask`, and may reset volumes to their defaults. Returns false unless ENABLEPROGRAMMING is 1,
    // and sets it to 0 on success.
    bool updateGenericOptions(uint8_t bits, uint8_t mask);
    // Bits of PROGRAMFLAGS, which the call server also sets. Bits 1 and 3 select the character set of its texts.
    // Unused.
    bool programFlagBit0();
    bool programFlagBit1();
    bool programFlagBit3();
    bool opStatBit1();              // whether OPSTAT lets the user see the network information
    bool isInVlanList(int vlan);    // whether the phone has left this VLAN, and must not use it again (VLANLIST)
    bool isInNvVlanList(int vlan);  // the same for NVVLANLIST, which survives a restart
    // Returns the low four bits of PERSONALRING; bit 3 is set if the user has chosen the ring. Only used by tests.
    int personalRingNibble();

    // The VLAN and QoS values of the phone's frames and packets, and its port ranges. getL2Values() is unused.
    enum L2Value {
        VLAN,
        TAGGING,
        L2Q_AUDIO,
        L2Q_SIGNALLING,
        DSCP_AUDIO,
        DSCP_SIGNALLING,
        LOW_RTP_PORT,
        HIGH_RTP_PORT,
        LOW_SIGNALLING_PORT,
        HIGH_SIGNALLING_PORT,
        VLAN_SEPARATION_MODE,  // has no effect
        PHY2_VLAN,             // of the computer that is connected to the phone's second port
        QUEUE_MODE,            // has no effect
        PHY2_TAGS,             // has no effect
        L2_VALUES
    };
    // Reads all values, and always returns true. VLAN and tagging are those in use if `current` is true, otherwise
    // those stored for the next start.
    bool getL2Values(std::array<uint16_t, L2_VALUES>& values, bool current);

    // The browser's stored login. Unused.
    std::string wmlUserId() { return getValue_str(eDATA_WMLUID); }
    std::string wmlPassword() { return getValue_str(eDATA_WMLPWD); }
    bool setGratArp(uint16_t value);  // sets GRATARP without any check; unused

    // --- Rejected settings, for the screen that lists them ---
    void recordBadSetting(std::string_view name, BadSetting::Source source);
    std::vector<BadSetting> badSettings() const;

    // --- Debugging ---
    void printList(FILE* out);
    void printOneElement(DATA_TAG tag, FILE* out = stdout) const;

    // --- For the hooks of settings (hooks/settingHooks.h). These call no hooks, and check no permissions or bounds ---
    // storeValue and storeAsSet return false only if the setting does not exist.
    std::unique_lock<RecursiveMutex> lockForWriting() const { return std::unique_lock(m_mutex); }
    SettingValue storedValue(DATA_TAG tag) const;
    bool storeValue(DATA_TAG tag, const SettingValue& value);  // marks the setting as set if the value changes
    bool storeAsSet(DATA_TAG tag, const SettingValue& value);  // always marks the setting as set
    bool isSet(DATA_TAG tag) const;                 // false until a value has been stored; always for server lists
    bool isStarting() const { return m_starting; }  // init() has not finished
    void setPermission(DATA_TAG tag, uint32_t permissionMask);  // bits of SetOrigin

private:
    struct Identity {
        std::string macAddress, phoneSerial, boardSerial, phoneComcode, boardComcode, model, hardwareVersion;
    };

    void readIdentity();
    void readFlash();

    SettingElement* find(DATA_TAG tag) const;  // nullptr if there is no such setting
    void initDataValue(SettingElement& element);
    void loadInitialServers(SettingElement& element);
    void resetGroup(uint32_t group);
    void armSaveTimer();

    template <typename Value>
    bool readValue(DATA_TAG tag, DataValueType requestedType, Value& value, bool bypassExclusion,
                   const AccessTraces& traces);

    bool write(DATA_TAG tag, DataValueType requestedType, const SettingValue& value, SetOrigin origin,
               const AccessTraces& traces);
    void writeCompanion(const SettingSpec& setting, uint32_t address, SetOrigin origin);
    bool append(const SettingSpec& setting, uint32_t number);
    bool setDataValueStr(const SettingSpec& setting, std::string_view text);
    bool writeNumberFromText(const SettingSpec& setting, std::string_view text);
    bool writeAddressFromText(const SettingSpec& setting, std::string_view text);

    Identity m_identity;
    std::vector<std::unique_ptr<SettingElement>> m_elements;  // in the order of settings.inc; only their values change
    std::vector<uint32_t> m_unknownKeys;                      // unknown keys in the settings file, for printList()
    mutable RecursiveMutex m_mutex;                           // held while a value is written
    RecursiveMutex m_fileMutex;  // held while the settings file is written; taken before m_mutex
    bool m_starting = true;      // see isStarting()
    bool m_dirty = false;        // there are changes that are not in the file
    bool m_wasReset = false;     // reset() was called since the file was last written
    int m_saveTimer = -1;
    std::vector<BadSetting> m_badSettings;
};

bool isRestrictedModel();  // whether a home page is set for this model's browser; unused
