// Sends the phone's packets through the tunnel. The program "vpnd" (tools/phone/vpnd/) gets every packet of the network
// interface from the kernel and passes it to the task "nf_data_tsk" here. The task replies whether the packet passes,
// is dropped, or is replaced with an encrypted or decrypted one. Before the first tunnel all packets pass.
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

    // Starts the task, which starts "vpnd" and restarts it if it ends. Returns false if the task cannot be started or
    // the phone does not own the machine's network (host.h).
    bool start();
    // Sets the function that the task calls every minute while the tunnel is up. No packet passes until it returns.
    void onEveryMinute(std::function<void()> callback);

    // Answers the messages of "vpnd" until it closes the socket or the task has been told to stop. Also used by tests.
    void serve(int socket);

    // Blocks until "vpnd" gets the interface's packets. Returns false if the deadline has passed or the calling task
    // has been told to stop.
    bool waitUntilHooked(Deadline deadline) const;

    void EnableIPsecPktProcessing(const TunnelInfo& tunnel);  // sends packets through it; ignores its `state`
    void DisableIPsecPktProcessing() { setInfo({}); }         // without a tunnel all packets pass
    // Call when the tunnel is broken. Until it is up again, the phone can reach only DHCP servers and this address
    // (IPv4, in host byte order): a gateway, or a name server that resolves gateways. If the setting DROPCLEAR is 0, it
    // can also reach addresses outside the tunnel's networks.
    void closeForAllBut(uint32_t address);
    bool vpn_ipsec_enabled() const { return info().state == TunnelInfo::up; }
    TunnelInfo info() const;

    // Tests the tunnel: sends a packet from the phone to itself, which the gateway returns, and waits half a second for
    // it. Returns true if it has arrived, and false after `tries` attempts, if the phone has no address in a tunnel, or
    // if the calling task has been told to stop.
    bool TunnelLoopbackCheck(int tries);

private:
    int run();
    Descriptor connect() const;
    void setInfo(const TunnelInfo& info);
    void callEveryMinute();
    bool answer(int socket, const VpndMessage& message);  // returns false if "vpnd" has closed the socket

    bool answerRequest();  // returns false if the packet is not for the QualityResponder

    PacketRules m_rules;
    QualityResponder m_responder;
    PacketBuffer m_packet;
    mutable Mutex m_mutex;
    TunnelInfo m_info;
    std::function<void()> m_everyMinute;
    static constexpr int PRIORITY = 20;
    BackgroundTask m_task{"nf_data_tsk", PRIORITY};
};
