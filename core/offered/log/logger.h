// A logger with sinks, which filters messages by category and severity. loggerSink.h has a sink for the event log.
//
// Set sinks, thresholds and categories before other tasks log: this is not thread-safe.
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
    // `time` is nullptr for a message without the time.
    virtual void write(int category, const CStringW& text, int severity, const CDateTime* time) = 0;
    virtual int poll() { return 1; }    // called by PollSinks. Returns 1 on success
    virtual int detach() { return 1; }  // called by RemoveAllSinks before it removes the sink. Returns 1 on success
};

// Gets messages even if no sink writes them. They are filtered by category, as for sinks. Unless the name of the
// logging function begins with "Log", they must also pass the primary threshold or, once a sink has used it, the
// secondary one.
class ILogMonitor {
public:
    virtual ~ILogMonitor() = default;
    virtual void notify(const CStringW& text, const CDateTime* time) = 0;
};

class CLogger {
public:
    // EMG to NOT are the same as emergency to notice in LogLevel (core/log/logLevel.h). DBG is for debugging, DBH for
    // verbose debugging.
    enum Severity { EMG, ALT, CRT, ERR, WRN, NOT, DBG, DBH };
    // Categories have the numbers 1 to MAX_CATEGORY. Only those in use are listed here; GetCategoryName knows all
    // names.
    enum Category { NOCATEGORY = 0, CORE = 11, HTTP = 22, MAX_CATEGORY = 45 };

    static CLogger& GetInstance();
    static const wchar_t* GetCategoryName(int category);  // empty for NOCATEGORY and unknown numbers
    static const char* GetSeverityName(int severity);

    ~CLogger() { RemoveAllSinks(); }

    // The sink gets the messages that pass the primary threshold if `usesPrimary` is true, otherwise the secondary one.
    void AddSink(ILogSink* sink, bool usesPrimary);
    void RemoveSink(ILogSink* sink);
    int PollSinks();       // returns 1 if the poll() of every sink returns 1
    int RemoveAllSinks();  // returns 1 if the detach() of every sink returns 1. Also disables all categories
    void SetMonitor(ILogMonitor* monitor) { m_monitor = monitor; }

    // A threshold is the last severity that is still logged.
    void SetPrimaryThreshold(int severity) { m_primaryThreshold = severity; }
    void SetSecondaryThreshold(int severity) { m_secondaryThreshold = severity; }
    int GetPrimaryThreshold() const { return m_primaryThreshold; }
    int GetSecondaryThreshold() const { return m_secondaryThreshold; }
    int GetMaxThreshold() const { return std::max(m_primaryThreshold, m_secondaryThreshold); }
    void SetTimeStamps(bool on) { m_timeStamps = on; }

    // Messages with the severities NOT, DBG and DBH are only logged if their category is enabled. This includes
    // NOCATEGORY.
    void EnableCategory(int category);
    void EnableAllCategories();
    void DisableCategory(int category) { m_categories.RemoveAt(m_categories.Find(category)); }
    void DisableAllCategories() { m_categories.Clear(); }
    void SetCategories(const CIntArray& categories);
    // Enables only the categories in the text, such as "HTTP,CERT". A word means the first category whose name begins
    // with it, "ALL" means all categories, and an unknown word means NOCATEGORY.
    void SetCategoriesFromText(CStringW text);
    CIntArray GetCategories() const { return m_categories; }
    int GetCategoryNames(CStringW& names) const;  // lists the enabled categories, and returns their number

    // These log a message. The parts of their names mean:
    //   W       a wide format, in which "%s" takes a wide string
    //   A       a printf format
    //   NoTime  without the time
    //   To      only to the given sink, which must have been added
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

    // These log a text without formatting, with the severity DBG.
    void TextW(int category, const CStringW& text, ILogSink* sink = nullptr);
    void TextNoTimeW(int category, const CStringW& text, ILogSink* sink = nullptr);
    void TextA(int category, const char* text, ILogSink* sink = nullptr) { TextW(category, CStringW(text), sink); }
    void TextNoTimeA(int category, const char* text, ILogSink* sink = nullptr) {
        TextNoTimeW(category, CStringW(text), sink);
    }
    // Logs Latin-1 text without the time.
    void Bytes(int category, std::string_view bytes, ILogSink* sink = nullptr, bool addNewLine = false);

    // The general form of the functions above.
    struct Report {
        int category;
        int severity;
        bool stamped = true;       // with the time, if enabled by SetTimeStamps
        ILogSink* sink = nullptr;  // nullptr means all sinks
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
    bool m_hasSecondarySink = false;  // stays true when the sink is removed
    ILogMonitor* m_monitor = nullptr;
};

}  // namespace Utils
