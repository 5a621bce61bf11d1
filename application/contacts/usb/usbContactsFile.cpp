#include "application/contacts/usb/usbContactsFile.h"

#include <fcntl.h>
#include <sys/stat.h>

#include <algorithm>
#include <cerrno>
#include <optional>
#include <span>

#include "application/contacts/book/littleEndianUnits.h"
#include "core/process/readToEnd.h"
#include "core/text/widenedText.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/descriptor.h"

namespace {

using Text = std::u16string_view;

constexpr char16_t BYTE_ORDER_MARK = 0xFEFF, QUOTE = u'"', SLASH = u'/', TAB = u'\t', CR = u'\r', LF = u'\n';
constexpr Text MARK = u"/*/";
constexpr off_t MAX_FILE_SIZE = 4 << 20;  // in bytes; more than the lists of the largest companies need
constexpr size_t MAX_SKIPPED_LINE_LENGTH = 8, MAX_LINE_LENGTH = 255;  // with the CR
constexpr size_t MAX_FIELDS = 8;

MachinePath filePath() {
    return phonePath("/run/mnt/h323_usb/" + narrowed(USB_CONTACTS_NAME));
}

// Splits a text, and skips empty pieces.
std::vector<Text> piecesOf(Text text, char16_t separator) {
    std::vector<Text> pieces;
    for (size_t start = 0; (start = text.find_first_not_of(separator, start)) != text.npos;
         start += pieces.back().size())
        pieces.push_back(text.substr(start, text.find(separator, start) - start));
    return pieces;
}

std::optional<Text> unquoted(Text field) {
    if (!field.starts_with(QUOTE))
        return field.ends_with(QUOTE) ? std::nullopt : std::optional(field);
    return field.size() > 2 && field.ends_with(QUOTE) ? std::optional(field.substr(1, field.size() - 2)) : std::nullopt;
}

std::optional<Text> numberIn(Text field) {
    return field.starts_with(SLASH) && field.ends_with(SLASH) ? std::nullopt : unquoted(field);
}

std::optional<NumberType> typeIn(Text field) {
    if (field.size() != MARK.size() || field[0] != SLASH || field[2] != SLASH || field[1] < u'0' ||
        field[1] >= u'0' + NUMBER_TYPES)
        return std::nullopt;
    return numberTypeOf(field[1] - u'0');
}

bool couldBeFurtherNumber(Text field) {
    return field.size() == MARK.size() || (!field.starts_with(SLASH) && !field.ends_with(SLASH));
}

// Each type belongs to the number before it. One surplus type is allowed if nothing but the mark follows.
bool readFurtherFields(std::span<const Text> fields, ContactRecord& contact) {
    if (!fields.empty() && fields.back() == MARK) {
        contact.mark = 1;
        fields = fields.first(fields.size() - 1);
    }
    size_t numbers = 1, types = 0;
    for (const Text field : fields) {
        if (types > numbers)
            return false;
        if (const auto type = typeIn(field)) {
            contact.numbers[numbers - 1].type = *type;
            ++types;
        } else if (const auto number = numberIn(field);
                   number && couldBeFurtherNumber(field) && numbers < contact.numbers.size()) {
            contact.numbers[numbers++].digits = *number;
        } else {
            return false;
        }
    }
    return true;
}

std::optional<ContactRecord> parseLine(Text line) {
    if (line.size() > MAX_LINE_LENGTH || !line.ends_with(CR) || line.starts_with(TAB))
        return std::nullopt;
    const std::vector<Text> fields = piecesOf(line.substr(0, line.size() - 1), TAB);
    if (fields.size() < 2 || fields.size() > MAX_FIELDS)
        return std::nullopt;
    ContactRecord contact;
    contact.name = unquoted(fields[0]).value_or(u"");
    contact.numbers[0].digits = numberIn(fields[1]).value_or(u"");
    if (contact.numbers[0].digits.empty() || !readFurtherFields(std::span(fields).subspan(2), contact))
        return std::nullopt;
    contact = contact.truncated();
    return contact.isComplete() ? std::optional(contact) : std::nullopt;
}

// Quotes a text if necessary, so that it is parsed as the same text. Replaces tabs and line feeds with blanks.
std::u16string fieldOf(std::u16string text, bool quoted = false) {
    std::ranges::replace_if(
        text, [](char16_t unit) { return unit == TAB || unit == LF; }, u' ');
    for (const char16_t special : {QUOTE, SLASH})
        quoted |= text.starts_with(special) || text.ends_with(special);
    return quoted ? QUOTE + text + QUOTE : text;
}

std::u16string lineOf(const ContactRecord& contact) {
    std::u16string rest{TAB};
    for (const ContactNumber& number : contact.numbers) {
        if (number.digits.empty())
            continue;
        if (&number != &contact.numbers.front())
            rest += TAB;
        const auto type = static_cast<char16_t>(u'0' + static_cast<int>(number.type));
        rest += fieldOf(number.digits) + std::u16string{TAB, SLASH, type, SLASH};
    }
    if (contact.mark != 0)
        (rest += TAB) += MARK;
    rest += CR;
    const bool wouldBeSkipped = contact.name.size() + rest.size() <= MAX_SKIPPED_LINE_LENGTH;
    return fieldOf(contact.name, wouldBeSkipped) + rest + LF;
}

}  // namespace

UsbContacts parseUsbContacts(std::string_view bytes) {
    const std::u16string text = unitsOf(bytes);
    if (!text.starts_with(BYTE_ORDER_MARK))
        return {UsbContacts::State::notUnicode};
    UsbContacts file;
    for (const Text line : piecesOf(Text(text).substr(1), LF)) {
        if (line.size() <= MAX_SKIPPED_LINE_LENGTH)
            continue;
        if (auto contact = parseLine(line))
            file.entries.push_back(std::move(*contact));
        else
            ++file.invalidLines;
    }
    return file;
}

std::string formatUsbContacts(const Contacts& contacts) {
    std::u16string text{BYTE_ORDER_MARK};
    for (const ContactRecord& contact : contacts)
        text += lineOf(contact);
    return bytesOf(text);
}

bool hasUsbContacts() {
    struct stat status {};
    return ::stat(filePath().c_str(), &status) == 0 && S_ISREG(status.st_mode);
}

// Does not follow a symbolic link, and does not block on a pipe of that name.
UsbContacts readUsbContacts() {
    const Descriptor file(::open(filePath().c_str(), O_RDONLY | O_NONBLOCK | O_NOFOLLOW | O_CLOEXEC));
    if (!file && errno == ENOENT)
        return {UsbContacts::State::missing};
    struct stat status {};
    const bool isFile = ::fstat(file.get(), &status) == 0 && S_ISREG(status.st_mode);
    if (isFile && status.st_size > MAX_FILE_SIZE)
        return {UsbContacts::State::tooLarge};
    const auto bytes = isFile ? readToEnd(file.get()) : std::nullopt;
    return bytes ? parseUsbContacts(*bytes) : UsbContacts{UsbContacts::State::unreadable};
}

bool writeUsbContacts(const Contacts& contacts) {
    struct stat status {};
    const bool isReadOnly = ::stat(filePath().c_str(), &status) == 0 && !(status.st_mode & S_IWUSR);
    return !isReadOnly && atomicWrite(filePath(), formatUsbContacts(contacts));
}
