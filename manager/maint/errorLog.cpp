#include "manager/maint/errorLog.h"

#include <cstdio>

const ErrorEntry& ErrorLog::add(ErrorEntry entry) {
    constexpr size_t NAME_CHARACTERS = 15;
    entry.task = entry.task.substr(0, NAME_CHARACTERS);
    if (m_entries.size() == CAPACITY)
        m_entries.pop_front();
    return m_entries.emplace_back(std::move(entry));
}

void ErrorLog::print() const {
    std::printf("\r\n\nIPT Error Log ");
    if (m_entries.empty()) {
        std::printf("is Empty\r\n");
        return;
    }
    std::printf("(%zu)\r\n", m_entries.size());
    for (const ErrorEntry& entry : m_entries)
        std::printf("[%u] %s: %s\r\n", entry.tick, entry.task.c_str(), entry.text.c_str());
}
