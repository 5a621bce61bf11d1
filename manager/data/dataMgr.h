// The one store of all settings and of much that the phone's tasks tell each other about their state.
//
// Any task may call it at any time. Reading takes no lock. A refused change answers false and changes nothing. Settings
// that survive a restart are written to the settings file five seconds after the last change, or at once by commit().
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

struct BadSetting {
    enum Source { DHCP_OPTION = 1, SETTINGS_FILE = 2 };
    std::string name;
    Source source;
    bool operator==(const BadSetting&) const = default;
};

class CDataMgr {
public:
    static CDataMgr* getInstance();  // the phone's store; read in by the first call, which the process entry makes

    CDataMgr();
    ~CDataMgr();
    bool init();  // identity, settings file, defaults: once, before anything else

    // --- Reading ---
    // False when the setting is of another type; the destination then keeps what it had. The conference model answers
    // the defaults of some settings whatever they are, unless that is bypassed.
    bool getValue_short(DATA_TAG tag, int16_t& value, bool bypassExclusion = false);
    bool getValue_ushort(DATA_TAG tag, uint16_t& value, bool bypassExclusion = false);
    bool getValue_int(DATA_TAG tag, int32_t& value, bool bypassExclusion = false);
    bool getValue_uint(DATA_TAG tag, uint32_t& value, bool bypassExclusion = false);
    bool getValue_long(DATA_TAG tag, int32_t& value, bool bypassExclusion = false);
    bool getValue_ulong(DATA_TAG tag, uint32_t& value, bool bypassExclusion = false);  // IPv4 addresses too
    bool getValue_char(DATA_TAG tag, char& value, bool bypassExclusion = false);
    bool getValue_uchar(DATA_TAG tag, uint8_t& value, bool bypassExclusion = false);
    bool getValue_ustr(DATA_TAG tag, std::u16string& value, bool bypassExclusion = false);
    bool getValue_intArray(DATA_TAG tag, std::span<int32_t> entries, bool bypassExclusion = false);
    bool getValue_bytes(DATA_TAG tag, IPv6Bytes& address);

    // Any setting but arrays and server lists as text; of an IPv6 address the 16 bytes.
    bool getValue_str(DATA_TAG tag, std::string& text);
    bool getValueByName(std::string_view name, std::string& text);
    bool getDataValueStr(DATA_TAG tag, std::string& text, bool bypassExclusion);
    bool compare(std::string_view name, std::string_view text);

    // The same, with 0 or an empty text when there is no such value.
    uint16_t getValue_ushort(DATA_TAG tag);
    uint32_t getValue_ulong(DATA_TAG tag);
    std::string getValue_str(DATA_TAG tag);
    std::u16string getValue_ustr(DATA_TAG tag);

    CServerList* getValue_serverList(DATA_TAG tag);  // null for other settings; lives as long as the store
    CServerList* getServerListByName(std::string_view name);

    // --- Writing ---
    bool setValue_short(DATA_TAG tag, int16_t value, SetOrigin origin);
    bool setValue_ushort(DATA_TAG tag, uint16_t value, SetOrigin origin);  // appends to an array
    bool setValue_int(DATA_TAG tag, int32_t value, SetOrigin origin);      // any number type; appends to an array
    bool setValue_uint(DATA_TAG tag, uint32_t value, SetOrigin origin);
    bool setValue_long(DATA_TAG tag, int32_t value, SetOrigin origin);
    bool setValue_ulong(DATA_TAG tag, uint32_t value, SetOrigin origin);  // IPv4 addresses too
    bool setValue_char(DATA_TAG tag, char value, SetOrigin origin);
    bool setValue_uchar(DATA_TAG tag, uint8_t value, SetOrigin origin);
    bool setValue_ustr(DATA_TAG tag, std::u16string_view text, SetOrigin origin);
    bool setValue_intArray(DATA_TAG tag, const SettingArray& entries, SetOrigin origin);
    bool setValue_bytes(DATA_TAG tag, const uint8_t* address, SetOrigin origin);  // 16 bytes, or null for none
    bool setValue_str(DATA_TAG tag, std::string_view text, SetOrigin origin);     // any type but server lists
    bool setValueByName(std::string_view name, std::string_view text, SetOrigin origin);
    bool setValue_ipAddress(DATA_TAG tag, const CDSIPAddress* address, SetOrigin origin);

