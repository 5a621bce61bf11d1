#include "manager/ras/rasMain.h"

#include <mutex>

#include "manager/ras/registration/receiveTask.h"

namespace {

template <class Action>
void withLogin(Action action) {
    RasEndpoint& endpoint = ReceiveTask::instance().endpoint();
    const std::lock_guard lock(endpoint.libUserServices);
    action(endpoint.login);
}

}  // namespace

void RASstart() {
    ReceiveTask::instance().start();
    withLogin([](UserLogin& login) { login.start(); });
}

void RASlogin(const std::string& extension, const std::string& password) {
    withLogin([&](UserLogin& login) { login.logIn(extension, password); });
}

void RASreregister() {
    withLogin([](UserLogin& login) { login.takeStoredExtensionOver(); });
}

void RASexit() {
    ReceiveTask::instance().stop();
}
