#include "application/options/network/networkQuality.h"

#include "application/53xx/phone/callMgr.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/messages/to/options.h"
#include "core/text/widenedText.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/push/audioPush.h"
#include "manager/data/setting.h"
#include "manager/qos/diagnostics/qualityTest.h"

namespace {

using Statistics = std::vector<std::pair<int, std::u16string>>;  // text ids of the labels, and values

std::u16string number(int value) {
    return widened(std::to_string(value));
}

std::u16string percent(int value) {
    return number(value) + u"%";
}

std::u16string milliseconds(int value) {
    return number(value) + u" " + menuText(TEXT_MSEC);
}

// `placeholder` is the id of a text to show instead of each value, if there are none.
std::vector<MenuRow> rowsOf(const Statistics& statistics, std::optional<int> placeholder) {
    std::vector<MenuRow> rows;
    for (const auto& [label, value] : statistics)
        rows.push_back(valueRow(label, placeholder ? menuText(*placeholder) : value));
    return rows;
}

LineQuality qualityOf(const CallQualityMsg& call) {
    if (!CCallMgr::calls().active || !audioIsStarted())
        return LineQuality::ordinary;
    if (call.rating > 0 && call.rating < call.lowestGoodRating)
        return LineQuality::worse;
    return call.showsWideband && call.codec.starts_with("G722") ? LineQuality::better : LineQuality::ordinary;
}

}  // namespace

bool CNetworkQuality::handle(const TaskMessage& message) {
    m_call = message.get(CALL_QUALITY).value_or(m_call);
    lastLevel = m_call.rating;
    m_test = message.get(QUALITY_TEST_STATISTICS).value_or(m_test);
    if (message.is(CALL_RINGS) || message.is(WENT_OFF_HOOK))
        endTest();
    updateQualityIndicator();
    return message.is(CALL_QUALITY) || message.is(QUALITY_TEST_STATISTICS);
}

void CNetworkQuality::updateQualityIndicator() {
    if (const LineQuality now = qualityOf(m_call); now != std::exchange(m_shownQuality, now))
        sendToTask(TASK_TOPLINE, TOP_LINE_QUALITY, now);
}

std::vector<MenuRow> CNetworkQuality::callRows() const {
    const CallSummary calls = CCallMgr::calls();
    const int placeholder = calls.held || calls.active ? TEXT_NO_DATA : TEXT_NO_CALL;
    return rowsOf({{TEXT_RECEIVED_CODING, widened(m_call.codec)},
                   {TEXT_PACKET_LOSS, percent(m_call.lossPercent)},
                   {TEXT_PACKETIZATION_DELAY, milliseconds(m_call.packetizationDelay)},
                   {TEXT_ONE_WAY_NETWORK_DELAY, milliseconds(m_call.oneWayDelay)},
                   {TEXT_NETWORK_JITTER_DELAY, milliseconds(m_call.jitterBufferDelay)}},
                  audioIsStarted() ? std::nullopt : std::optional(placeholder));
}

std::vector<MenuRow> CNetworkQuality::testRows() const {
    return rowsOf({{TEXT_PACKETS_SENT, number(m_test.sent)},
                   {TEXT_PACKETS_RECEIVED, number(m_test.received)},
                   {TEXT_PACKET_LOSS, percent(m_test.lossPercent)},
                   {TEXT_MAX_LOST_BURST, number(m_test.longestLossBurst)},
                   {TEXT_OUT_OF_SEQUENCE, number(m_test.lost)},
                   {TEXT_AVERAGE_R_T_DELAY, milliseconds(m_test.averageDelay)},
                   {TEXT_MAX_R_T_DELAY, milliseconds(m_test.longestDelay)},
                   {TEXT_DELAYS_400_MS, percent(m_test.latePercent)},
                   {TEXT_AVERAGE_JITTER, milliseconds(m_test.jitter)}},
                  QTest_isRunning() ? std::nullopt : std::optional<int>(TEXT_NO_DATA));
}

bool CNetworkQuality::mayBeginTest() const {
    const bool isBusy = CCallMgr::calls().alerting || audioIsOffHook() || CAudioPush::isPushActive();
    return !QTest_isRunning() && !isBusy && !setting<eDATA_QTESTRESPONDER>().empty();
}

void CNetworkQuality::beginTest() {
    m_test = {};
    m_showsTest = true;
    QTest_start();
}

void CNetworkQuality::endTest() {
    if (std::exchange(m_showsTest, false))
        QTest_stop();
}
