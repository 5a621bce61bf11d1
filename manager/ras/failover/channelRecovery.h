// What the phone does when its signalling channel is lost, and with TTS until it has one. A call goes on meanwhile for
// as long as speech arrives, and keeps the phone with its server.
#pragma once

#include <atomic>
#include <chrono>

#include "core/timers/agenda.h"
#include "manager/data/serviceState.h"
#include "manager/ras/registration/rasFailure.h"
#include "manager/ras/registration/signallingPlan.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

struct RasEndpoint;

class ChannelRecovery {
public:
    explicit ChannelRecovery(RasEndpoint& ras);

    // --- For any task ---
    bool isInFailover(bool countLostChannel) const;
    std::atomic<bool> recoveringLink{false};

    // --- What the server wants ---
    void SetSignalingRecoveryAlgorithm(int version) { m_recoversDuringCalls = version != 0; }
    bool recoversDuringCalls() const { return m_recoversDuringCalls; }
    void setLinkRecovery(const nsd::SignalingChannelRecovery& recovery);
    const LinkKeepAlive& linkKeepAlive() const { return m_keepAlive; }

    // --- From registration ---
    void onSearching();
    void onNewAttempt();
    void Discovered();
    void Registered();
    void onUnregistered();
    bool CallRecordMismatch(bool serverHasCall) const;
    void registerAfterTheCall();
    void closeOldChannel();  // to go on without it
    void endMediaWithoutCall();
    void RestartSignalling();  // and nothing is left to recover
    bool isSearching() const { return m_service == ServiceState::SEARCHING; }
    bool isLost() const { return m_lost; }
    bool hasLinkFailed() const { return m_linkFailed; }  // the user's calls are to outlive the next registration

    // --- From the channel and the user ---
    void CSChannelREquesting();
    void resetChannelState();  // the server has opened a connection
    void CSChannelActive();
    void CSChannelFailed();
    void CSChannelClosedByServer();
    void ReleaseCompleteOnCall() { m_releasedByServer = true; }
    void serverSentFin();
    void EndCall();

    // --- With TTS: admission and keep-alives, by which the phone looks for its server (ttsRecovery.cpp) ---
    void AdmissionConfirmed(bool sameModule);
    void AdmissionFailed(h225::AdmissionRejectReason reason, bool sameModule);
    void onAdmissionUnanswered();
    bool ARQMsgTimeout();  // true when the search time is over, and something else is tried
    bool mayRepeatKeepAlive();
    void onKeepAliveUnanswered();
    void RASKeepaliveFailed(RasFailure reason, bool sameModule);
    void ServerPriorityChanged(bool sameModule);

private:
    enum class State { NONE, AWAITED, REQUESTED, SEARCHING, ACCEPTED, ACTIVE };
    enum class Window { FROM_CURRENT, NEXT };

    void setServiceStat(ServiceState service);
    void noteLoss();
    void watchSpeech();
    void EndCallWithoutTts();

    void sendARQ(Window window);
    void CSChannelFailedTTS();
    void EndCallWithTts();
    void onSearchTimeOver();
    void returnToPrimary();
    void registerAnew();

    RasEndpoint& m_ras;
    std::atomic<State> m_state{State::NONE};
    ServiceState m_service = ServiceState::NONE;
    std::atomic<bool> m_lost{false};
    std::atomic<bool> m_ttsChannelFailed{false};
    bool m_linkFailed = false;
    bool m_releasedByServer = false;
    bool m_bQkpSentFin = false;  // a backup server has closed the channel in good order: the main one is back
    bool m_movedOnAfterCall = false;
    bool m_bARQcondition = true;
    bool m_recoversDuringCalls = true;
    LinkKeepAlive m_keepAlive;
    std::chrono::seconds m_longestSilence{20};  // of a call without a channel; 0: any
    Agenda::Timer m_speechWatch;
    Agenda::Timer m_comeBack;  // of the server, for the calls that wait
    Agenda::Timer m_admissionRetry;
};
