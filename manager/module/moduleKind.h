// The kinds of button module that the phone knows.
#pragma once

#include <cstdint>
#include <optional>

// The values are the ids by which modules introduce themselves.
enum class ModuleKind : uint8_t { standard = 1, rvk12 = 10, lrv24 = 13 };

// None for any other id. Those belong to adapters and cradles, which cannot be connected here.
constexpr std::optional<ModuleKind> moduleKindOf(uint8_t deviceId) {
    for (const ModuleKind kind : {ModuleKind::standard, ModuleKind::rvk12, ModuleKind::lrv24})
        if (deviceId == static_cast<uint8_t>(kind))
            return kind;
    return std::nullopt;
}

// A chain has either only modules of the kind rvk12, or none of them.
constexpr bool fitTogether(ModuleKind a, ModuleKind b) {
    return (a == ModuleKind::rvk12) == (b == ModuleKind::rvk12);
}

// True: each key has a status lamp and a select lamp. False: it has one lamp.
constexpr bool hasTwoLamps(ModuleKind kind) {
    return kind != ModuleKind::standard;
}

constexpr int MODULE_PLACES = 3;  // the longest chain; places count from 0
