/*
 * Parses binary call records into log entries. Both kinds of record begin with a type octet, a
 * number and a name; offline records continue with the time, a duration for answered calls, a
 * label for bridged ones, and an end octet. The steps share one OctetReader, so they must run in
 * the order of the record. A wrong type or an overlong number rejects the record, whereas an
 * unusable name is only left empty.
 */
#include "application/53xx/phone/callLog/serverEntries.h"

#include "application/53xx/phone/buttons/callRecord.h"
#include "application/53xx/phone/display/dcpCharacters.h"
#include "application/53xx/phone/display/serverClock.h"
#include "core/text/utf8Text.h"
#include "core/text/widenedText.h"

namespace {

constexpr uint8_t SEPARATOR = 0x1F, MORE_FOLLOW = 0x00, LAST_RECORD = 0xFF;

// Reads up to the octet that ends the field or the record, and skips it if it is a separator.
OctetView readField(OctetReader& octets) {
    constexpr char ENDS[] = {SEPARATOR, MORE_FOLLOW, static_cast<char>(LAST_RECORD)};
    // Looks ahead on a copy, so that `octets` stays at the start of the field until take().
    const std::string_view ahead = textOf(OctetReader(octets).rest());
    // The size is passed because ENDS contains a zero octet, at which a search set given as a C
    // string would end.
    const OctetView field = octets.take(std::min(ahead.find_first_of(ENDS, 0, sizeof ENDS), ahead.size()));
    // Only a separator is skipped. MORE_FOLLOW and LAST_RECORD stay unread, since
    // readOfflineCall() reads them as the end octet.
    if (octets.peek() == SEPARATOR)
        octets.skip(1);
    return field;
}

// Returns std::nullopt if the text is too long or not valid UTF-8.
std::optional<std::u16string> readText(OctetReader& octets, size_t longest) {
    const OctetView field = readField(octets);
    const std::u16string text = serverText(field, true);
    return text.size() <= longest && toUtf8(text).size() == field.size() ? std::optional(text) : std::nullopt;
}

bool readParty(OctetReader& octets, size_t longestName, CallLogEntryMsg& entry) {
    entry.number = widened(textOf(readField(octets)));
    entry.name = readText(octets, longestName).value_or(u"");
    return entry.number.size() <= CallRecord::NUMBER_UNITS;
}

}  // namespace

std::optional<CallLogEntryMsg> readMissedCall(OctetView record) {
    constexpr uint8_t UNANSWERED = 1, FORWARDED = 2;
    constexpr size_t MAX_NAME_LENGTH = 28;
    OctetReader octets(record);
    const uint8_t kind = octets.u8();
    CallLogEntryMsg entry{.flags = {.forwarded = kind == FORWARDED}};
    if ((kind != UNANSWERED && kind != FORWARDED) || !readParty(octets, MAX_NAME_LENGTH, entry))
        return std::nullopt;
    return entry;
}

std::optional<CallLogEntryMsg> readOfflineCall(OctetView record, uint16_t timeFormat) {
    enum Type { MISSED = 1, MISSED_ON_BRIDGE, ANSWERED, ANSWERED_ON_BRIDGE };
    constexpr size_t MAX_NAME_LENGTH = 20, MAX_LABEL_LENGTH = 13, DURATION_OCTETS = 4;
    OctetReader octets(record);
    const uint8_t type = octets.u8();
    // Type 4, for example, gives an answered and bridged call. Types outside 1 to 4 also get a
    // kind here, but are rejected below.
    CallLogEntryMsg entry{.kind = type >= ANSWERED ? CallKind::answered : CallKind::missed,
                          .bridged = type == MISSED_ON_BRIDGE || type == ANSWERED_ON_BRIDGE};
    if (type < MISSED || type > ANSWERED_ON_BRIDGE || !readParty(octets, MAX_NAME_LENGTH, entry))
        return std::nullopt;
    const auto time = readServerTime(octets);
    if (!time || octets.u8() != SEPARATOR)
        return std::nullopt;
    entry.time = callTimeOf(*time, timeFormat);

    // An answered call on a bridged appearance may come without duration and label. At most the
    // end octet is left then, and must not be read as part of a duration.
    if (entry.kind == CallKind::answered && !(entry.bridged && octets.remaining() <= 1)) {
        // Has a fixed length and is not read by readField(), since its octets may have the same
        // values as the separator or the ends.
        entry.duration = octets.littleEndian(DURATION_OCTETS);
        // The separator after the duration is required for the phone's own calls, but may be
        // absent for bridged ones.
        if (octets.peek() == SEPARATOR)
            octets.skip(1);
        else if (!entry.bridged)
            return std::nullopt;
    }
    const auto label = entry.bridged ? readText(octets, MAX_LABEL_LENGTH) : u"";
    // For a call that is not bridged, no label is read, so the end octet must follow directly
    // here.
    const uint8_t end = octets.u8();
    if (!label || octets.failed() || (end != MORE_FOLLOW && end != LAST_RECORD))
        return std::nullopt;
    entry.bridgedLabel = *label;
    entry.lastLogEntry = end == LAST_RECORD;
    return entry;
}
