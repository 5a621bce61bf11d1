#include <algorithm>

#include "application/calllog/callLogEntry.h"
#include "core/text/characterClass.h"
#include "core/text/widenedText.h"
#include "manager/backup_restore/format/userData.h"

namespace {

constexpr size_t MAX_NAME_LENGTH = MAX_CONTACT_NAME_LENGTH, MAX_NUMBER_LENGTH = MAX_CONTACT_NUMBER_LENGTH;
constexpr size_t OPTION_DIGITS = 2;

// The entries by number. The numbers may have gaps and be in any order.
struct Draft {
    UserData data;
    std::map<int, ContactRecord> contacts;
    std::map<int, FavoriteRecord> favourites;
    std::map<int, CallLogBackupRecord> calls;
};

using Text = const std::u16string&;

std::array<std::u16string, 3> fieldsOf(std::u16string_view value, size_t maxLength) {
    std::array<std::u16string, 3> fields;
    for (std::u16string& field : fields) {
        const size_t end = std::min(value.find(FIELD_SEPARATOR), value.size());
        field = value.substr(0, std::min(end, maxLength));
        value.remove_prefix(std::min(end + 1, value.size()));
    }
    return fields;
}

int digitOf(Text value) {
    return value.size() == 1 ? leadingDecimal(value, 1).value_or(0) : 0;
}

void readNumbers(ContactRecord& contact, Text value) {
    for (size_t i = 0; const std::u16string& digits : fieldsOf(value, MAX_NUMBER_LENGTH))
        contact.numbers[i++].digits = digits;
}

void readTypes(ContactRecord& contact, Text value) {
    for (size_t i = 0; const std::u16string& type : fieldsOf(value, value.size()))
        contact.numbers[i++].type = numberTypeOf(digitOf(type));
}

FavoriteRecord favouriteOf(Text value) {
    const auto fields = fieldsOf(value, MAX_NUMBER_LENGTH);
    return {.name = fields[2].substr(0, MAX_NAME_LENGTH), .number = fields[0], .text = fields[1]};
}

// Returns an empty text if this is not a date. The call log ignores calls without one.
std::u16string dateOf(Text value) {
    constexpr std::u16string_view PATTERN = u"99/99/99";
    const std::u16string date = value.substr(0, PATTERN.size());
    const auto fits = [](char16_t unit, char16_t wanted) {
        return wanted == u'/' ? unit == wanted : isDecDigit(unit) || unit == u' ';
    };
    return std::ranges::equal(date, PATTERN, fits) ? date : u"";
}

int missedCountOf(Text value) {
    const bool isCount = value.size() <= 2 && std::ranges::all_of(value, isDecDigit);
    return isCount ? leadingDecimal(value, 2).value_or(0) : 1;
}

struct IndexedKey {
    std::string_view key;
    int lastIndex;
    void (*apply)(Draft& draft, int index, Text value);
};

// clang-format off
constexpr IndexedKey INDEXED_KEYS[] = {
    {"ABKNAME",       250, [](Draft& d, int i, Text v) { d.contacts[i].name = v.substr(0, MAX_NAME_LENGTH); }},
    {"ABKNUMBER",     250, [](Draft& d, int i, Text v) { readNumbers(d.contacts[i], v); }},
    {"ABKTYPE",       250, [](Draft& d, int i, Text v) { readTypes(d.contacts[i], v); }},
    {"HOMEFAV",        16, [](Draft& d, int i, Text v) { d.favourites[i] = favouriteOf(v); }},
    {"PHNLABEL",       24, [](Draft& d, int i, Text v) { d.data.phoneLabels[i] = v; }},
    {"SBMLABEL",       72, [](Draft& d, int i, Text v) { d.data.moduleLabels[i] = v; }},
    {"CLNAME",        100, [](Draft& d, int i, Text v) { d.calls[i].name = v.substr(0, MAX_NAME_LENGTH); }},
    {"CLNUMBER",      100, [](Draft& d, int i, Text v) { d.calls[i].number = v.substr(0, MAX_NUMBER_LENGTH); }},
    {"CLTYPE",        100, [](Draft& d, int i, Text v) { d.calls[i].type = digitOf(v); }},
    {"CLDATE",        100, [](Draft& d, int i, Text v) { d.calls[i].date = dateOf(v); }},
    {"CLTIME",        100, [](Draft& d, int i, Text v) { d.calls[i].time = v.substr(0, 5); }},
    {"CLDURATION",    100, [](Draft& d, int i, Text v) { d.calls[i].duration = v.substr(0, 7); }},
    {"CLBRIDGEDFLAG", 100, [](Draft& d, int i, Text v) { d.calls[i].bridged = digitOf(v) != 0; }},
    {"CLMISSEDCNTR",  100, [](Draft& d, int i, Text v) { d.calls[i].missedCount = missedCountOf(v); }},
    {"CLBCALBL",      100, [](Draft& d, int i, Text v) { d.calls[i].bridgedLabel = v.substr(0, 13); }},
};
// clang-format on

std::optional<int> numberWithin(Text value, int lowest, int highest) {
    const auto number = leadingDecimal(value, OPTION_DIGITS);
    return number && *number >= lowest && *number <= highest ? number : std::nullopt;
}

std::string keyOf(const SavedOption& option) {
    std::string key = option.label;
    std::erase(key, ' ');
    std::ranges::transform(key, key.begin(), toAsciiUpper);
    return key;
}

void handleSetting(UserData& data, const KeyedLine& line) {
    constexpr size_t FORMAT_DIGITS = 3, MAX_LANGUAGE_LENGTH = 24;
    if (line.key == "WEATHERLOCATIONID")
        data.weatherLocation = line.value;
    else if (line.key == "ENGLISH")
        data.weatherUnits = numberWithin(line.value, 0, 1);
    else if (line.key == "DISPLAYLANGUAGE")
        data.language = line.value.substr(0, MAX_LANGUAGE_LENGTH);
    else if (line.key == "LOGTDFORMAT" && line.value.size() <= FORMAT_DIGITS)
        data.dateFormat = static_cast<uint16_t>(leadingDecimal(line.value, FORMAT_DIGITS).value_or(0));
    else if (line.key == "UNSEENCALLS")
        data.unseenCalls = numberWithin(line.value, 0, CCallLogEntry::MAX_MISSED_TIMES).value_or(0);
    for (const SavedOption& option : savedOptions())
        if (const auto value = numberWithin(line.value, option.lowest, option.highest);
            value && line.key == keyOf(option))
            data.options[option.setting] = *value;
}

template <typename Entry>
std::vector<Entry> inOrder(const std::map<int, Entry>& entries) {
    std::vector<Entry> list;
    for (const auto& [index, entry] : entries)
        list.push_back(entry);
    return list;
}

}  // namespace

