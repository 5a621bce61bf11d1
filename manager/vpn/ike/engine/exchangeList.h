// The exchanges under one phase 1, for a while also the finished ones, and the message ids of those removed lately. A
// message with such an id is old, and is dropped: somebody may have recorded it.
#pragma once

#include <deque>
#include <list>

#include "manager/vpn/ike/engine/exchangeRunner.h"

class ExchangeList {
public:
    using List = std::list<std::unique_ptr<ExchangeRunner>>;

    ExchangeRunner& add(std::unique_ptr<ExchangeRunner> runner);
    ExchangeRunner* find(ExchangeType type, uint32_t messageId) const;  // null: there is none
    void remove(const ExchangeRunner& runner);  // if the gateway has spoken in it, its message id counts as used

    // Removes the configuration and XAUTH exchanges that the gateway has begun, except for `newest`: the gateway
    // answers the phone's reply by beginning a new exchange.
    void removeEarlierTransactions(const ExchangeRunner& newest);

    bool isUsedId(uint32_t messageId) const;
    void addUsedId(uint32_t messageId);  // for a notice, which has no ExchangeRunner

    bool areAllFinished() const;  // no exchange waits for the gateway any more
    List::const_iterator begin() const { return m_list.begin(); }
    List::const_iterator end() const { return m_list.end(); }

private:
    List m_list;
    std::deque<uint32_t> m_usedIds;
};
