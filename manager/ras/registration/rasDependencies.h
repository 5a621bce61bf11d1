// The rest of the phone as registration sees it: four interfaces, which the tests replace.
//
// Registration may hold its lock `libUserServices` when it calls them. So none of them may wait for somebody who could
// want that lock. For the phone, CRASSocket implements RasPort, and manager/ras/dependencies/ the others.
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

// The UDP port from which the phone speaks RAS.
class RasPort {
public:
    virtual bool open(uint16_t port) = 0;  // closes the former port. False: that has failed, and the former port stays
    // False: the message was not sent.
    virtual bool send(std::span<const uint8_t> message, const CDSIPAddress& server, uint16_t port) = 0;
    virtual void SetTOS() = 0;  // gives the packets the priority that the settings have now

protected:
    ~RasPort() = default;
};

// The TCP or TLS connection to the call server, and the signalling channel on it, which carries the calls.
class SignallingLink {
public:
    // WITH_SETUP: the phone begins a new channel by a Setup message. WITHOUT_SETUP: the channel goes on as it is.
    enum class Takeover { WITH_SETUP, WITHOUT_SETUP };

    virtual uint16_t drawLocalPort() = 0;  // a random one for SignallingPlan::localPort, from the range of the settings
    // Closes the present connection, begins to open the one of CRASComm::signallingPlan(), and returns at once.
    // CRASComm::onConnected, onConnectFailed or certFailed follows, unless the connection is closed first.
    virtual void connect() = 0;
    virtual void listen() = 0;                             // from now on the server can open the connection
    virtual bool hasConnection() = 0;                      // also true while the connection is being opened
    virtual void adoptSecondConnection(Takeover how) = 0;  // the server's new connection replaces the old one
    virtual void dropSecondConnection() = 0;  // closes the new connection, if there is one, and keeps the old one

    // These three close the connection. Registration does not hear of it as a failure.
    virtual void close() = 0;    // does not tell the server
    virtual void release() = 0;  // first tells the server that the channel ends
    virtual void reset() = 0;    // does not tell the server; the next messages are numbered from the beginning

    virtual bool sendRas(std::span<const uint8_t> message) = 0;  // by the TLS connection; false: not sent
    // From now on the keys of this session sign and encrypt the messages. Null: nothing does.
    virtual void useSession(std::shared_ptr<ICryptoSession> session) = 0;
    virtual void applyKeepAlive(const LinkKeepAlive& keepAlive) = 0;
    virtual void SetTOS() = 0;    // gives the packets the priority that the settings have now
    virtual void endMedia() = 0;  // ends all calls at the phone, with their speech and ringing

protected:
    ~SignallingLink() = default;
};

// The screens on which somebody logs in, and those that say why the phone is not registered.
class LoginDialogue {
public:
    // Of the soft key "Reset", which restarts the phone, without its user if no server has answered.
    enum class Reset { OFFERED, NOT_OFFERED };

    virtual void showLogin() = 0;    // shows an empty form, or one with the last extension, in place of any open form
    virtual void removeLogin() = 0;  // removes the form, unless the phone works behind it and no login was entered
    virtual void showReason(RasFailure reason) = 0;
    virtual void showText(TextId text) = 0;
    virtual void showLines(const std::u16string& first, const std::u16string& second) = 0;
    virtual void showProgress(const std::u16string& text, Reset reset) = 0;
    virtual void removeStatus() = 0;  // removes what showReason, showText, showLines or showProgress has shown
    virtual bool isLoginShown() = 0;
    // True: the phone does not work behind the login screen, nobody has entered a login, and the screen was shown or
    // touched within the last minute.
    virtual bool isBeingFilledIn() = 0;
    virtual void useLanguage(const std::string& code) = 0;  // of the whole phone; the call server names it
    virtual void useSystemLanguage() = 0;                   // the one for a phone without a user

