// The exchanges that a phase 1 SA protects. Finished exchanges stay for a while, to respond to retransmissions. The
// list also remembers the message IDs of the exchanges removed last: a message with such an ID may be a replay, and is
// dropped.
#pragma once

#include <deque>
#include <list>

#include "manager/vpn/ike/engine/exchangeRunner.h"

class ExchangeList {
public:
    using List = std::list<std::unique_ptr<ExchangeRunner>>;

    ExchangeRunner& add(std::unique_ptr<ExchangeRunner> runner);
    ExchangeRunner* find(ExchangeType type, uint32_t messageId) const;  // returns nullptr if there is none
    void remove(const ExchangeRunner& runner);  // remembers its message ID if the gateway has sent a valid message

    // Removes the transaction exchanges that the gateway has initiated, except `newest`. The gateway initiates another
    // exchange after each XAUTH reply, and so no longer needs the earlier ones.
    void removeEarlierTransactions(const ExchangeRunner& newest);

    bool isUsedId(uint32_t messageId) const;
    void addUsedId(uint32_t messageId);  // call it for informational exchanges, which have no ExchangeRunner

    bool areAllFinished() const;
    List::const_iterator begin() const { return m_list.begin(); }
    List::const_iterator end() const { return m_list.end(); }

private:
    List m_list;
    std::deque<uint32_t> m_usedIds;
};
