// The board's audio unit library: the DSP's units, their parameters and their tone generators.
//
// No call waits for sound. Each fails for a unit that is not allocated.
#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "platform/dsp/melody.h"
#include "platform/dsp/unitElements.h"
#include "platform/octets/octetWriter.h"

bool duasync_init();  // starts the DSP's tasks, once

// There is one of each.
enum UnitType { UT_WBHF, UT_VOIP, UT_PCM, UT_PCM_FULL_DUPLEX, UNIT_TYPES };
inline constexpr int NO_UNIT = -1;
int p_duasync_UnitAllocateReq(UnitType type);  // its id, or NO_UNIT
bool p_duasync_UnitFreeReq(int unit);

// The hands-free unit opens a connection, and the others join it. The connection's id, or NO_CONNECTION.
inline constexpr int NO_CONNECTION = -1;
inline constexpr int NEW_CONNECTION = -3;
int p_duasync_UnitConnectReq(int unit, int connection);
bool p_duasync_UnitDisconnectReq(int unit, int connection);

// --- Parameters ---
bool p_duasync_UnitSetReq(int unit, UnitParameter parameter, uint32_t value);
std::optional<uint32_t> p_duasync_UnitGetReq(int unit, UnitParameter parameter);  // none: it was never written
// Parameters that have a name in place of a number, such as the tables of the firmware.
bool p_duascsync_UnitSetReq(int unit, std::string_view element, std::string_view parameter, std::string_view value);

// --- Tables of parameters ("UMT"), which the DSP applies as a whole ---
class ParameterTable {
public:
    void add(UnitParameter parameter, uint32_t value);
    bool empty() const { return m_records.size() == 0; }
    std::vector<uint8_t> octets() const;

private:
    OctetWriter m_records;
};
// False also for octets that are no table.
bool p_duasync_ApplyTableReq(int unit, OctetView table);
bool p_duasync_StoreTableReq(int unit, ElementId number, OctetView table);

// --- Coefficients lie in the DSP's memory ---
uint32_t p_duasync_AddressReq(UnitParameter coefficients);
void p_duasync_WriteMemoryReq(uint32_t address, std::span<const uint32_t> words);
std::vector<uint32_t> p_duasync_ReadMemoryReq(uint32_t address);  // what was last written there

// --- Melodies ---
inline constexpr int OWN_LEVELS = -1;  // in place of a gain
// The melodies are copied, sound together, and take the place of what the generator was playing.
bool p_duasync_PlayMelodyReq(int unit, Generator generator, std::span<const Melody> melodies, int gain);
bool p_duasync_StopMelody(int unit, Generator generator);
bool p_duasync_IsMelodyPlaying(int unit, Generator generator);
// Called when a melody of the hands-free unit has run out, on a task of its own: it may lock and make requests.
void p_duasync_RegisterCallback(void (*melodyEnded)(Generator generator));
