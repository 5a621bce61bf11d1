#include "application/calllog/callLogEntry.h"

#include <algorithm>

namespace {

void cut(std::u16string& text, size_t maxLength) {
    text.resize(std::min({text.size(), text.find(u'\0'), maxLength}));
}

}  // namespace

CCallLogEntry CCallLogEntry::of(const CallLogEntryMsg& call) {
    return CCallLogEntry{.kind = call.kind,
                         .name = call.name,
                         .number = call.number,
                         .time = readLogTime(call.time),
                         .duration = call.duration != 0 ? durationText(call.duration) : call.durationText,
                         .bridged = call.bridged,
                         .bridgedLabel = call.bridgedLabel,
                         .takenElsewhere = call.flags.forwarded || call.flags.pickedUp,
                         .isPrivate = call.flags.privateNumber}
        .truncateTexts();
}

CCallLogEntry& CCallLogEntry::truncateTexts() {
    cut(name, MAX_NAME_LENGTH);
    cut(number, MAX_NUMBER_LENGTH);
    cut(duration, MAX_DURATION);
    cut(bridgedLabel, MAX_LABEL_LENGTH);
    missedTimes = std::clamp(missedTimes, 1, MAX_MISSED_TIMES);
    return *this;
}
