// The phone's one connection to its call server. On it stays a Q.931 call, the signalling channel, which carries all
// keys, lamps and texts.
//
// Any task may call. Most functions take the lock `libUserServices`, which the caller may hold already. None waits for
// an answer of the server, but sending can take up to two seconds. The link's own tasks, "tcpRcvCntrl" and "tConnect",
// tell CRASComm and H323Control what becomes of the connection. They do so under that lock, and not for a connection
// that was closed from here.
#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"
#include "manager/ras/registration/signallingPlan.h"

class ICryptoSession;

// --- Opening ---
// Closes the present connection, if there is one, and opens another as CRASComm::signallingPlan says.
// CRASComm::onConnected, onConnectFailed or certFailed follows.
void openTCPconnect();
void listenTCPconnect();  // from now on a server can open the connection, to the ports of ttsListener.h

// Replaces the connection by the second connection that the server has opened, if there is one. withSetup: the phone
// begins a new channel there. Otherwise the channel goes on. H323Control::CSChannelActive follows as soon as the
// channel works.
void accept2ndConnect(bool withSetup);
void dropSecondSocket();  // closes the second connection, if there is one, and keeps the first

bool hasSignallingConnection();  // also while it is being opened
// A random local port from the range of the settings. If that is invalid, resets it and also the range for speech.
uint16_t getCallSigPort();

// --- Sending ---
bool sendRasOverTls(std::span<const uint8_t> message);  // false: not sent, for instance without a TLS connection

namespace H225Q931CallControl {
void initialize();  // for a new registration: closes the connection, and numbers the messages from the beginning
// From now on the keys of this session sign and encrypt messages. Null: no message is signed or encrypted.
void setCryptoSession(std::shared_ptr<ICryptoSession> session);

// Stimuli tell what happens at the phone, such as a pressed key (manager/ras/uplink/ccmsUplink.h). An NSD is the call
// server's own kind of message (manager/ras/nsdMessage.h).
enum class Payload { stimuli, encodedNsd };
bool sendInfoMsg(std::span<const uint8_t> payload, Payload kind);  // false: not sent, for instance without a channel

// --- Closing ---
void sendReleaseComplete();    // tells the server that the channel ends, and closes the connection
void closeSignalingChannel();  // closes the connection without telling the server
}  // namespace H225Q931CallControl

// --- These change the connection that is open now. A new one gets the present values by itself. ---
void applyTCPKeepAlive(const LinkKeepAlive& keepAlive);  // how soon TCP is to notice that the server is gone
void SetTOS();                                           // gives the packets the priority that the settings have now

// --- Messages to "tPTunnel", which then calls these functions ---
inline constexpr MessageKind<uint32_t> SETUP_TIMEOUT{mtTIMENOTIFY, stSETUPTIME};
// Gives the connection up if the server has not connected the channel yet. The number of an older timer has no effect.
void onSetupTimeout(uint32_t timerNumber);

inline constexpr MessageKind<> SERVER_CERTIFICATE_INVALID{mtCONTROL, stCERTIFICATEVOID};
void onServerCertificateInvalid();  // it has expired or was revoked: registers anew as soon as there is no call

inline constexpr MessageKind<> ACKNOWLEDGEMENT_DUE{1002};
// Gives the connection up if TCP has repeated a message several times without an acknowledgement. This never happens
// during a call.
void onAcknowledgementDue();
