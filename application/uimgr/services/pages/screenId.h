// Names a screen of one menu. Every menu has an enumeration of its own, whose 0 means none.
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
