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
    if (conversation.hasReceived())
        addUsedId(conversation.messageId());
    std::erase_if(m_list, [&](const auto& one) { return one.get() == &conversation; });
}

void ConversationList::removeEarlierTransactions(const Conversation& newest) {
    std::erase_if(m_list, [&](const auto& one) {
        const bool isEarlier =
            one->type() == ExchangeType::transaction && !one->hasOutcomeHandler() && one.get() != &newest;
        if (isEarlier)
            addUsedId(one->messageId());
        return isEarlier;
    });
}

bool ConversationList::areAllFinished() const {
    return std::ranges::all_of(m_list, [](const auto& one) { return one->isFinished(); });
}

bool ConversationList::isUsedId(uint32_t messageId) const {
    return std::ranges::find(m_usedIds, messageId) != m_usedIds.end();
}

void ConversationList::addUsedId(uint32_t messageId) {
    constexpr size_t MAX_REMEMBERED = 256;
    m_usedIds.push_back(messageId);
    if (m_usedIds.size() > MAX_REMEMBERED)
        m_usedIds.pop_front();
}
