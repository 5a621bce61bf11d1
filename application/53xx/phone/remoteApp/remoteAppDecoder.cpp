/*
 * Decodes the commands with which a small-office server draws its screen, stores the result in
 * RemoteAppData and tells the remote application what to redraw. DcpSoftKeyMsg() takes layouts,
 * scrolling, lines and soft keys. A text may be spread over several messages: `m_target` remembers
 * the field and `textComplete` that more is due, and DcpTemplateTextMsg() continues there.
 * DcpRemoteAppMsg() collects an input form line by line. Each of the three holds
 * LockedRemoteAppData while it works, and the private methods rely on that.
 */
#include "application/53xx/phone/remoteApp/remoteAppDecoder.h"

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/display/dcpCharacters.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/remoteApp.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

using Field = RemoteAppData::Field;
using Layout = RemoteAppData::Layout;

constexpr uint8_t ESCAPE = 0x1B, SEPARATOR = 0x1F;
// Lines are counted from 1, as in the commands, while `lines` is indexed from 0; hence the many
// `line - 1`.
constexpr int TOP_LINE = 1, TITLE_LINE = 2, FIRST_LIST_LINE = 4, MORE_LINES_OF_BLOCK = 4;
constexpr int BOTH_TOP_BITS = 3;

void notify(RemoteAppEvent event) {
    sendToTask(TASK_REMOTEAPP, REMOTE_APP_EVENT, event);
}

// The limit applies to the joined text: with 38 units stored and a limit of 41, only 3 more are
// added.
void append(std::u16string& text, const std::u16string& more, size_t longest) {
    text = (text + more).substr(0, longest);
}

// Reads up to the next of these octets, which is not consumed.
OctetView readUntil(OctetReader& octets, std::string_view ends) {
    // Searches in a copy of the reader, so the position of `octets` does not move.
    const std::string_view ahead = textOf(OctetReader(octets).rest());
    // Without a terminator find_first_of() returns npos, and the minimum then takes everything
    // that is left.
    return octets.take(std::min(ahead.find_first_of(ends), ahead.size()));
}

// Reads an octet for each field. The last one has the priorities of all fields, and its field gets the remaining width.
std::vector<Field> readFields(RemoteAppData& data, OctetReader& octets, int line, size_t count) {
    // `count` must be at least 1. The lower six bits of an octet are the width in steps of 2
    // percent, the upper two the alignment. For three fields, 0x14 gives 40 percent on the left,
    // 0x4A gives 20 percent on the right, and the last octet 0x02 leaves 40 percent for the third
    // field and gives priority to the second.
    constexpr int FULL_WIDTH = 100, ALIGN_HIGHLIGHT = 1;
    std::vector<Field> fields(count);
    int left = FULL_WIDTH;
    for (size_t i = 0; i + 1 < count; ++i) {
        const uint8_t octet = octets.u8();
        // In a list line, a first octet with both top bits set is not a width. It announces two
        // octets for the scroll bar, and the first field stays empty with width 0.
        if (i == 0 && line >= FIRST_LIST_LINE && octet >> 6 == BOTH_TOP_BITS) {
            data.scrollLineCount = octets.u8();
            data.scrollFirstLine = octets.u8();
            continue;
        }
        fields[i] = {.width = std::min((octet & 0x3F) * 2, left), .align = octet >> 6};
        left -= fields[i].width;
    }
    const uint8_t last = octets.u8();
    // Both top bits of the last octet mean a timer, whose field is aligned like 1.
    fields.back() = {.width = left, .align = last >> 6 == BOTH_TOP_BITS ? ALIGN_HIGHLIGHT : last >> 6};
    data.lines[line - 1].hasTimer = last >> 6 == BOTH_TOP_BITS;
    for (size_t i = 0; i < count; ++i)
        fields[i].priority = last >> i & 1;
    return fields;
}

