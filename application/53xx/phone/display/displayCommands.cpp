#include "application/53xx/phone/display/displayCommands.h"

#include "application/53xx/phone/display/displayLine.h"
#include "core/text/convertUtf.h"

namespace display {
namespace {

constexpr uint8_t ESCAPE = 0x1B;
constexpr uint8_t GROUP_OCTET = 0xE3;  // may occur in 8-bit text, and is ignored

// The functions that read or add something return whether to continue reading.
class CommandReader {
public:
    CommandReader(OctetView message, bool merged) : m_octets(message), m_merged(merged) {}

    bool readOne(bool utf8) {
        const std::string_view ahead = lookAhead();
        if (ahead.empty())
            return false;
        const bool isAddress = ahead.substr(1).starts_with('=');  // then an escape code is the number of an appearance
        if (ahead[0] == ESCAPE && !isAddress)
            return readSequence();
        if (utf8)
            return readUtf8(ahead);
        if (const uint8_t code = m_octets.u8(); code != GROUP_OCTET)
            commands.push_back(Character{code, true});
        return true;
    }

    std::vector<Command> commands;

private:
    std::string_view lookAhead() const { return textOf(OctetReader(m_octets).rest()); }

    bool add(const Command& command) {
        if (!m_octets.failed())
            commands.push_back(command);
        return !m_octets.failed();
    }

    bool readUtf8(std::string_view ahead) {
        const char* source = ahead.data();
        char16_t unit = 0;
        UNICODE_CHAR* target = &unit;
        if (ConvertUTF8CharToUTF16(source, source + ahead.size(), target, target + 1) != conversionOK)
            return false;
        m_octets.skip(source - ahead.data());
        return add(Character{unit, false});
    }

    bool readSequence() {
        m_octets.skip(1);
        switch (m_octets.u8()) {
            case '[':
                return readControl();
            case 'P':
                add(PrivateNumber{});
                return false;
            case 'T':
                add(CallerInfo{m_octets.u8(), m_octets.u8(), m_octets.u8(), m_octets.u8(), m_octets.peek() == 'X'});
                return false;
            default:
                add(EndOfText{});
                return false;
        }
    }

    // The parameters of a control sequence are binary octets, not digits.
    bool readControl() {
        const uint8_t first = m_octets.u8();
        if (first == ';')
            return m_octets.u8() == 'H' && add(MoveCursor{0});
        if (m_octets.peek() != 'K' && m_octets.peek() != ';')
            return true;
        if (m_octets.u8() == 'K')
            return first <= static_cast<int>(Erase::all) && add(static_cast<Erase>(first));
        const uint8_t column = m_octets.u8();
        if (column == 'H')
            return add(MoveCursor{0});
        return column < DisplayLine::LENGTH && m_octets.u8() == 'H' && add(MoveCursor{correctedColumn(column)});
    }

    size_t correctedColumn(size_t column) const {
        constexpr size_t MIN_SECOND_FIELD = 26, SECOND_FIELD = 29, REASON_COLUMN = 38;
        if (m_merged && column >= MIN_SECOND_FIELD && column <= SECOND_FIELD)
            return SECOND_FIELD;
        if (m_merged && column == REASON_COLUMN && lookAhead().starts_with("SV"))
            return DisplayLine::LENGTH - 2;
        return column;
    }

    OctetReader m_octets;
    const bool m_merged;
};

}  // namespace

std::vector<Command> readCommands(OctetView message, bool utf8, bool merged) {
    CommandReader reader(message, merged);
    while (reader.readOne(utf8)) {
    }
    return std::move(reader.commands);
}

}  // namespace display
