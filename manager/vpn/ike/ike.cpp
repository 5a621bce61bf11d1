#include "manager/vpn/ike/ike.h"

#include <atomic>
#include <mutex>

#include "manager/vpn/ike/certificates/phoneCredential.h"
#include "manager/vpn/ike/transport/ikeTask.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

// Does nothing while IKE does not run.
class Running {
public:
    static Running& instance() {
        static NeverDestroyed<Running> running;
        return *running;
    }

    void replaceBy(std::unique_ptr<IkeTask> task) {
        {
            const std::lock_guard lock(m_mutex);
            std::swap(m_task, task);
        }
        task.reset();  // waits for the thread, so the lock must be free
    }

    bool post(std::function<void(IkeEngine&)> request) {
        const std::lock_guard lock(m_mutex);
        if (m_task)
            m_task->post(std::move(request));
        return m_task != nullptr;
    }

    IkeStatus status() {
        const std::lock_guard lock(m_mutex);
        return m_task ? m_task->status() : IkeStatus{};
    }

private:
    Mutex m_mutex;
    std::unique_ptr<IkeTask> m_task;
};

void post(std::function<void(IkeEngine&)> request) {
    Running::instance().post(std::move(request));
}

}  // namespace

bool ike_start(IkePorts ports, uint32_t localAddress, IpsecSas& sas, IkeListener& listener) {
    ike_stop();
    auto task = std::make_unique<IkeTask>(ports, localAddress, sas, listener);
    if (!task->start())
        return false;
    Running::instance().replaceBy(std::move(task));
    return true;
}

void ike_stop() {
    Running::instance().replaceBy(nullptr);
}

uint32_t isakmp_start_xauth(const IkeTunnel& tunnel, const Phase1Options& options) {
    static std::atomic<uint32_t> attempts{0};
    const uint32_t attempt = ++attempts;
    if (needsPhoneCertificate(tunnel.authentication))
        phoneCredential();  // makes it if there is none: the thread "ike" must not be held up by that
    const bool isStarted =
        Running::instance().post([=](IkeEngine& engine) { engine.startXauth(attempt, tunnel, options); });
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
    return Running::instance().status().configuration;
}

std::optional<Phase1Info> ike_get_p1_sa_info() {
    const IkeStatus status = Running::instance().status();
    auto info = status.info;
    if (info && status.expiry)
        info->remaining = std::chrono::ceil<std::chrono::seconds>(*status.expiry - Scheduler::Clock::now());
    return info;
}

bool ike_may_log_in() {
    return Scheduler::Clock::now() >= Running::instance().status().nextLogin;
}
