/*
 * Keeps track of which transducer carries call audio and whether tones have the speaker or the
 * headset open, and sets the DSP blocks, the output switches and the amplifier to match. Moving
 * call audio takes two steps: the first closes the outputs and sets up the new path, the second
 * opens the outputs and restores the tone routes from their flags. The private connect methods
 * choose their way of switching by what else is open, so the flags and the voice device must be up
 * to date before they are called.
 */
#include "manager/audio/adaptor/audioRoutes.h"

#include "manager/audio/adaptor/blockParameters.h"
#include "manager/audio/adaptor/modeLayouts.h"
#include "platform/dsp/soundControl.h"
#include "platform/tables/rowFor.h"

namespace {

using enum BlockType;

// Instances of ADD.
constexpr int HANDS_FREE_ADDER = 0, GREETING_ADDER = 4, SPEAKER_ADDER = 13, EARPIECE_ADDER = 14;
constexpr uint32_t PASS_FIRST_INPUT = 1;  // instead of BLOCK_ON
constexpr uint32_t ALL_BITS = 0xFFFF;
// The same parameter number as in firstInputOf(), here for element 42.
constexpr UnitParameter HEADSET_VOICE_INPUT{42, 0x9008};

void control(std::initializer_list<std::string_view> names, std::string_view value) {
    for (const std::string_view name : names)
        dvf99_snd_ctl_write(name, value);
}

// The handset hangs on outputs 0 and 1, which both take DAC0, one of them inverted. The headset
// uses outputs 2 and 3 with DAC1 in the same way, so one can be muted without touching the other.
void connectHandsetOutputs(bool connected) {
    control({"Output Mux0"}, connected ? "DAC0_INV" : "MUTE");
    control({"Output Mux1"}, connected ? "DAC0" : "MUTE");
}

void connectHeadsetOutputs(bool connected) {
    control({"Output Mux2"}, connected ? "DAC1_INV" : "MUTE");
    control({"Output Mux3"}, connected ? "DAC1" : "MUTE");
}

void switchAmplifier(bool on) {
    control({SPEAKER_AMPLIFIER}, on ? "1" : "0");
}

void InitializeCodec() {
    control({"DAC0_EN", "DAC1_EN", "ADC0_EN", "ADC1_EN", "VREF_EN", "MICPWR0_EN", "MICPWR1_EN", "MICPWR1_CURR_LIM_EN"},
            "1");
    control({"VREF_LVL"}, "VCCA/2");
    control({"AMPOUT0_EN", "AMPOUT1_EN", "AMPOUT2_EN", "AMPOUT3_EN", "DIFFIN0_EN", "DIFFIN1_EN", "SINGIN0_EN",
             "SINGIN1_EN"},
            "1");
    control({"Output0_diff Gain", "Output1_diff Gain", "Output2_diff Gain", "Output3_diff Gain"}, "1");
    control({"DIFFIN1 Gain", "DIFFIN0 Gain", "SINGIN0 Gain", "SINGIN1 Gain"}, "18");
    control({"DAC0_CURRENT_SCALE", "DAC1_CURRENT_SCALE"}, "0dB");
}

}  // namespace

// Sends the values one by one in the order of the list, so callers decide the order in which the
// DSP receives them.
void AudioRoutes::write(std::initializer_list<std::pair<UnitParameter, uint32_t>> values) const {
    for (const auto& [parameter, value] : values)
        p_duasync_UnitSetReq(m_unit, parameter, value);
}

void AudioRoutes::runFirmwareTable(std::string_view name) const {
    p_duascsync_UnitSetReq(m_unit, "DUA_ANY", "DUA_PARAM_UMT_EXEC_GEN", name);
}

