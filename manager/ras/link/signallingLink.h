// The one connection to the call server, and the Q.931 call on it that stays up as the signalling channel.
//
// Any task may call, also under `libUserServices`. Nothing here waits for another task or for the server, beyond a
// moment for room to send. What becomes of the connection is told to CRASComm and H323Control from the link's own
// tasks, "tcpRcvCntrl" and "tConnect", under that lock; of a connection that has been closed here nothing more is told.
#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/ras/registration/signallingPlan.h"

class ICryptoSession;

// --- Opening ---
// Connects as CRASComm::signallingPlan says, in place of any other connection: onConnected, onConnectFailed or
// certFailed follows.
void openTCPconnect();
void listenTCPconnect();  // from now on, for the server's connections

// The server's second connection takes over. Without a Setup the channel goes on as it is: CSChannelActive follows.
void accept2ndConnect(bool withSetup);
void dropSecondSocket();

bool hasSignallingConnection();
uint16_t getCallSigPort();  // draws a local port from the range of the settings

// --- Sending. False: it was not sent. ---
bool sendRasOverTls(std::span<const uint8_t> message);

namespace H225Q931CallControl {
void initialize();  // for a new registration: closes, and counts messages from the beginning
void setCryptoSession(std::shared_ptr<ICryptoSession> session);

enum class Payload { stimuli, encodedNsd };
bool sendInfoMsg(std::span<const uint8_t> payload, Payload kind);

// --- Closing ---
void sendReleaseComplete();  // and closes
void closeSignalingChannel();
}  // namespace H225Q931CallControl

// --- For the connection that stands; later ones ask for themselves ---
void applyTCPKeepAlive(const LinkKeepAlive& keepAlive);
void SetTOS();

// --- For "tPTunnel" ---
inline constexpr MessageKind<uint32_t> SETUP_TIME_OVER{mtTIMENOTIFY, stSETUPTIME};
void onSetupTimeOver(uint32_t timerNumber);
inline constexpr MessageKind<> SERVER_CERTIFICATE_INVALID{mtCONTROL, stCERTIFICATEVOID};
void onServerCertificateInvalid();  // it has expired or was revoked: the server is left once the phone is on hook
inline constexpr MessageKind<> ACKNOWLEDGEMENT_DUE{1002};
// Gives the connection up when the server has not acknowledged what the phone has sent, unless there is a call.
void onAcknowledgementDue();
