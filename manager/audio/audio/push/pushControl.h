// Leads a push from its start to its end: takes stream and transducer from the calls, and gives them back as they
// were. For "tAudio" alone.
#pragma once

#include "core/messages/taskMessage.h"
#include "manager/audio/audio/control/mediaStream.h"
#include "manager/audio/audio/push/pushReceiver.h"
#include "manager/audio/audio/push/pushScreen.h"

inline constexpr MessageKind<> PUSH_GIVES_WAY{mtAUDIOPUSH, stAP_HANDOVER};

class PushControl {
public:
    PushControl(VoicePath& path, MediaStream& stream) : m_path(path), m_stream(stream) {}

    bool take(const TaskMessage& message);
    void giveWay();          // the transducer stays on, and is the call's from now on
    void followHook();       // after the user has moved the audio
    Deadline endIfSilent();  // and answers when to ask again
    void stop();

private:
    void begin(const PushParams& params);
    void makeRoomForRing();
    void show(PushStage stage);
    void activate();
    void startReceiving();
    void prepareTransmitting();
    void talk();
    void restoreStream();

    VoicePath& m_path;
    MediaStream& m_stream;
    PushScreen m_screen;
    std::optional<CheckedPush> m_push;
    PushStage m_stage{};
    std::optional<PushReceiver> m_receiver;
    std::optional<StreamParameters> m_interrupted;  // the stream of a call
    bool m_wasIptOnHook = false;
};
