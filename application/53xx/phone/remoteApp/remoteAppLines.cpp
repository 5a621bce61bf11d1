/*
 * Turns the server's description of a line, with widths in percent and icons coded as characters,
 * into records that the panels can draw. Captions must use one of the fixed templates, which is
 * found by the number and widths of the fields, whereas list rows get a template of their own,
 * computed in pixels. Both recognise icons with iconOf(), and the result depends on the phone
 * model. The timer function works on the line itself and rewrites the text of its last field.
 */
#include "application/53xx/phone/remoteApp/remoteAppLines.h"

#include <algorithm>
#include <cstdio>
#include <span>

#include "core/product/modelType.h"
#include "core/text/widenedText.h"
#include "manager/graphics/display/alignment.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/screen/textMeasure.h"
#include "manager/graphics/widget/widget.h"
#include "manager/graphics/widget/widgetIcons.h"

namespace {

using Field = RemoteAppData::Field;
using Line = RemoteAppData::Line;

bool isSmallModel() {
    return eModelType == MODELTYPE5308 || eModelType == MODELTYPE5308G;
}

// --- Icons: the first character of a field may be the code of one ---

struct IconCode {
    char16_t code;
    int icon;  // an IconId, or the number of an icon without a name
};
// A code that is not in this table gives ICON_BLANK, and listLineOf() then shows the field as
// text. Each code occurs once, so the order is free.
constexpr IconCode ICONS[] = {
    {4, ICON_CALL_HELD},
    {15, ICON_ARROWS_BOTH_WAYS},
    {17, ICON_CALL_ACTIVE},
    {19, ICON_ANSWERED_CALL},
    {20, ICON_CONFERENCE_ACTIVE},
    {22, ICON_CONFERENCE_HELD},
    {23, ICON_CALL_SOFT_HELD},
    {134, ICON_HANDSET},
    {135, ICON_CALL_ALERTING},
    {137, ICON_OUTGOING_CALL},
    {138, ICON_IN_USE_ELSEWHERE},
    {139, 29},
    {140, ICON_MOBILE_NUMBER},
    {141, 31},
    {142, ICON_ARROW_RIGHT},
    {143, ICON_ARROW_LEFT},
    {144, ICON_MISSED_CALL},
    {145, 35},
    {146, 36},
    {147, 19},
    {148, 24},
    {149, ICON_CALL_IDLE},
    {150, 41},
    {151, 37},
    {152, 22},
    {153, ICON_MUTED},
    {154, 169},
    {155, 106},
};

// Looks at the first character only and ignores the rest of the field. ICON_BLANK tells the
// callers that there is no icon, for an empty field as well as for ordinary text.
int iconOf(const Field& field) {
    if (field.data.empty())
        return ICON_BLANK;
    const auto* found = std::ranges::find(ICONS, field.data.front(), &IconCode::code);
    if (found == std::end(ICONS))
        return ICON_BLANK;
    return eModelType == MODELTYPE5311 && found->icon == ICON_MUTED ? int{ICON_MUTED_MEDIUM} : found->icon;
}

// On the 5311, the background picture of a row shows the state of its call, instead of an icon.
struct CallRow {
    int icon;
    WidgetIcon row;
};
constexpr CallRow CALL_ROWS[] = {
    {ICON_CALL_IDLE, WIDGET_ICON_ROW_IDLE},
    {ICON_CALL_ACTIVE, WIDGET_ICON_ROW_ACTIVE},
    {ICON_CALL_ALERTING, WIDGET_ICON_ROW_ALERTING},
    {ICON_CALL_SOFT_HELD, WIDGET_ICON_ROW_HELD},
    {ICON_CONFERENCE_ACTIVE, WIDGET_ICON_ROW_CONFERENCE},
    {ICON_CONFERENCE_HELD, WIDGET_ICON_ROW_CONFERENCE_HELD},
};

// Returns nullptr on the other models, whose rows then show the state with the icon itself.
const CallRow* callRowOf(const Field& field) {
    const auto* found = std::ranges::find(CALL_ROWS, iconOf(field), &CallRow::icon);
    return eModelType != MODELTYPE5311 || found == std::end(CALL_ROWS) ? nullptr : found;
}

// --- Captions: the widths in percent select the template ---

constexpr int ANY = -1;
// One rule of the search in captionMode(). ANY as the second width accepts every width there.
struct CaptionTemplate {
    size_t fields;
    int firstWidth, secondWidth;
    int lineMode;
};
// The first match wins, so an entry with a fixed second width must stand before the one with the
// same first width and ANY. Otherwise 30 and 32 percent would select LINE_REMOTE_30. The same
// holds for 24 and 32 in the table below.
constexpr CaptionTemplate CAPTIONS[] = {
    {2, 34, ANY, LINE_REMOTE_34},   {2, 80, ANY, LINE_REMOTE_80}, {2, 88, ANY, LINE_REMOTE_88},
    {2, 90, ANY, LINE_REMOTE_90},   {2, 94, ANY, LINE_REMOTE_94}, {3, 6, ANY, LINE_REMOTE_6},
    {3, 30, 32, LINE_REMOTE_30_32}, {3, 30, ANY, LINE_REMOTE_30}, {3, 58, ANY, LINE_REMOTE_58},
    {3, 66, ANY, LINE_REMOTE_66},
};
constexpr CaptionTemplate SMALL_CAPTIONS[] = {
    {2, 80, ANY, LINE_REMOTE_80_SMALL}, {2, 90, ANY, LINE_REMOTE_90},         {2, 92, ANY, LINE_REMOTE_92_SMALL},
    {3, 4, ANY, LINE_REMOTE_4_SMALL},   {3, 24, 32, LINE_REMOTE_24_32_SMALL}, {3, 24, ANY, LINE_REMOTE_24_SMALL},
    {3, 56, ANY, LINE_REMOTE_56_SMALL},
};

// Here an alignment of 1 selects the highlighted line mode, whereas alignmentOf() reads the same
// value in a list row as alignment to the right.
int lineModeOfOne(const Field& field) {
    constexpr int HIGHLIGHTED = 1, CENTRED = 2;
    return field.align == HIGHLIGHTED ? LINE_FEATURE : field.align == CENTRED ? LINE_CENTRED : LINE_TEXT;
}

int captionMode(const std::vector<Field>& fields) {
    if (fields.size() < 2)
        return fields.empty() ? int{LINE_TEXT} : lineModeOfOne(fields.front());
    // The tables have different lengths and thus different types, so one side must be converted
    // explicitly to give the conditional a common type.
    const std::span<const CaptionTemplate> templates =
        isSmallModel() ? std::span<const CaptionTemplate>(SMALL_CAPTIONS) : CAPTIONS;
    // Two fields without a template of their own use one for three fields, and the third stays empty.
    const auto found = std::ranges::find_if(templates, [&](const CaptionTemplate& each) {
        // With the larger table, two fields of 58 and 42 percent have no entry for two fields and
        // take LINE_REMOTE_58. More than three fields match nothing and fall back to LINE_TEXT.
        return each.fields >= fields.size() && each.firstWidth == fields[0].width &&
               (each.secondWidth == ANY || each.secondWidth == fields[1].width);
    });
    return found == templates.end() ? int{LINE_TEXT} : found->lineMode;
}

// --- Rows ---

int alignmentOf(const Field& field) {
    constexpr int TO_THE_RIGHT = 1, TO_THE_CENTRE = 2;
    return field.align == TO_THE_RIGHT ? ALIGN_RIGHT : field.align == TO_THE_CENTRE ? ALIGN_CENTRE : ALIGN_LEFT;
}

// Makes the last of these fields wide enough for its text. Takes room from the previous field or the end of the row.
void growToFit(std::span<FieldTemplate> fields, const std::u16string& text, int pixels) {
    constexpr int GAP = 4;
    FieldTemplate& field = fields.back();
    const int lacking = TextFitsWidth(text.c_str(), -1) - field.width;
    if (lacking <= 0)
        return;
    // Text aligned to the left, or without a field before it, can only grow towards the end of the
    // row, at most to the full row width.
    if (field.alignment == ALIGN_LEFT || fields.size() < 2) {
        field.width = std::min(field.width + lacking + GAP, pixels);
        return;
    }
    FieldTemplate& previous = fields[fields.size() - 2];
    // The previous field can shrink to zero but not below. If 10 pixels are lacking, 14 are taken:
    // a previous field of 60 keeps 46. If it had only 8, all 8 are taken and the text still does
    // not fit.
    const int taken = std::min(lacking + GAP, previous.width);
    previous.width -= taken;
    field.width += taken;
}

}  // namespace