    virtual void onRejected() = 0;  // a server has refused the phone or its user: tells the computer behind the phone
    // The server accepts the user: does what removeLogin() does. A guest's or visitor's time begins, unless it runs.
    virtual void onConfirmed() = 0;
    virtual void onUserLeaves() = 0;  // the user is leaving: ends a guest's or visitor's time, removes the guest's form
    virtual void onLoggedOff() = 0;   // the next login screen offers that user's extension, if a setting allows it
    virtual void onLoginTimeStarted() = 0;  // registration begins to wait for a login: removes a form that was sent
    // Nobody has pressed a key for a minute. A guest, or the user of a USB drive, gives the phone back to its owner.
    // Otherwise the phone logs in with what has been typed, or works without a user if that is not complete or the last
    // key was a digit. Does nothing while a login that was entered is being tried.
    virtual void onLoginTimeout() = 0;

protected:
    ~LoginDialogue() = default;
};

// Calls, audio and the other applications.
class PhoneApplications {
public:
    enum class Server { ORDINARY, SMALL_OFFICE };

    // --- Calls and speech ---
    // The phone is off hook in a call. Without a user, or with some servers, also while dialling.
    virtual bool isCallActive() = 0;
    virtual bool isRtpSessionActive() = 0;  // speech is being sent or received
    // Speech, other than pushed audio, is being sent or received although isCallActive() is false.
    virtual bool hasMediaWithoutCall() = 0;
    virtual bool checkForNewAudio() = 0;  // true when speech has arrived since the last call of this function
    virtual void forceOnHook() = 0;       // as if the user had hung up
    // Removes all calls; the server is not told. Those that were dialled or answered get their entries in the call log.
    virtual void resetCallAppearances() = 0;
    virtual void endWaitingCalls() = 0;  // removes calls that ring while the user is in another; the server is not told

    // --- The course of a registration ---
    virtual void lookUpServers() = 0;  // asks for the addresses of the servers' names, and does not wait for them
    // The phone begins to ask a server: takes no more push messages, and treats an agent as logged out.
    virtual void onDiscovery() = 0;
    // The screen says that the phone looks for a server: the top line loses the texts of calls and of the last server.
    virtual void onSearchShown() = 0;
    // A server of this kind has accepted the registration: prepares buttons and screens for it.
    virtual void onConfirmedBy(Server server) = 0;
    // Tells "tUIMgr" that the server has accepted the phone, with or without a user. During the start it first waits
    // for the phone application, half a minute at most. keepAppearances: the same user's calls stay. False: the
    // message could not be sent.
    virtual bool announceLogin(bool keepAppearances) = 0;
    // Waits until "tUIMgr" has dealt with the message of announceLogin(), half a minute at most.
    virtual void awaitLoginHandled() = 0;
    virtual void onRegistered() = 0;  // the registration is complete: notes the server's features for calls
    // The signalling channel works. replayKeys: the server gets the keys that the phone has kept until now. Otherwise
    // the server only learns if the phone is off hook without a call.
    virtual void onChannelActive(bool replayKeys) = 0;
    virtual void onChannelLost() = 0;  // the user's own button labels must wait for the next channel
    // The registration is about to end, by the user, the phone or the server: backs up the call log, if the settings
    // ask for that.
    virtual void onUnregistering() = 0;
    // The server has ended the registration: forgets all calls, takes no more push messages, saves the call log for the
    // user's return, and empties it.
    virtual void onUnregisteredByServer() = 0;
    // The user is being logged off: drops a backup that waits for the user, and takes no more push messages.
    virtual void onLoggingOff() = 0;
    virtual void onLoggedOff() = 0;  // tells all applications that the user is logged off
    // The server has taken the extension away, and the phone works without a user: unlocks it, takes no more push
    // messages, saves the call log for the user's return, and empties it.
    virtual void onExtensionRemoved() = 0;

    // --- Buttons ---
    // True once after a start without the stored labels of the button modules: the server must then send all buttons.
    virtual bool takeButtonRequest() = 0;
    virtual void setButtonTypes(const ButtonTable& buttons) = 0;
    virtual void setButtonLabels(const ButtonTable& buttons) = 0;

    virtual void restart(const std::string& reason) = 0;  // returns at once. The reason goes into the logs

protected:
    ~PhoneApplications() = default;
};

struct RasDependencies {
    RasPort& port;
    SignallingLink& link;
    LoginDialogue& dialogue;
    PhoneApplications& phone;
};
