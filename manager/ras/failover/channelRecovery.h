// Restores the signalling channel after its loss: the phone looks for a server. A call continues meanwhile, and ends
// when no more audio arrives.
//
// A server with "TTS" (time to service) opens the connection itself. The registration then survives the loss of the
// channel: the phone looks for the server at all of its addresses, and requests a new channel when the user needs one
// (ttsRecovery.cpp). Without TTS, the phone registers again.
//
// The phone prefers its main server, which the names here also call the primary one. The others are backup servers.
#pragma once

#include <atomic>
#include <chrono>

#include "core/log/tracedState.h"
#include "core/timers/scheduler.h"
#include "manager/data/serviceState.h"
#include "manager/ras/registration/connectionParameters.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasFailure.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

struct RasEndpoint;

class ChannelRecovery {
public:
    explicit ChannelRecovery(RasEndpoint& ras);

    // --- Thread-safe ---
    // With TTS: returns true while there is no signalling channel. Without TTS: returns evenWithoutTts &&
    // hasLostServer().
    bool isInFailover(bool evenWithoutTts) const;
    // True from a failure of the channel until there is a new one, or until RestartSignalling().
    // H323Control::isRecoveringChannel() describes the exceptions.
    std::atomic<bool> recoveringChannel{false};

    // --- Parameters from the server ---
    // With version 0, a phone that loses its active channel during a call registers only after the call. This does not
    // apply with TTS, nor if the server has reset the connection.
    void SetSignalingRecoveryAlgorithm(int version) { m_recoversDuringCalls = version != 0; }
    // From a discovery until the server sends the next version, this is true only without TTS.
    bool recoversDuringCalls() const { return m_recoversDuringCalls; }
    // Applies the server's times for keep-alives and searches.
    void setLinkRecovery(const nsd::SignalingChannelRecovery& recovery);
    const LinkKeepAlive& linkKeepAlive() const { return m_keepAlive; }

    // --- Called by registration ---
    // These only record the progress of the registration.
    void onSearching();     // a discovery has failed, or was not answered in time
    void onNewAttempt();    // the phone starts to ask a server
    void Discovered();      // a server has confirmed a discovery
    void Registered();      // the server has accepted the registration
    void onUnregistered();  // the registration has ended; the caller registers again
    // Returns true if the phone has lost its channel and is in a call that the server does not know. The caller must
    // not continue the registration then: EndCall() starts a new one.
    bool CallRecordMismatch(bool serverHasCall) const;
    void registerAfterTheCall();  // registers again at the end of the call, or at once if there is none
    void closeOldChannel();       // closes the connection; an active channel is treated as lost
    void endMediaWithoutCall();   // ends audio that the server has not ended although the user has hung up
    void RestartSignalling();     // closes the channel and clears all state of its loss, but opens no new one
    // Returns true from a failed discovery outside a call until a server confirms one, or until RestartSignalling().
    bool isSearching() const { return m_service == ServiceState::SEARCHING; }
    // Returns true from the loss of the channel or the end of the registration until there is a new channel, or until
    // RestartSignalling().
    bool hasLostServer() const { return m_lost != Lost::NOTHING; }
    // Like hasLostServer(), but only for a lost channel. The next login then keeps the calls on the phone's screen.
    bool hasLostChannel() const { return m_lost == Lost::CHANNEL; }

    // --- Events of the channel and the user ---
    void CSChannelREquesting();  // only with TTS: requests a channel from the server, since the user needs one now
    void resetChannelState();    // with TTS: the server has opened a connection, and the channel follows
    void CSChannelActive();      // there is a channel: ends the search
    // The channel is lost: the phone looks for a server. During a call it may have to wait for the end of the call.
    void CSChannelFailed();
    // The server has reset the connection. With TTS the same as CSChannelFailed(). Without TTS, the phone registers
    // again after a pause, even during a call.
    void CSChannelClosedByServer();
    // Like CSChannelFailed(), for a connection that the server has closed with a FIN. If it was a backup server with
    // TTS, the main server is available again, and the phone registers there, after a call if there is one.
    void serverSentFin();
    // Records that the server is ending the channel, by a message or by a malformed frame. CSChannelFailed() must
    // follow, and handles it.
    void ReleaseCompleteOnCall() { m_releasedByServer = true; }
    void EndCall();  // the user has hung up: without a channel, the phone now looks for a server again

