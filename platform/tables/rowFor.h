// Looks up the row for an enumerator in a table that has one row for each, in the same order. If the table has a row
// too few or too many, the program does not compile.
//
//     constexpr int TITLES[] = {SK_LOGIN, TEXT_GUEST_LOGIN, TEXT_VISITING_USER_LOGIN};
//     m_screen->setTitle(rowFor(TITLES, kind));
#pragma once

#include <cstddef>
#include <string_view>

// Whether the value has a name in its enum. The compiler writes a value without one as "(Kind)3".
template <auto VALUE>
constexpr bool isEnumerator() {
    constexpr std::string_view words = __PRETTY_FUNCTION__;
    const char behindBracket = words[words.rfind(')') + 1];
    return behindBracket < '0' || behindBracket > '9';
}

// How many enumerators the enum has. They must count up from 0.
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
