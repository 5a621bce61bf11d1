#include "manager/backup_restore/lateFile.h"

#include <algorithm>

#include "application/calllog/logTime.h"
#include "core/log/eventLog.h"

namespace {

// Those of the file come last: they are the older ones.
void addCalls(UserData& phones, const UserData& file) {
    const std::vector<CallLogBackupRecord> known = phones.calls;
    for (CallLogBackupRecord call : file.calls) {
        if (const auto time = readLogTime(call.date, call.time, file.dateFormat))
            call.date = dateText(time->date, phones.dateFormat);
        if (std::ranges::count(known, call) == 0)
            phones.calls.push_back(std::move(call));
    }
}

void addMissing(auto& phones, const auto& files, size_t most) {
    for (const auto& entry : files) {
        if (std::ranges::count(phones, entry) != 0)
            continue;
        if (phones.size() >= most)
            return logWarning("The user has more than %zu contacts or favourites by now; some are left out", most);
        phones.push_back(entry);
    }
}

}  // namespace

UserData completedBy(const UserData& file, UserData phones, KnownUser isKnown) {
    phones.options.insert(file.options.begin(), file.options.end());
    phones.language = phones.language ? phones.language : file.language;
    phones.weatherUnits = phones.weatherUnits ? phones.weatherUnits : file.weatherUnits;
    if (phones.weatherLocation.empty())
        phones.weatherLocation = file.weatherLocation;
    if (isKnown == KnownUser::yes)
        return phones;
    addCalls(phones, file);
    addMissing(phones.contacts, file.contacts, MOST_CONTACTS);
    addMissing(phones.favourites, file.favourites, MOST_FAVORITES);
    phones.phoneLabels.insert(file.phoneLabels.begin(), file.phoneLabels.end());
    phones.moduleLabels.insert(file.moduleLabels.begin(), file.moduleLabels.end());
    return phones;
}
