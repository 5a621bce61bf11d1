#include "core/offered/text/heapString.h"

#include <string.h>

#include "core/log/eventLog.h"

void CString::Copy(const char* text) {
    if (!text) {
        logDebug("ERROR: CString - copying a NULL string");
        return;
    }
    const std::string source(text);  // a copy, since `text` may point into this string
    m_text.clear();
    Append(source.c_str());
}

void CString::Append(const char* text) {
    const std::string_view added(text ? text : "");
    if (m_text.size() + added.size() <= MAX_LENGTH)
        m_text.append(added);
}

void CString::ZeroBuffer() {
    m_text.resize(m_text.capacity());
    explicit_bzero(m_text.data(), m_text.size());
    m_text.clear();
}
