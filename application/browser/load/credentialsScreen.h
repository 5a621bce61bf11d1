// The screen on which the user answers an HTTP server or proxy that asks who he is.
//
//     m_screen.ask(realm, false, [queue](const HttpCredentials& typed) { sendToQueue(queue, ...); });
//
// The answer comes in the task "tStatusApp", once, without a user when he has cancelled it.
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

    void ask(const std::string& realm, bool afterRefusal, Answer answer);
    void withdraw();  // what he answers from now on is lost
    bool isAsking() const { return m_isOpen && *m_isOpen; }

private:
    StatusScreenPointer m_screen;
    std::shared_ptr<std::atomic<bool>> m_isOpen;
};
