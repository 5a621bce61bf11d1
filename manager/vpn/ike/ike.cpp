/*
 * Passes calls from other threads to the one running IkeTask. Requests become functions that the
 * task runs later on its IkeEngine, while queries read a copy of its status at once. CurrentTask
 * owns the task, and its mutex guards the pointer against a concurrent start or stop.
 */
#include "manager/vpn/ike/ike.h"

#include <atomic>
#include <mutex>

#include "manager/vpn/ike/certificates/phoneCredential.h"
#include "manager/vpn/ike/transport/ikeTask.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

// The running IkeTask, if any. Without one, requests are dropped.
class CurrentTask {
public:
    static CurrentTask& instance() {
        static NeverDestroyed<CurrentTask> current;
        return *current;
    }

    // Swapping makes the new task visible at once and leaves the old one in the parameter. If the
    // lock were held during the join, a listener that posts a request from the thread "ike" would
    // wait for it forever.
    void replace(std::unique_ptr<IkeTask> task) {
        {
            const std::lock_guard lock(m_mutex);
            std::swap(m_task, task);
        }
        task.reset();  // joins the thread, so the lock must not be held
    }

    // True means only that there was a task to take the request, not that the request succeeded.
    bool post(std::function<void(IkeEngine&)> request) {
        const std::lock_guard lock(m_mutex);
        if (m_task)
            m_task->post(std::move(request));
        return m_task != nullptr;
    }

    // Without a task the result is a default IkeStatus, so the queries below need no case of their
    // own for stopped IKE.
    IkeStatus status() {
        const std::lock_guard lock(m_mutex);
        return m_task ? m_task->status() : IkeStatus{};
    }

private:
    Mutex m_mutex;
    std::unique_ptr<IkeTask> m_task;
};

void post(std::function<void(IkeEngine&)> request) {
    CurrentTask::instance().post(std::move(request));
}

}  // namespace

bool ike_start(IkePorts ports, uint32_t localAddress, IpsecSas& sas, IkeListener& listener) {
    // The old task must be gone before the new one opens its ports, which may be the same.
    ike_stop();
    auto task = std::make_unique<IkeTask>(ports, localAddress, sas, listener);
    if (!task->start())
        return false;
    // Only a started task is published. If start() fails, the task is destroyed here and none is
    // current.
    CurrentTask::instance().replace(std::move(task));
    return true;
}

void ike_stop() {
    CurrentTask::instance().replace(nullptr);
}

uint32_t isakmp_start_xauth(const IkeTunnel& tunnel, const Phase1Options& options) {
    static std::atomic<uint32_t> attempts{0};
    // Counts from 1, which leaves 0 free to mean that IKE is not running.
    const uint32_t attempt = ++attempts;
    if (needsPhoneCertificate(tunnel.authentication))
        phoneCredential();  // generates a missing certificate here, so as not to block the thread "ike"
    // Captures copies, because the request runs after the caller's references may have ended. The
    // listener may get the result even before this function returns the number.
    const bool isStarted =
        CurrentTask::instance().post([=](IkeEngine& engine) { engine.startXauth(attempt, tunnel, options); });
    return isStarted ? attempt : 0;
}

void isakmp_answer_xauth(const XauthRequest& request) {
    post([=](IkeEngine& engine) { engine.sendXauthReply(request); });
}

void start_dhcp_config_download(uint32_t requestedAddress) {
    post([=](IkeEngine& engine) { engine.requestConfiguration(requestedAddress); });
}

void isakmp_acquire(const IpsecSelector& selector) {
    post([=](IkeEngine& engine) { engine.acquire(selector); });
}

void isakmp_renew() {
    post([](IkeEngine& engine) { engine.renew(); });
}

void send_phase2_delete(const std::vector<IpsecSa>& inbound) {
    post([=](IkeEngine& engine) { engine.sendDeletes(inbound); });
}

void isakmp_delete_sas(NotifyGateway notify) {
    post([=](IkeEngine& engine) { engine.closeSessions(notify); });
}

std::optional<IkeCfgRecord> get_dhcp_cfg() {
    return CurrentTask::instance().status().configuration;
}

std::optional<Phase1Info> ike_get_p1_sa_info() {
    const IkeStatus status = CurrentTask::instance().status();
    auto info = status.info;
    // Rounds up, so that 0.2 seconds left are reported as 1 and not as 0, which means no limit.
    if (info && status.expiry)
        info->remaining = std::chrono::ceil<std::chrono::seconds>(*status.expiry - Scheduler::Clock::now());
    return info;
}

bool ike_may_log_in() {
    return Scheduler::Clock::now() >= CurrentTask::instance().status().nextLogin;
}
