// Stores all settings, and also much of the state that the phone's tasks tell each other. New code reads and changes a
// setting by setting.h.
//
// Any task may call at any time. Reading a setting waits only while another task is writing the same setting. Functions
// that change something return false when the change is refused; nothing has changed then. Settings that survive a
// restart are written to the settings file five seconds after the last change, or at once by commit().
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

// A setting that a script or a DHCP option could not change: it is unknown, the value is invalid, or the phone does not
// permit the change.
struct BadSetting {
    enum Source { DHCP_OPTION = 1, SETTINGS_FILE = 2 };  // SETTINGS_FILE: a script
    // If a line of a script is wrong in another way, these are the line's first 31 characters.
    std::string name;
    Source source;
    bool operator==(const BadSetting&) const = default;
};

class CDataMgr {
public:
    static CDataMgr* getInstance();  // the phone's store; the first call, at the start of the process, reads the file

    CDataMgr();
    ~CDataMgr();
    // Reads the phone's identity, the settings file and the defaults. Always true. getInstance() calls it for the
    // phone's store; tests call it for stores of their own.
    bool init();

    // --- Reading ---
    // False: the setting is of another type or cannot be read, and `value` has not changed. The conference model has no
    // use for some settings, and always gives their defaults. With `bypassExclusion` it gives the stored values.
    bool getValue_short(DATA_TAG tag, int16_t& value, bool bypassExclusion = false);
    bool getValue_ushort(DATA_TAG tag, uint16_t& value, bool bypassExclusion = false);
    bool getValue_int(DATA_TAG tag, int32_t& value, bool bypassExclusion = false);
    bool getValue_uint(DATA_TAG tag, uint32_t& value, bool bypassExclusion = false);
    bool getValue_long(DATA_TAG tag, int32_t& value, bool bypassExclusion = false);
    bool getValue_ulong(DATA_TAG tag, uint32_t& value, bool bypassExclusion = false);  // IPv4 addresses too
    bool getValue_char(DATA_TAG tag, char& value, bool bypassExclusion = false);
    bool getValue_uchar(DATA_TAG tag, uint8_t& value, bool bypassExclusion = false);
    // A text that has the setting's full length comes without its last character.
    bool getValue_ustr(DATA_TAG tag, std::u16string& value, bool bypassExclusion = false);
    // Gives the array's nine numbers, or as many of them as `entries` has room for.
    bool getValue_intArray(DATA_TAG tag, std::span<int32_t> entries, bool bypassExclusion = false);
    bool getValue_bytes(DATA_TAG tag, IPv6Bytes& address);  // for IPv6 addresses

    // These give a setting as text. An IPv6 address is given as its 16 bytes, and a setting of UCHAR_DATA as the one
    // character with that number. False for arrays and server lists.
    bool getValue_str(DATA_TAG tag, std::string& text);
    bool getValueByName(std::string_view name, std::string& text);
    bool getDataValueStr(DATA_TAG tag, std::string& text, bool bypassExclusion);  // otherwise like getValue_str()
    // True when that is the setting's text. Only tests call it.
    bool compare(std::string_view name, std::string_view text);

    // These return the value; 0 or empty where the function of the same name above returns false.
    uint16_t getValue_ushort(DATA_TAG tag);
    uint32_t getValue_ulong(DATA_TAG tag);
    std::string getValue_str(DATA_TAG tag);
    std::u16string getValue_ustr(DATA_TAG tag);

    CServerList* getValue_serverList(DATA_TAG tag);  // null for other settings; lives as long as the store
    CServerList* getServerListByName(std::string_view name);

