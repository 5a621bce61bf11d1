/*
 * Offers the DSP's units by number and passes requests on to their settings and tone generators.
 * There is one unit per type, and its id is the type itself. A unit has to be allocated first;
 * until then, and after it is freed, requests to it fail. Most requests go through withUnit, which
 * checks the id and holds the DSP's lock while the request runs.
 */
#include "platform/dsp/unitLibrary.h"

#include "platform/dsp/engine/dsp.h"

namespace {

// Returns the result of the request, or false if the unit is not allocated.
bool withUnit(int id, const std::function<bool(Unit&)>& request) {
    const auto dsp = Dsp::lock();
    // The range has to be tested before the id is used as an index. The request runs last, so its
    // own result is returned.
    return id >= 0 && id < UNIT_TYPES && dsp->units[id].isAllocated && request(dsp->units[id]);
}

bool changeUnit(int id, const std::function<void(Unit&)>& change) {
    // The comma operator discards the result of the change and yields true, so false can only mean
    // that there is no such unit.
    return withUnit(id, [&](Unit& unit) { return change(unit), true; });
}

bool exists(int id) {
    return withUnit(id, [](Unit&) { return true; });
}

}  // namespace

bool duasync_init() {
    return Dsp::instance().start();
}

int p_duasync_UnitAllocateReq(UnitType type) {
    const auto dsp = Dsp::lock();
    // The flag is set in either case, so a second allocation fails without disturbing the first.
    return std::exchange(dsp->units[type].isAllocated, true) ? NO_UNIT : type;
}

bool p_duasync_UnitFreeReq(int id) {
    // Replaces the whole unit, so its settings, stored tables and melodies are gone at the next
    // allocation.
    return changeUnit(id, [](Unit& unit) { unit = {}; });
}

// Connections change nothing: all units are always connected.
int p_duasync_UnitConnectReq(int id, int connection) {
    // The hands-free unit creates the connection, and the other units must name the existing one.
    const int expected = id == UT_WBHF ? NEW_CONNECTION : VOICE_CHANNEL;
    return exists(id) && connection == expected ? VOICE_CHANNEL : NO_CONNECTION;
}

bool p_duasync_UnitDisconnectReq(int id, int connection) {
    return exists(id) && connection == VOICE_CHANNEL;
}

bool p_duasync_UnitSetReq(int id, UnitParameter parameter, uint32_t value) {
    return changeUnit(id, [&](Unit& unit) { unit.settings.set(parameter, value); });
}

std::optional<uint32_t> p_duasync_UnitGetReq(int id, UnitParameter parameter) {
    // Stays empty both for a unit that is not allocated and for a parameter that was never set.
    std::optional<uint32_t> value;
    changeUnit(id, [&](Unit& unit) { value = unit.settings.get(parameter); });
    return value;
}

bool p_duascsync_UnitSetReq(int id, std::string_view element, std::string_view parameter, std::string_view value) {
    return changeUnit(
        id, [&](Unit& unit) { unit.settings.named[std::string(element).append(".").append(parameter)] = value; });
}

bool p_duasync_ApplyTableReq(int id, OctetView table) {
    // Uses withUnit rather than changeUnit, so that a malformed table is reported as false too.
    return withUnit(id, [&](Unit& unit) { return unit.settings.applyTable(table); });
}

bool p_duasync_StoreTableReq(int id, ElementId number, OctetView table) {
    return withUnit(id, [&](Unit& unit) { return unit.settings.storeTable(number, table); });
}

uint32_t p_duasync_AddressReq(UnitParameter coefficients) {
    // {165, 0xA004} becomes 0x00A5A004. An id above 0xFFFF would run into the bits of the element.
    return static_cast<uint32_t>(coefficients.element) << 16 | coefficients.id;
}

void p_duasync_WriteMemoryReq(uint32_t address, std::span<const uint32_t> words) {
    // The address is the key of a whole block: writing replaces the block, and reading has to use
    // the same address, not one inside it.
    Dsp::lock()->memory[address].assign(words.begin(), words.end());
}

std::vector<uint32_t> p_duasync_ReadMemoryReq(uint32_t address) {
    return Dsp::lock()->memory[address];
}

bool p_duasync_PlayMelodyReq(int id, Generator generator, std::span<const Melody> melodies, int gain) {
    const bool hasGenerator = id == UT_WBHF || (id == UT_VOIP && generator == GENERATOR_VOICE_PATH);
    return hasGenerator && changeUnit(id, [&](Unit& unit) {
               // A gain of 0x400 plays the melodies at half amplitude.
               unit.generators[generator].play(melodies, static_cast<float>(gain) / UNITY_GAIN);
           });
}

bool p_duasync_StopMelody(int id, Generator generator) {
    return changeUnit(id, [&](Unit& unit) { unit.generators[generator].stop(); });
}

bool p_duasync_IsMelodyPlaying(int id, Generator generator) {
    return withUnit(id, [&](Unit& unit) { return unit.generators[generator].isPlaying(); });
}

void p_duasync_RegisterCallback(void (*melodyEnded)(Generator)) {
    Dsp::instance().melodyEnded = melodyEnded;
}
