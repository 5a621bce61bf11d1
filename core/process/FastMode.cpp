#include "core/process/FastMode.h"

#include <string_view>

FastMode& FastMode::getInstance() {
    static FastMode instance;
    return instance;
}

void FastMode::parseArgs(int count, const char* const* values) {
    for (int i = 1; i < count; i++)
        m_fast = m_fast || std::string_view(values[i]).starts_with("-fast");
}