    // --- With TTS: responses to admission requests and keep-alives, with which the phone looks for its server ---
    // sameServer: the response is from the server with which the phone is registered. Otherwise another server now has
    // that server's address.
    void AdmissionConfirmed(bool sameServer);  // waits for the connection, or registers again if !sameServer
    // Depending on the reason, asks again later or at the server's next addresses, or registers again.
    void AdmissionFailed(h225::AdmissionRejectReason reason, bool sameServer);
    // There was no answer, even to the last retransmission: asks at the server's next addresses until the search time
    // has expired.
    void onAdmissionTimeout();
    // Call before retransmitting an admission request. Returns true if the search time has expired: do not retransmit
    // the request then, since the phone tries something else.
    bool ARQMsgTimeout();
    // Call before retransmitting a keep-alive. Returns false if the search time has expired: do not retransmit it then,
    // since the phone tries something else.
    bool beforeKeepAliveRetransmission();
    // There was no answer, even to the last retransmission. With a channel, the phone just continues. Without one, it
    // looks for its server at another address. When the search time has expired, it registers again, but not during a
    // call.
    void onKeepAliveTimeout();
    // A server has refused a keep-alive. The phone closes the channel and registers again, after a call if there is
    // one. But if another server has refused, and not with RAS_DISCOVERY_REQUIRED, the phone keeps looking for its own.
    void RASKeepaliveFailed(RasFailure reason, bool sameServer);
    // A server has confirmed a keep-alive while there is no channel. If sameServer, the phone keeps waiting for a
    // channel, and the search time starts again. Otherwise the phone registers again.
    void ServerPriorityChanged(bool sameServer);

private:
    // Of the signalling channel.
    enum class State {
        NONE,       // the phone is not registered, or is about to register again
        AWAITED,    // there is none, and the phone waits for one
        SEARCHING,  // there is none, and the main server does not answer
        ACCEPTED,   // the server has opened a connection
        ACTIVE,
    };
    friend const char* nameOf(State state);
    // What the phone has lost since it last had a channel. CHANNEL: perhaps also the registration.
    enum class Lost { NOTHING, REGISTRATION, CHANNEL };
    // The server's addresses that get the next admission request: see ServerList::getARQAddresses().
    enum class AddressWindow { FROM_CURRENT, NEXT };

    void setServiceStat(ServiceState service);
    void onRegistrationLost();
    void onChannelLost();
    void watchAudio();
    void EndCallWithoutTts();

    void sendARQ(AddressWindow window);
    void CSChannelFailedTTS();
    void EndCallWithTts();
    void onSearchTimeout();
    void returnToPrimary();
    void registerAgain();

    RasEndpoint& m_ras;
    TracedState<State> m_state{LMM_RAS_ID, "signalling channel", State::NONE};
    ServiceState m_service = ServiceState::NONE;
    std::atomic<Lost> m_lost{Lost::NOTHING};
    bool m_ttsChannelFailed = false;  // with TTS: the channel was lost, and the server has not connected since
    bool m_releasedByServer = false;
    bool m_bQkpSentFin = false;       // a backup server has closed the connection, so the main server is available
    bool m_movedOnAfterCall = false;  // the phone has moved on to the next server since the end of a call
    bool m_bARQcondition = true;      // admission requests may be sent
    bool m_recoversDuringCalls = true;
    LinkKeepAlive m_keepAlive;
    // A call without a channel ends after this time without audio. 0 for no limit.
    std::chrono::seconds m_silenceTimeout = pauses::SILENT_CALL;
    Scheduler::Timer m_silenceTimer;
    Scheduler::Timer m_waitingCallsTimer;  // without a channel, a second call soon stops ringing
    Scheduler::Timer m_admissionRetry;
};
