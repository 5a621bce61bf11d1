// The four interfaces through which registration uses the rest of the phone. Tests replace them.
//
// Registration may hold its lock `libUserServices` when it calls them, so none of them may wait for a task that could
// need that lock. On the phone, CRASSocket implements RasPort, and manager/ras/dependencies/ the others.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "manager/ras/registration/connectionParameters.h"
#include "manager/ras/registration/rasFailure.h"
#include "manager/resources/texts/textIds.h"

class ButtonTable;
class ICryptoSession;

// The UDP port from which the phone sends RAS messages.
class RasPort {
public:
    // Replaces the current port. Returns false, and keeps the current port, if the new one cannot be opened.
    virtual bool open(uint16_t port) = 0;
    // Returns false if the message was not sent.
    virtual bool send(std::span<const uint8_t> message, const CDSIPAddress& server, uint16_t port) = 0;
    virtual void SetTOS() = 0;  // applies the priority in the settings to the packets

protected:
    ~RasPort() = default;
};

// The TCP or TLS connection to the call server, and the signalling channel on it, which carries the calls.
class SignallingLink {
public:
    // WITH_SETUP: the phone opens a new channel with a Setup message. WITHOUT_SETUP: the existing channel continues.
    enum class Takeover { WITH_SETUP, WITHOUT_SETUP };

    // Returns a random port for ConnectionParameters::localPort, from the range in the settings.
    virtual uint16_t pickLocalPort() = 0;
    // Closes the current connection, and starts to open the one of CRASComm::connectionParameters(). Does not block:
    // CRASComm::onConnected, onConnectFailed or certFailed follows, unless the connection is closed first.
    virtual void connect() = 0;
    virtual void listen() = 0;                             // from now on the server can open the connection
    virtual bool hasConnection() = 0;                      // also true while the connection is being opened
    virtual void adoptSecondConnection(Takeover how) = 0;  // replaces the old connection by the server's new one
    virtual void dropSecondConnection() = 0;  // closes the new connection, if there is one, and keeps the old one

    // These three close the connection. Registration is not notified of it as a failure.
    virtual void close() = 0;    // without notifying the server
    virtual void release() = 0;  // after notifying the server that the channel ends
    virtual void reset() = 0;    // without notifying the server; also restarts the numbering of the messages

    virtual bool sendRas(std::span<const uint8_t> message) = 0;  // over the TLS connection; returns false if not sent
    // Signs and encrypts the following messages with the keys of this session; none if it is nullptr.
    virtual void useSession(std::shared_ptr<ICryptoSession> session) = 0;
    virtual void applyKeepAlive(const LinkKeepAlive& keepAlive) = 0;
    virtual void SetTOS() = 0;    // applies the priority in the settings to the packets
    virtual void endMedia() = 0;  // ends all calls on the phone, with their audio and ringing

protected:
    ~SignallingLink() = default;
};

// The login screens, and those that say why the phone is not registered.
class LoginDialogue {
public:
    // Whether the screen has the soft key "Reset". The key restarts the phone, and clears its user if no server has
    // answered.
    enum class Reset { OFFERED, NOT_OFFERED };

    virtual void showLogin() = 0;  // shows a form, empty or with the last extension, in place of any open form
    // Removes the form, unless the phone works without a user meanwhile and no login was entered.
    virtual void removeLogin() = 0;
    virtual void showReason(RasFailure reason) = 0;
    virtual void showText(TextId text) = 0;
    virtual void showLines(const std::u16string& first, const std::u16string& second) = 0;
    virtual void showProgress(const std::u16string& text, Reset reset) = 0;
    virtual void removeStatus() = 0;  // removes the screen of showReason, showText, showLines or showProgress
    virtual bool isLoginShown() = 0;
    // Returns true if somebody may still be typing: no login has been entered, the form was shown or touched within the
    // last minute, and the phone does not work without a user meanwhile.
    virtual bool isBeingFilledIn() = 0;
    virtual void useLanguage(const std::string& code) = 0;  // of the whole phone; the call server sends it
    virtual void useSystemLanguage() = 0;                   // the one for a phone without a user

