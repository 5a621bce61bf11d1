// Runs the tasks of the audio and the DSP. The test stands in for the other tasks of the phone and for the far end of a
// call.
#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <map>

#include "application/uimgr/services/uiMgr.h"
#include "core/messages/to/application.h"
#include "core/messages/to/audio.h"
#include "core/net/ipv6Address.h"
#include "manager/audio/audio/alert/alertTask.h"
#include "manager/audio/audio/audioDelegates.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/audioStart.h"
#include "manager/audio/audio/control/audioTask.h"
#include "manager/audio/audio/greeting/greetingPlayer.h"
#include "manager/audio/audio/mediaMessages.h"
#include "manager/audio/audio/session/packetProtection.h"
#include "manager/audio/audio/soundFile.h"
#include "manager/audio/audioAdaptor.h"
#include "manager/data/setting.h"
#include "platform/board/board.h"
#include "platform/dsp/engine/dsp.h"
#include "platform/dsp/simulator/soundCommands.h"
#include "platform/dsp/waveFile.h"
#include "platform/network/datagram.h"
#include "platform/octets/octetWriter.h"
#include "tests/support/caughtUp.h"
#include "tests/support/soon.h"
#include "tests/support/temporaryRoot.h"
#include "tools/sound/analysis.h"

// The least peak that counts as sound, so that faint remains are taken for silence.
constexpr int AUDIBLE = 200;

// Starts the three audio tasks for each test and stops them afterwards, while the DSP and the
// phone's root are set up once for the whole process. Tests drive the tasks with messages, wait
// until these are handled, and then check the sound and the messages sent to the neighbours.
class AudioTasks : public testing::Test {
protected:
    static constexpr uint16_t CALL_PORT = 14000;
    static constexpr int MU_LAW_20 = 10;  // the row of G.711 mu-law with 20 ms in audioGetCapabilityTable()

    struct Calls : CallsForAudio {
        bool isCallActive() override { return active; }
        bool areAllIdleOrAlerting() override { return !active; }
        bool isCallRecordable() override { return active; }
        // Atomic because the test sets it while the audio tasks may be reading it.
        std::atomic<bool> active{false};
    };

    AudioTasks() {
        // A static local is initialized once, so later tests in the same process find the DSP
        // already running.
        [[maybe_unused]] static const bool once = startDsp();
        callsForAudio.bind(&m_calls);
        CUIMgr::getInstance()->hookBelongsToCalls = true;
        // All queues exist before the first task starts, because the tasks send messages to each
        // other and to the neighbours.
        for (const int task : NEIGHBOURS)
            setTaskMsgQId(task, msgQCreate(200));
        for (const auto& [task, entryPoint] : TASKS)
            setTaskMsgQId(task, msgQCreate(100));
        for (const auto& [task, entryPoint] : TASKS) {
            m_tasks[task] = taskSpawn("audio", 70, 0, 0, entryPoint);
            // Waits until the task has handled its initialization, so the next one starts after
            // it, in the order of TASKS.
            notify(SYSTEM_INIT, task);
        }
    }

    ~AudioTasks() override {
        alerterSetFlag();
        setHookState(HOOK_ON);
        say(0, 0.01);  // replaces a sound that is still being said
        // Leaves each audio device switched off, so the next test does not begin with one in use.
        for (const auto off : {HANDSET_REPLACED, SPEAKER_OFF, HEADSET_OFF})
            notify(off);
        for (const auto& [task, entryPoint] : TASKS) {
            sendToTask(task, SHUTDOWN);
            // The queue may be deleted only after the task has ended, because the task reads from
            // it until then.
            taskJoin(m_tasks[task], WAIT_FOREVER);
            removeQueue(task);
        }
        // These go last, since a task could send to a neighbour right up to its end.
        for (const int task : NEIGHBOURS)
            removeQueue(task);
        // The tasks that ask about calls have ended by now, and m_calls is about to be destroyed.
        callsForAudio.bind(nullptr);
    }

    // Returns a loopback address that no other process uses.
    static uint32_t ownAddress() { return 127u << 24 | (getpid() & 0x3FFFFF) << 2 | 2; }

