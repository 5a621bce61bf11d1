#include "manager/data/settingTable.h"

#include <algorithm>
#include <array>
#include <cstdio>
#include <iterator>

#include "core/product/modelType.h"
#include "platform/console/console.h"

namespace {

constexpr uint32_t A = SET_BY_APP, L = SET_BY_DHCP_LEASE, D = SET_BY_DHCP_OPTION, S = SET_BY_SETTINGS_FILE;
constexpr uint32_t NOBODY = 0, AL = A | L, AS = A | S, LD = L | D, ADS = A | D | S, ALD = A | L | D, ALS = A | L | S,
                   ALDS = A | L | D | S;
constexpr uint32_t NOT_STORED = 0;
constexpr uint32_t R0 = 0, R1 = RESET_GROUP_VALUES, R2 = RESET_GROUP_CLEAR, R12 = R1 | R2;

constexpr SettingSpec SETTINGS[] = {
#define SETTING(name, storage, group, type, key, defaultText, min, max, origins, resets, ...) \
    {eDATA_##name, #name, key, defaultText, min, max, origins, resets, {__VA_ARGS__}},
#include "manager/data/settings.inc"
#undef SETTING
};
static_assert(std::size(SETTINGS) == SETTING_COUNT);

consteval bool keysAreUnique() {
    std::array<uint32_t, SETTING_COUNT> keys;
    std::ranges::transform(SETTINGS, keys.begin(), &SettingSpec::tlvTag);
    std::ranges::sort(keys);
    return std::ranges::adjacent_find(std::ranges::upper_bound(keys, NOT_STORED), keys.end()) == keys.end();
}
static_assert(keysAreUnique(), "two settings of settings.inc have the same key");

// Counts the phrases of each setting in settingPhrases.inc. The copies in keptSettings.inc need none.
consteval std::array<int, SETTING_COUNT> countPhrases() {
    std::array<int, SETTING_COUNT> phrases{};
#define SUBJECT(title)
#define PHRASE(name, text) ++phrases[SETTING_ROW_##name];
#define VARIABLE(name, defaultText, values, text)
#include "manager/data/settingPhrases.inc"
#undef VARIABLE
#undef PHRASE
#undef SUBJECT
#define KEPT(setting, copy) ++phrases[SETTING_ROW_##copy];
#include "manager/data/keptSettings.inc"
#undef KEPT
    return phrases;
}

consteval DATA_TAG firstSettingWithWrongPhraseCount() {
    const std::array phrases = countPhrases();
    for (size_t row = 0; row < SETTING_COUNT; ++row)
        if (phrases[row] > 1 || (phrases[row] == 0 && SETTINGS[row].permissionMask & (L | D | S)))
            return SETTINGS[row].tag;
    return eDATA_NONE;
}

// A template, so that the compiler's error message names the setting.
template <DATA_TAG setting>
struct PhraseOf {
    static_assert(setting == eDATA_NONE, "settingPhrases.inc has to say what this setting does, and only once");
};
template struct PhraseOf<firstSettingWithWrongPhraseCount()>;

struct ConferenceSetting {
    DATA_TAG tag;
    const char* defaultText;
    int32_t min;
    int32_t max;
    uint32_t permissionMask;
    uint32_t resetMask;
};

constexpr ConferenceSetting CONFERENCE_SETTINGS[] = {
#define CONFERENCE_SETTING(name, defaultText, min, max, origins, resets) \
    {eDATA_##name, defaultText, min, max, origins, resets},
#include "manager/data/conferenceSettings.inc"
#undef CONFERENCE_SETTING
};

// Returns the rows sorted by one of their fields, for binary search.
template <auto Field>
const auto& rowsSortedBy() {
    static const auto rows = [] {
        std::array<const SettingSpec*, SETTING_COUNT> sorted;
        std::ranges::transform(SETTINGS, sorted.begin(), [](const SettingSpec& setting) { return &setting; });
        std::ranges::stable_sort(sorted, {}, Field);
        return sorted;
    }();
    return rows;
}

std::string_view nameOf(const SettingSpec* setting) {
    return setting->name;
}
uint32_t tlvTagOf(const SettingSpec* setting) {
    return setting->tlvTag;
}

template <auto Field, typename Key>
const SettingSpec* findBy(const Key& key) {
    const auto& rows = rowsSortedBy<Field>();
    auto found = std::ranges::lower_bound(rows, key, {}, Field);
    return found != rows.end() && Field(*found) == key ? *found : nullptr;
}

}  // namespace

std::span<const SettingSpec> allSettings() {
    return SETTINGS;
}

std::vector<SettingSpec> settingsForModel() {
    std::vector<SettingSpec> settings(std::begin(SETTINGS), std::end(SETTINGS));
    if (eModelType != MODELTYPE_NOTSET)  // not the conference model
        return settings;
    // Despite this line, nothing is excluded: some settings get other defaults, limits and permissions.
    printLine("We are going to exclude those features:");
    for (const ConferenceSetting& changed : CONFERENCE_SETTINGS) {
        SettingSpec& setting = settings[*settingRow(changed.tag)];
        setting.defaultText = changed.defaultText;
        setting.min = changed.min;
        setting.max = changed.max;
        setting.permissionMask = changed.permissionMask;
        setting.resetMask = changed.resetMask;
        setting.extras.defaultFromTag = eDATA_NONE;
        setting.extras.initHook = nullptr;
    }
    return settings;
}

std::optional<SettingRow> settingRow(DATA_TAG tag) {
    uint32_t row = (tag & 0xFFFF) - 1;  // the lower half of a tag counts the rows from 1
    if (row >= SETTING_COUNT || SETTINGS[row].tag != tag)
        return std::nullopt;
    return static_cast<SettingRow>(row);
}

std::optional<SettingRow> settingRowByTlvTag(uint32_t tlvTag) {
    const SettingSpec* setting = tlvTag ? findBy<tlvTagOf>(tlvTag) : nullptr;
    return setting ? settingRow(setting->tag) : std::nullopt;
}

DATA_TAG getTagByName(std::string_view name) {
    const SettingSpec* setting = name.empty() ? nullptr : findBy<nameOf>(name);
    return setting ? setting->tag : eDATA_NONE;
}

const char* getTagName(DATA_TAG tag) {
    auto row = settingRow(tag);
    return row ? SETTINGS[*row].name : "";
}

bool isTagAvailableForModel(DATA_TAG tag) {
    auto row = settingRow(tag);
    return eModelType != MODELTYPE_NOTSET || !row || !SETTINGS[*row].extras.notOnConferenceModel;
}

bool isSecretSetting(DATA_TAG tag) {
    auto row = settingRow(tag);
    return row && SETTINGS[*row].extras.secret;
}
