// Carries out the commands of the computer behind the phone, and locks the phone or logs the user off when that
// computer is unplugged.
#pragma once

#include <functional>

#include "core/messages/to/signOn.h"
#include "manager/autologin/signOnMessages.h"

// Only for the task "tAutoLoginReceive". Some calls take seconds, since they dial feature codes.
class AutoLoginApp {
public:
    // `respond` sends an answer to the computer.
    explicit AutoLoginApp(std::function<void(SignOnResponse)> respond) : m_respond(std::move(respond)) {}

    void beginSession();  // a computer has connected, and proved that it is plugged into the phone
    void verifyAndRun(const SignOnCommand& command);  // during a call, most commands wait for its end
    bool hasQueuedCommand() const { return m_queued.has_value(); }
    void RunCmds();                         // carries the waiting command out, if the call has ended
    void UpdateCmdStatus(SignOnNews news);  // what has become of the phone's login; the computer may be waiting for it
    void HandlePCLinkDown();                // the computer was unplugged. Waits for the end of a call, however long

private:
    // Of the user at the computer.
    enum class State { signedOff, signedOn, loggingIn, loggingOut };

    void takeDuringCall(const SignOnCommand& command);
    void logIn(const Credentials& credentials);
    void logOut();
    void setLocked(bool locked);

    const std::function<void(SignOnResponse)> m_respond;
    State m_state = State::signedOff;
    std::string m_extension;  // of the user whom the computer has logged in
    std::optional<SignOnCommand> m_queued;
};
