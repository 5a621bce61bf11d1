// The supported kinds of button module.
#pragma once

#include <cstdint>
#include <optional>

// The values are the device ids that modules send when they register.
enum class ModuleKind : uint8_t { standard = 1, rvk12 = 10, lrv24 = 13 };

// Returns std::nullopt for any other id. Those are adapters and cradles, which cannot be connected here.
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

// Returns true if each key has a status lamp and a select lamp, and false if it has a single lamp.
constexpr bool hasTwoLamps(ModuleKind kind) {
    return kind != ModuleKind::standard;
}

constexpr int MODULE_PLACES = 3;  // the maximum length of the chain; places count from 0
