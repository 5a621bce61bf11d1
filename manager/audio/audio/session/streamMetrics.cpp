/*
 * Sends what is known about a stream to the instrument task, as messages that reset or update
 * metrics.
 */
#include "manager/audio/audio/session/streamMetrics.h"

#include "core/messages/sendToTask.h"
#include "core/messages/to/instrument.h"

using enum Metric;

void reportNewStream(const AudioFormat& format, int encryption) {
    // Silence suppression is reported below only as 1, so this reset is what clears it for a new
    // stream.
    sendToTask(TASK_INSTRUMENT, RESET_METRICS,
               {roundTripTime, fractionLost, fractionLostOrDiscarded, networkQuality, jitterBufferSize,
                jitterBufferDelay, remoteSilenceSuppression});
    sendToTask(TASK_INSTRUMENT, UPDATE_METRICS,
               {{remoteCodec, 0, format.label()},
                {packetizationDelay, format.packetizationDelay()},
                {mediaEncryption, encryption}});
}

void reportRemoteSilenceSuppression() {
    sendToTask(TASK_INSTRUMENT, UPDATE_METRICS, {{remoteSilenceSuppression, 1}});
}