    bool isSetPermitted(DATA_TAG tag, SetOrigin origin) const;
    bool isSetPermittedByName(std::string_view name, SetOrigin origin) const;
    static bool isIfPermitted(std::string_view name);  // whether an IF line may ask for it
    static bool isServerListName(std::string_view name);

    // --- Defaults ---
    enum ResetKind { RESET_EVERYTHING = 0, RESET_VALUES = 1, RESET_CLEAR = 2 };  // clear: the phone changes hands
    bool reset(int kind);                                                        // a ResetKind
    bool reset(DATA_TAG tag);                                                    // false when nobody may
    bool reinit(DATA_TAG tag);  // its initial value, but still counted as set
    bool loadDefaults();        // of everything that does not survive a restart
    bool loadDefault(DATA_TAG tag);
    bool loadDefault(SettingStorage storage);
    bool testLoadDefault(SettingStorage storage);  // and the file follows

    // --- The settings file ---
    bool commit();      // returns once every change is on flash; false: it could not be written
    bool writeFlash();  // for the configuration task

    // --- Which phone this is ---
    const std::string& macAddrString() const { return m_identity.macAddress; }
    const std::string& phoneSerialString() const { return m_identity.phoneSerial; }
    const std::string& pwbSerialString() const { return m_identity.boardSerial; }
    const std::string& phoneComcodeString() const { return m_identity.phoneComcode; }
    const std::string& pwbComcodeString() const { return m_identity.boardComcode; }
    const std::string& modelString() const { return m_identity.model; }
    const std::string& hwVersionString() const { return m_identity.hardwareVersion; }

    // --- Values in a ready-made form ---
    bool genericOptionBit1Clear();
    bool genericOptionBit2Clear();
    bool genericOptionBit5Set();
    bool genericOptionBit6Clear();
    bool genericOptionBit7Clear();
    bool genericOptionAlwaysOn() { return true; }
    int genericOptionMode();                                // 0 to 3
    bool updateGenericOptions(uint8_t bits, uint8_t mask);  // once for each time that ENABLEPROGRAMMING is set
    bool programFlagBit0();
    bool programFlagBit1();
    bool programFlagBit3();
    bool opStatBit1();
    bool isInVlanList(int vlan);
    bool isInNvVlanList(int vlan);
    int personalRingNibble();  // bit 3: chosen by the user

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
        VLAN_SEPARATION_MODE,
        PHY2_VLAN,
        QUEUE_MODE,
        PHY2_TAGS,
        L2_VALUES
    };
    bool getL2Values(std::array<uint16_t, L2_VALUES>& values, bool current);  // current: in use, else as stored

    std::string wmlUserId() { return getValue_str(eDATA_WMLUID); }
    std::string wmlPassword() { return getValue_str(eDATA_WMLPWD); }
    bool setGratArp(uint16_t value);

    // --- Settings that were refused, for the screen that lists them ---
    void recordBadSetting(std::string_view name, BadSetting::Source source);
    std::vector<BadSetting> badSettings() const;

    // --- Looking inside ---
    void printList(FILE* out);
    void printOneElement(DATA_TAG tag, FILE* out = stdout) const;

    // --- For the hooks of settings: past every check and hook ---
    std::unique_lock<RecursiveMutex> lockForWriting() const { return std::unique_lock(m_mutex); }
    SettingValue storedValue(DATA_TAG tag) const;
    bool storeValue(DATA_TAG tag, const SettingValue& value);  // another value than before counts as set by the user
    bool storeAsSet(DATA_TAG tag, const SettingValue& value);  // the same value does, too: it goes into the file
    bool isSetByUser(DATA_TAG tag) const;
    bool isStarting() const { return m_starting; }
    void setPermission(DATA_TAG tag, uint32_t permissionMask);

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
    std::vector<std::unique_ptr<SettingElement>> m_elements;  // by row; only their values change
    std::vector<uint32_t> m_unknownKeys;  // records of the settings file that no setting has; shown, never written
    mutable RecursiveMutex m_mutex;       // for whoever writes values
    RecursiveMutex m_fileMutex;           // for whoever writes the settings file; taken before the other one
    bool m_starting = true;
    bool m_dirty = false;     // values wait to be written
    bool m_wasReset = false;  // since the file was written
    int m_saveTimer = -1;
    std::vector<BadSetting> m_badSettings;
};

bool isRestrictedModel();  // whether a home page is configured for this model's browser
