// What the phone does when it has lost its signalling channel. It looks for a server. A call goes on meanwhile, and
// ends when no more speech arrives.
//
// A server with "TTS" opens the connection itself. Then the registration outlives the channel: the phone looks for the
// server at all of its addresses, and asks for a new channel when the user needs one (ttsRecovery.cpp). Without TTS the
// phone registers anew.
#pragma once

#include <atomic>
#include <chrono>

#include "core/timers/scheduler.h"
#include "manager/data/serviceState.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasFailure.h"
#include "manager/ras/registration/signallingPlan.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

struct RasEndpoint;

class ChannelRecovery {
public:
    explicit ChannelRecovery(RasEndpoint& ras);

    // --- For any task ---
    // With TTS: true while there is no signalling channel. Without TTS: countLostChannel && isLost().
    bool isInFailover(bool countLostChannel) const;
    // True from a failure of the channel until there is a new one, or until RestartSignalling().
    // H323Control::isRecoveringLink() tells the exceptions.
    std::atomic<bool> recoveringLink{false};

    // --- What the server wants ---
    // 0: a phone that loses its active channel during a call registers after the call. This is not so with TTS, nor if
    // the server has reset the connection.
    void SetSignalingRecoveryAlgorithm(int version) { m_recoversDuringCalls = version != 0; }
    // From a discovery until the server names the next version: true only without TTS.
    bool recoversDuringCalls() const { return m_recoversDuringCalls; }
    // Takes the times that the server wants for keep-alives and searches.
    void setLinkRecovery(const nsd::SignalingChannelRecovery& recovery);
    const LinkKeepAlive& linkKeepAlive() const { return m_keepAlive; }

    // --- From registration ---
    // These only note how far the registration has come.
    void onSearching();     // a discovery has failed, or was not answered in time
    void onNewAttempt();    // the phone begins to ask a server
    void Discovered();      // a server has confirmed a discovery
    void Registered();      // the server has accepted the registration
    void onUnregistered();  // the registration has ended; the caller registers again
    // True: the phone is in a call of which the server knows nothing, since the phone has lost its channel. The caller
    // must not go on with the registration: EndCall() begins a new one.
    bool CallRecordMismatch(bool serverHasCall) const;
    void registerAfterTheCall();  // registers again at the end of the call, or at once if there is none
    void closeOldChannel();       // closes the connection; an active channel counts as lost
    void endMediaWithoutCall();   // ends speech that the server has not ended although the user has hung up
    void RestartSignalling();     // closes the channel and forgets all about its loss, but opens no new one
    // Outside a call, a discovery has failed. Since then no server has confirmed one, and there was no
    // RestartSignalling().
    bool isSearching() const { return m_service == ServiceState::SEARCHING; }
    // The channel was lost or the registration has ended. Since then there was no new channel and no
    // RestartSignalling().
    bool isLost() const { return m_lost != Lost::NOTHING; }
    // Like isLost(), but only a lost channel counts. The next login then keeps the calls on the phone's screen.
    bool hasLinkFailed() const { return m_lost == Lost::CHANNEL; }

    // --- From the channel and the user ---
    void CSChannelREquesting();  // only with TTS: asks the server for a channel, which the user needs now
    void resetChannelState();    // with TTS: the server has opened a connection, and the channel follows
    void CSChannelActive();      // there is a channel: the search is over
    // The channel is lost: the phone looks for a server. During a call this may have to wait for the end of the call.
    void CSChannelFailed();
    // The server has reset the connection. With TTS the same as CSChannelFailed(); without it the phone registers anew
    // after a pause, even during a call.
    void CSChannelClosedByServer();
    // As CSChannelFailed(), for a connection that the server has closed in good order. If it was a backup server with
    // TTS, the main server is back, and the phone registers there, after a call if there is one.
    void serverSentFin();
    // Only notes that the server is ending the channel, by a message or by a frame that cannot be read.
    // CSChannelFailed() must follow, and acts on it.
    void ReleaseCompleteOnCall() { m_releasedByServer = true; }
    void EndCall();  // the phone went on hook: without a channel, it now looks for a server again

    // --- With TTS: answers to admission requests and keep-alives, by which the phone looks for its server ---
    // sameModule: the answer comes from the server that the phone is registered with. False: another server now has its
    // address.
    void AdmissionConfirmed(bool sameModule);  // the phone awaits the connection, or registers anew if !sameModule
    // Asks again later or at the server's next addresses, or registers anew, as the reason calls for.
    void AdmissionFailed(h225::AdmissionRejectReason reason, bool sameModule);
    // No answer has come, not even to the last repetition: asks at the server's next addresses until the search time is
    // over.
    void onAdmissionTimeout();
    // To be called before an admission request is repeated. True: do not repeat it, since the search time is over. The
    // phone then tries something else.
    bool ARQMsgTimeout();
    // To be called before a keep-alive is repeated. True: repeat it. False: do not, since the search time is over.
    bool beforeKeepAliveRepeat();
    // No answer has come, not even to the last repetition. With a channel, the phone just goes on. Without one, it
    // looks for its server at another address. When the search time is over, it registers anew, but not during a call.
    void onKeepAliveTimeout();
    // A server has refused a keep-alive. The phone closes the channel and registers anew, after a call if there is one.
    // But if another server has refused, and not for RAS_DISCOVERY_REQUIRED, the phone goes on looking for its own.
    void RASKeepaliveFailed(RasFailure reason, bool sameModule);
    // A server has confirmed a keep-alive while there is no channel. sameModule: the phone goes on waiting for a
    // channel, and the search time begins anew. Otherwise the phone registers anew.
    void ServerPriorityChanged(bool sameModule);

private:
    // Of the signalling channel.
    enum class State {
        NONE,       // the phone is not registered, or is about to register anew
        AWAITED,    // there is none, and the phone waits for one
        SEARCHING,  // the primary server does not answer
        ACCEPTED,   // the server has opened a connection
        ACTIVE,
    };
    // What the phone has lost since it last had a channel. CHANNEL: perhaps the registration, too.
    enum class Lost { NOTHING, REGISTRATION, CHANNEL };
    enum class Window { FROM_CURRENT, NEXT };  // which of the server's addresses get the next admission request

    void setServiceStat(ServiceState service);
    void onRegistrationLost();
    void onSignallingLost();
    void watchSpeech();
    void EndCallWithoutTts();

    void sendARQ(Window window);
    void CSChannelFailedTTS();
    void EndCallWithTts();
    void onSearchTimeout();
    void returnToPrimary();
    void registerAnew();

    RasEndpoint& m_ras;
    std::atomic<State> m_state{State::NONE};
    ServiceState m_service = ServiceState::NONE;
    std::atomic<Lost> m_lost{Lost::NOTHING};
    bool m_ttsChannelFailed = false;  // with TTS: lost, and the server has not connected since
    bool m_releasedByServer = false;
    bool m_bQkpSentFin = false;       // a backup server has closed the channel in good order: the main one is back
    bool m_movedOnAfterCall = false;  // since the end of a call the phone has turned to the next server
    bool m_bARQcondition = true;      // admission requests may be sent
    bool m_recoversDuringCalls = true;
    LinkKeepAlive m_keepAlive;
    std::chrono::seconds m_longestSilence = pauses::SILENT_CALL;  // in a call without a channel; 0: no limit
    Scheduler::Timer m_speechWatch;
    Scheduler::Timer m_endOfRinging;  // without a channel, a second call soon stops ringing
    Scheduler::Timer m_admissionRetry;
};
