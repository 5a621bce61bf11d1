// The screen on which the user types a login that an HTTP server or proxy asks for.
//
//     m_screen.ask(realm, false, [queue](const HttpCredentials& typed) { sendToQueue(queue, ...); });
//
// The function is called once, in the task "tStatusApp", when the user has answered. The user's name is empty only if
// they have cancelled.
#pragma once

#include <atomic>
#include <functional>
#include <string>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "manager/provisioning/http/httpInterface.h"

class CredentialsScreen {
public:
    using Answer = std::function<void(const HttpCredentials& typed)>;

    CredentialsScreen() = default;
    ~CredentialsScreen() { withdraw(); }
    CredentialsScreen(const CredentialsScreen&) = delete;
    CredentialsScreen& operator=(const CredentialsScreen&) = delete;

    // `realm` is what the server calls the protected area. `afterRefusal`: the server has refused the last login. If a
    // screen is still open, this withdraws it first.
    void ask(const std::string& realm, bool afterRefusal, Answer answer);
    void withdraw();  // removes the screen without calling the function, unless the user is just answering
    bool isAsking() const { return m_isOpen && *m_isOpen; }

private:
    StatusScreenPointer m_screen;
    std::shared_ptr<std::atomic<bool>> m_isOpen;
};
