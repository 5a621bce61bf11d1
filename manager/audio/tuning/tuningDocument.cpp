/*
 * Reads a tuning document into the parameters of handset, headset and speaker.
 * ParseTuningDocument() chooses a DeviceReader by the name of each device, and the reader hands
 * every child element to the function for its part. Blocks end in readRecord(), which finds their
 * fields in the block catalogue. The values are merged into what the devices already hold, so the
 * order in which documents are parsed matters. Elements with unknown names are skipped, some of
 * them with a line on the console.
 */
#include "manager/audio/tuning/tuningDocument.h"

#include <algorithm>
#include <set>

#include "core/xml/markup.h"
#include "manager/audio/tuning/tuningElement.h"
#include "platform/console/console.h"

namespace {

using enum BlockType;
using Types = std::initializer_list<BlockType>;

// An absent type is in no list, so callers may dereference the type once this has returned true.
bool isOneOf(std::optional<BlockType> type, Types types) {
    return type && std::ranges::count(types, *type) > 0;
}

// A single number is appended to the steps. A "list" replaces them, but only directly after a "nominalIndex".
void readSteps(const TuningElement& table, CAudioParameter::Values& steps) {
    std::vector<std::string> children;
    table.forEachChild([&](const TuningElement& child) {
        children.push_back(child.name());
        // Compares all names seen so far, so this holds only at the second child, and only if the
        // first was a "nominalIndex". A "list" that comes first or third is ignored.
        if (children != std::vector<std::string>{"nominalIndex", "list"})
            return;
        CAudioParameter::Values listed;
        child.forEachChild([&](const TuningElement& step) {
            if (step.name() == "hex")
                listed.push_back(static_cast<uint16_t>(step.signedNumber()));
        });
        // A list without "hex" entries leaves the earlier steps in place.
        if (!listed.empty())
            steps = listed;
    });
    // Repeated elements without children build up the steps one by one: 3 and then 5 gives {3, 5}.
    if (children.empty())
        steps.push_back(static_cast<uint16_t>(table.signedNumber()));
}

void readField(const TuningElement& element, Field::Form form, CAudioParameter::Values& values) {
    switch (form) {
        case Field::SIGNED:
        case Field::UNSIGNED:
            // Keeps the 16-bit pattern, so -1 is stored as 65535. Signed and unsigned fields are
            // read alike.
            values = {static_cast<uint16_t>(element.signedNumber())};
            break;
        case Field::WORD:
            values = {element.unsignedNumber()};
            break;
        case Field::WIDE_WORD:
            values = {element.wideNumber()};
            break;
        case Field::STEPS:
            readSteps(element, values);
            break;
        case Field::COEFFICIENTS:
            values = element.hexadecimalList();
            break;
        case Field::WORDS:
            const auto words = element.hexadecimalList();
            // The number of values stays fixed, since there is one for each parameter. Two words
            // for five values change the first two and leave the other three, and surplus words
            // are ignored.
            std::copy_n(words.begin(), std::min(words.size(), values.size()), values.begin());
    }
}

void readRecord(const TuningElement& element, CAudioParameter& record) {
    const auto fields = fieldsOf(record.type);
    element.forEachChild([&](const TuningElement& child) {
        const auto field = std::ranges::find(fields, child.name(), &Field::name);
        if (field != fields.end())
            readField(child, field->form, record[*field]);
        else if (record.type == EAC)
            printLine("Unknown EAC tag %s ", child.name().c_str());
    });
}

void readTones(const TuningElement& element, CTones& tones) {
    // Maps element names to members of CTones. A new level needs an entry here, otherwise its
    // element is ignored.
    static const std::map<std::string, int16_t CTones::*> LEVELS = {
        {"dtmfFeedbackOffset", &CTones::dtmfFeedbackOffset},
        {"classicRingOffset", &CTones::classicRingOffset},
        {"richRingOffset", &CTones::richRingOffset},
        {"ringerActiveCallOffset", &CTones::ringerActiveCallOffset},
        {"custom_tone_static", &CTones::custom_tone_static},
        {"agentGreetingRecordOffset", &CTones::agentGreetingRecordOffset},
        {"agentGreetingPlayLocalOffset", &CTones::agentGreetingPlayLocalOffset},
        {"agentGreetingPlayRemoteOffset", &CTones::agentGreetingPlayRemoteOffset},
    };
    element.forEachChild([&](const TuningElement& child) {
        if (const auto level = LEVELS.find(child.name()); level != LEVELS.end())
            tones.*level->second = static_cast<int16_t>(child.signedNumber());
    });
}

// Finds the profile with this name or appends a new one. Appending can move the others, so the
// reference must not be used after another profile has been added to the same list.
template <typename Profile>
Profile& profileFor(const TuningElement& element, std::vector<Profile>& profiles) {
    const std::string name = element.attribute(L"name");
    const auto known = std::ranges::find(profiles, name, &Profile::name);
    return known != profiles.end() ? *known : profiles.emplace_back(Profile{.name = name});
}

// Any value of "BW" other than "WB" selects the narrowband records.
TuningRecords& bandOf(const TuningElement& element, BandedRecords& records) {
    return records.band[element.attribute(L"BW") == "WB" ? WIDE_BAND : NARROW_BAND];
}

// Reads the parts of one device. It refers to the device instead of copying it, so the device must
// outlive the reader.
class DeviceReader {
public:
    DeviceReader(CTuningParams& device, std::string hardware) : m_device(device), m_hardware(std::move(hardware)) {}
    void read(const TuningElement& part);

private:
    bool fitsHardware(const std::string& version) const;
    bool fitsHardware(const TuningElement& element) const { return fitsHardware(element.attribute(L"audio_hw_ver")); }
    void readBlock(const TuningElement& element, BlockType type, TuningRecords& records,
                   const std::string& version = "") const;
    void readUnitPart(const TuningElement& element);
    void readProfilePart(const TuningElement& element, CTuningProfile& profile) const;
    void readFrontEndPart(const TuningElement& element);
    void readFrontEndProfile(const TuningElement& element, CAudioAFEProfile& profile) const;
    void readIoProfile(const TuningElement& element, CAudioIoConfigProfile& profile) const;