// Appends up to `count` fields, as far as MAX_FIELDS allows. Only in a marked line are the widths
// replaced, to make room: one icon after two fields gives 76, 10 and 13 percent, one after three
// fields uses the second row, and several icons use the third.
void addIconFields(RemoteAppData::Line& line, size_t count, const std::u16string& icon) {
    const std::vector<int> WIDTHS[] = {{76, 10, 13}, {47, 30, 10, 13}, {60, 10, 10, 10, 10}};
    line.fields.resize(std::min(line.fields.size() + count, RemoteAppData::MAX_FIELDS), {.data = icon});
    const std::vector<int>& widths = WIDTHS[count > 1 ? 2 : line.fields.size() == 4];
    for (size_t i = 0; line.marked && i < std::min(widths.size(), line.fields.size()); ++i)
        line.fields[i].width = widths[i];
}

}  // namespace

RemoteAppDecoder& remoteAppDecoder() {
    static NeverDestroyed<RemoteAppDecoder> decoder(callModel().buttons.model);
    return *decoder;
}

// The labels of the soft keys are on the line below the list.
int RemoteAppDecoder::softKeyLine(const RemoteAppData& data) const {
    return m_model.remoteAppLines + (data.layout == Layout::block ? MORE_LINES_OF_BLOCK : 0);
}

// Only some models support Layout::block.
int RemoteAppDecoder::lastLine(const RemoteAppData& data) const {
    const bool hasBlock = m_model.number == 5308 || m_model.number == 5311 || m_model.number == 5370;
    return data.layout == Layout::block && !hasBlock ? -1 : softKeyLine(data);
}

void RemoteAppDecoder::DcpSoftKeyMsg(OctetView command, bool utf8) {
    OctetReader octets(command);
    if (m_model.isSingleLine() || octets.u8() != ESCAPE)
        return;
    const LockedRemoteAppData data;
    switch (const uint8_t letter = octets.u8()) {
        case 'A':
            return setLayout(*data, octets.u8());
        case '+':
        case '-':
            return scroll(*data, letter == '+');
        case 'F':
            return defineLine(*data, octets, utf8);
        case 'S':
            // Keys are counted from 1. Key 0 wraps around to a huge unsigned number and fails the
            // comparison, just as key 5 does with index 4.
            if (const size_t key = octets.u8() - size_t{1}; key < RemoteAppData::SOFT_KEYS) {
                // `line` stays 0, by which readTexts() recognises the text of a single soft key.
                m_target = {.field = key};
                data->softKeyLabels[key].clear();
                readTexts(*data, octets, utf8);
            }
    }
}

void RemoteAppDecoder::DcpTemplateTextMsg(OctetView text, bool utf8) {
    OctetReader octets(text);
    // The lock is declared in the condition so that it lasts through readTexts(). If no text is
    // unfinished, the message is ignored.
    if (const LockedRemoteAppData data; !data->textComplete)
        readTexts(*data, octets, utf8);
}

void RemoteAppDecoder::setLayout(RemoteAppData& data, uint8_t letter) {
    // The position of the letter is the value of the enumerator, so this string and the order of
    // Layout must be changed together. An unknown letter leaves the layout alone.
    const size_t layout = std::string_view("TLD").find(static_cast<char>(letter));
    if (layout == std::string_view::npos)
        return;
    data.layout = static_cast<Layout>(layout);
    notify(RemoteAppEvent::layout);
}

void RemoteAppDecoder::scroll(RemoteAppData& data, bool up) {
    const auto first = data.lines.begin() + FIRST_LIST_LINE - 1, end = data.lines.begin() + softKeyLine(data) - 1;
    std::rotate(first, up ? first + 1 : end - 1, end);
    *(up ? end - 1 : first) = {};
    // The number would now point to another line. The `marked` flags need no change, since they
    // move with their lines.
    data.markedLine = 0;
    notify(up ? RemoteAppEvent::scrolledUp : RemoteAppEvent::scrolledDown);
}

