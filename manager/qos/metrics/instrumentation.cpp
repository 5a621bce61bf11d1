/*
 * Stores the latest value, the extremes and recent samples of each metric. The task function owns
 * the only store and changes it through its inbox, so no mutex is needed. Each update or reset
 * leads to a new rating, which is stored as a metric itself and passed on.
 */
#include "manager/qos/metrics/instrumentation.h"

#include <numeric>

#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
#include "manager/qos/metrics/callQuality.h"

int64_t MetricRecord::average() const {
    // An integer division, which drops the fraction; the check for no samples prevents a division
    // by zero.
    return samples.empty() ? 0 : std::reduce(samples.begin(), samples.end()) / std::ssize(samples);
}

void TInstrumentation::UpdateMetric(const MetricValue& value) {
    constexpr size_t SAMPLES = 12;
    MetricRecord& record = m_records[value.metric];
    record.value = value;
    // The first value after a reset becomes both the minimum and the maximum.
    record.minimum = std::min(record.minimum.value_or(value.number), value.number);
    record.maximum = std::max(record.maximum.value_or(value.number), value.number);
    record.samples.push_back(value.number);
    if (record.samples.size() > SAMPLES)
        record.samples.pop_front();
}

MetricRecord TInstrumentation::operator[](Metric metric) const {
    const auto found = m_records.find(metric);
    return found == m_records.end() ? MetricRecord{{metric}} : found->second;
}

int tInstrument() {
    TInstrumentation metrics;
    return Inbox(TASK_INSTRUMENT).serve({.handle = [&](const TaskMessage& message) {
        if (const auto values = message.get(UPDATE_METRICS))
            for (const MetricValue& value : *values)
                metrics.UpdateMetric(value);
        else if (const auto obsolete = message.get(RESET_METRICS))
            for (const Metric metric : *obsolete)
                metrics.ResetMetric(metric);
        else
            return false;
        const CallQualityMsg quality = callQualityOf(metrics);
        // Stored after the rating was calculated, so the network quality also gets a minimum, a
        // maximum and samples.
        metrics.UpdateMetric({Metric::networkQuality, networkQualityOf(quality)});
        reportCallQualityToVpn(quality);
        sendToTask(TASK_OPTIONS, CALL_QUALITY, quality);
        return true;
    }});
}
