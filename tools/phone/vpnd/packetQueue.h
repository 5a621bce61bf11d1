// The kernel's queue of packets. Each waits there until accept() or drop() is called for it.
#pragma once

#include <functional>
#include <vector>

#include "platform/octets/octetReader.h"

struct nfq_handle;
struct nfq_q_handle;

class PacketQueue {
public:
    struct Packet {
        uint32_t id;
        bool isIncoming;
        OctetView octets;  // valid only in the call of the Handler
    };
    using Handler = std::function<void(const Packet&)>;

    PacketQueue(uint16_t number, Handler taker);
    ~PacketQueue();
    PacketQueue(const PacketQueue&) = delete;
    PacketQueue& operator=(const PacketQueue&) = delete;

    bool isOpen() const { return m_queue; }  // false: the kernel has refused it, and no other function may be called
    int descriptor() const;
    void take();  // call it when the descriptor is readable: gives the next packet to the Handler

    void drop(uint32_t id);
    void accept(uint32_t id, OctetView replacement = {});  // empty: the packet passes unchanged

private:
    const Handler m_taker;
    nfq_handle* m_library = nullptr;
    nfq_q_handle* m_queue = nullptr;
    std::vector<char> m_buffer;
};
