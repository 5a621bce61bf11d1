#include "application/53xx/phone/display/dcpCharacters.h"

#include <algorithm>

#include "core/text/utf8Text.h"
#include "manager/data/setting.h"

namespace {

constexpr uint8_t BLOCK = 0x7F, FIRST_OF_TABLES = 0xA0, YEN = 0xFC;

// Sixteen codes per row.
constexpr std::u16string_view LATIN =
    u"íïãáàúùéèćłĎýžőò"
    u"ÍÏÃÁÀÚÙÉÈčŁðÝøæó"
    u"îåąâűůêėęçřÐÿńÆõ"
    u"ÎÅĄÂŰŮÊĖĘśŘ´ŸŃÑô"
    u"ìäß\uFFFFûÜěëğšŢ¿źňñö"
    u"ÌÄăĂÛüĚËĞşŤþżŇ\uFFFF▮";
constexpr std::u16string_view KATAKANA =
    u" 。「」ヽ・ヲァィゥェォャュョッ"
    u"ーアイウエオカキクケコサシスセソ"
    u"タチツテトナニヌネノハヒフヘホマ"
    u"ミムメモヤユヨラリルレロワン\u3099\u309A";

constexpr std::u16string_view SMALL = u"ćžőòčøóçõśôšźöşþż";
constexpr std::u16string_view CAPITAL = u"ĆŽŐÒČØÓÇÕŚÔŠŹÖŞÞŻ";

}  // namespace

DcpCharacterSet DcpCharacterSet::programmed() {
    constexpr uint8_t POUND = 0x02, KATAKANA_DISPLAY = 0x08;
    const uint8_t flags = setting<eDATA_PROGRAMFLAGS>();
    return {.pound = (flags & POUND) != 0, .katakana = (flags & KATAKANA_DISPLAY) != 0};
}

char16_t dcpCharToUnicode(uint8_t code, bool startsWord, DcpCharacterSet set) {
    if (set.pound && (code == '#' || code == '~'))
        return code == '#' ? u'£' : u'¯';
    if (code <= BLOCK)
        return code == BLOCK ? u'▒' : std::max<char16_t>(code, u' ');
    if (code < FIRST_OF_TABLES)
        return NO_CHARACTER;
    const size_t index = code - FIRST_OF_TABLES;
    if (set.katakana)
        return index < KATAKANA.size() ? KATAKANA[index] : code == YEN ? u'¥' : NO_CHARACTER;
    const size_t letter = SMALL.find(LATIN[index]);
    return startsWord && letter != SMALL.npos ? CAPITAL[letter] : LATIN[index];
}

std::u16string serverText(OctetView octets, bool utf8) {
    const std::string_view codes = textOf(octets).substr(0, textOf(octets).find('\0'));
    if (utf8)
        return fromUtf8(codes);
    const DcpCharacterSet set = DcpCharacterSet::programmed();
    std::u16string text;
    for (const char code : codes)
        text += dcpCharToUnicode(code, text.empty() || text.back() == u' ', set);
    return text;
}
