#include "manager/backup_restore/merge.h"

#include <algorithm>
#include <functional>

#include "application/calllog/logTime.h"
#include "core/log/eventLog.h"

namespace {

template <typename Value>
Value merged(const Value& common, const Value& phone, const Value& server) {
    return phone == common ? server : phone;
}

ContactRecord merged(const ContactRecord& common, ContactRecord phone, const ContactRecord& server) {
    for (size_t i = 0; i < phone.numbers.size(); ++i)
        phone.numbers[i] = merged(common.numbers[i], phone.numbers[i], server.numbers[i]);
    return phone;
}

template <typename Key, typename Value>
std::map<Key, Value> merged(const std::map<Key, Value>& common, const std::map<Key, Value>& phone,
                            const std::map<Key, Value>& server) {
    const auto valueIn = [](const std::map<Key, Value>& values, const Key& key) {
        const auto found = values.find(key);
        return found == values.end() ? std::nullopt : std::optional(found->second);
    };
    std::map<Key, Value> all = phone, result;
    all.insert(server.begin(), server.end());
    for (const auto& [key, any] : all)
        if (const auto value = merged(valueIn(common, key), valueIn(phone, key), valueIn(server, key)))
            result[key] = *value;
    return result;
}

// A contact with a new number is still the same contact; calls never change.
template <typename Entry>
bool isChangeOf(const Entry& previous, const Entry& entry) {
    return previous.name == entry.name;
}

bool isChangeOf(const CallLogBackupRecord&, const CallLogBackupRecord&) {
    return false;
}

template <typename Entry>
std::vector<Entry> merged(const std::vector<Entry>& common, std::vector<Entry> phone,
                          const std::vector<Entry>& server) {
    const auto isIn = [](const std::vector<Entry>& list) {
        return [&list](const Entry& entry) { return std::ranges::count(list, entry) != 0; };
    };
    if (phone == common)
        return server;
    std::vector<Entry> changes = server;
    std::erase_if(changes, isIn(common));
    for (const Entry& previous : common) {
        if (isIn(server)(previous))
            continue;
        const auto change =
            std::ranges::find_if(changes, [&](const Entry& entry) { return isChangeOf(previous, entry); });
        auto own = std::ranges::find(phone, previous);
        if (change == changes.end()) {
            if (own != phone.end())
                phone.erase(own);
            continue;
        }
        if (own == phone.end())
            own = std::ranges::find_if(
                phone, [&](const Entry& entry) { return isChangeOf(previous, entry) && !isIn(common)(entry); });
        if (own == phone.end())
            continue;
        *own = merged(previous, *own, *change);
        changes.erase(change);
    }
    std::ranges::copy_if(changes, std::back_inserter(phone), std::not_fn(isIn(phone)));
    return phone;
}

template <typename Entry>
std::vector<Entry> cutTo(size_t most, std::vector<Entry> entries) {
    if (entries.size() > most) {
        logWarning("The user has more than %zu contacts or favourites by now; some are left out", most);
        entries.resize(most);
    }
    return entries;
}

std::vector<CallLogBackupRecord> callsOf(const UserData& data, uint16_t format) {
    std::vector<CallLogBackupRecord> calls = data.calls;
    for (CallLogBackupRecord& call : calls)
        if (const auto time = readLogTime(call.date, call.time, data.dateFormat))
            call.date = dateText(time->date, format);
    return calls;
}

std::vector<CallLogBackupRecord> newestFirst(std::vector<CallLogBackupRecord> calls, uint16_t format) {
    std::ranges::stable_sort(calls, std::ranges::greater(), [format](const CallLogBackupRecord& call) {
        return readLogTime(call.date, call.time, format);
    });
    return calls;
}

}  // namespace

UserData merged(const UserData& common, const UserData& phone, const UserData& server) {
    const uint16_t format = phone.dateFormat;
    const auto both = [&](auto part) { return merged(common.*part, phone.*part, server.*part); };
    return {.weatherLocation = both(&UserData::weatherLocation),
            .weatherUnits = both(&UserData::weatherUnits),
            .contacts = cutTo(MAX_CONTACTS, both(&UserData::contacts)),
            .favourites = cutTo(MAX_FAVORITES, both(&UserData::favourites)),
            .phoneLabels = both(&UserData::phoneLabels),
            .moduleLabels = both(&UserData::moduleLabels),
            .calls = newestFirst(merged(callsOf(common, format), phone.calls, callsOf(server, format)), format),
            .dateFormat = format,
            .options = both(&UserData::options),
            .language = both(&UserData::language)};
}

bool isSame(UserData one, UserData other) {
    other.calls = callsOf(other, one.dateFormat);
    other.dateFormat = one.dateFormat;
    for (UserData* data : {&one, &other})
        std::ranges::stable_sort(data->contacts, {}, &ContactRecord::name);
    return one == other;
}
