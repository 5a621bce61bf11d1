#include "core/files/tlvDump.h"

#include <algorithm>
#include <cctype>
#include <cinttypes>
#include <cstdio>
#include <vector>

#include "platform/console/console.h"

Delegate<TlvSetting(TLV_Tag)> tlvSetting{"tlvSetting"};

namespace {

struct TagName {
    TLV_Tag tag;
    const char* name;
};

constexpr TagName tagNames[] = {
    {eTAG_DATA_GENERICOPTIONS, "eTAG_DATA_GENERICOPTIONS"},
    {eTAG_DATA_PROGRAMFLAGS, "eTAG_DATA_PROGRAMFLAGS"},
    {eTAG_AB_NUMBER_1_TYPE, "eTAG_AB_NUMBER_1_TYPE"},
    {eTAG_AB_NUMBER_2_TYPE, "eTAG_AB_NUMBER_2_TYPE"},
    {eTAG_AB_NUMBER_3_TYPE, "eTAG_AB_NUMBER_3_TYPE"},
    {eTAG_AB_FAVORITES, "eTAG_AB_FAVORITES"},
    {eTAG_TLV_CHECKSUM, "eTAG_TLV_CHECKSUM"},
    {eTAG_AB_NAME, "eTAG_AB_NAME"},
    {eTAG_AB_NUMBER_1, "eTAG_AB_NUMBER_1"},
    {eTAG_AB_NUMBER_2, "eTAG_AB_NUMBER_2"},
    {eTAG_AB_NUMBER_3, "eTAG_AB_NUMBER_3"},
    {eTAG_AB_GROUP, "eTAG_AB_GROUP"},
    {eTAG_AB_ENTRY, "eTAG_AB_ENTRY"},
    {eTAG_AB_DATA, "eTAG_AB_DATA"},
    {eTAG_SYSDATA, "eTAG_SYSDATA"},
    {eTAG_CALIB_DATA, "eTAG_CALIB_DATA"},
};

TlvSetting describe(TLV_Tag tag) {
    const auto* row =
        std::find_if(std::begin(tagNames), std::end(tagNames), [tag](const TagName& each) { return each.tag == tag; });
    return row != std::end(tagNames) ? TlvSetting{row->name} : tlvSetting(tag);
}

void printString(CTlv record) {
    std::fputs("Val: \"", stdout);
    for (const uint8_t* byte = record.value(); byte != record.end(); ++byte)
        if (std::isprint(*byte))
            std::putchar(*byte);
    std::fputs("\"\n", stdout);
}

void printArray(CTlv record) {
    std::fputs("Val: ", stdout);
    for (size_t i = 0; i < record.length() / 4; ++i)
        std::printf("%08x ", record.longValue(i));
    std::putchar('\n');
}

void printVariable(CTlv record) {
    switch (tagClass(record.tag())) {
        case 0:
        case 1:
            return printString(record);
        case 2:
            return printArray(record);
        default:
            std::puts("Val: cannot print this string type");
    }
}

void printFixed(CTlv record) {
    const uint64_t value = record.longLongValue();
    switch (tagClass(record.tag())) {
        case 0:
            printLine("Val: 0x%02" PRIx64 " %03" PRId64 "", value, value);
            break;
        case 1:
            printLine("Val: 0x%04" PRIx64 " %06" PRId64 "", value, value);
            break;
        case 2:
            printLine("Val: 0x%08" PRIx64 " %010" PRId64 "", value, value);
            break;
        case 3:
            printLine("Val: 0x%016" PRIx64 " %020" PRId64 "", value, value);
            break;
        default:
            std::puts("Val: cannot print this unary type");
    }
}

void printRecord(CTlv record, size_t offset, size_t depth) {
    const TlvSetting setting = describe(record.tag());
    std::printf("%*sTLV Addr: %08zx Len: %06u Tag: ", static_cast<int>(2 * depth), "", offset, record.length());
    if (setting.name.empty())
        std::printf("%08x", record.tag());
    else
        std::printf("%-30s", setting.name.c_str());
    if (record.isContainer())
        std::putchar('\n');
    else if (setting.secret)
        std::puts("Val: ******");
    else if (isVariableTag(record.tag()))
        printVariable(record);
    else
        printFixed(record);
}

}  // namespace

void dumpTLV(CTlv container) {
    std::vector<const uint8_t*> ends;  // of the containers around the record
    for (CTlv record = container; record; record = nextTLVInContainer(container, record)) {
        while (!ends.empty() && record.address() >= ends.back())
            ends.pop_back();
        printRecord(record, record.address() - container.address(), ends.size());
        if (record.isContainer())
            ends.push_back(record.end());
    }
}
