// Routes messages by category and severity to the sinks that want them. loggerSink.h has one for the event log, which
// the phone calls directly.
//
// Sinks and limits are set up before other tasks report; nothing serialises later changes.
#pragma once

#include <cstdarg>
#include <vector>

#include "core/offered/containers/intArray.h"
#include "core/offered/time/dateTime.h"
#include "core/text/stringW.h"

namespace Utils {

class ILogSink {
public:
    virtual ~ILogSink() = default;
    virtual void write(int category, const CStringW& text, int severity, const CDateTime* time) = 0;  // time: or null
    virtual int poll() { return 1; }
    virtual int detach() { return 1; }
};

class ILogMonitor {  // sees every text that gets as far as the sinks, whatever their thresholds
public:
    virtual ~ILogMonitor() = default;
    virtual void notify(const CStringW& text, const CDateTime* time) = 0;
};

class CLogger {
public:
    enum Severity { EMG, ALT, CRT, ERR, WRN, NOT, DBG, DBH };
    enum Category { NOCATEGORY = 0, CORE = 11, HTTP = 22, MAX_CATEGORY = 45 };

    static CLogger& GetInstance();
    static const wchar_t* GetCategoryName(int category);  // empty for a number without one
    static const char* GetSeverityName(int severity);

    ~CLogger() { RemoveAllSinks(); }

    // A sink is filtered by the primary or by the secondary threshold.
    void AddSink(ILogSink* sink, bool usesPrimary);
    void RemoveSink(ILogSink* sink);
    int PollSinks();       // whether all of them answered 1
    int RemoveAllSinks();  // likewise; disables all categories too
    void SetMonitor(ILogMonitor* monitor) { m_monitor = monitor; }

    void SetPrimaryThreshold(int severity) { m_primaryThreshold = severity; }
    void SetSecondaryThreshold(int severity) { m_secondaryThreshold = severity; }
    int GetPrimaryThreshold() const { return m_primaryThreshold; }
    int GetSecondaryThreshold() const { return m_secondaryThreshold; }
    int GetMaxThreshold() const { return std::max(m_primaryThreshold, m_secondaryThreshold); }
    void SetTimeStamps(bool on) { m_timeStamps = on; }

    // Severities from NOT on pass in enabled categories only.
    void EnableCategory(int category);
    void EnableAllCategories();
    void DisableCategory(int category) { m_categories.RemoveAt(m_categories.Find(category)); }
    void DisableAllCategories() { m_categories.Clear(); }
    void SetCategories(const CIntArray& categories);
    void SetCategoriesFromText(CStringW text);  // beginnings of their names, or "ALL"
    CIntArray GetCategories() const { return m_categories; }
    int GetCategoryNames(CStringW& names) const;  // answers how many

    // Reports. In a wide format (W) "%s" takes a wide text; a narrow one (A) is the C library's. NoTime: without a time
    // stamp. To: for one sink alone.
    using Wide = const wchar_t*;
    void LogW(int category, int severity, Wide format, auto... values) {
        LogW({category, severity}, format, values...);
    }
    void LogNoTimeW(int category, int severity, Wide format, auto... values) {
        LogW({category, severity, NO_TIME}, format, values...);
    }
    void ErrorW(int category, Wide format, auto... values) { reportW({category, ERR}, format, values...); }
    void WarningW(int category, Wide format, auto... values) { reportW({category, WRN}, format, values...); }
    void ErrorNoTimeW(int category, Wide format, auto... values) {
        reportW({category, ERR, NO_TIME}, format, values...);
    }
    void DebugW(int category, Wide format, auto... values) { reportW({category, DBG}, format, values...); }
    void DebugNoTimeW(int category, Wide format, auto... values) {
        reportW({category, DBG, NO_TIME}, format, values...);
    }
    void DebugHighW(int category, Wide format, auto... values) { reportW({category, DBH}, format, values...); }
    void DebugHighNoTimeW(int category, Wide format, auto... values) {
        reportW({category, DBH, NO_TIME}, format, values...);
    }

