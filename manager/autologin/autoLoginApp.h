// Carries out the commands of the computer behind the phone. When that computer is unplugged, locks the phone or logs
// the user off, if the settings say so.
#pragma once

#include <functional>

#include "core/messages/to/signOn.h"
#include "manager/autologin/signOnMessages.h"

// Only for the task "tAutoLoginReceive". Some calls take seconds, since they dial feature codes.
class AutoLoginApp {
public:
    // `respond` sends an answer to the computer.
    explicit AutoLoginApp(std::function<void(SignOnResponse)> respond) : m_respond(std::move(respond)) {}

    // Forgets what the last computer has done. To be called when a computer has connected, and proved that it is
    // plugged into the phone.
    void beginSession();
    // Carries a command out. During a call, the phone is locked and unlocked at once, a login or logout is queued until
    // the call ends, and a feature code is dropped. The computer is answered here, or by UpdateCmdStatus() once the
    // command has worked or the login has failed. A feature code is answered only if it comes before a login, or while
    // another command is not finished.
    void verifyAndRun(const SignOnCommand& command);
    bool hasQueuedCommand() const { return m_queued.has_value(); }
    void RunCmds();  // carries the queued command out, if the call has ended
    // Takes news of the phone's login and lock, and tells the computer: of a login only if the computer has asked for
    // it, of all others always.
    void UpdateCmdStatus(SignOnNews news);
    // To be called when the computer was unplugged. If it had logged the user in, this locks the phone or logs the user
    // off, as the settings say. It first waits for the end of a call, however long.
    void HandlePCLinkDown();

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
