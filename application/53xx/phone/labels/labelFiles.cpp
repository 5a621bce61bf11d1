/*
 * Converts button labels, flags and feature codes to and from fixed-size records, and reads and
 * writes the files that hold them. A LabelFile describes the content and the range of buttons, and
 * encode() and decode() must go through both in the same order. Records carry no index or length,
 * so their position alone tells which button they belong to.
 */
#include "application/53xx/phone/labels/labelFiles.h"

#include <unistd.h>

#include "core/log/eventLog.h"
#include "core/process/fileStore.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/octets/octetWriter.h"

namespace {

const std::string FOLDER = "/VelorDir/customerdata/";
constexpr size_t UNIT_OCTETS = 2, FEATURE_OCTETS = 4;

size_t recordUnits(int index) {
    return index < PHONE_BUTTONS ? 14 : 16;
}

// Cuts the label to one unit less than the record, then pads it with zeros. A label of 20 units on
// a phone button is cut to 13 and gets one zero, which makes 14 units or 28 octets.
void writeRecord(OctetWriter& octets, const std::u16string& label, int index) {
    std::u16string record = truncatedForFile(label, index);
    record.resize(recordUnits(index));
    for (const char16_t unit : record)
        octets.littleEndian(unit, UNIT_OCTETS);
}

std::u16string readRecord(OctetReader& octets, int index) {
    std::u16string record(recordUnits(index), 0);
    for (char16_t& unit : record)
        unit = octets.littleEndian(UNIT_OCTETS);
    // The label ends at the first zero. If a module record has none, find() returns npos, and the
    // limit leaves 15 of its 16 units.
    return record.substr(0, std::min(record.find(u'\0'), MAX_LABEL_LENGTH));
}

}  // namespace

std::u16string truncatedForFile(const std::u16string& label, int index) {
    return label.substr(0, recordUnits(index) - 1);
}

std::string LabelFile::encode(const ButtonConfigs& buttons) const {
    OctetWriter octets;
    for (int index = first; index < first + count; ++index) {
        const ButtonConfig& button = buttons[index];
        if (content == features)
            octets.littleEndian(button.feature, FEATURE_OCTETS);
        else
            writeRecord(octets, content == serverLabels ? button.serverLabel : button.userLabel, index);
    }
    // The flags follow as a block after the last label, not after each one, so they need a second
    // loop here and in decode().
    if (content == serverLabels)
        for (const ButtonConfig& button : std::span(buttons).subspan(first, count))
            octets.u8(button.flags);
    return std::string(textOf(octets.view()));
}

void LabelFile::decode(std::string_view bytes, ButtonConfigs& buttons) const {
    OctetReader octets(octetsOf(bytes));
    for (int index = first; index < first + count; ++index) {
        ButtonConfig& button = buttons[index];
        // The cast restores negative codes: the octets FF FF FF FF become -1.
        if (content == features)
            button.feature = static_cast<int32_t>(octets.littleEndian(FEATURE_OCTETS));
        else
            (content == serverLabels ? button.serverLabel : button.userLabel) = readRecord(octets, index);
    }
    if (content == serverLabels)
        for (ButtonConfig& button : std::span(buttons).subspan(first, count))
            button.flags = octets.u8();
}

bool LabelFile::load(ButtonConfigs& buttons) const {
    const auto bytes = readWholeFile(FOLDER, name, false);
    if (bytes)
        decode(*bytes, buttons);
    return bytes.has_value();
}

bool LabelFile::save(const std::string& bytes) const {
    const bool saved = atomicWrite(phonePath(FOLDER + name), bytes);
    if (!saved)
        logFailure("Error writing %s%s", FOLDER.c_str(), name);
    return saved;
}

void LabelFile::remove() const {
    ::unlink(phonePath(FOLDER + name).c_str());
}
