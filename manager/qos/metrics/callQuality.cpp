#include "manager/qos/metrics/callQuality.h"

#include <algorithm>

#include "manager/data/setting.h"

namespace {

constexpr int BEST_NETWORK = 5, BEST_RATING = 6;
constexpr const char* NETWORK_TEXTS[BEST_NETWORK] = {"Very Poor", "Poor", "Fair", "Good", "Very Good"};

// How many of the limits the figure has reached. Each of them makes the quality worse by one step.
template <size_t COUNT>
int stepsLost(int figure, const int (&limits)[COUNT]) {
    return std::ranges::count_if(limits, [=](int limit) { return figure >= limit; });
}

int ratingOf(const CallQualityMsg& figures) {
    return BEST_RATING - std::max({stepsLost(figures.lossPercent, {1, 2, 3, 4, 5}),
                                   stepsLost(2 * figures.oneWayDelay, {400, 480, 560, 640, 720}),
                                   stepsLost(figures.jitterBufferDelay, {80, 100, 120, 160, 200})});
}

}  // namespace

int networkQualityOf(const CallQualityMsg& figures) {
    const std::string& codec = figures.codec;
    if (codec != "G711" && codec != "G722" && codec != "G726" && codec != "G729")
        return BEST_NETWORK;
    const int delay = figures.packetizationDelay + figures.oneWayDelay + figures.jitterBufferDelay;
    const int lost = std::max(stepsLost(figures.lossPercent, {1, 5, 10, 15}), stepsLost(delay, {40, 50, 75, 100}));
    return std::max(BEST_NETWORK - lost - (codec == "G729"), 1);
}

CallQualityMsg callQualityOf(const TInstrumentation& metrics) {
    constexpr size_t CODEC_LETTERS = 4;
    const auto numberOf = [&](Metric metric) { return static_cast<int>(metrics[metric].value.number); };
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