    // --- Writing ---
    bool setValue_short(DATA_TAG tag, int16_t value, SetOrigin origin);
    // To an array, setValue_ushort and setValue_int add the number. A full array refuses it, but in VLANLIST,
    // NVVLANLIST and the settings ...FEATURES it replaces the first number. NVOLDSID and NVOLDMK refuse any number.
    bool setValue_ushort(DATA_TAG tag, uint16_t value, SetOrigin origin);
    // For settings of any number type but CHAR_DATA and UCHAR_DATA.
    bool setValue_int(DATA_TAG tag, int32_t value, SetOrigin origin);
    bool setValue_uint(DATA_TAG tag, uint32_t value, SetOrigin origin);
    bool setValue_long(DATA_TAG tag, int32_t value, SetOrigin origin);
    bool setValue_ulong(DATA_TAG tag, uint32_t value, SetOrigin origin);  // IPv4 addresses too
    bool setValue_char(DATA_TAG tag, char value, SetOrigin origin);
    bool setValue_uchar(DATA_TAG tag, uint8_t value, SetOrigin origin);
    bool setValue_ustr(DATA_TAG tag, std::u16string_view text, SetOrigin origin);
    // Replaces the array. To VLANLIST, NVVLANLIST and the settings ...FEATURES it adds the numbers instead.
    bool setValue_intArray(DATA_TAG tag, const SettingArray& entries, SetOrigin origin);
    bool setValue_bytes(DATA_TAG tag, const uint8_t* address, SetOrigin origin);  // 16 bytes of IPv6; null: no address
    // For any type but server lists and IPv6 addresses. A setting of UCHAR_DATA takes the first character of the text,
    // not a number. For other numbers an empty text counts as 0. To an array this adds the number: it refuses an empty
    // text, but any other text that is no number up to 65535 is ignored, and the result is true.
    bool setValue_str(DATA_TAG tag, std::string_view text, SetOrigin origin);
    bool setValueByName(std::string_view name, std::string_view text, SetOrigin origin);
    // For an IPv4 setting. If the phone uses IPv6, the address goes only to the setting's companion for IPv6. Otherwise
    // it goes to `tag`, and an IPv6 address becomes 0.
    bool setValue_ipAddress(DATA_TAG tag, const CDSIPAddress* address, SetOrigin origin);

    bool isSetPermitted(DATA_TAG tag, SetOrigin origin) const;  // `origin` may change the setting
    bool isSetPermittedByName(std::string_view name, SetOrigin origin) const;
    static bool isIfPermitted(std::string_view name);  // true when a script may ask for the setting in an IF line
    static bool isServerListName(std::string_view name);

    // --- Defaults. A setting that gets its default counts as not set: the settings file leaves it out ---
    enum ResetKind {
        RESET_EVERYTHING = 0,  // all settings, also those with R0 in settings.inc
        RESET_VALUES = 1,      // the settings with R1 or R12 in settings.inc
        RESET_CLEAR = 2,       // those with R2 or R12, when the phone is given to another site or user for good
    };
    bool reset(int kind);            // a ResetKind; false: another number
    bool reset(DATA_TAG tag);        // false: the setting has R0 in settings.inc
    bool reinit(DATA_TAG tag);       // gives the setting its default, but if it was set, it still counts as set
    bool loadDefaults();             // boot calls it: for the settings that do not survive a restart
    bool loadDefault(DATA_TAG tag);  // also for a setting with R0. Does not write the settings file
    bool loadDefault(SettingStorage storage);      // for all settings of this storage
    bool testLoadDefault(SettingStorage storage);  // only for tests: also writes the settings file five seconds later

    // --- The settings file ---
    bool commit();      // returns when all changes are on the flash; false: they could not be written
    bool writeFlash();  // writes the file; only for the configuration task

    // --- Which phone this is, by the board's memory. "?bad?": it has not answered. "pwb" is the circuit board ---
    const std::string& macAddrString() const { return m_identity.macAddress; }
    const std::string& phoneSerialString() const { return m_identity.phoneSerial; }
    const std::string& pwbSerialString() const { return m_identity.boardSerial; }
    const std::string& phoneComcodeString() const { return m_identity.phoneComcode; }
    const std::string& pwbComcodeString() const { return m_identity.boardComcode; }
    const std::string& modelString() const { return m_identity.model; }
    const std::string& hwVersionString() const { return m_identity.hardwareVersion; }

    // --- Bits and groups of settings ---
    // Bits of GENERICOPTIONS, by which the call server limits what the phone's user can do. Nothing calls the functions
    // for bits 2, 6 and 7.
    bool genericOptionBit1Clear();  // the user may use the speaker
    bool genericOptionBit2Clear();
    bool genericOptionBit5Set();  // each call begins with the default volume
    bool genericOptionBit6Clear();
    bool genericOptionBit7Clear();
    bool genericOptionAlwaysOn() { return true; }  // belongs to no bit
    // 1: the speaker is only for listening. The phone makes no difference between the other results, 0, 2 and 3.
    int genericOptionMode();
    // Changes the bits that are in `mask`, and may set volumes back to their defaults. False: ENABLEPROGRAMMING is
    // not 1. Each call that succeeds sets it to 0.
    bool updateGenericOptions(uint8_t bits, uint8_t mask);
    // Bits of PROGRAMFLAGS, which the call server sets, too. Bits 1 and 3 say which characters its texts have. No code
    // calls these functions.
    bool programFlagBit0();
    bool programFlagBit1();
    bool programFlagBit3();
    bool opStatBit1();              // the user may see the network information, as OPSTAT says
    bool isInVlanList(int vlan);    // VLANLIST has this VLAN: the phone has left it, and does not enter it again
    bool isInNvVlanList(int vlan);  // the same for NVVLANLIST, which survives a restart
    // The low four bits of PERSONALRING; bit 3: the user has chosen the ring. Only tests call it.
    int personalRingNibble();