    virtual void onRejected() = 0;  // a server has refused the phone or its user: notifies the user's computer
    // The server accepts the user: does the same as removeLogin(), and starts the time limit of a guest or visitor
    // unless it is already running.
    virtual void onConfirmed() = 0;
    // The user is leaving: cancels the time limit of a guest or visitor, and removes the guest's form.
    virtual void onUserLeaves() = 0;
    virtual void onLoggedOff() = 0;      // the next login screen offers that user's extension, if a setting allows it
    virtual void onAwaitingLogin() = 0;  // registration starts to wait for a login: removes a form that was sent
    // Nobody has pressed a key for a minute. A guest, or the user of a USB drive, gives the phone back to its owner.
    // Otherwise the phone logs in with what has been typed, or works without a user if that is incomplete or the last
    // key was a digit. Does nothing while the phone is trying a login that was entered.
    virtual void onLoginTimeout() = 0;

protected:
    ~LoginDialogue() = default;
};

// Calls, audio and the other applications.
class PhoneApplications {
public:
    enum class Server { ORDINARY, SMALL_OFFICE };

    // --- Calls and audio ---
    // Returns whether the phone is off hook in a call. Without a user, or with some servers, also while dialling.
    virtual bool isCallActive() = 0;
    virtual bool isRtpSessionActive() = 0;  // audio is being sent or received
    // Returns true if audio, other than pushed audio, is being sent or received although isCallActive() is false.
    virtual bool hasMediaWithoutCall() = 0;
    virtual bool checkForNewAudio() = 0;  // returns whether audio has arrived since the last call of this function
    virtual void forceOnHook() = 0;       // as if the user had hung up
    // Removes all calls without notifying the server. Those that were dialled or answered are added to the call log.
    virtual void resetCallAppearances() = 0;
    virtual void endWaitingCalls() = 0;  // removes calls that ring during another call, without notifying the server

    // --- The progress of a registration ---
    virtual void lookUpServers() = 0;  // resolves the servers' names; does not block
    // The phone starts to ask a server: refuses further push messages, and treats a call-centre agent as logged out.
    virtual void onDiscovery() = 0;
    // The screen shows that the phone is looking for a server: removes the texts of calls and of the last server from
    // the top line.
    virtual void onSearchShown() = 0;
    // A server of this kind has accepted the registration: prepares buttons and screens for it.
    virtual void onConfirmedBy(Server server) = 0;
    // Notifies "tUIMgr" that the server has accepted the phone, with or without a user. During startup, first waits up
    // to half a minute for the phone application. keepAppearances: the calls of the same user stay. Returns false if
    // the message could not be sent.
    virtual bool announceLogin(bool keepAppearances) = 0;
    // Waits up to half a minute until "tUIMgr" has handled the message of announceLogin().
    virtual void awaitLoginHandled() = 0;
    virtual void onRegistered() = 0;  // the registration is complete: applies the server's features to calls
    // The signalling channel works. replayKeys: sends the server the keys that the phone has queued. Otherwise the
    // server is only notified if the phone is off hook without a call.
    virtual void onChannelActive(bool replayKeys) = 0;
    virtual void onChannelLost() = 0;  // the user's own button labels must wait for the next channel
    // The user, the phone or the server is about to end the registration: backs up the call log if the settings ask for
    // it.
    virtual void onUnregistering() = 0;
    // The server has ended the registration: removes all calls, refuses further push messages, saves the call log until
    // the user returns, and clears it.
    virtual void onUnregisteredByServer() = 0;
    // The user is being logged off: cancels a backup that waits for the user, and refuses further push messages.
    virtual void onLoggingOff() = 0;
    virtual void onLoggedOff() = 0;  // notifies all applications
    // The server has removed the extension, and the phone works without a user: unlocks it, refuses further push
    // messages, saves the call log until the user returns, and clears it.
    virtual void onExtensionRemoved() = 0;

    // --- Buttons ---
    // Returns true once after a start without stored labels for the button modules: the server must then send all
    // buttons.
    virtual bool takeButtonRequest() = 0;
    virtual void setButtonTypes(const ButtonTable& buttons) = 0;
    virtual void setButtonLabels(const ButtonTable& buttons) = 0;

    virtual void restart(const std::string& reason) = 0;  // logs the reason; does not block

protected:
    ~PhoneApplications() = default;
};

struct RasDependencies {
    RasPort& port;
    SignallingLink& link;
    LoginDialogue& dialogue;
    PhoneApplications& phone;
};
