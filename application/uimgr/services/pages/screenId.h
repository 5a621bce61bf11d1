// The number of a screen within its menu. Each menu has an enumeration of its own for its screens. ScreenId() and the
// value 0 mean no screen.
#pragma once

#include <compare>
#include <type_traits>

class ScreenId {
public:
    constexpr ScreenId() = default;
    template <typename Screen>
    constexpr ScreenId(Screen screen) requires std::is_enum_v<Screen> : m_number(static_cast<int>(screen)) {}

    constexpr auto operator<=>(const ScreenId&) const = default;

private:
    int m_number = 0;
};