void RemoteAppDecoder::defineLine(RemoteAppData& data, OctetReader& octets, bool utf8) {
    constexpr size_t ONLY_THE_MARK = 7;
    const uint8_t head = octets.u8();
    const int line = head & 0x0F;
    const size_t count = head >> 4 & 7;
    const bool marked = head & 0x80, isSoftKeyLine = line == softKeyLine(data);
    const size_t mostFields = isSoftKeyLine ? RemoteAppData::SOFT_KEYS : RemoteAppData::MAX_FIELDS;
    if (octets.failed() || line > lastLine(data) || (line > 0 && count > mostFields && count != ONLY_THE_MARK))
        return;
    if (line == 0) {
        data.lines = {};
        data.markedLine = data.scrollLineCount = data.scrollFirstLine = 0;
        return notify(RemoteAppEvent::screen);
    }
    if (count != ONLY_THE_MARK)
        data.lines[line - 1] = {};
    // Marking a line does not remove the mark from another one; `markedLine` just follows the
    // latest.
    data.lines[line - 1].marked = marked;
    if (marked)
        data.markedLine = line;
    if (count == 0 || count == ONLY_THE_MARK)
        return notify(RemoteAppEvent::screen);

    // The soft-key line has no octets for widths. Its fields serve only to tell readTexts() how
    // many labels to expect, as the texts go to `softKeyLabels`.
    data.lines[line - 1].fields = isSoftKeyLine ? std::vector<Field>(count) : readFields(data, octets, line, count);
    if (isSoftKeyLine)
        data.softKeyLabels = {};
    m_target = {.line = line};
    readTexts(data, octets, utf8);
}

// Each text is terminated by a zero octet.
void RemoteAppDecoder::readTexts(RemoteAppData& data, OctetReader& octets, bool utf8) {
    const bool ofSoftKeys = m_target.line == 0 || m_target.line == softKeyLine(data);
    const auto end = [&] {
        const size_t count = m_target.line == 0 ? m_target.field + 1 : data.lines[m_target.line - 1].fields.size();
        return ofSoftKeys ? std::min<size_t>(count, RemoteAppData::SOFT_KEYS) : count;
    };
    data.textComplete = false;
    // The end is computed once, so icon fields that a command appends during the loop do not
    // lengthen it.
    for (const size_t count = end(); m_target.field < count; ++m_target.field) {
        const OctetView text = readUntil(octets, {"\0", 1});
        if (ofSoftKeys)
            append(data.softKeyLabels[m_target.field], serverText(text, utf8), RemoteAppData::SOFT_KEY_UNITS);
        else if (!executeCommand(data, text, utf8))
            append(data.lines[m_target.line - 1].fields[m_target.field].data, serverText(text, utf8),
                   RemoteAppData::FIELD_UNITS);
        // The text has no terminator yet. `m_target.field` stays on it and `textComplete` stays
        // false, so the next message appends to this same field.
        if (octets.atEnd())
            return;
        octets.skip(1);
    }
    data.textComplete = true;
    reportLine(data);
}

// Returns true for any text that begins with ESCAPE, even if its letter has no effect here, so
// that the octets of a command are not shown as text.
bool RemoteAppDecoder::executeCommand(RemoteAppData& data, OctetView text, bool utf8) {
    OctetReader octets(text);
    if (octets.u8() != ESCAPE)
        return false;
    const uint8_t letter = octets.u8();
    if (letter == 'L' && m_target.line != TOP_LINE)
        writeLongText(data, serverText(octets.rest(), utf8));
    else if (letter == 'N' && m_target.line == TITLE_LINE)
        addIconFields(data.lines[TITLE_LINE - 1], 1, u"");
    else if (letter == 'H' && m_target.line == TITLE_LINE)
        addIconFields(data.lines[TITLE_LINE - 1], 4, std::u16string(1, octets.u8()));
    return true;
}