    CTuningParams& m_device;
    std::string m_hardware;
};

// Compares the first digit of the version with the character at the same position of the hardware's version.
bool DeviceReader::fitsHardware(const std::string& version) const {
    constexpr std::string_view DIGITS = "0123456789";
    const size_t index = version.find_first_of(DIGITS);
    if (index == std::string::npos)
        return true;
    const bool hasDigit = m_hardware.find_first_of(DIGITS, index) == index;
    // With hardware "v3", version "v2" fits because '3' >= '2', but "v4" does not. Hardware
    // without a digit at that position counts as '0', so for an empty hardware version only
    // versions whose first digit is 0, or that have no digit, fit. hasDigit also keeps the index
    // within the string.
    return (hasDigit ? m_hardware[index] : '0') >= version[index];
}

// The first element with this key that fits the hardware creates the record. Elements for other versions do not change
// it.
void DeviceReader::readBlock(const TuningElement& element, BlockType type, TuningRecords& records,
                             const std::string& version) const {
    // Only the first character counts, so "1" and "10" mean the same instance.
    const char key = element.attribute(L"inst")[0];
    auto& list = records[type];
    const auto known = std::ranges::find(list, key, &CAudioParameter::instanceKey);
    if (known != list.end()) {
        // An element without a version changes the record whatever version created it. Otherwise
        // the versions must be equal: once "2" has created the record, an element for "1" is
        // ignored even if the hardware fits both. The order in the file therefore decides.
        if (version.empty() || version == known->hardwareVersion)
            readRecord(element, *known);
    } else if (fitsHardware(version)) {
        CAudioParameter& record = list.emplace_back(type);
        record.instanceKey = key;
        record.hardwareVersion = version;
        readRecord(element, record);
    }
}

void DeviceReader::read(const TuningElement& part) {
    part.forEachChild([&](const TuningElement& element) {
        if (part.name() == "WBHF")
            readUnitPart(element);
        else if (part.name() == "AFE")
            readFrontEndPart(element);
        else if (part.name() == "ioConfig" && element.name() == "Profile")
            readIoProfile(element, profileFor(element, m_device.ioProfiles));
    });
}

// Equalisers and filters have separate records for each band, while other blocks share one set. An
// EAC directly in this part is ignored, since it is read only inside a profile.
void DeviceReader::readUnitPart(const TuningElement& element) {
    const auto type = blockTypeNamed(element.name());
    if (isOneOf(type, {EEQ, EQU, FIR, HPF})) {
        readBlock(element, *type, bandOf(element, m_device.records));
    } else if (type && type != EAC) {
        readBlock(element, *type, m_device.records.common);
    } else if (element.name() == "tones") {
        readTones(element, m_device.tones);
    } else if (element.name() == "Profile") {
        CTuningProfile& profile = profileFor(element, m_device.profiles);
        element.forEachChild([&](const TuningElement& part) { readProfilePart(part, profile); });
    }
}

void DeviceReader::readProfilePart(const TuningElement& element, CTuningProfile& profile) const {
    constexpr int UNUSED_VOLUME_STEPS = 16;
    const auto type = blockTypeNamed(element.name());
    // Volume steps run from 0 to 15, so an element for step 16 has no use.
    if (type == V2 && element.numberAttribute(L"volStep") == UNUSED_VOLUME_STEPS)
        return;
    if (isOneOf(type, {ACL, ADD, AG3, V2})) {
        // Only these four types pass their hardware version on. The other blocks of a profile are
        // read whatever the hardware is.
        readBlock(element, *type, profile.records.common, element.attribute(L"audio_hw_ver"));
    } else if (type == EAC) {
        readBlock(element, EAC, profile.records.common);
    } else if (isOneOf(type, {EEQ, FIR})) {
        readBlock(element, *type, bandOf(element, profile.records));
    } else if (element.name() == "ring_path") {
        // These blocks go to records of their own, so tuning the ringer leaves the profile's other
        // records alone.
        element.forEachChild([&](const TuningElement& block) {
            if (const auto blockType = blockTypeNamed(block.name()); isOneOf(blockType, {ACL, EEQ, FIR}))
                readBlock(block, *blockType, profile.ringerPath);
        });
    } else if (element.name() != "tones") {  // the tones of a profile are not used
        printLine("profile unknown tag name %s ", element.name().c_str());
    }
}

void DeviceReader::readFrontEndPart(const TuningElement& element) {
    if (element.name() == "AFEIN")
        m_device.afeInput = {element.signedNumber(), element.numberAttribute(L"inst")};
    else if (element.name() == "Profile")
        readFrontEndProfile(element, profileFor(element, m_device.afeProfiles));
}

// Replaces each list for which the element has gains. Of the output gains, only the first that fits the hardware is
// used.
void DeviceReader::readFrontEndProfile(const TuningElement& element, CAudioAFEProfile& profile) const {
    const std::map<std::string, std::vector<AFEGainEntry>*> lists = {
        {"AFEDIGC", &profile.m_digc}, {"AFEOUTGC", &profile.m_outgc}, {"AFESIGC", &profile.m_sigc}};
    std::set<std::string> mentioned;
    element.forEachChild([&](const TuningElement& gain) {
        if (!lists.contains(gain.name()))
            return;
        std::vector<AFEGainEntry>& list = *lists.at(gain.name());
        // insert() succeeds only for the first gain of each name, so values from an earlier
        // document are cleared once and the following gains are appended. Three "AFEDIGC" elements
        // thus leave exactly three entries.
        if (mentioned.insert(gain.name()).second)
            list.clear();
        // An output gain is added only while its list is empty. If none fits the hardware, the
        // list stays empty after the clearing above. The other two lists take each gain without a
        // version check.
        if (&list != &profile.m_outgc || (list.empty() && fitsHardware(gain)))
            list.push_back({gain.signedNumber(), gain.numberAttribute(L"inst")});
    });
}

void DeviceReader::readIoProfile(const TuningElement& element, CAudioIoConfigProfile& profile) const {
    element.forEachChild([&](const TuningElement& child) {
        // If several elements fit, the last one decides. If none fits, the profile keeps its
        // value.
        if (child.name() == "EXTINT3_CLK_REF_OUT" && fitsHardware(child))
            profile.isAmplifierOn = child.signedNumber() != 0;
    });
}

// SetDoc() only parses. FindElem() then moves to the root element, from which callers go on.
bool openAtRoot(XML::CMarkup& markup, std::string_view document) {
    return markup.SetDoc(Utils::CStringW::FromUtf8(document)) && markup.FindElem();
}

}  // namespace

