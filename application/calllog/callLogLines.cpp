#include "application/calllog/callLogLines.h"

#include "application/53xx/phone/screen/screenTexts.h"
#include "core/text/widenedText.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/iconIds.h"

namespace {

int iconFor(const CCallLogEntry& entry) {
    if (entry.bridged)
        return ICON_BRIDGED_CALL;
    if (entry.isMissed())
        return entry.takenElsewhere ? ICON_CALL_TAKEN_ELSEWHERE : ICON_MISSED_CALL;
    return entry.kind == CallKind::answered ? ICON_ANSWERED_CALL : ICON_OUTGOING_CALL;
}

std::u16string orUnavailable(const std::u16string& text) {
    return text.empty() ? textOf(TEXT_UNAVAILABLE) : text;
}

std::u16string nameOrNumber(const CCallLogEntry& entry) {
    return orUnavailable(entry.name.empty() ? entry.number : entry.name);
}

std::pair<std::u16string, std::u16string> callerOf(const CCallLogEntry& entry) {
    enum Content { NAME = 1, NUMBER = 2 };
    const int content = setting<eDATA_CLDISPCONTENT>();
    if (entry.isPrivate)
        return {textOf(TEXT_PIN_CALL), {}};
    if (content == NUMBER)
        return {orUnavailable(entry.number), {}};
    if (content == NAME || (entry.name.empty() && setting<eDATA_DBMERGESTAT>() == 1))
        return {nameOrNumber(entry), {}};
    return {orUnavailable(entry.name), entry.number};
}

std::u16string timesMissed(const CCallLogEntry& entry) {
    return entry.isMissed() && setting<eDATA_LOGMISSEDONCE>() == 1 ? widened(std::to_string(entry.missedTimes)) : u"";
}

std::u16string timeOrDay(const CCallLogEntry& entry, const CallTime& now) {
    if (!entry.time)
        return {};
    const std::optional<LogTime> today = readLogTime(now);
    return today && today->date == entry.time->date ? timeText(*entry.time, now.format)
                                                    : shortDateText(entry.time->date, now.format);
}

StatusLineRecord line(int lineMode, std::initializer_list<std::u16string> texts) {
    StatusLineRecord record;
    record.lineMode = lineMode;
    auto field = record.fields.begin();
    for (const std::u16string& text : texts)
        field++->setText(text.c_str());
    return record;
}

StatusLineRecord withIcon(StatusLineRecord record, size_t field, int icon) {
    record.fields[field].value = icon;
    return record;
}

}  // namespace

StatusLineRecord listLine(const CCallLogEntry& entry, const CallTime& now) {
    const auto [first, second] = callerOf(entry);
    return withIcon(line(LINE_LOGGED_CALL, {u"", first, second, timesMissed(entry), timeOrDay(entry, now)}), 0,
                    iconFor(entry));
}

StatusLineRecord redialLine(const CCallLogEntry& entry, const CallTime& now) {
    return withIcon(line(LINE_LOGGED_CALL, {u"", nameOrNumber(entry), u"", u"", timeOrDay(entry, now)}), 0,
                    iconFor(entry));
}

std::vector<StatusLineRecord> detailLines(const CCallLogEntry& entry, const CallTime& now, DetailPage page) {
    const bool deleting = page == DetailPage::deletion;
    const std::u16string name = entry.isPrivate ? textOf(TEXT_PIN_CALL) : orUnavailable(entry.name);
    const std::u16string when =
        entry.time ? timeText(*entry.time, now.format) + u" " + shortDateText(entry.time->date, now.format) : u"";
    std::vector lines{
        withIcon(line(deleting ? LINE_DETAIL_NAME_ICON : LINE_DETAIL_TEXT, {name}), 1,
                 deleting ? iconFor(entry) : ICON_NONE),
        line(LINE_DETAIL_NUMBER, {entry.isPrivate ? u"" : orUnavailable(entry.number), timesMissed(entry)}),
        line(LINE_DETAIL_TIME, {when, entry.duration}),
    };
    const int outgoing = deleting ? TEXT_CALLED_FROM_CAPITALS : TEXT_CALL_FROM_CAPITALS;
    if (entry.bridged)
        lines.push_back(line(
            LINE_DETAIL_BRIDGED,
            {textOf(entry.kind == CallKind::outgoing ? outgoing : TEXT_CALL_FOR_CAPITALS) + u":", entry.bridgedLabel}));
    return lines;
}
