// The kernel's queue of packets (NFQUEUE). It holds each packet until accept() or drop() is called.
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
        OctetView octets;  // valid only during the call of the Handler
    };
    using Handler = std::function<void(const Packet&)>;

    PacketQueue(uint16_t number, Handler handler);
    ~PacketQueue();
    PacketQueue(const PacketQueue&) = delete;
    PacketQueue& operator=(const PacketQueue&) = delete;

    bool isOpen() const { return m_queue; }  // if it returns false, no other function may be called
    int descriptor() const;
    void receive();  // call when the descriptor is readable: passes the next packet to the Handler

    void drop(uint32_t id);
    void accept(uint32_t id, OctetView replacement = {});  // empty to leave the packet unchanged

private:
    const Handler m_handler;
    nfq_handle* m_library = nullptr;
    nfq_q_handle* m_queue = nullptr;
    std::vector<char> m_buffer;
};
