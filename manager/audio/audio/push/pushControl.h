// Leads pushed audio from its start to its end. It takes the stream and the transducer from the calls, and gives them
// back as they were. Only "tAudio" may use it.
#pragma once

#include "core/messages/taskMessage.h"
#include "manager/audio/audio/control/mediaStream.h"
#include "manager/audio/audio/push/pushReceiver.h"
#include "manager/audio/audio/push/pushScreen.h"

// To "tAudio": ends the push, since a call needs the audio. The phone is then off hook, even if it was not before.
inline constexpr MessageKind<> PUSH_GIVES_WAY{mtAUDIOPUSH, stAP_HANDOVER};

class PushControl {
public:
    PushControl(VoicePath& path, MediaStream& stream) : m_path(path), m_stream(stream) {}

    // Handles a message about a push. False: it is none. For PUSH_GIVES_WAY, call stopForCall() instead.
    bool handle(const TaskMessage& message);
    void stopForCall();  // as stop(), but never puts the phone on hook: the call needs it off hook
    // Call it when the user has gone off hook, hung up or changed the transducer. Ends the push if they have hung up or
    // answered a call. If the push was waiting for them to go off hook, the screen now offers them to talk.
    void onHookChanged();
    // Once the user listens or speaks: ends the push if the packets stop for too long. Answers when to call this again.
    Deadline endIfSilent();
    void stop();  // ends the push; the phone goes on hook if it was so before

private:
    void start(const PushParams& params);
    void makeRoomForRing();  // ends the push, unless it may interrupt calls or the user is to speak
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
    std::optional<StreamParameters> m_interrupted;  // the stream of the call that the push has interrupted
    bool m_wasIptOnHook = false;                    // when the push began; its end then puts the phone on hook again
};