    // What the phone writes into its frames and packets, and the ports that it uses. Nothing calls getL2Values().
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
        PHY2_VLAN,             // of the computer behind the phone
        QUEUE_MODE,            // has no effect
        PHY2_TAGS,             // has no effect
        L2_VALUES
    };
    // Reads them all, and always returns true. `current`: VLAN and tagging as they are in use; otherwise as they are
    // stored for the next start.
    bool getL2Values(std::array<uint16_t, L2_VALUES>& values, bool current);

    // The browser's stored login. Nothing calls these two functions.
    std::string wmlUserId() { return getValue_str(eDATA_WMLUID); }
    std::string wmlPassword() { return getValue_str(eDATA_WMLPWD); }
    bool setGratArp(uint16_t value);  // sets GRATARP without any check; nothing calls it

    // --- Settings that were refused, for the screen that lists them ---
    void recordBadSetting(std::string_view name, BadSetting::Source source);
    std::vector<BadSetting> badSettings() const;

    // --- Looking inside ---
    void printList(FILE* out);
    void printOneElement(DATA_TAG tag, FILE* out = stdout) const;

    // --- For the hooks of settings (hooks/settingHooks.h). These call no hook, and check no permission or bounds. ---
    // storeValue and storeAsSet return false only if there is no such setting.
    std::unique_lock<RecursiveMutex> lockForWriting() const { return std::unique_lock(m_mutex); }
    SettingValue storedValue(DATA_TAG tag) const;
    bool storeValue(DATA_TAG tag, const SettingValue& value);  // if the value changes, it counts as set
    bool storeAsSet(DATA_TAG tag, const SettingValue& value);  // any value counts as set
    bool isSet(DATA_TAG tag) const;                 // false: the setting has its default. Always false for server lists
    bool isStarting() const { return m_starting; }  // init() has not ended
    void setPermission(DATA_TAG tag, uint32_t permissionMask);  // bits of SetOrigin

private:
    struct Identity {
        std::string macAddress, phoneSerial, boardSerial, phoneComcode, boardComcode, model, hardwareVersion;
    };

    void readIdentity();
    void readFlash();

    SettingElement* find(DATA_TAG tag) const;  // null when there is no such setting
    void initDataValue(SettingElement& element);
    void loadInitialServers(SettingElement& element);
    void resetGroup(uint32_t group);
    void armSaveTimer();

    template <typename Value>
    bool readValue(DATA_TAG tag, DataValueType wanted, Value& value, bool bypassExclusion, const AccessTraces& traces);

    bool write(DATA_TAG tag, DataValueType wanted, const SettingValue& value, SetOrigin origin,
               const AccessTraces& traces);
    void writeCompanion(const SettingSpec& setting, uint32_t address, SetOrigin origin);
    bool append(const SettingSpec& setting, uint32_t number);
    bool setDataValueStr(const SettingSpec& setting, std::string_view text);
    bool writeNumberFromText(const SettingSpec& setting, std::string_view text);
    bool writeAddressFromText(const SettingSpec& setting, std::string_view text);

    Identity m_identity;
    std::vector<std::unique_ptr<SettingElement>> m_elements;  // in the order of settings.inc; only their values change
    std::vector<uint32_t> m_unknownKeys;  // keys in the settings file that belong to no setting; printList() shows them
    mutable RecursiveMutex m_mutex;       // held while a value is written
    RecursiveMutex m_fileMutex;           // held while the settings file is written; taken before m_mutex
    bool m_starting = true;
    bool m_dirty = false;     // the file lacks changes
    bool m_wasReset = false;  // there was a reset since the file was last written
    int m_saveTimer = -1;
    std::vector<BadSetting> m_badSettings;
};

bool isRestrictedModel();  // true when a home page is set for this model's browser; nothing calls it
