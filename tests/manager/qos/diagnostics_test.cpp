#include <gtest/gtest.h>
#include <sys/socket.h>

#include <fstream>

#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "manager/data/setting.h"
#include "manager/qos/diagnostics/privacyMonitor.h"
#include "manager/qos/diagnostics/qualityTest.h"
#include "manager/qos/diagnostics/traceroute.h"
#include "manager/qos/metrics/callQuality.h"
#include "platform/files/phonePath.h"
#include "platform/network/tcpStream.h"
#include "platform/network/tracerouteEvents.h"
#include "platform/programs/childProgram.h"
#include "tests/support/soon.h"
#include "tests/support/temporaryRoot.h"

namespace {

class Diagnostics : public testing::Test {
protected:
    Diagnostics() { setPhoneRoot(m_root.path()); }
    const TemporaryRoot m_root;
};

TEST_F(Diagnostics, ACallIsAsGoodAsItsWorstFigure) {
    const struct {
        const char* codec;
        int fractionLost, roundTrip, buffer;
        const char* network;
        int rating;
    } cases[] = {
        {"G711U", 0, 0, 39, "Very Good", 6},  {"G711U", 0, 0, 40, "Good", 6},       {"G729", 0, 0, 39, "Good", 6},
        {"G711U", 26, 0, 0, "Poor", 1},       {"G729", 26, 0, 0, "Very Poor", 1},   {"G722", 6, 0, 0, "Good", 4},
        {"G726", 0, 380, 85, "Very Poor", 5}, {"G711A", 0, 720, 0, "Very Poor", 1}, {"", 255, 0, 0, "Very Good", 1},
    };
    for (const auto& [codec, fractionLost, roundTrip, buffer, network, rating] : cases) {
        TInstrumentation metrics;
        for (const MetricValue& value : {MetricValue{Metric::remoteCodec, 0, codec},
                                         {Metric::fractionLostOrDiscarded, fractionLost},
                                         {Metric::roundTripTime, roundTrip},
                                         {Metric::jitterBufferDelay, buffer}})
            metrics.UpdateMetric(value);
        const CallQualityMsg quality = callQualityOf(metrics);
        EXPECT_EQ(quality.networkQuality, network) << codec << fractionLost << " " << buffer;
        EXPECT_EQ(quality.rating, rating) << codec << fractionLost << " " << buffer;
    }
}

TEST_F(Diagnostics, TheQualityTestTellsLateEchoesFromLostOnes) {
    EchoCounter counter;
    for (int packet = 0; packet < 10; packet++)
        counter.countSent();
    for (const auto& [sequence, delay] : {std::pair{1, 10ms}, {2, 400ms}, {5, 20ms}, {5, 21ms}, {3, 450ms}, {11, 1ms}})
        counter.countEcho(sequence, delay);
    EXPECT_EQ(counter.statistics(), (QualityTestMsg{10, 4, 10, 2, 1, 220, 450, 25}));

    for (int packet = 0; packet < 90; packet++)
        counter.countSent();
    EXPECT_EQ(counter.statistics().lossPercent, 96) << "when no echo comes any more";
}

TEST_F(Diagnostics, OnlyWholeHopsFrom1To30AreTold) {
    const TracedHop first{1, 0x0A000001, {1, 0xFFFF, 0xFFFE}}, second{2, 0x0A000001, {1, 0xFFFF, 0xFFFE}};
    for (const TracerouteEvent last : {TRC_END, CBK_RTT}) {
        int ends[2];
        ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, ends), 0);
        const auto say = [&](const auto& value) { ASSERT_GT(write(ends[1], &value, sizeof value), 0); };
        const auto notify = [&](TracerouteEvent event, const auto& data) { say(event), say(data); };
        for (const int hop : {0, 1, 31, 2}) {
            notify(CBK_HOPNUMBER, hop);
            notify(CBK_ADDR, TracerouteText{"10.0.0.1"});
            notify(CBK_RTT, 0.3);
            notify(CBK_RTT, 9.0);
            notify(CBK_ERROR, TracerouteText{"no answer"});
            notify(CBK_RTT, 1e30);
            notify(CBK_RTT, 4.0);
        }
        say(last);  // if it is CBK_RTT, the time that should follow is missing
        close(ends[1]);
        TcpStream client{Descriptor(ends[0])};
        std::vector<TracedHop> hops;
        EXPECT_EQ(trcReceiveInformation(client, [&](const TracedHop& hop) { hops.push_back(hop); }), last == TRC_END);
        EXPECT_EQ(hops, last == TRC_END ? (std::vector{first, second}) : (std::vector{first}));
    }
}

TEST_F(Diagnostics, OnlyThePhonesOwnProgramsLightThePrivacySign) {
    const auto started = [](const std::string& name) {
        return ChildProgram({"bash", "-c", "exec -a \"$0\" sleep 100", name});
    };
    for (const char* file : {"/tmp/vigilo/control", "/usr/bin/slma_DSPG", "/usr/bin/tcpdump"}) {
        mkdirParents(file);
        std::ofstream(phonePath(file).c_str());
    }
    const ChildProgram ofMachine = started("tcpdump"), agent = started(phonePath("/usr/bin/slma_DSPG"));
    EXPECT_TRUE(soon([] { return CPrivacyMonitor::currentState({}).remotelyControlled; }));
    EXPECT_FALSE(CPrivacyMonitor::currentState({}).recorded);
    const ChildProgram ofPhone = started(phonePath("/usr/bin/tcpdump"));
    EXPECT_TRUE(soon([] { return CPrivacyMonitor::currentState({}).recorded; }));
}

TEST_F(Diagnostics, NoSettingBreaksTheAgentsFile) {
    mkdirParents("/VelorDir/customerdata/");
    setSetting<eDATA_NVAPPINUSE>("a<b&c");
    writeVigiloDatToXML();
    const std::string file = readWholeFile("/VelorDir/customerdata/", "vigilo_config.xml", false).value();
    EXPECT_NE(file.find("<name>APPINUSE</name>\r\n<value>a&lt;b&amp;c</value>"), std::string::npos) << file;
}

}  // namespace
