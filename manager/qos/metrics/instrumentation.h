// Keeps the figures of the present call, such as its jitter: for each the latest value, the extremes and an average.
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
    void UpdateMetric(const MetricValue& value);                  // adds a new value to the record of its metric
    void ResetMetric(Metric metric) { m_records.erase(metric); }  // forgets all values of the metric

    MetricRecord operator[](Metric metric) const;  // a metric without a value has the number 0 and no samples

private:
    std::map<Metric, MetricRecord> m_records;
};

// The task "tInstrument": keeps these figures, and after each change tells "tOptionsApp" the quality of the call.
int tInstrument();
