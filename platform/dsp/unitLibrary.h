// The board's library for the DSP's units, with their parameters and tone generators.
//
// No function blocks until audio has been played. A function that takes the id of a unit fails if the unit is not
// allocated.
#pragma once

#include <optional>
#include <span>
#include <string_view>

#include "platform/dsp/melody.h"
#include "platform/dsp/unitElements.h"
#include "platform/octets/octetWriter.h"

bool duasync_init();  // starts the DSP's tasks, unless they are running

// The DSP has one unit of each type.
enum UnitType {
    UT_WBHF,             // the hands-free unit, to which all transducers are connected
    UT_VOIP,             // the call's RTP stream
    UT_PCM,              // has no effect: the streams of soundControl.h play without it
    UT_PCM_FULL_DUPLEX,  // has no effect, either
    UNIT_TYPES
};
inline constexpr int NO_UNIT = -1;
int p_duasync_UnitAllocateReq(UnitType type);  // returns its id, or NO_UNIT if it is already allocated
bool p_duasync_UnitFreeReq(int unit);          // also clears its parameters, and stops its melodies

// Connect the hands-free unit first, with NEW_CONNECTION, which returns the id of the connection. Then connect the
// other units with this id. Returns NO_CONNECTION if an id is wrong. This DSP always connects all units, so these
// functions only check the ids.
inline constexpr int NO_CONNECTION = -1;
inline constexpr int NEW_CONNECTION = -3;
int p_duasync_UnitConnectReq(int unit, int connection);
bool p_duasync_UnitDisconnectReq(int unit, int connection);

// --- Parameters. Those in unitElements.h change the sound; the DSP only stores all others ---
bool p_duasync_UnitSetReq(int unit, UnitParameter parameter, uint32_t value);
std::optional<uint32_t> p_duasync_UnitGetReq(int unit, UnitParameter parameter);  // std::nullopt if never set
// Sets a parameter that is identified by names instead of numbers. The DSP only stores it.
bool p_duascsync_UnitSetReq(int unit, std::string_view element, std::string_view parameter, std::string_view value);

// --- Tables of parameters with their values ("UMT") ---
class ParameterTable {
public:
    void add(UnitParameter parameter, uint32_t value);  // UNIT_PATH and MICROPHONE_STATE cannot be in a table
    bool empty() const { return m_records.size() == 0; }
    std::vector<uint8_t> octets() const;

private:
    OctetWriter m_records;
};
// Sets all parameters of the table. Also fails if the table is malformed.
bool p_duasync_ApplyTableReq(int unit, OctetView table);
// Stores the table for a transducer: it is applied whenever UNIT_PATH selects that transducer. `number` is
// tableNumberOf(path). Also fails if the table is malformed.
bool p_duasync_StoreTableReq(int unit, ElementId number, OctetView table);

// --- The DSP's memory, for filter coefficients. The DSP only stores them: it has no such filters ---
uint32_t p_duasync_AddressReq(UnitParameter coefficients);  // their address, for the next two functions
void p_duasync_WriteMemoryReq(uint32_t address, std::span<const uint32_t> words);
std::vector<uint32_t> p_duasync_ReadMemoryReq(uint32_t address);  // what was last written there

// --- Melodies ---
// Plays the melodies at the same time, and stops what the generator was playing. `gain` is linear; UNITY_GAIN does not
// change the level. Also fails if the unit has no such generator.
bool p_duasync_PlayMelodyReq(int unit, Generator generator, std::span<const Melody> melodies, int gain);
bool p_duasync_StopMelody(int unit, Generator generator);  // returns true even if none was playing
bool p_duasync_IsMelodyPlaying(int unit, Generator generator);
// The callback is called when a generator of the hands-free unit has played all its melodies to the end. It runs on a
// task of its own, so it may take locks and use this library.
void p_duasync_RegisterCallback(void (*melodyEnded)(Generator generator));