void AudioRoutes::initialise(int unit) {
    constexpr uint32_t SQUARE_MODE = 0x104A, MODE = 0x2024, HEADSET_TONE_MODE = 804;
    constexpr uint32_t FADE_IN_LEVEL = 0xA03C, FADE_IN_FACTOR = 0xA040, FADE_OUT_TIME = 0xA02C,
                       FADE_OUT_FACTOR = 0xA034;
    *this = {};
    // Must follow the reset above, which also sets the unit back to NO_UNIT. All later writes use
    // this id.
    m_unit = unit;
    // The echo canceller is bypassed until the tuning of a transducer switches it on.
    p_duascsync_UnitSetReq(unit, "UE_EAC", "DUA_PARAM_ISWITCH", "0");
    p_duascsync_UnitSetReq(unit, "UE_C2S", "DUA_PARAM_ISWITCH", "20");
    runFirmwareTable("UT_WBHF_MODE_IDLE");
    write({{MICROPHONE_STATE, MICROPHONE_OPEN},
           {secondInputOf(GREETING_ADDER), 0},
           {firstInputOf(9), 0},
           {secondInputOf(8), 0}});
    InitializeCodec();
    write({{{GENERATOR_RING, SQUARE_MODE}, 1},
           {{GENERATOR_RING, FADE_IN_LEVEL}, 823},
           {{GENERATOR_RING, FADE_IN_FACTOR}, 1942},
           {{GENERATOR_RING, FADE_OUT_TIME}, 64},
           {{GENERATOR_RING, FADE_OUT_FACTOR}, 30935},
           {{GENERATOR_FEEDBACK, SQUARE_MODE}, 1},
           {{GENERATOR_HEADSET, MODE}, HEADSET_TONE_MODE},
           {{GENERATOR_HEADSET + 1, MODE}, HEADSET_TONE_MODE},
           {{GENERATOR_HEADSET + 2, MODE}, HEADSET_TONE_MODE}});
}

bool AudioRoutes::isEarpieceInUse() const {
    return m_voice == AudioDevice::handset || m_voice == AudioDevice::headset;
}

void AudioRoutes::prepareVoiceRoute(AudioDevice device) {
    // Stored first, because isEarpieceInUse() below and later openVoiceRoute() read it. The flags
    // of the tones stay as they are, although their outputs are now closed as well.
    m_voice = device;
    switchAmplifier(false);
    connectHandsetOutputs(false);
    connectHeadsetOutputs(false);
    // layoutOf() is asked only for a real transducer; AudioDevice::none gets PATH_NONE directly.
    write({{UNIT_PATH, device == AudioDevice::none ? PATH_NONE : layoutOf(device).path}});
    if (isEarpieceInUse())
        write({{firstInputOf(EARPIECE_ADDER), 0},
               {switchOf(ADD, EARPIECE_ADDER), PASS_FIRST_INPUT},
               {secondInputOf(GREETING_ADDER), 0},
               {switchOf(ADD, GREETING_ADDER), PASS_FIRST_INPUT},
               {firstInputOf(HANDS_FREE_ADDER), 0}});
    else if (device == AudioDevice::speaker)
        write({{firstInputOf(HANDS_FREE_ADDER), UNITY_GAIN}});
}

void AudioRoutes::openVoiceRoute() {
    constexpr std::string_view MICROPHONES[] = {"DIFFIN1", "SINGIN0-SINGIN1", "DIFFIN0", ""};
    // Without a transducer the input switch is left alone and keeps its last microphone.
    if (m_voice != AudioDevice::none)
        control({"Input Mux0"}, rowFor(MICROPHONES, m_voice));
    connectHandsetOutputs(m_voice == AudioDevice::handset);
    connectHeadsetOutputs(m_voice == AudioDevice::headset);
    switchAmplifier(m_voice == AudioDevice::speaker);
    // The outputs were just set for call audio alone, which muted the headset unless it carries
    // the call. If a call moves from the headset to the handset during a headset tone, this
    // connects the headset again, now as a route beside the call. The same holds for the speaker
    // below.
    if (m_bHeadsetToneOn)
        openHeadsetForTones();
    if (m_bSpeakerToneOn)
        openSpeakerForTones();
}

