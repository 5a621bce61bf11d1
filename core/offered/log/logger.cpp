#include "core/offered/log/logger.h"

#include <algorithm>
#include <cstdio>

#include "core/offered/text/stringTokenizer.h"
#include "core/offered/text/wideFormat.h"
#include "platform/lifetime/neverDestroyed.h"

namespace Utils {

namespace {

constexpr size_t MAX_TEXT = 20000;

constexpr const char* severityNames[] = {"EMG", "ALT", "CRT", "ERR", "WRN", "NOT", "DBG", "DBH"};
static_assert(std::size(severityNames) == CLogger::DBH + 1);

constexpr const wchar_t* categoryNames[] = {
    L"",
    L"8021X",
    L"ADAPMGR",
    L"ALSIP",
    L"AST",
    L"AUDIO",
    L"CALENDAR",
    L"CCSPROFILE",
    L"CERTMGMT",
    L"CONFIG",
    L"CONTACT",
    L"CORE",
    L"DATETIME",
    L"DAVDATA",
    L"DEVICE",
    L"DHCP",
    L"DIAL",
    L"EEPROMDATA",
    L"ENCRYPT",
    L"EXTAPP",
    L"FAVORITE",
    L"HISTORY",
    L"HTTP",
    L"LLDP",
    L"LOCALDATA",
    L"MEDIA",
    L"MSGMGR",
    L"MWI",
    L"NETADAP",
    L"NETMGR",
    L"PERSONALIZE LABELS",
    L"PPMDATA",
    L"PRESENCE",
    L"QOS",
    L"SCRIPTDATA",
    L"SECURITY",
    L"SESSION",
    L"SIGADAP",
    L"SIGNAL",
    L"SIPEVENTS",
    L"SNMP",
    L"SUBSCRIBE",
    L"UI",
    L"UPGRADE",
    L"USER",
    L"VMM",
};
static_assert(std::size(categoryNames) == CLogger::MAX_CATEGORY + 1);

// Returns the first category whose name begins with the given text, or NOCATEGORY if there is none.
int categoryFromText(const CStringW& start) {
    for (int category = 1; category <= CLogger::MAX_CATEGORY && !start.IsEmpty(); ++category)
        if (CStringW(categoryNames[category]).StartsWith(start.c_str()))
            return category;
    return CLogger::NOCATEGORY;
}

}  // namespace

CLogger& CLogger::GetInstance() {
    static NeverDestroyed<CLogger> logger;
    return *logger;
}

const wchar_t* CLogger::GetCategoryName(int category) {
    return category >= 0 && category <= MAX_CATEGORY ? categoryNames[category] : L"";
}

const char* CLogger::GetSeverityName(int severity) {
    return severity >= EMG && severity <= DBH ? severityNames[severity] : "";
}

void CLogger::AddSink(ILogSink* sink, bool usesPrimary) {
    const auto existing =
        std::find_if(m_sinks.begin(), m_sinks.end(), [&](const Sink& each) { return each.sink == sink; });
    if (existing == m_sinks.end())
        m_sinks.push_back({sink, usesPrimary});
    else
        existing->usesPrimary = usesPrimary;
    m_hasSecondarySink |= !usesPrimary;
}

void CLogger::RemoveSink(ILogSink* sink) {
    std::erase_if(m_sinks, [&](const Sink& each) { return each.sink == sink; });
}

int CLogger::PollSinks() {
    int result = 1;
    for (const Sink& each : m_sinks)
        result &= each.sink->poll();
    return result;
}

int CLogger::RemoveAllSinks() {
    DisableAllCategories();
    int result = 1;
    for (const Sink& each : m_sinks)
        result &= each.sink->detach();
    m_sinks.clear();
    return result;
}

void CLogger::EnableCategory(int category) {
    if (category >= 0 && category <= MAX_CATEGORY && m_categories.Find(category) < 0)
        m_categories.Add(category);
}

void CLogger::EnableAllCategories() {
    for (int category = 0; category <= MAX_CATEGORY; ++category)
        EnableCategory(category);
}

void CLogger::SetCategories(const CIntArray& categories) {
    const CIntArray wanted = categories;  // a copy, since `categories` may be the logger's own list
    DisableAllCategories();
    for (int category : wanted)
        EnableCategory(category);
}

void CLogger::SetCategoriesFromText(CStringW text) {
    DisableAllCategories();
    for (const wchar_t* separator : {L" ", L"\t", L";", L":", L"|", L"_", L"."})
        text.Replace(separator, L",");
    const CStringTokenizer tokens(text.MakeUpper(), L",");
    for (const CStringW& token : tokens.GetList()) {
        if (token == L"ALL")
            return EnableAllCategories();
        EnableCategory(categoryFromText(token));
    }
}

int CLogger::GetCategoryNames(CStringW& names) const {
    names.Empty();
    for (int category : m_categories) {
        if (!names.IsEmpty())
            names += L",";
        names += category == NOCATEGORY ? L"NOCATEGORY" : categoryNames[category];
    }
    return m_categories.GetCount();
}

bool CLogger::isWanted(int severity) const {
    return severity <= m_primaryThreshold || (m_hasSecondarySink && severity <= m_secondaryThreshold);
}

void CLogger::ErrorA(int category, const char* format, ...) {
    va_list values;
    va_start(values, format);
    if (isWanted(ERR))
        formatA({category, ERR}, format, values);
    va_end(values);
}

void CLogger::DebugA(int category, const char* format, ...) {
    va_list values;
    va_start(values, format);
    if (isWanted(DBG))
        formatA({category, DBG}, format, values);
    va_end(values);
}

void CLogger::DebugHighA(int category, const char* format, ...) {
    va_list values;
    va_start(values, format);
    if (isWanted(DBH))
        formatA({category, DBH}, format, values);
    va_end(values);
}

void CLogger::LogA(const Report& report, const char* format, ...) {
    va_list values;
    va_start(values, format);
    formatA(report, format, values);
    va_end(values);
}

void CLogger::formatA(const Report& report, const char* format, va_list values) {
    std::string text(MAX_TEXT, '\0');
    std::vsnprintf(text.data(), text.size(), format, values);
    dispatch(report, CStringW(text.c_str()));
}

void CLogger::LogW(const Report& report, const wchar_t* format, ...) {
    std::wstring text;
    va_list values;
    va_start(values, format);
    wfmtEngine(format, values, [&text](std::wstring_view piece) {
        text += piece.substr(0, MAX_TEXT - 1 - text.size());
        return text.size() == MAX_TEXT - 1;
    });
    va_end(values);
    dispatch(report, text);
}

void CLogger::TextW(int category, const CStringW& text, ILogSink* sink) {
    if (isWanted(DBG))
        dispatch({category, DBG, STAMPED, sink}, text);
}

void CLogger::TextNoTimeW(int category, const CStringW& text, ILogSink* sink) {
    if (isWanted(DBG))
        dispatch({category, DBG, NO_TIME, sink}, text);
}

void CLogger::Bytes(int category, std::string_view bytes, ILogSink* sink, bool addNewLine) {
    if (isWanted(DBG))
        TextNoTimeW(category, CStringW::FromNarrow(std::string(bytes) + (addNewLine ? "\n" : "")), sink);
}

void CLogger::dispatch(const Report& report, const CStringW& text) {
    if (report.severity > WRN && m_categories.Find(report.category) < 0)
        return;
    const CDateTime now = report.stamped && m_timeStamps ? CDateTime::Now() : CDateTime();
    const CDateTime* time = now == CDateTime() ? nullptr : &now;
    for (const Sink& each : m_sinks)
        if (!report.sink || report.sink == each.sink)
            write(each, report, text, time);
    if (m_monitor)
        m_monitor->notify(text, time);
}

void CLogger::write(const Sink& sink, const Report& report, const CStringW& text, const CDateTime* time) {
    if (report.severity <= (sink.usesPrimary ? m_primaryThreshold : m_secondaryThreshold))
        sink.sink->write(report.category, text, report.severity, time);
}

}  // namespace Utils
