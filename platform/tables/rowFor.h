// Looks up the row for an enumerator in a table with one row for each, in the same order. A table with too few or too
// many rows does not compile.
//
//     constexpr int TITLES[] = {SK_LOGIN, TEXT_GUEST_LOGIN, TEXT_VISITING_USER_LOGIN};
//     m_screen->setTitle(rowFor(TITLES, kind));
#pragma once

#include <cstddef>
#include <string_view>

// Returns whether the value is an enumerator. The compiler prints other values as "(Kind)3".
template <auto VALUE>
constexpr bool isEnumerator() {
    constexpr std::string_view words = __PRETTY_FUNCTION__;
    const char afterBracket = words[words.rfind(')') + 1];
    return afterBracket < '0' || afterBracket > '9';
}

// Returns the number of enumerators. Their values must be consecutive from 0.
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