    // These two send a message and return when the task has handled it.
    template <typename Content>
    static void notify(MessageKind<Content> kind, int task = TASK_AUDIO) {
        // A failed assertion here leaves this helper and marks the test as failed, but the test's
        // body goes on.
        ASSERT_TRUE(sendToTask(task, TaskMessage(kind, {})) && waitForQueuedMessages(task));
    }
    template <typename Content>
    static void give(MessageKind<Content> kind, ContentOf<Content> content) {
        ASSERT_TRUE(sendToTask(TASK_AUDIO, TaskMessage(kind, content)) && waitForQueuedMessages(TASK_AUDIO));
    }

    static void liftHandset(bool lifted) {
        // The state changes before the message is sent, so the task already finds the new state
        // when it handles the message.
        setHookState(lifted ? HOOK_OFF : HOOK_ON);
        notify(lifted ? HANDSET_LIFTED : HANDSET_REPLACED);
    }

    void connect(const RtpDestination& remote, const MediaKey& key = {}) {
        // The call counts as active before its first message, because the task may ask about it
        // while handling any of them.
        m_calls.active = true;
        give(MEDIA_LOCAL_PORT, CALL_PORT);
        give(MEDIA_SEND_KEY, key);
        give(MEDIA_DESTINATION, remote);
        give(MEDIA_RECEIVE_KEY, key);
        give(MEDIA_CODEC, {MU_LAW_20});
        // Comes last: the port, the keys, the destination and the codec are all known when the
        // media path is opened.
        give(MEDIA_PATH, true);
    }

    // Returns the off-hook and on-hook events sent to the call server since the last call of this function, such as
    // "off on".
    static std::string hookEvents() {
        std::string events;
        // Takes what is queued without waiting, so a caller must first let the audio task finish
        // its work. A message other than WENT_OFF_HOOK counts as "on".
        while (const auto message = TaskMessage::receive(getTaskMsgQId(TASK_PPARSE), NO_WAIT))
            events += std::string(events.empty() ? "" : " ") + (message->is(WENT_OFF_HOOK) ? "off" : "on");
        return events;
    }

    // Records what a transducer plays, beginning just before it calls `act`.
    static Sound hear(
        const std::string& place, double seconds, const std::function<void()>& act = [] {}) {
        // The second word of the answer names the recording, and the request "heard" uses it
        // below.
        const std::string answer = serveSoundCommand({"listen", std::to_string(seconds), place})->content;
        act();
        std::string file;
        // The content is empty until the recording is complete, so this asks again until there is
        // something to read.
        soon([&] { return !(file = serveSoundCommand({"heard", answer.substr(answer.find(' '))})->content).empty(); });
        return readWaveFile(octetsOf(file)).samples;
    }
    // Does the same for a short sound. The DSP's clock is stopped until `ask` has returned, so that nothing is missed.
    static Sound hearAllOf(const std::string& place, double seconds, const std::function<void()>& ask) {
        Dsp::instance().useSimulatedTime(true);
        return hear(place, seconds, [&] {
            ask();
            Dsp::instance().useSimulatedTime(false);
        });
    }
    static bool sounds(const std::string& place) { return loudestSample(hear(place, 0.3)) > AUDIBLE; }
    static bool comesToHear(const std::string& place, double hertz) {
        // Makes a new recording of 0.2 seconds for each attempt, so the sound may begin some time
        // after the call.
        return soon([&] { return peakAt(hear(place, 0.2), hertz) > AUDIBLE; });
    }
    static void say(double hertz, double seconds) {
        ASSERT_TRUE(saveSound("/tmp/said.wav", sine(hertz, seconds)));
        // Returns while the sound is still being said. Tests use this to keep the microphone busy
        // for 60 seconds and go on meanwhile.
        ASSERT_TRUE(serveSoundCommand({"speak", phonePath("/tmp/said.wav")})->done);
    }

