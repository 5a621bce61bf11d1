// The phone's only connection to its call server. It carries the signalling channel, a permanent Q.931 call that
// transports all keys, lamps and texts.
//
// Thread-safe. Most functions take the lock `libUserServices`, which the caller may already hold. None waits for a
// reply from the server, but sending can block for up to two seconds. The link's own tasks, "tcpRcvCntrl" and
// "tConnect", notify CRASComm and H323Control of events on the connection. They do so under that lock, and not for a
// connection that was closed by these functions.
#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/ras/registration/connectionParameters.h"

class ICryptoSession;

// --- Opening ---
// Closes the current connection, if any, and begins to open a new one according to CRASComm::connectionParameters().
// CRASComm::onConnected(), onConnectFailed() or certFailed() is called later.
void openTCPconnect();
void listenTCPconnect();  // from now on, a server with "TTS" can connect to the ports in ttsListener.h

// Replaces the connection by the second one that the server has opened, if any. withSetup: the phone opens a new
// channel on it. Otherwise the channel continues. H323Control::CSChannelActive() is called as soon as the channel
// works.
void accept2ndConnect(bool withSetup);
void dropSecondSocket();  // closes the second connection, if any, and keeps the first

bool hasSignallingConnection();  // returns true even while the connection is being opened
// Returns a random local port from the range in the settings. If that range is invalid, resets it and the range of the
// RTP ports.
uint16_t getCallSigPort();

// --- Sending ---
bool sendRasOverTls(std::span<const uint8_t> message);  // returns false if not sent, e.g. without a TLS connection

namespace H225Q931CallControl {
void initialize();  // for a new registration: closes the connection, and resets the sequence number of the messages
// Sets the session whose keys sign and encrypt messages from now on. With nullptr, they are neither signed nor
// encrypted.
void setCryptoSession(std::shared_ptr<ICryptoSession> session);

// Stimuli report events at the phone, such as a pressed key (manager/ras/uplink/ccmsUplink.h). An NSD is a proprietary
// message of the call server (manager/ras/nsdMessage.h).
enum class Payload { stimuli, encodedNsd };
bool sendInfoMsg(std::span<const uint8_t> payload, Payload kind);  // returns false if not sent, e.g. without a channel

// --- Closing ---
void sendReleaseComplete();    // notifies the server that the channel ends, and closes the connection
void closeSignalingChannel();  // closes the connection without notifying the server
}  // namespace H225Q931CallControl

// --- These change the open connection. A new one gets the current values automatically. ---
void applyTCPKeepAlive(const LinkKeepAlive& keepAlive);
void SetTOS();  // applies the packet priority from the settings

// --- Messages to "tPTunnel", which then calls these functions ---
inline constexpr MessageKind<uint32_t> SETUP_TIMEOUT{mtTIMENOTIFY, stSETUPTIME};
// Closes the connection if the server has not connected the channel yet. Ignores the number of an older timer.
void onSetupTimeout(uint32_t timerNumber);

inline constexpr MessageKind<> SERVER_CERTIFICATE_INVALID{mtCONTROL, stCERTIFICATEVOID};
void onServerCertificateInvalid();  // it has expired or was revoked: registers again as soon as there is no call

inline constexpr MessageKind<> ACKNOWLEDGEMENT_DUE{1002};
// Closes the connection if TCP has retransmitted data several times without an acknowledgement, but never during a
// call.
void onAcknowledgementDue();
