// Whom registration works with. It calls them under its lock.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "manager/ras/registration/rasFailure.h"
#include "manager/ras/registration/signallingPlan.h"
#include "manager/resources/texts/textIds.h"

class ButtonTable;
class ICryptoSession;

// The UDP port.
class RasPort {
public:
    virtual bool open(uint16_t port) = 0;  // in place of the one before
    virtual bool send(std::span<const uint8_t> message, const CDSIPAddress& server, uint16_t port) = 0;
    virtual void SetTOS() = 0;

protected:
    ~RasPort() = default;
};

// The connection that carries the calls. What registration closes is not reported back to it.
class SignallingLink {
public:
    enum class Takeover { WITH_SETUP, WITHOUT_SETUP };

    virtual uint16_t drawLocalPort() = 0;
    virtual void connect() = 0;  // CRASComm::onConnected, onConnectFailed or certFailed follows
    virtual void listen() = 0;
    virtual bool isConnected() = 0;
    virtual void adoptSecondConnection(Takeover how) = 0;
    virtual void dropSecondConnection() = 0;
    virtual void reset() = 0;    // closes, and a new channel counts its messages from the beginning
    virtual void release() = 0;  // says so to the server, and closes
    virtual void close() = 0;

    virtual bool sendRas(std::span<const uint8_t> message) = 0;  // inside of TLS
    virtual void useSession(std::shared_ptr<ICryptoSession> session) = 0;
    virtual void applyKeepAlive(const LinkKeepAlive& keepAlive) = 0;
    virtual void SetTOS() = 0;
    virtual void endMedia() = 0;

protected:
    ~SignallingLink() = default;
};

// The login screens and status screens.
class LoginDialogue {
public:
    enum class Reset { OFFERED, NOT_OFFERED };  // the key that resets the phone

    virtual void showLogin() = 0;
    virtual void removeLogin() = 0;
    virtual void showReason(RasFailure reason) = 0;
    virtual void showText(TextId text) = 0;
    virtual void showLines(const std::u16string& first, const std::u16string& second) = 0;
    virtual void showProgress(const std::u16string& text, Reset reset) = 0;
    virtual void removeStatus() = 0;
    virtual bool isLoginShown() = 0;
    virtual bool isBeingFilledIn() = 0;  // by somebody who wants to log in
    virtual void useLanguage(const std::string& code) = 0;
    virtual void useSystemLanguage() = 0;

    virtual void onRejected() = 0;
    virtual void onConfirmed() = 0;  // as a user; a guest's time begins
    virtual void onUserLeaves() = 0;
    virtual void onLoggedOff() = 0;
    virtual void onLoginTimeStarted() = 0;
    virtual void onLoginTimeOver() = 0;  // logs in with what has been typed, if anything

protected:
    ~LoginDialogue() = default;
};

// Calls, audio and the other applications.
class PhoneApplications {
public:
    enum class Server { ORDINARY, SMALL_OFFICE };

    virtual bool isCallActive() = 0;
    virtual bool isRtpSessionActive() = 0;
    virtual bool hasMediaWithoutCall() = 0;  // the user has hung up, and the server has not closed them yet
    virtual bool hadAudioSinceLastAsked() = 0;
    virtual void forceOnHook() = 0;
    virtual void resetCallAppearances() = 0;
    virtual void endWaitingCalls() = 0;  // those that ring while the user is in another

    virtual void lookUpServers() = 0;  // by their names; it does not wait for the answers
    virtual void onDiscovery() = 0;
    virtual void onSearchShown() = 0;
    virtual void onConfirmedBy(Server server) = 0;
    virtual bool announceLogin(bool keepAppearances) = 0;  // false when nobody will take notice
    virtual void awaitLoginHandled() = 0;                  // half a minute at most
    virtual void onRegistered() = 0;
    virtual void onChannelActive(bool replayKeys) = 0;
    virtual void onChannelLost() = 0;
    virtual void onUnregistering() = 0;
    virtual void onUnregisteredByServer() = 0;
    virtual void onLoggingOff() = 0;
    virtual void onLoggedOff() = 0;
    virtual void onExtensionForgotten() = 0;

    virtual bool takeWishForButtons() = 0;  // it has lost the labels that it knew
    virtual void setButtonTypes(const ButtonTable& buttons) = 0;
    virtual void setButtonLabels(const ButtonTable& buttons) = 0;

    virtual void restart(const std::string& reason) = 0;

protected:
    ~PhoneApplications() = default;
};

struct RasNeighbours {
    RasPort& port;
    SignallingLink& link;
    LoginDialogue& dialogue;
    PhoneApplications& phone;
};
