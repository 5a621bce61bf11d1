#include "manager/data/store/settingsFile.h"

#include <algorithm>
#include <mutex>
#include <set>
#include <span>
#include <string>

#include "core/files/guardedFile.h"
#include "core/files/tlvBuf.h"
#include "core/files/tlvDump.h"
#include "core/log/eventLog.h"
#include "core/net/ipv6Address.h"
#include "manager/data/settingTable.h"
#include "manager/data/store/settingTraces.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr char FILE_NAME[] = "/VelorDir/customerdata/config.ini";
constexpr char BACKUP_NAME[] = "/VelorDir/customerdata/config_bkup.ini";
constexpr size_t MAX_TEXT = 255;

std::u16string wideText(CTlv record) {
    std::u16string text;
    for (size_t i = 0; i < std::min<size_t>(record.length() / 2, MAX_TEXT) && record.shortValue(i); ++i)
        text += static_cast<char16_t>(record.shortValue(i));
    return text;
}

SettingArray array(CTlv record) {
    SettingArray entries{};
    for (size_t i = 0; i < std::min<size_t>(record.length() / 4, entries.size()); ++i)
        entries[i] = static_cast<int32_t>(record.longValue(i));
    return entries;
}

// The bits of a storage key that contain the format of the value.
constexpr TLV_Tag FORMAT_MASK = 0xF00F0000;
enum RecordFormat : TLV_Tag {
    UNSIGNED_8 = 0x00000000,
    UNSIGNED_16 = 0x00010000,
    UNSIGNED_16_OF_QUEUE_MODE = 0x10010000,
    UNSIGNED_32 = 0x00020000,
    SIGNED_8 = 0x20000000,
    SIGNED_16 = 0x20010000,
    SIGNED_32 = 0x20020000,
    TEXT = 0x40000000,
    WIDE_TEXT = 0x40010000,
    ARRAY = 0x60020000,
};

std::optional<SettingValue> valueOf(CTlv record) {
    switch (record.tag() & FORMAT_MASK) {
        case UNSIGNED_8:
        case SIGNED_8:
            return uint32_t{record.byteValue()};
        case UNSIGNED_16:
        case UNSIGNED_16_OF_QUEUE_MODE:
            return uint32_t{record.shortValue()};
        case SIGNED_16:
            return static_cast<uint32_t>(record.signedShortValue());
        case UNSIGNED_32:
        case SIGNED_32:
            return record.longValue();
        case TEXT:
            return std::string(record.text().substr(0, MAX_TEXT));
        case WIDE_TEXT:
            return wideText(record);
        case ARRAY:
            return array(record);
        default:
            return std::nullopt;
    }
}

void addRecord(CTlvBuf& file, const StoredSetting& setting) {
    if (auto* text = std::get_if<std::string>(&setting.value)) {
        file.addPrimTLV(setting.tlvTag, std::string_view(*text));
        return;
    }
    if (auto* wide = std::get_if<std::u16string>(&setting.value)) {
        file.addPrimTLV(setting.tlvTag, std::u16string_view(*wide));
        return;
    }
    if (auto* address = std::get_if<IPv6Bytes>(&setting.value)) {
        file.addPrimTLV(setting.tlvTag, std::string_view(ipv6Text(*address)));
        return;
    }
    if (auto* entries = std::get_if<SettingArray>(&setting.value)) {
        // Omits only the zeros at the end: other entries may also be 0, since the saved session consists of bytes.
        std::vector<uint32_t> used(entries->begin(), entries->end());
        while (!used.empty() && used.back() == 0)
            used.pop_back();
        file.addPrimTLV(setting.tlvTag, std::span<const uint32_t>(used));
        return;
    }
    uint32_t number = std::get<uint32_t>(setting.value);
    if (setting.type == CHAR_DATA || setting.type == UCHAR_DATA)
        file.addPrimTLV(setting.tlvTag, static_cast<uint8_t>(number));
    else if (setting.type == SHORT_DATA || setting.type == USHORT_DATA)
        file.addPrimTLV(setting.tlvTag, static_cast<uint16_t>(number));
    else
        file.addPrimTLV(setting.tlvTag, number);
}

using Secrets = std::set<uint32_t>;  // the storage keys of all secret settings that are not empty

Secrets secretsAmong(const std::vector<StoredSetting>& settings) {
    const auto isEmpty = [](const auto& value) { return value == std::decay_t<decltype(value)>{}; };
    Secrets secrets;
    for (const StoredSetting& setting : settings) {
        const auto row = settingRowByTlvTag(setting.tlvTag);
        if (row && allSettings()[*row].extras.secret && !std::visit(isEmpty, setting.value))
            secrets.insert(setting.tlvTag);
    }
    return secrets;
}

struct SettingsFile {
    Mutex mutex;
    GuardedFile file{FILE_NAME, BACKUP_NAME, eTAG_SYSDATA};
    Secrets secrets;               // those in the file
    bool lastWriteFailed = false;  // only the first of several successive failures is logged
};

SettingsFile& settingsFile() {
    static NeverDestroyed<SettingsFile> only;
    return *only;
}

std::vector<StoredSetting> settingsIn(CTlvBuf& file) {
    std::vector<StoredSetting> settings;
    CTlv container = findTLV(file.root(), eTAG_SYSDATA);
    if (storeDebugLevel > 0)
        dumpTLV(container);
    for (CTlv record = nextTLVInContainer(container, container); record && record.tag() != eTAG_TLV_CHECKSUM;
         record = nextTLVInContainer(container, record)) {
        if (auto value = valueOf(record))
            settings.push_back({record.tag(), {}, std::move(*value)});
    }
    return settings;
}

}  // namespace

std::optional<std::vector<StoredSetting>> readSettingsFile() {
    SettingsFile& stored = settingsFile();
    std::lock_guard lock(stored.mutex);
    const auto contents = stored.file.read();
    const auto settings = contents ? std::optional(settingsIn(*contents)) : std::nullopt;
    stored.secrets = settings ? secretsAmong(*settings) : Secrets();
    return settings;
}

bool writeSettingsFile(const std::vector<StoredSetting>& settings, bool deleteCorruptCopies) {
    CTlvBuf contents;
    contents.reset(eTAG_SYSDATA);
    for (const StoredSetting& setting : settings)
        addRecord(contents, setting);
    Secrets secrets = secretsAmong(settings);

    SettingsFile& stored = settingsFile();
    std::lock_guard lock(stored.mutex);
    // If a secret is deleted, as at log-off, the corrupt files that were kept are also deleted, since they may contain
    // it. They are kept if a secret only changes, as keys do at every registration, so that administrators can examine
    // them.
    const bool deletesSecret = !std::ranges::includes(secrets, stored.secrets);
    const bool failed = !stored.file.write(contents, deleteCorruptCopies || deletesSecret);
    if (failed && !stored.lastWriteFailed)
        logFailure("The settings cannot be saved");
    else if (stored.lastWriteFailed && !failed)
        logNotice("The settings are saved again");
    stored.lastWriteFailed = failed;
    if (!failed)
        stored.secrets = std::move(secrets);
    return !failed;
}

void logSettingsFileErrors() {
    std::lock_guard lock(settingsFile().mutex);
    for (const std::string& error : settingsFile().file.takeErrors())
        logFailure("Settings: %s", error.c_str());
}
