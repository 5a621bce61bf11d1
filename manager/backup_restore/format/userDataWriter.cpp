#include <algorithm>

#include "core/text/widenedText.h"
#include "manager/backup_restore/format/userData.h"

namespace {

constexpr size_t SHORT_INDEX = 2, LONG_INDEX = 3;

// clang-format off
constexpr SavedOption OPTIONS[] = {
    {"Redial",                          eDATA_PHNREDIAL,      0, 1},
    {"Edit Dialing",                    eDATA_PHNEDITDIAL,    0, 1},
    {"Go to Phone Screen on Calling",   eDATA_PHNSCRONCALL,   0, 1},
    {"Go to Phone Screen on Ringing",   eDATA_PHNSCRONALERT,  0, 1},
    {"Call Timer",                      eDATA_PHNTIMERS,      0, 1},
    {"Visual Alerting",                 eDATA_PHNVISUALALERT, 0, 3},
    {"History Active",                  eDATA_LOGACTIVE,      0, 1},
    {"Log Bridged Calls",               eDATA_LOGBRIDGED,     0, 1},
    {"Audio Path",                      eDATA_OPTAUDIOPATH,   0, 2},
    {"Personalized Ring",               eDATA_PERSONALRING,   0, 15},
    {"Handset AGC",                     eDATA_AGCHAND,        0, 1},
    {"Headset AGC",                     eDATA_AGCHEAD,        0, 1},
    {"Speaker AGC",                     eDATA_AGCSPKR,        0, 1},
    {"Error Tone",                      eDATA_OPTERRORTONE,   0, 1},
    {"Button Clicks",                   eDATA_OPTCLICKS,      0, 1},
    {"Text Size",                       eDATA_OPTTEXTSIZE,    0, 1},
    {"Contacts Pairing",                eDATA_ABKNAME,        0, 1},
    {"Personalized Ring Value",         eDATA_PERSONALWAV,    1, 14},
    {"Go to Phone Screen on Answer",    eDATA_PHNSCRONANS,    0, 1},
    {"Phone Screen Width",              eDATA_PHNSCRWIDTH,    0, 1},
    {"Handset Equalization",            eDATA_USER_HSEQUAL,   0, 3},
    {"Headset Bidirectional Interface", eDATA_HEADSETBIDIR,   0, 2},
    {"Ringer Volume",                   eDATA_RINGERVOLUME,   0, 16, true},
    {"Speaker Volume",                  eDATA_SPEAKERVOLUME,  0, 15, true},
    {"Handset Volume",                  eDATA_HANDSETVOLUME,  0, 15, true},
    {"Headset Volume",                  eDATA_HEADSETVOLUME,  0, 15, true},
};
// clang-format on

std::u16string field(std::u16string text) {
    std::erase(text, FIELD_SEPARATOR);
    return text + FIELD_SEPARATOR;
}

void addContact(KeyedLineWriter& lines, int index, const ContactRecord& contact) {
    std::u16string numbers, types;
    for (const auto& number : contact.numbers) {
        numbers += field(number.digits);
        types += field(number.digits.empty() ? u"" : decimalText(static_cast<int>(number.type)));
    }
    lines.add("ABKNAME", index, LONG_INDEX, contact.name);
    lines.add("ABKNUMBER", index, LONG_INDEX, numbers);
    lines.add("ABKTYPE", index, LONG_INDEX, types);
}

KeyedLineWriter linesOfCall(int index, const CallLogBackupRecord& call) {
    const std::pair<const char*, std::u16string> values[] = {
        {"CLNAME", call.name},
        {"CLNUMBER", call.number},
        {"CLTYPE", decimalText(call.type)},
        {"CLDATE", call.date},
        {"CLTIME", call.time},
        {"CLDURATION", call.duration},
        {"CLBRIDGEDFLAG", decimalText(call.bridged)},
        {"CLMISSEDCNTR", decimalText(call.missedCount)},
        {"CLBCALBL", call.bridgedLabel},
    };
    KeyedLineWriter lines;
    for (const auto& [key, value] : values)
        lines.add(key, index, LONG_INDEX, value);
    return lines;
}

KeyedLineWriter linesBeforeCalls(const UserData& data) {
    KeyedLineWriter lines;
    if (!data.weatherLocation.empty())
        lines.add("Weather Location ID", data.weatherLocation);
    if (data.weatherUnits)
        lines.add("English/Metric Units", decimalText(*data.weatherUnits));
    for (int index = 0; const ContactRecord& contact : data.contacts)
        addContact(lines, ++index, contact);
    for (const auto& [button, label] : data.phoneLabels)
        lines.add("PHNLABEL", button, SHORT_INDEX, label);
    for (const auto& [button, label] : data.moduleLabels)
        lines.add("SBMLABEL", button, SHORT_INDEX, label);
    return lines;
}

KeyedLineWriter linesAfterCalls(const UserData& data) {
    KeyedLineWriter lines;
    const auto addOptions = [&](bool volumes) {
        for (const SavedOption& option : OPTIONS)
            if (option.isVolume == volumes && data.options.contains(option.setting))
                lines.add(option.label, decimalText(data.options.at(option.setting)));
    };
    lines.add("LOGTDFORMAT", decimalText(data.dateFormat));
    if (data.unseenCalls > 0)
        lines.add("Unseen Calls", decimalText(data.unseenCalls));
    addOptions(false);
    if (data.language)
        lines.add("Display Language", *data.language);
    addOptions(true);
    for (int index = 0; const FavoriteRecord& favourite : data.favourites)
        lines.add("HOMEFAV", ++index, SHORT_INDEX, field(favourite.number) + field(favourite.text) + favourite.name);
    return lines;
}

}  // namespace

std::span<const SavedOption> savedOptions() {
    return OPTIONS;
}

std::string buildFiletoStore(const UserData& data, const KeyedLineWriter& start, const KeyedLineWriter& end) {
    KeyedLineWriter lines = start;
    lines.append(linesBeforeCalls(data));
    KeyedLineWriter last = linesAfterCalls(data);
    last.append(end);
    for (int index = 0; const CallLogBackupRecord& call : data.calls) {
        const KeyedLineWriter more = linesOfCall(++index, call);
        if (lines.size() + more.size() + last.size() > MAX_BACKUP_FILE_LENGTH)
            break;
        lines.append(more);
    }
    lines.append(last);
    return lines.file();
}
