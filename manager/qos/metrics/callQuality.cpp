/*
 * Converts the raw metrics of a call into the values that the phone shows, and rates them on two
 * scales: a network quality from 1 to 5, also given as text, and a rating from 1 to 6. In both,
 * the worst measurement decides, because the lost steps are compared and not added.
 */
#include "manager/qos/metrics/callQuality.h"

#include <algorithm>

#include "manager/data/setting.h"

namespace {

constexpr int BEST_NETWORK = 5, BEST_RATING = 6;
constexpr const char* NETWORK_TEXTS[BEST_NETWORK] = {"Very Poor", "Poor", "Fair", "Good", "Very Good"};

// Returns how many of the limits the value has reached. Each of them lowers the quality by one step.
template <size_t COUNT>
int stepsLost(int value, const int (&limits)[COUNT]) {
    return std::ranges::count_if(limits, [=](int limit) { return value >= limit; });
}

int ratingOf(const CallQualityMsg& quality) {
    // For example, a loss of 2 costs two steps, a one-way delay of 250 is doubled to 500 and costs
    // two, and a jitter buffer delay of 90 costs one: 6 - 2 = 4.
    return BEST_RATING - std::max({stepsLost(quality.lossPercent, {1, 2, 3, 4, 5}),
                                   stepsLost(2 * quality.oneWayDelay, {400, 480, 560, 640, 720}),
                                   stepsLost(quality.jitterBufferDelay, {80, 100, 120, 160, 200})});
}

}  // namespace

int networkQualityOf(const CallQualityMsg& quality) {
    const std::string& codec = quality.codec;
    if (codec != "G711" && codec != "G722" && codec != "G726" && codec != "G729")
        return BEST_NETWORK;
    const int delay = quality.packetizationDelay + quality.oneWayDelay + quality.jitterBufferDelay;
    const int lost = std::max(stepsLost(quality.lossPercent, {1, 5, 10, 15}), stepsLost(delay, {40, 50, 75, 100}));
    // G729 costs one more step. With a loss of 5 (two steps) and a total delay of 80 (three), it
    // gets 5 - 3 - 1 = 1. The lower limit matters because callQualityOf uses the result minus 1 as
    // an index.
    return std::max(BEST_NETWORK - lost - (codec == "G729"), 1);
}

CallQualityMsg callQualityOf(const TInstrumentation& metrics) {
    constexpr size_t CODEC_LETTERS = 4;
    const auto numberOf = [&](Metric metric) { return static_cast<int>(metrics[metric].value.number); };
    // Cutting the name lets variants such as "G729A" match "G729". The lost fraction is in 256ths:
    // 26 gives 2600 / 256 = 10 percent.
    CallQualityMsg quality{.codec = metrics[Metric::remoteCodec].value.text.substr(0, CODEC_LETTERS),
                           .lossPercent = numberOf(Metric::fractionLostOrDiscarded) * 100 / 256,
                           .packetsLost = numberOf(Metric::packetsLost),
                           .packetizationDelay = numberOf(Metric::packetizationDelay),
                           .oneWayDelay = numberOf(Metric::roundTripTime) / 2,
                           .jitterBufferDelay = numberOf(Metric::jitterBufferDelay),
                           .lowestGoodRating = std::clamp<int>(setting<eDATA_QLEVEL_MIN>(), 1, BEST_RATING),
                           .showsWideband = setting<eDATA_WBCSTAT>() != 0};
    quality.networkQuality = NETWORK_TEXTS[networkQualityOf(quality) - 1];
    quality.rating = ratingOf(quality);
    return quality;
}
