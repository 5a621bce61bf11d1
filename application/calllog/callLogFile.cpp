#include "application/calllog/callLogFile.h"

#include "core/files/tlvBuf.h"
#include "core/log/eventLog.h"
#include "core/process/directories.h"

namespace {

constexpr char FILE_NAME[] = "/VelorDir/customerdata/HISTORY.TXT";

constexpr TLV_Tag TAG_LOG = 0x80000005, TAG_CALL = 0x80000006, TAG_REDIAL = 0x80000007;
constexpr TLV_Tag TAG_UNSEEN = 0x00010005, TAG_NUMBERS = 0x40020001;

constexpr std::pair<TLV_Tag, std::u16string CCallLogEntry::*> TEXTS[] = {{0x40010006, &CCallLogEntry::name},
                                                                         {0x40010007, &CCallLogEntry::number},
                                                                         {0x40010008, &CCallLogEntry::duration},
                                                                         {0x40010009, &CCallLogEntry::bridgedLabel}};

enum Number { KIND, TIMES, BRIDGED, TAKEN_ELSEWHERE, HAS_TIME, YEAR, MONTH, DAY, HOUR, MINUTE };  // of TAG_NUMBERS

void add(CTlvBuf& file, TLV_Tag tag, const CallLogEntries& entries) {
    for (const CCallLogEntry& entry : entries) {
        if (entry.isPrivate)
            continue;
        const auto [date, hour, minute] = entry.time.value_or(LogTime());
        const std::initializer_list<int> numbers = {static_cast<int>(entry.kind),
                                                    entry.missedTimes,
                                                    entry.bridged,
                                                    entry.takenElsewhere,
                                                    entry.time.has_value(),
                                                    date.year,
                                                    date.month,
                                                    date.day,
                                                    hour,
                                                    minute};
        CTlv record = file.addEncapsTLV(tag);
        file.addPrimTLV(record, TAG_NUMBERS, std::vector<uint32_t>(numbers.begin(), numbers.end()));
        for (const auto& [field, text] : TEXTS)
            file.addPrimTLV(record, field, entry.*text);
    }
}

CCallLogEntry entryIn(CTlv record) {
    const CTlv numbers = findTLV(record, TAG_NUMBERS);
    const auto number = [&](Number which) { return static_cast<int>(numbers.longValue(which)); };
    CCallLogEntry entry{.kind = static_cast<CallKind>(number(KIND)),
                        .bridged = number(BRIDGED) != 0,
                        .takenElsewhere = number(TAKEN_ELSEWHERE) != 0,
                        .missedTimes = number(TIMES)};
    if (number(HAS_TIME) != 0)
        entry.time = {{number(YEAR), number(MONTH), number(DAY)}, number(HOUR), number(MINUTE)};
    for (const auto& [field, text] : TEXTS)
        entry.*text = findTLV(record, field).unicodeText();
    return entry;
}

CallLogEntries entriesIn(const CTlvBuf& file, TLV_Tag tag) {
    CallLogEntries entries;
    for (CTlv record = findTLV(file.root(), tag); record; record = findTLV_Next(file.root(), record, tag))
        entries.push_back(entryIn(record));
    return entries;
}

}  // namespace

LoggedCalls readCallLogFile() {
    const auto file = fileRead(phonePath(FILE_NAME));
    if (!file)
        return {};
    return {.calls = entriesIn(*file, TAG_CALL),
            .redials = entriesIn(*file, TAG_REDIAL),
            .unseen = findTLV(file->root(), TAG_UNSEEN).shortValue()};
}

// If the log is empty, deletes the file, which works even when the flash is full.
void writeCallLogFile(const LoggedCalls& logged) {
    if (logged.calls.empty() && logged.redials.empty()) {
        remove_tree(FILE_NAME);
        return;
    }
    CTlvBuf file;
    file.reset(TAG_LOG);
    file.addPrimTLV(TAG_UNSEEN, static_cast<uint16_t>(logged.unseen));
    add(file, TAG_CALL, logged.calls);
    add(file, TAG_REDIAL, logged.redials);
    if (mkdirParents(FILE_NAME) != 0 || !file.fileWrite(phonePath(FILE_NAME)))
        logFailure("The calls cannot be saved");
}