std::optional<UserData> parseBackupFile(std::string_view file) {
    constexpr size_t MIN_FILE_LENGTH = 9;
    const auto lines = readKeyedLines(file);
    if (!lines || file.size() < MIN_FILE_LENGTH)
        return std::nullopt;
    Draft draft;
    for (const KeyedLine& line : *lines) {
        const IndexedKey* indexed = std::ranges::find(INDEXED_KEYS, line.key, &IndexedKey::key);
        if (indexed == std::end(INDEXED_KEYS))
            handleSetting(draft.data, line);
        else if (line.index >= 1 && line.index <= indexed->lastIndex)
            indexed->apply(draft, line.index, line.value);
    }
    const auto hasNoName = [](const auto& entry) { return entry.second.name.empty(); };
    std::erase_if(draft.contacts, hasNoName);
    std::erase_if(draft.favourites, hasNoName);
    draft.data.contacts = inOrder(draft.contacts);
    draft.data.favourites = inOrder(draft.favourites);
    draft.data.calls = inOrder(draft.calls);
    return std::move(draft.data);
}

std::optional<AdminMenu> parseAdminMenu(std::string_view file) {
    constexpr int LAST_TYPE = 6, LAST_ICON = 25;
    constexpr size_t MAX_LABEL_LENGTH = 16;
    const auto lines = readKeyedLines(file);
    if (!lines)
        return std::nullopt;
    AdminMenu menu;
    for (const auto& [key, index, value] : *lines) {
        if (index < 1 || index > std::ssize(menu))
            continue;
        AdminMenuItem& item = menu[index - 1];
        if (key == "AMTYPE")
            item.type = numberWithin(value, 1, LAST_TYPE).value_or(0);
        else if (key == "AMICON")
            item.icon = numberWithin(value, 1, LAST_ICON).value_or(0);
        else if (key == "AMLBL")
            item.label = value.substr(0, MAX_LABEL_LENGTH);
        else if (key == "AMDATA")
            item.data = narrowed(value);
    }
    return menu;
}
