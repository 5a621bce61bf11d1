#include "tools/phone/vpnd/packetQueue.h"

#include <arpa/inet.h>
#include <libnetfilter_queue/libnetfilter_queue.h>
#include <linux/netfilter.h>
#include <linux/netlink.h>
#include <sys/socket.h>

namespace {

constexpr uint32_t MAX_PACKET_LENGTH = 0xffff, MAX_WAITING = 4096;

int passToHandler(nfq_q_handle*, nfgenmsg*, nfq_data* data, void* handler) {
    const nfqnl_msg_packet_hdr* header = nfq_get_msg_packet_hdr(data);
    unsigned char* octets = nullptr;
    const int length = nfq_get_payload(data, &octets);
    if (header)
        (*static_cast<const PacketQueue::Handler*>(handler))(
            {ntohl(header->packet_id), header->hook == NF_INET_PRE_ROUTING, {octets, length > 0 ? size_t(length) : 0}});
    return 0;
}

}  // namespace

PacketQueue::PacketQueue(uint16_t number, Handler handler)
    : m_handler(std::move(handler)), m_library(nfq_open()), m_buffer(MAX_PACKET_LENGTH + 4096) {
    if (!m_library)
        return;
    m_queue = nfq_create_queue(m_library, number, passToHandler, const_cast<Handler*>(&m_handler));
    if (!m_queue)
        return;
    nfq_set_mode(m_queue, NFQNL_COPY_PACKET, MAX_PACKET_LENGTH);
    nfq_set_queue_maxlen(m_queue, MAX_WAITING);
    const int on = 1;  // a full buffer then drops packets without an error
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

void PacketQueue::receive() {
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
