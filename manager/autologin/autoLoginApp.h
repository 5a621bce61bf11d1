// What the computer's commands do to the phone, and what becomes of its login when the computer goes.
#pragma once

#include <functional>

#include "core/messages/to/signOn.h"
#include "manager/autologin/signOnMessages.h"

// Only for "tAutoLoginReceive". Some calls take seconds, since they dial.
class AutoLoginApp {
public:
    explicit AutoLoginApp(std::function<void(SignOnResponse)> respond) : m_respond(std::move(respond)) {}

    void beginSession();  // a computer has shown that it is behind the phone
    void verifyAndRun(const SignOnCommand& command);
    bool hasQueuedCommand() const { return m_queued.has_value(); }
    void RunCmds();  // the one that has waited for the end of a call, if that has come
    void UpdateCmdStatus(SignOnNews news);
    void HandlePCLinkDown();

private:
    enum class State { signedOff, signedOn, loggingIn, loggingOut };

    void takeDuringCall(const SignOnCommand& command);
    void logIn(const Credentials& credentials);
    void logOut();
    void setLocked(bool locked);

    const std::function<void(SignOnResponse)> m_respond;
    State m_state = State::signedOff;
    std::string m_extension;  // of whom the computer has logged in
    std::optional<SignOnCommand> m_queued;
};
