// The figures of the call in progress, each with its extremes and the average of its last values.
#pragma once

#include <deque>
#include <map>
#include <optional>

#include "core/messages/to/instrument.h"

struct MetricRecord {
    MetricValue value;
    std::optional<int64_t> minimum, maximum;
    std::deque<int64_t> samples;

    int64_t average() const;
};

class TInstrumentation {
public:
    void UpdateMetric(const MetricValue& value);
    void ResetMetric(Metric metric) { m_records.erase(metric); }

    MetricRecord operator[](Metric metric) const;  // 0 and empty until it has a value

private:
    std::map<Metric, MetricRecord> m_records;
};

// The task "tInstrument": it keeps them, and after each change tells the options application the quality of the call.
int tInstrument();