// Does not look at the name of the root element. Other XML documents pass here too, and
// ParseTuningDocument() then ignores them.
bool isXml(std::string_view document) {
    XML::CMarkup markup;
    return openAtRoot(markup, document);
}

void ParseTuningDocument(std::string_view document, const std::string& handsetHardware, CTuningDeviceSet& devices) {
    XML::CMarkup markup;
    // Each step moves the position that the next one needs: the root, its inside, then the child.
    // If one fails, the devices remain unchanged.
    if (!openAtRoot(markup, document) || markup.GetTagName() != L"tuningParameters" || !markup.IntoElem() ||
        !markup.FindElem(L"AudioTuningParameters_kestrel"))
        return;
    // Only the handset has a hardware version. For the other two, the empty string counts as
    // version 0.
    std::map<std::string, DeviceReader> readers = {{"wired_handset", {devices.handset, handsetHardware}},
                                                   {"wired_headset", {devices.headset, ""}},
                                                   {"handsfree", {devices.speaker, ""}}};
    TuningElement(markup).forEachChild([&](const TuningElement& device) {
        const auto reader = readers.find(device.attribute(L"name"));
        if (device.name() == "Device" && reader != readers.end())
            device.forEachChild([&](const TuningElement& part) { reader->second.read(part); });
    });
}
