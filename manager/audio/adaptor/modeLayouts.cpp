#include "manager/audio/adaptor/modeLayouts.h"

#include "manager/audio/adaptor/blockParameters.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

using enum BlockType;
using enum BlockGroup::IncompleteTuning;

constexpr int TRANSMIT_VOLUME = 7, EARPIECE_VOLUME = 3;  // instances of V2

// clang-format off
ModeLayout speakerLayout() {
    constexpr int GAIN_CONTROL = 6, LIMITER = 0, VOLUME = 13;
    return {
        .tuning = &CTuningDeviceSet::speaker,
        .path = PATH_HANDS_FREE,
        .gainControl = GAIN_CONTROL,
        .common = {
            {ACL, {1, 5}},
            {ADD, {2, 3, 5, 8}},
            {AG3, {1, 2, 3, GAIN_CONTROL}, SKIP_GROUP, GAIN_CONTROL},
            {C2S, {0, 1}},
            {DN2, {0}, USE_DEFAULTS},
            {FNR, {0}, USE_DEFAULTS},
            {SMU, {0}, USE_DEFAULTS},
            {SSR, {0, 2}},
            {SSW, {0, 1, 2}},
            {UP2, {0}, USE_DEFAULTS},
            {V2,  {0, 2, TRANSMIT_VOLUME}, SKIP_GROUP, TRANSMIT_VOLUME},
        },
        .band = {{EEQ, {2, 5, 10, 12}}, {EQU, {1, 3}}, {FIR, {2, 5}}, {HPF, {1, 2}}},
        .profileCommon = {
            {ACL, {LIMITER, 3}, SKIP_GROUP, LIMITER},
            {ADD, {VOLUME}, USE_DEFAULTS, VOLUME},
            {AG3, {0}, USE_DEFAULTS},
            {EAC, {0}, USE_DEFAULTS},
            {V2,  {1, 4}, USE_DEFAULTS},
        },
        .profileBand = {{EEQ, {0, 8}}, {FIR, {0, 8}}},
    };
}

// The differences between handset and headset: the blocks next to the transducer.
struct Earpiece {
    CTuningParams CTuningDeviceSet::*tuning;
    UnitPath path;
    int sidetoneAdder;
    UnitParameter (*sidetoneInput)(int adder);
    int softMute, upsampler, filters;
};

ModeLayout earpieceLayout(const Earpiece& own) {
    constexpr int GAIN_CONTROL = 7;
    return {
        .tuning = own.tuning,
        .path = own.path,
        .gainControl = GAIN_CONTROL,
        .sidetone = own.sidetoneInput(own.sidetoneAdder),
        .common = {
            {ACL, {1}, USE_DEFAULTS},
            {ADD, {2, 3, 9, 14}},
            {AG3, {2, 3, 5, GAIN_CONTROL}, SKIP_GROUP, GAIN_CONTROL},
            {C2S, {0, 2}},
            {DN2, {0}, USE_DEFAULTS},
            {FNR, {1}, USE_DEFAULTS},
            {SMU, {own.softMute}, USE_DEFAULTS},
            {SSR, {0, 3}},
            {SSW, {0, 1, 3}},
            {UP2, {own.upsampler}, USE_DEFAULTS},
            {V2,  {0, 5, TRANSMIT_VOLUME}, SKIP_GROUP, TRANSMIT_VOLUME},
        },
        .band = {{EEQ, {2, 10, 13}}, {EQU, {1, 3}}, {FIR, {2}}, {HPF, {1, 2}}},
        .profileCommon = {
            {ACL, {2, 4}},
            {ADD, {own.sidetoneAdder}, USE_DEFAULTS, own.sidetoneAdder},
            {AG3, {4}, USE_DEFAULTS},
            {EAC, {0}, USE_DEFAULTS},
            {V2,  {1, EARPIECE_VOLUME, 4}, SKIP_GROUP, EARPIECE_VOLUME},
        },
        .profileBand = {{EEQ, {1, 3, own.filters, 8}}, {FIR, {1, own.filters, 8}}},
    };
}
// clang-format on

}  // namespace

const ModeLayout& layoutOf(AudioDevice device) {
    // In the order of AudioDevice.
    static NeverDestroyed layouts(std::array{earpieceLayout({.tuning = &CTuningDeviceSet::handset,
                                                             .path = PATH_HANDSET,
                                                             .sidetoneAdder = 1,
                                                             .sidetoneInput = firstInputOf,
                                                             .softMute = 0,
                                                             .upsampler = 1,
                                                             .filters = 6}),
                                             earpieceLayout({.tuning = &CTuningDeviceSet::headset,
                                                             .path = PATH_HEADSET,
                                                             .sidetoneAdder = 15,
                                                             .sidetoneInput = secondInputOf,
                                                             .softMute = 1,
                                                             .upsampler = 2,
                                                             .filters = 7}),
                                             speakerLayout()});
    static_assert(std::tuple_size_v<std::remove_cvref_t<decltype(*layouts)>> == static_cast<size_t>(AudioDevice::none));
    return layouts->at(static_cast<size_t>(device));
}

const BlockLayout& ringerPathLayout() {
    static NeverDestroyed layout(BlockLayout{{ACL, {6, 7}}, {EEQ, {11}}, {FIR, {11}}});
    return *layout;
}
