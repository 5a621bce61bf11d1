// Puts the phone's packets through the tunnel. The program "vpnd" (tools/phone/vpnd/) takes every packet of the network
// interface from the kernel and hands it to the task "nf_data_tsk" here. The task answers whether the packet passes, is
// dropped, or is replaced by an encrypted or decrypted one. Before the first tunnel all packets pass.
#pragma once

#include "core/threads/backgroundTask.h"
#include "manager/vpn/packet/packetRules.h"
#include "manager/vpn/packet/qualityResponder.h"
#include "platform/files/descriptor.h"
#include "platform/vpn/vpndProtocol.h"

class PacketHook {
public:
    explicit PacketHook(SaDatabase& sas) : m_rules(sas) {}
    ~PacketHook() { m_task.stop(); }

    // Starts the task, which starts "vpnd", and starts it again if it ends. False: the task cannot be started, or the
    // phone does not own the machine's network (host.h).
    bool start();
    // Sets the one chore that the task runs every minute while the tunnel is up. No packet passes until it returns.
    void onEveryMinute(std::function<void()> chore);

    // Answers the messages of "vpnd" until the socket's other end closes or the task must end. Tests call it, too.
    void serve(int socket);

    // Waits until "vpnd" gets the interface's packets. False: the deadline has passed, or the calling task is to end.
    bool waitUntilHooked(Deadline deadline) const;

    void EnableIPsecPktProcessing(const TunnelInfo& tunnel);  // packets now go through it; its `state` is ignored
    void DisableIPsecPktProcessing() { setInfo({}); }         // there is no tunnel: all packets pass
    // Call it when the tunnel is broken. Until the tunnel is up again, the phone can reach only DHCP servers and this
    // address (IPv4, in host order): a gateway, or a name server that knows gateways. If the setting DROPCLEAR is 0, it
    // can also reach addresses outside the tunnel's networks.
    void closeForAllBut(uint32_t address);
    bool vpn_ipsec_enabled() const { return info().state == TunnelInfo::up; }
    TunnelInfo info() const;

    // Tests the tunnel: sends a packet from the phone to itself, which comes back if the gateway is there, and waits
    // half a second for it. True: it has come back. False: so many tries have failed, the phone has no address in a
    // tunnel, or the calling task is to end.
    bool TunnelLoopbackCheck(int tries);

private:
    int run();
    Descriptor connect() const;
    void setInfo(const TunnelInfo& info);
    void doChore();
    bool answer(int socket, const VpndMessage& message);  // false: the other end has closed the socket

    bool answerRequest();  // false: the packet is not for the QualityResponder

    PacketRules m_rules;
    QualityResponder m_responder;
    PacketBuffer m_packet;
    mutable Mutex m_mutex;
    TunnelInfo m_info;
    std::function<void()> m_chore;
    static constexpr int PRIORITY = 20;
    BackgroundTask m_task{"nf_data_tsk", PRIORITY};
};
