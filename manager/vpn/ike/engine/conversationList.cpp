#include "manager/vpn/ike/engine/conversationList.h"

#include <algorithm>

Conversation& ConversationList::add(std::unique_ptr<Conversation> conversation) {
    m_list.push_back(std::move(conversation));
    return *m_list.back();
}

Conversation* ConversationList::find(ExchangeType type, uint32_t messageId) const {
    const auto found = std::ranges::find_if(
        m_list, [&](const auto& one) { return one->type() == type && one->messageId() == messageId; });
    return found == m_list.end() ? nullptr : found->get();
}

void ConversationList::remove(const Conversation& conversation) {
    if (conversation.hasHeard())
        remember(conversation.messageId());
    std::erase_if(m_list, [&](const auto& one) { return one.get() == &conversation; });
}

void ConversationList::removeQuestions(const Conversation& except) {
    std::erase_if(m_list, [&](const auto& one) {
        const bool isQuestion = one->type() == ExchangeType::transaction && !one->isAwaited() && one.get() != &except;
        if (isQuestion)
            remember(one->messageId());
        return isQuestion;
    });
}

bool ConversationList::areOver() const {
    return std::ranges::all_of(m_list, [](const auto& one) { return one->isOver(); });
}

bool ConversationList::isOld(uint32_t messageId) const {
    return std::ranges::find(m_old, messageId) != m_old.end();
}

void ConversationList::remember(uint32_t messageId) {
    constexpr size_t MOST_REMEMBERED = 256;
    m_old.push_back(messageId);
    if (m_old.size() > MOST_REMEMBERED)
        m_old.pop_front();
}