// If the text is too long for its field, the rest is stored in `altText`.
void RemoteAppDecoder::writeLongText(RemoteAppData& data, const std::u16string& text) {
    Field& field = data.lines[m_target.line - 1].fields[m_target.field];
    const double pixelsOfLine = m_model.number == 5308 ? 165 : 288;
    const double pixels = field.width * pixelsOfLine / 100;
    // With a width of 50 percent of 288 pixels and characters of 9 pixels, 16 characters fit; in
    // Layout::block it is (72 - 4) / 9, so 7.
    const double room = (data.layout == Layout::block ? pixels / 2 - 4 : pixels) / data.charWidth;
    const size_t fitting = std::clamp<double>(room, 1, RemoteAppData::FIELD_UNITS);
    // Prefers to split at a blank, which is then dropped. With room for 16, "Conference with
    // Sales" becomes "Conference with" and "Sales". Without a blank it is cut at 16 and nothing is
    // lost there; a text that fits is kept whole and `altText` becomes empty.
    const size_t blank = text.size() > fitting ? text.rfind(u' ', fitting) : text.npos;
    const size_t split = std::min({blank, fitting, text.size()});
    field.data = text.substr(0, split);
    data.altText = text.substr(split + (split == blank), RemoteAppData::FIELD_UNITS);
    field.flash = !data.altText.empty();
    notify(RemoteAppEvent::longText);
}

// Called once all texts of a line are complete. While a form is open, a title is reported as the
// form's, and new soft-key labels are stored without an event.
void RemoteAppDecoder::reportLine(const RemoteAppData& data) const {
    if (m_target.line == TOP_LINE)
        notify(RemoteAppEvent::topLine);
    else if (m_target.line == TITLE_LINE && data.formIsOpen)
        notify(RemoteAppEvent::formTitle);
    else if (m_target.line != 0 && m_target.line != softKeyLine(data))
        notify(RemoteAppEvent::screen);
    else if (!data.formIsOpen)
        notify(RemoteAppEvent::softKeys);
}

// Each message has one line of the form: its label and, after a separator, its initial value.
void RemoteAppDecoder::DcpRemoteAppMsg(OctetView form) {
    OctetReader octets(form);
    const auto [id, mode, limits] = octets.array<3>();
    const int line = mode >> 4 & 3;
    const bool hasValue = mode & 2, isLast = mode & 1;
    if (m_model.isSingleLine() || octets.failed() || line == 0)
        return;
    const LockedRemoteAppData data;
    // The first message after a complete form starts a new one, so the old lines are removed only
    // now and stay readable until then.
    if (std::exchange(data->formComplete, false)) {
        data->editLines = {};
    }
    // Later lines do not restart the timer: the whole form has one second from its first message,
    // or the remote application receives formOverdue.
    if (!m_formTimer.isRunning())
        m_formTimer.start(1s, TASK_REMOTEAPP, REMOTE_APP_EVENT, RemoteAppEvent::formOverdue);
    data->messageId = id;
    data->editLineCount = mode >> 2 & 3;
    RemoteAppData::EditLine& edit = data->editLines[line - 1];
    edit.kind = mode >> 6;
    edit.required = limits & 3;
    // Five bits allow at most 31, which equals VALUE_UNITS.
    edit.maxChars = limits >> 2 & 0x1F;
    constexpr char ENDS[] = {SEPARATOR, 0};
    // The length is passed explicitly because the zero octet is itself one of the ends. A further
    // message for the same line extends the label but replaces the value.
    append(edit.label, serverText(readUntil(octets, {ENDS, sizeof ENDS}), true), RemoteAppData::FIELD_UNITS);
    if (octets.u8() == SEPARATOR && hasValue)
        edit.value = serverText(octets.rest(), true).substr(0, RemoteAppData::VALUE_UNITS);
    if (!isLast)
        return;
    m_formTimer.cancel();
    data->formComplete = true;
    notify(RemoteAppEvent::form);
}
