#include "core/offered/log/loggerSink.h"

#include "core/log/eventLog.h"
#include "core/offered/log/logger.h"
#include "core/text/stringA.h"

namespace {

using namespace Utils;

class EventLogSink : public ILogSink {
    // The logger's severities have the same numbers as LogLevel.
    void write(int, const CStringW& text, int severity, const CDateTime*) override {
        std::string line = CStringA::FromWide(text.c_str()).c_str();
        line.erase(line.find_last_not_of('\n') + 1);
        logAt(static_cast<LogLevel>(severity), "%s", line.c_str());
    }
};

}  // namespace

void logErrorsOfLogger() {
    CLogger::GetInstance().SetPrimaryThreshold(CLogger::WRN);
    CLogger::GetInstance().AddSink(new EventLogSink, true);  // never destroyed
}
