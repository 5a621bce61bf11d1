// Controls pushed audio. It takes the stream and the transducer from the calls, and restores them afterwards. Only for
// "tAudio".
#pragma once

#include "core/messages/taskMessage.h"
#include "manager/audio/audio/control/mediaStream.h"
#include "manager/audio/audio/push/pushReceiver.h"
#include "manager/audio/audio/push/pushScreen.h"

// To "tAudio": ends the push, since a call needs the audio. The phone is then off hook, even if it was on hook before.
inline constexpr MessageKind<> PUSH_GIVES_WAY{mtAUDIOPUSH, stAP_HANDOVER};

class PushControl {
public:
    PushControl(VoicePath& path, MediaStream& stream) : m_path(path), m_stream(stream) {}

    // Returns false if the message is not about a push. For PUSH_GIVES_WAY, call stopForCall() instead.
    bool handle(const TaskMessage& message);
    void stopForCall();  // like stop(), but leaves the phone off hook for the call
    // Call when the user has gone off hook, hung up or changed the transducer. Ends the push if the user has hung up or
    // answered a call. If the push was waiting for the user to go off hook, the screen now offers them to talk.
    void onHookChanged();
    // While the user listens or speaks: ends the push if there have been no packets for too long. Returns when to call
    // this again.
    Deadline endIfSilent();
    void stop();  // ends the push; the phone goes on hook again if it was on hook before

private:
    void start(const PushParams& params);
    void onCallRings();  // ends the push, unless it is a barge or a transmit push
    void show(PushStage stage);
    void activate();
    void startReceiving();
    void prepareTransmitting();
    void talk();
    void restoreStream();

    VoicePath& m_path;
    MediaStream& m_stream;
    PushScreen m_screen;
    std::optional<ValidatedPush> m_push;
    PushStage m_stage{};
    std::optional<PushReceiver> m_receiver;
    std::optional<StreamParameters> m_interrupted;  // the stream of the call that the push has interrupted
    bool m_wasIptOnHook = false;                    // when the push started; it goes on hook again when the push ends
};