// Connects the speaker for tones while call audio uses another transducer, or none.
void AudioRoutes::connectSpeaker(bool connected) const {
    // Both callers exclude a call on the speaker, so the else branch means that no other route is
    // open, and a firmware table can set the whole mode. While an earpiece or a headset tone is in
    // use, only the blocks of the speaker are switched and the other route stays as it is.
    if (isEarpieceInUse() || m_bHeadsetToneOn)
        write({{switchOf(ADD, SPEAKER_ADDER), connected ? PASS_FIRST_INPUT : uint32_t{BLOCK_OFF}},
               {maskOf(2), connected ? ALL_BITS : 0},
               {switchOf(UP2, 0), connected ? BLOCK_ON : BLOCK_OFF}});
    else
        runFirmwareTable(connected ? "UT_WBHF_MODE_D_CLASS" : "UT_WBHF_MODE_IDLE");
    write({{SPEAKER_GAIN, connected ? 0 : UNITY_GAIN}});
    switchAmplifier(connected);
}

void AudioRoutes::openSpeakerForTones() {
    // Set before connecting, and harmless to repeat: openVoiceRoute() calls this method again
    // while the flag is already set.
    m_bSpeakerToneOn = true;
    write({{secondInputOf(SPEAKER_ADDER), UNITY_GAIN}});
    // If call audio already uses the speaker, its route is open, and raising the gain of the
    // second input is enough.
    if (m_voice != AudioDevice::speaker)
        connectSpeaker(true);
}

void AudioRoutes::closeSpeakerForTones() {
    // Clears the flag and makes a second close do nothing. Without this test, a needless close
    // would switch off blocks or run the idle table.
    if (!std::exchange(m_bSpeakerToneOn, false))
        return;
    write({{secondInputOf(SPEAKER_ADDER), 0}});
    // Switches off each block that the ringer path lists, even if call audio goes on using the
    // speaker.
    for (const BlockGroup& group : ringerPathLayout())
        for (const int instance : group.instances)
            write({{switchOf(group.type, instance), BLOCK_OFF}});
    if (m_voice != AudioDevice::speaker)
        connectSpeaker(false);
}

// Connects the headset for tones while call audio uses another transducer, or none.
void AudioRoutes::connectHeadset(bool connected) const {
    // The callers exclude a call on the headset, so a voice device here is the handset or the
    // speaker. As in connectSpeaker(), the table runs only if no other route is open.
    if (m_voice != AudioDevice::none || m_bSpeakerToneOn)
        write({{maskOf(1), connected ? ALL_BITS : 0}, {switchOf(UP2, 2), connected ? BLOCK_ON : BLOCK_OFF}});
    else
        runFirmwareTable(connected ? "UT_WBHF_MODE_HANDSFREE" : "UT_WBHF_MODE_IDLE");
    connectHeadsetOutputs(connected);
}

void AudioRoutes::openHeadsetForTones() {
    m_bHeadsetToneOn = true;
    // This input stays at 0 for as long as the headset is open for tones, also during a call on
    // the headset. closeHeadsetForTones() sets it back to UNITY_GAIN.
    write({{HEADSET_VOICE_INPUT, 0}});
    if (m_voice != AudioDevice::headset)
        connectHeadset(true);
}

void AudioRoutes::closeHeadsetForTones() {
    // The order of closing decides how each route is closed. With no call and both tone routes
    // open, closing the speaker first uses block switches, because the headset flag is still set;
    // closing the headset then finds no other route and runs the idle table.
    if (!std::exchange(m_bHeadsetToneOn, false))
        return;
    write({{HEADSET_VOICE_INPUT, UNITY_GAIN}});
    if (m_voice != AudioDevice::headset)
        connectHeadset(false);
}