StatusLineRecord captionOf(const Line& line) {
    StatusLineRecord record;
    record.lineMode = captionMode(line.fields);
    const LineTemplate& description = lineTemplate(record.lineMode);
    for (size_t i = 0; i < line.fields.size(); ++i) {
        const int icon = iconOf(line.fields[i]);
        // The template decides whether a place holds an icon or a text, so the line mode must be
        // known first. An unknown code in an icon place shows no icon instead of its text.
        if (description.fields[i].kind == UI_FIELD_ICON)
            record.fields[i].value = icon == ICON_BLANK ? int{ICON_NONE} : icon;
        else
            record.fields[i].setText(line.fields[i].data.c_str());
    }
    return record;
}

StatusLineRecord listLineOf(const Line& line, int pixels) {
    StatusLineRecord record;
    record.lineMode = LINE_TEXT;
    record.stateIcon = LAST_WIDGET_ICON;
    record.zpxFieldCount = static_cast<int>(line.fields.size());
    for (size_t i = 0; i < line.fields.size(); ++i) {
        const Field& field = line.fields[i];
        FieldTemplate& shown = record.zpxFields[i];
        // The division rounds down, so the widths may add up to slightly less than the row: 33
        // percent of 230 pixels gives 75.
        shown = {UI_FIELD_TEXT, field.width * pixels / 100, AUTOMATIC, alignmentOf(field)};
        // The state goes into the background of the whole row, so the field gets no icon value of
        // its own. If several fields have a state, the last one counts.
        if (const CallRow* call = callRowOf(field)) {
            record.stateIcon = call->row;
            shown.kind = UI_FIELD_ICON;
        } else if (const int icon = iconOf(field); icon != ICON_BLANK) {
            shown.kind = UI_FIELD_ICON;
            record.fields[i].value = icon;
        } else {
            record.fields[i].setText(field.data.c_str());
            // Passes only the fields up to this one, since the later ones have no width yet. Room
            // can therefore come from the field just before it, whose width is already set.
            if (field.priority)
                growToFit(std::span(record.zpxFields).first(i + 1), field.data, pixels);
        }
    }
    const size_t count = line.fields.size();
    // The order is reversed only if the last two fields are both aligned to the right. The check
    // of the count comes first, because the indexes would wrap around for shorter lines.
    const bool endsRight = count >= 2 && record.zpxFields[count - 1].alignment == ALIGN_RIGHT &&
                           record.zpxFields[count - 2].alignment == ALIGN_RIGHT;
    record.zpxOrder = endsRight ? LAST_FIRST : IN_ORDER;
    return record;
}

void countSecond(Line& line) {
    constexpr int MINUTE = 60, HOUR = 60 * MINUTE, LAST = 10 * HOUR - 1;
    if (!line.hasTimer || line.fields.empty())
        return;
    int hours = 0, minutes = 0, seconds = 0;
    // Numbers that cannot be read stay 0, so a text without digits becomes 0:00:01.
    std::sscanf(narrowed(line.fields.back().data).c_str(), "%1d:%2d:%2d", &hours, &minutes, &seconds);
    // 0:01:59 is 119 seconds and becomes 120, written as 0:02:00. The limit keeps the hours at one
    // digit, which is all that the format above reads back; at 9:59:59 the time stands still.
    const int time = std::min(hours * HOUR + minutes * MINUTE + seconds + 1, LAST);
    char text[16];
    std::snprintf(text, sizeof text, "%d:%02d:%02d", time / HOUR, time % HOUR / MINUTE, time % MINUTE);
    line.fields.back().data = widened(text);
}
