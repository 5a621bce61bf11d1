#include "manager/ras/rasMain.h"

#include <mutex>

#include "manager/ras/rasComm.h"
#include "manager/ras/registration/receiveTask.h"

namespace {

// Calls `action` while holding the lock of registration.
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

void RASchangeUser(const UserChange& change) {
    CRASComm& registration = *CRASComm::getInstance();
    const std::optional<NextUser> next = prepareNextUser(change);
    if (!next)
        return;
    if (registration.isRegistered() || !change.newUser)
        registration.logOffPhone(next->promptForLogin);
    if (!next->promptForLogin)
        withLogin([&](UserLogin& login) { login.logIn(*next); });
}

void RAStakeOverExtension() {
    withLogin([](UserLogin& login) { login.takeOverExtension(); });
}

void RASexit() {
    ReceiveTask::instance().stop();
}
