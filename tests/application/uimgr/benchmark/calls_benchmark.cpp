// Measures how fast keys and stimuli of a call pass through the phone's tasks.
//
// Targets for the medians: 2 ms from a key on the keypad device to its frame at the far end of a TCP connection, and 5
// ms from a frame of stimuli until the changes are painted.
#include <benchmark/benchmark.h>

#include <filesystem>
#include <vector>

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/phoneTask.h"
#include "application/uimgr/services/language/multiLingual.h"
#include "core/messages/inbox.h"
#include "core/messages/to/parser.h"
#include "core/messages/to/tunnel.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/ras/ccms/parseTask.h"
#include "manager/ras/link/signallingChannel.h"
#include "platform/network/tcpStream.h"
#include "tests/application/uimgr/benchmark/latencies.h"
#include "tests/application/uimgr/phoneTasks.h"
#include "tests/manager/ras/hexOctets.h"
#include "tests/support/displayPicture.h"

namespace {

constexpr int ROUNDS = 200;
constexpr auto ROUND_INTERVAL = 20ms;  // long enough for every task to go to sleep, as between a user's keys

// An open signalling channel and the server's end of it. Its task does what "tPTunnel" does after registration.
class Wire {
public:
    Wire() {
        const Descriptor listener = listenTcp(*SocketAddress::of("127.0.0.1", 0));
        Descriptor ownEnd = connectTcp(*localAddressOf(listener.get()), 5s);
        setSignallingOptions(ownEnd.get());
        m_server = socketOf(acceptTcp(listener.get(), 5s));
        m_channel.resume(socketOf(std::move(ownEnd)));
    }

    int carry() {
        return Inbox(TASK_PTUNNEL).serve({.handle = [this](const TaskMessage& message) {
            const auto frame = message.get(FRAME_FOR_SERVER);
            if (frame && !m_channel.sendInformation(*frame, H225Q931CallControl::Payload::stimuli))
                m_server->shutDown();
            return true;
        }});
    }
    bool receive() { return std::holds_alternative<TpktFrame>(m_server->receive()); }

private:
    static std::shared_ptr<CCcmsSocket> socketOf(Descriptor connected) {
        return std::make_shared<CCcmsSocket>(std::make_unique<TcpStream>(std::move(connected)), TpktFormat::Plain);
    }

    SignallingChannel m_channel;
    std::shared_ptr<CCcmsSocket> m_server;
};

// Has all 24 buttons, three of which are call appearances.
class LoggedInPhone : public PhoneTasks {
public:
    LoggedInPhone() {
        std::filesystem::create_directories(phonePath("/VelorDir/customerdata"));
        CMultiLingual::getInstance()->setLanguage(CMultiLingual::BUILT_IN);
        for (const int task : {TASK_PPARSE, TASK_PTUNNEL})
            setTaskMsgQId(task, msgQCreate(50));
        sendToTask(TASK_PHONE, SYSTEM_INIT, {});
        m_tasks = {taskSpawn("tPhone", 150, 0, 0, tPhone), taskSpawn("tPParse", 150, 0, 0, tPParse),
                   taskSpawn("tPTunnel", 150, 0, 0, [this] { return wire.carry(); })};
        for (int index = 0; index < PHONE_BUTTONS; ++index)
            CCallMgr::SetBtnLabel(index, index < 3 ? RingingCall::CALL_APPEARANCE : 0, octetsOf("201"),
                                  CCallMgr::LabelSource::registration);
        requestFocus(UIAPP_PHONE, UIAPP_PHONE);
        waitForQueuedMessages(TASK_UIMGR);
        waitForQueuedMessages(TASK_PHONE);
    }
    ~LoggedInPhone() {
        for (const int task : m_tasks) {
            taskDelete(task);
            taskJoin(task, WAIT_FOREVER);
        }
        for (const int task : {TASK_PPARSE, TASK_PTUNNEL}) {
            msgQDelete(getTaskMsgQId(task));
            setTaskMsgQId(task, 0);
        }
        CViewManager::getInstance()->reset();
    }

    // Empties the queues of the applications that do not run here.
    void rest() {
        for (const int task : {TASK_ALERT, TASK_AUDIO, TASK_OPTIONS, TASK_CALLLOG, TASK_ADDRBK})
            soFar(task);
        taskDelay(ROUND_INTERVAL);
    }

    DisplayPicture display{MODELTYPE5341};
    Wire wire;

private:
    std::vector<int> m_tasks;
};

void keyToWire(benchmark::State& state) {
    LoggedInPhone phone;
    Latencies latencies(state);
    for (auto _ : state) {
        phone.rest();
        latencies.start();
        const bool arrived = phone.move(KEY_NUM_5, true) && phone.wire.receive();
        latencies.stop();
        if (!arrived || !phone.move(KEY_NUM_5, false) || !phone.wire.receive()) {
            state.SkipWithError("The key made no frame");
            break;
        }
    }
}
BENCHMARK(keyToWire)->Iterations(ROUNDS)->UseManualTime()->Unit(benchmark::kMillisecond);

// A call starts to ring and is cancelled, in turn. Neither waits for lamps to settle.
void stimulusToPixels(benchmark::State& state) {
    const std::vector<uint8_t> frames[] = {
        fromHex("1D 00 11 00 BF 10 E7 1B 5B 02 4B 61 3D 41 6E 6E 61 20 20 32 30 31 68 00 0E 6F 00 0F 4B"),
        fromHex("13 00 11 00 40 60 00 0E BF 05 E7 1B 5B 02 4B A3 83 04 41")};
    LoggedInPhone phone;
    Latencies latencies(state);
    for (size_t round = 0; auto _ : state) {
        phone.rest();
        const QImage before = phone.display.paint().copy();
        latencies.start();
        sendToTask(TASK_PPARSE, FRAME_FROM_SERVER, frames[round++ % std::size(frames)]);
        waitForQueuedMessages(TASK_PPARSE);
        const QImage& after = phone.display.paint();
        latencies.stop();
        if (after == before) {
            state.SkipWithError("The stimuli changed no pixel");
            break;
        }
    }
}
BENCHMARK(stimulusToPixels)->Iterations(ROUNDS)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
