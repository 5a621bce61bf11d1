#include "manager/vpn/ike/engine/exchangeList.h"

#include <algorithm>

ExchangeRunner& ExchangeList::add(std::unique_ptr<ExchangeRunner> runner) {
    m_list.push_back(std::move(runner));
    return *m_list.back();
}

ExchangeRunner* ExchangeList::find(ExchangeType type, uint32_t messageId) const {
    const auto found = std::ranges::find_if(
        m_list, [&](const auto& one) { return one->type() == type && one->messageId() == messageId; });
    return found == m_list.end() ? nullptr : found->get();
}

void ExchangeList::remove(const ExchangeRunner& runner) {
    if (runner.hasReceived())
        addUsedId(runner.messageId());
    std::erase_if(m_list, [&](const auto& one) { return one.get() == &runner; });
}

void ExchangeList::removeEarlierTransactions(const ExchangeRunner& newest) {
    std::erase_if(m_list, [&](const auto& one) {
        const bool isEarlier =
            one->type() == ExchangeType::transaction && !one->hasOutcomeHandler() && one.get() != &newest;
        if (isEarlier)
            addUsedId(one->messageId());
        return isEarlier;
    });
}

bool ExchangeList::areAllFinished() const {
    return std::ranges::all_of(m_list, [](const auto& one) { return one->isFinished(); });
}

bool ExchangeList::isUsedId(uint32_t messageId) const {
    return std::ranges::find(m_usedIds, messageId) != m_usedIds.end();
}

void ExchangeList::addUsedId(uint32_t messageId) {
    constexpr size_t MAX_REMEMBERED = 256;
    m_usedIds.push_back(messageId);
    if (m_usedIds.size() > MAX_REMEMBERED)
        m_usedIds.pop_front();
}
