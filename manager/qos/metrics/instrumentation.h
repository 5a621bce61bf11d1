// Keeps the quality metrics of the current call, such as its jitter: for each, the latest value, the minimum, the
// maximum and an average.
#pragma once

#include <deque>
#include <map>
#include <optional>

#include "core/messages/to/instrument.h"

struct MetricRecord {
    MetricValue value;  // the latest
    std::optional<int64_t> minimum, maximum;
    std::deque<int64_t> samples;  // the last twelve values

    int64_t average() const;  // of these samples
};

class TInstrumentation {
public:
    void UpdateMetric(const MetricValue& value);
    void ResetMetric(Metric metric) { m_records.erase(metric); }

    MetricRecord operator[](Metric metric) const;  // a metric without a value has the number 0 and no samples

private:
    std::map<Metric, MetricRecord> m_records;
};

// The entry point of the task "tInstrument", which keeps these metrics. After each change, it sends the quality of the
// call to "tOptionsApp".
int tInstrument();
