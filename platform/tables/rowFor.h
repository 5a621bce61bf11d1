// Tables with a row for each enumerator, in their order. One with a row too few or too many does not compile.
//
//     constexpr int TITLES[] = {SK_LOGIN, TEXT_GUEST_LOGIN, TEXT_VISITING_USER_LOGIN};
//     m_screen->setTitle(rowFor(TITLES, kind));
#pragma once

#include <cstddef>
#include <string_view>

// A number without a name reads "(Kind)3" in the compiler's own words.
template <auto VALUE>
constexpr bool isEnumerator() {
    constexpr std::string_view words = __PRETTY_FUNCTION__;
    const char behindBracket = words[words.rfind(')') + 1];
    return behindBracket < '0' || behindBracket > '9';
}

// Of those that count up from 0.
template <class Enum, size_t COUNT = 0>
constexpr size_t enumeratorCount() {
    if constexpr (isEnumerator<static_cast<Enum>(COUNT)>())
        return enumeratorCount<Enum, COUNT + 1>();
    else
        return COUNT;
}

template <class Row, size_t ROWS, class Enum>
constexpr const Row& rowFor(const Row (&table)[ROWS], Enum value) {
    static_assert(ROWS == enumeratorCount<Enum>(), "the table wants a row for each enumerator");
    return table[static_cast<size_t>(value)];
}