    Calls m_calls;

private:
    // Nothing runs behind these numbers, so messages stay queued until the test reads them, as
    // hookEvents() does for TASK_PPARSE.
    static constexpr int NEIGHBOURS[] = {TASK_PHONE, TASK_PPARSE, TASK_STATUSAPP};
    // Tasks are started in this order and also stopped in it.
    static constexpr std::pair<int, int (*)()> TASKS[] = {
        {TASK_ALERT, tAlert}, {TASK_AUDIO, tAudio}, {TASK_ALSA, tAlsa}};

    static bool startDsp() {
        // Static, so that the directory outlives the individual tests, as the DSP does.
        static TemporaryRoot root;
        setPhoneRoot(root.path());
        setenv("PHONE_AUDIO", "none", true);
        setenv("PHONE_ADDRESS", ipv4Text(ownAddress()).c_str(), true);
        setSetting<eDATA_IPADD>(ownAddress());
        bindAudioDelegates();
        IPTeptInit();
        alerterApplyAudioAlertingSystem();
        return true;
    }

    static void removeQueue(int task) {
        msgQDelete(getTaskMsgQId(task));
        // Clears the number as well, so that the task is no longer registered with a deleted
        // queue.
        setTaskMsgQId(task, 0);
    }

    std::map<int, int> m_tasks;  // by task number
};

// The far end of a call with G.711 mu-law. It only distinguishes sound from silence.
class FarEnd {
public:
    // The port is read from the socket, so several far ends can exist side by side.
    RtpDestination destination() const { return {"127.0.0.1", localAddressOf(m_socket.get())->port()}; }

    void send(OctetView datagram, const SocketAddress& phone) { sendDatagram(m_socket.get(), datagram, phone); }

    // Sends a square wave of 1 kHz, a packet every 20 ms.
    void speak(const SocketAddress& phone, int packets) {
        // The sequence goes on from one call of this function to the next, so the phone receives
        // one continuous stream.
        for (; packets > 0; --packets, ++m_sequence, taskDelay(20ms)) {
            OctetWriter packet;
            // An RTP header of version 2 with payload type 0, which is mu-law. The time stamp
            // grows by 160 samples a packet, 20 ms at 8000 Hz, and the source is 7.
            packet.u8(0x80).u8(0).u16(m_sequence).u32(160 * m_sequence).u32(7);
            // Eight samples make a period, which is 1 kHz at 8000 Hz. The two codes differ in the
            // sign bit alone, so the halves are equally loud.
            for (int sample = 0; sample < 160; ++sample)
                packet.u8(sample % 8 < 4 ? 0xA0 : 0x20);
            AudioPacketSlot slot;
            slot.assign(packet.view());
            // Works on the slot itself, so the packet must be sent from the slot and not from the
            // writer.
            protection->protect(slot, *readRtpHeader(slot.view()));
            send(slot.view(), phone);
        }
    }
    // Makes a leap in the sequence without sending anything. The number has 16 bits and wraps
    // around.
    void skip(int packets) { m_sequence += packets; }

    // Optional so that a test can replace it with emplace() when the call has a key.
    std::optional<PacketProtection> protection{MediaCryptoParams{}};

    enum Heard { NOTHING, SILENCE, SOUND };
    Heard listen() {
        std::array<uint8_t, 1500> buffer;
        // Throws away packets that arrived earlier, so the answer describes what is being sent
        // now.
        while (receiveDatagram(m_socket.get(), buffer, NO_WAIT)) {
        }
        const auto packet = receiveDatagram(m_socket.get(), buffer, 300ms);
        if (!packet)
            return NOTHING;
        // Mu-law stores the magnitude inverted, so small codes are loud: 0xA0 leaves 0x20 and is
        // loud, while 0xFF leaves 0x7F, which is silence. Encrypted packets are not decrypted
        // first, so for them just NOTHING is meaningful.
        const auto isLoud = [](uint8_t code) { return (code & 0x7F) < 0x60; };
        return std::ranges::any_of(packet->octets.subspan(RtpHeader::MIN_LENGTH), isLoud) ? SOUND : SILENCE;
    }
    bool comesToHear(Heard wanted) {
        return soon([&] { return listen() == wanted; });
    }

private:
    Descriptor m_socket = openUdpSocket(SocketAddress::ofIPv4(INADDR_LOOPBACK));
    uint16_t m_sequence = 1;
};
