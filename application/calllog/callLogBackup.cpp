#include "application/calllog/callLogBackup.h"

#include "application/53xx/phone/screen/screenTexts.h"
#include "application/calllog/callLogData.h"
#include "core/messages/sendToTask.h"
#include "manager/data/setting.h"

namespace {

enum RecordType { MISSED = 1, ANSWERED, OUTGOING, TAKEN_ELSEWHERE };
constexpr CallKind KINDS[] = {CallKind::missed, CallKind::answered, CallKind::outgoing, CallKind::missed};

RecordType typeOf(const CCallLogEntry& entry) {
    if (entry.isMissed())
        return entry.takenElsewhere ? TAKEN_ELSEWHERE : MISSED;
    return entry.kind == CallKind::answered ? ANSWERED : OUTGOING;
}

CallLogBackupRecord recordOf(const CCallLogEntry& entry, uint16_t format) {
    return {.name = entry.name.empty() && entry.number.empty() ? textOf(TEXT_UNAVAILABLE) : entry.name,
            .number = entry.number,
            .type = typeOf(entry),
            .date = entry.time ? dateText(entry.time->date, format) : u"",
            .time = entry.time ? time24Text(*entry.time) : u"",
            .duration = entry.duration,
            .bridged = entry.bridged,
            .missedCount = entry.isMissed() ? entry.missedTimes : 0,
            .bridgedLabel = entry.bridgedLabel};
}

std::optional<CCallLogEntry> entryOf(const CallLogBackupRecord& record, uint16_t format) {
    const std::optional<LogTime> time = readLogTime(record.date, record.time, format);
    if (!time || record.type < MISSED || record.type > TAKEN_ELSEWHERE ||
        (record.name.empty() && record.number.empty()))
        return std::nullopt;
    return CCallLogEntry{.kind = KINDS[record.type - MISSED],
                         .name = record.name,
                         .number = record.number,
                         .time = time,
                         .duration = record.duration,
                         .bridged = record.bridged,
                         .bridgedLabel = record.bridgedLabel,
                         .takenElsewhere = record.type == TAKEN_ELSEWHERE,
                         .missedTimes = record.missedCount}
        .truncateTexts();
}

}  // namespace

std::vector<CallLogBackupRecord> CCallLogDataCall::Backup() {
    const uint16_t format = setting<eDATA_NVTDFORMAT>();
    std::vector<CallLogBackupRecord> records;
    for (const CCallLogEntry& entry : CCallLogData::instance().calls())
        if (!entry.isPrivate)
            records.push_back(recordOf(entry, format));
    return records;
}

void CCallLogDataCall::Restore(const std::vector<CallLogBackupRecord>& records, uint16_t dateFormat) {
    CallLogEntries entries;
    for (const CallLogBackupRecord& record : records)
        if (std::optional<CCallLogEntry> entry = entryOf(record, dateFormat))
            entries.push_back(std::move(*entry));
    CCallLogData::instance().replaceAll(std::move(entries));
    sendToTask(TASK_CALLLOG, CALL_LOG_CHANGED);
}
