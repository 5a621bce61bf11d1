// The phone's end of the packet hook: the task "nf_data_tsk" gets every packet of the interface and says what becomes
// of it. Until the tunnel is up all pass.
#pragma once

#include "core/threads/backgroundTask.h"
#include "manager/vpn/packet/packetRules.h"
#include "manager/vpn/packet/qualityResponder.h"
#include "platform/files/descriptor.h"
#include "platform/vpn/hookStream.h"

class PacketHook {
public:
    explicit PacketHook(SaDatabase& sas) : m_rules(sas) {}
    ~PacketHook() { m_task.stop(); }

    // False on somebody's desk, where a guest has no tunnel. Begins again by itself when the hook ends.
    bool start();
    void onEveryMinute(std::function<void()> chore);  // in the same task, while the tunnel is up
    void serve(int socket);  // until its other end closes; for the task, and for tests that play the hook

    // Returns once the hook has the interface's packets. False: it has not got them in time.
    bool waitUntilHooked(Deadline deadline) const;

    void EnableIPsecPktProcessing(const TunnelFacts& tunnel);
    void DisableIPsecPktProcessing() { setFacts({}); }
    void closeForAllBut(uint32_t gateway);  // until it is mended
    bool vpn_ipsec_enabled() const { return facts().state == TunnelFacts::up; }
    TunnelFacts facts() const;

    // Whether a packet to the phone itself comes back through the gateway; it has so many tries, half a second each.
    bool TunnelLoopbackCheck(int tries);

private:
    int run();
    Descriptor connect() const;
    void setFacts(const TunnelFacts& facts);
    void doChore();
    bool answer(int socket, const HookMessage& message);

    bool answersRequest();

    PacketRules m_rules;
    QualityResponder m_responder;
    PacketBuffer m_packet;
    mutable Mutex m_mutex;
    TunnelFacts m_facts;
    std::function<void()> m_chore;
    static constexpr int PRIORITY = 20;
    BackgroundTask m_task{"nf_data_tsk", PRIORITY};
};
