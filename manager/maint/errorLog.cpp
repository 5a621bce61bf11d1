/*
 * Appends reports at the back of a queue and prints them from the front, so the console shows the
 * oldest first.
 */
#include "manager/maint/errorLog.h"

#include <cstdio>

#include "platform/console/console.h"

const ErrorEntry& ErrorLog::add(ErrorEntry entry) {
    constexpr size_t NAME_CHARACTERS = 15;
    entry.task = entry.task.substr(0, NAME_CHARACTERS);
    if (m_entries.size() == CAPACITY)
        m_entries.pop_front();
    // The returned reference stays valid until CAPACITY further calls have pushed this entry out.
    return m_entries.emplace_back(std::move(entry));
}

void ErrorLog::print() const {
    std::printf("\n\nIPT Error Log ");
    if (m_entries.empty()) {
        printLine("is Empty");
        return;
    }
    printLine("(%zu)", m_entries.size());
    for (const ErrorEntry& entry : m_entries)
        printLine("[%u] %s: %s", entry.tick, entry.task.c_str(), entry.text.c_str());
}
