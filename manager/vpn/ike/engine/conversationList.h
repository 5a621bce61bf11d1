// The exchanges that go on under one phase 1, and the numbers of those that are over.
#pragma once

#include <deque>
#include <list>

#include "manager/vpn/ike/engine/conversation.h"

class ConversationList {
public:
    using List = std::list<std::unique_ptr<Conversation>>;

    Conversation& add(std::unique_ptr<Conversation> conversation);
    Conversation* find(ExchangeType type, uint32_t messageId) const;
    void remove(const Conversation& conversation);
    // What the gateway asks or says later is its answer to what the phone has answered before.
    void removeQuestions(const Conversation& except);

    // Who repeats a message of an exchange that is over is not the gateway.
    bool isOld(uint32_t messageId) const;
    void remember(uint32_t messageId);

    bool areOver() const;
    List::const_iterator begin() const { return m_list.begin(); }
    List::const_iterator end() const { return m_list.end(); }

private:
    List m_list;
    std::deque<uint32_t> m_old;
};
