// The button modules that the phone knows. A chain holds either modules of the kind rvk12 or others.
#pragma once

#include <cstdint>
#include <optional>

enum class ModuleKind : uint8_t { standard = 1, rvk12 = 10, lrv24 = 13 };  // the id with which it asks for an interface

// The other ids are those of adapters and cradles, which cannot hang on this line.
constexpr std::optional<ModuleKind> moduleKindOf(uint8_t deviceId) {
    for (const ModuleKind kind : {ModuleKind::standard, ModuleKind::rvk12, ModuleKind::lrv24})
        if (deviceId == static_cast<uint8_t>(kind))
            return kind;
    return std::nullopt;
}

constexpr bool fitTogether(ModuleKind a, ModuleKind b) {
    return (a == ModuleKind::rvk12) == (b == ModuleKind::rvk12);
}

// A select lamp beside the status lamp of each key.
constexpr bool hasTwoLamps(ModuleKind kind) {
    return kind != ModuleKind::standard;
}

constexpr int MODULE_PLACES = 3;  // in the chain, from 0
