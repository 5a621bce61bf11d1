#include "tools/phone/vpnd/packetQueue.h"

#include <arpa/inet.h>
#include <libnetfilter_queue/libnetfilter_queue.h>
#include <linux/netfilter.h>
#include <linux/netlink.h>
#include <sys/socket.h>

namespace {

constexpr uint32_t WHOLE_PACKETS = 0xffff, MAX_WAITING = 4096;

int handOver(nfq_q_handle*, nfgenmsg*, nfq_data* data, void* taker) {
    const nfqnl_msg_packet_hdr* header = nfq_get_msg_packet_hdr(data);
    unsigned char* octets = nullptr;
    const int length = nfq_get_payload(data, &octets);
    if (header)
        (*static_cast<const PacketQueue::Handler*>(taker))(
            {ntohl(header->packet_id), header->hook == NF_INET_PRE_ROUTING, {octets, length > 0 ? size_t(length) : 0}});
    return 0;
}

}  // namespace

PacketQueue::PacketQueue(uint16_t number, Handler taker)
    : m_taker(std::move(taker)), m_library(nfq_open()), m_buffer(WHOLE_PACKETS + 4096) {
    if (!m_library)
        return;
    m_queue = nfq_create_queue(m_library, number, handOver, const_cast<Handler*>(&m_taker));
    if (!m_queue)
        return;
    nfq_set_mode(m_queue, NFQNL_COPY_PACKET, WHOLE_PACKETS);
    nfq_set_queue_maxlen(m_queue, MAX_WAITING);
    const int on = 1;  // then a full buffer is no error, but only drops packets
    setsockopt(descriptor(), SOL_NETLINK, NETLINK_NO_ENOBUFS, &on, sizeof on);
}

PacketQueue::~PacketQueue() {
    if (m_queue)
        nfq_destroy_queue(m_queue);
    if (m_library)
        nfq_close(m_library);
}

int PacketQueue::descriptor() const {
    return nfq_fd(m_library);
}

void PacketQueue::take() {
    const ssize_t length = recv(descriptor(), m_buffer.data(), m_buffer.size(), MSG_DONTWAIT);
    if (length > 0)
        nfq_handle_packet(m_library, m_buffer.data(), static_cast<int>(length));
}

void PacketQueue::drop(uint32_t id) {
    nfq_set_verdict(m_queue, id, NF_DROP, 0, nullptr);
}

void PacketQueue::accept(uint32_t id, OctetView replacement) {
    nfq_set_verdict(m_queue, id, NF_ACCEPT, static_cast<uint32_t>(replacement.size()), replacement.data());
}