    void LogToW(int category, ILogSink* sink, int severity, Wide format, auto... values) {
        LogW({category, severity, STAMPED, sink}, format, values...);
    }
    void LogNoTimeToW(int category, ILogSink* sink, int severity, Wide format, auto... values) {
        LogW({category, severity, NO_TIME, sink}, format, values...);
    }
    void ErrorToW(int category, ILogSink* sink, Wide format, auto... values) {
        reportW({category, ERR, STAMPED, sink}, format, values...);
    }
    void WarningToW(int category, ILogSink* sink, Wide format, auto... values) {
        reportW({category, WRN, STAMPED, sink}, format, values...);
    }
    void ErrorNoTimeToW(int category, ILogSink* sink, Wide format, auto... values) {
        reportW({category, ERR, NO_TIME, sink}, format, values...);
    }
    void DebugToW(int category, ILogSink* sink, Wide format, auto... values) {
        reportW({category, DBG, STAMPED, sink}, format, values...);
    }
    void DebugNoTimeToW(int category, ILogSink* sink, Wide format, auto... values) {
        reportW({category, DBG, NO_TIME, sink}, format, values...);
    }
    void DebugHighToW(int category, ILogSink* sink, Wide format, auto... values) {
        reportW({category, DBH, STAMPED, sink}, format, values...);
    }
    void DebugHighNoTimeToW(int category, ILogSink* sink, Wide format, auto... values) {
        reportW({category, DBH, NO_TIME, sink}, format, values...);
    }

    void ErrorA(int category, const char* format, ...) __attribute__((format(printf, 3, 4)));
    void DebugA(int category, const char* format, ...) __attribute__((format(printf, 3, 4)));
    void DebugHighA(int category, const char* format, ...) __attribute__((format(printf, 3, 4)));
    void ErrorA(const char* format, auto... values) { ErrorA(NOCATEGORY, format, values...); }
    void DebugA(const char* format, auto... values) { DebugA(NOCATEGORY, format, values...); }
    void DebugHighA(const char* format, auto... values) { DebugHighA(NOCATEGORY, format, values...); }
    void DebugNoTimeA(int category, const char* format, auto... values) {
        reportA({category, DBG, NO_TIME}, format, values...);
    }
    void ErrorToA(int category, ILogSink* sink, const char* format, auto... values) {
        reportA({category, ERR, STAMPED, sink}, format, values...);
    }
    void DebugToA(int category, ILogSink* sink, const char* format, auto... values) {
        reportA({category, DBG, STAMPED, sink}, format, values...);
    }
    void DebugHighToA(int category, ILogSink* sink, const char* format, auto... values) {
        reportA({category, DBH, STAMPED, sink}, format, values...);
    }

    // Texts as they stand, at the severity DBG.
    void TextW(int category, const CStringW& text, ILogSink* sink = nullptr);
    void TextNoTimeW(int category, const CStringW& text, ILogSink* sink = nullptr);
    void TextA(int category, const char* text, ILogSink* sink = nullptr) { TextW(category, CStringW(text), sink); }
    void TextNoTimeA(int category, const char* text, ILogSink* sink = nullptr) {
        TextNoTimeW(category, CStringW(text), sink);
    }
    void Bytes(int category, std::string_view bytes, ILogSink* sink = nullptr, bool addNewLine = false);

    // With all choices open. The monitor gets these even when no threshold admits them.
    struct Report {
        int category;
        int severity;
        bool stamped = true;       // with the time, when time stamps are on
        ILogSink* sink = nullptr;  // all of them
    };
    void LogW(const Report& report, const wchar_t* format, ...);
    void LogA(const Report& report, const char* format, ...) __attribute__((format(printf, 3, 4)));

private:
    static constexpr bool STAMPED = true, NO_TIME = false;

    struct Sink {
        ILogSink* sink;
        bool usesPrimary;
    };

    bool isWanted(int severity) const;
    void reportW(const Report& report, const wchar_t* format, auto... values) {
        if (isWanted(report.severity))
            LogW(report, format, values...);
    }
    void reportA(const Report& report, const char* format, auto... values) {
        if (isWanted(report.severity))
            LogA(report, format, values...);
    }
    void formatA(const Report& report, const char* format, va_list values);
    void dispatch(const Report& report, const CStringW& text);
    void write(const Sink& sink, const Report& report, const CStringW& text, const CDateTime* time);

    int m_primaryThreshold = 0;
    int m_secondaryThreshold = 0;
    bool m_timeStamps = false;
    CIntArray m_categories;
    std::vector<Sink> m_sinks;
    bool m_hasSecondarySink = false;  // stays set once there was one
    ILogMonitor* m_monitor = nullptr;
};

}  // namespace Utils
