// Prompts the user for the login to an HTTP server or proxy.
//
//     m_screen.ask(realm, false, [queue](const HttpCredentials& typed) { sendToQueue(queue, ...); });
//
// The callback is called once, in the task "tStatusApp", when the user has answered. The user name is empty only if the
// user has cancelled.
#pragma once

#include <atomic>
#include <functional>
#include <string>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "manager/provisioning/http/httpInterface.h"

class CredentialsScreen {
public:
    using Callback = std::function<void(const HttpCredentials& typed)>;

    CredentialsScreen() = default;
    ~CredentialsScreen() { withdraw(); }
    CredentialsScreen(const CredentialsScreen&) = delete;
    CredentialsScreen& operator=(const CredentialsScreen&) = delete;

    // `realm` is the server's name for the protected area. `afterRefusal` is true if the server has rejected the
    // previous login. Withdraws a screen that is still open.
    void ask(const std::string& realm, bool afterRefusal, Callback callback);
    // Removes the screen without calling the callback, unless the user is answering at this moment.
    void withdraw();
    bool isOpen() const { return m_isOpen && *m_isOpen; }

private:
    StatusScreenPointer m_screen;
    std::shared_ptr<std::atomic<bool>> m_isOpen;
};
