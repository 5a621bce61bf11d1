// Prints settings for debugging.
#include <mutex>

#include "core/net/ipv6Address.h"
#include "core/net/url.h"
#include "core/text/widenedText.h"
#include "manager/data/dataMgr.h"
#include "manager/data/store/settingElement.h"
#include "manager/data/store/settingText.h"
#include "platform/tasks/deadline.h"

namespace {

std::string printedNumber(DataValueType type, uint32_t number) {
    char text[40];
    auto format = [&](const char* pattern, auto value) { std::snprintf(text, sizeof text, pattern, value); };
    switch (type) {
        case SHORT_DATA:
            format("(short) ~%d~", static_cast<int32_t>(number));
            break;
        case USHORT_DATA:
            format("(ushort) ~%u~", number);
            break;
        case INT_DATA:
            format("(int) ~%d~", static_cast<int32_t>(number));
            break;
        case UINT_DATA:
            format("(uint) ~%u~", number);
            break;
        case LONG_DATA:
            format("(long) ~%d~", static_cast<int32_t>(number));
            break;
        case ULONG_DATA:
            format("(ulong) ~%08x~", number);
            break;
        case CHAR_DATA:
            format(number ? " (char) ~%c~" : "(char) NULL", static_cast<int>(number));
            break;
        case UCHAR_DATA:
            format("(uchar) ~%04x~", number);
            break;
        default:
            return "(IPv4Addr) ~" + ipv4Text(number) + "~";
    }
    return text;
}

std::string printedValue(const SettingSpec& setting, const SettingValue& value) {
    if (auto* number = std::get_if<uint32_t>(&value))
        return printedNumber(setting.type(), *number);
    if (auto* text = std::get_if<std::string>(&value))
        return "(ASC str) ~" + urlWithoutCredentials(*text) + "~";
    if (auto* wide = std::get_if<std::u16string>(&value))
        return "(UNI str) " + narrowed(*wide);
    if (auto* address = std::get_if<IPv6Bytes>(&value))
        return "(IPV6ADDR_DATA) ~" + ipv6Text(*address) + "~";
    std::string entries = "(IntArray) ~";
    for (int32_t entry : std::get<SettingArray>(value))
        entries += std::to_string(entry) + " ";
    return entries + "~";
}

std::string printedValue(const CDataMgr& store, const SettingElement& element) {
    if (element.setting.extras.secret)
        return std::string("(value masked) ~") + MASKED_VALUE + "~";
    if (element.servers)
        return "(SrvrListPtr) ~" + urlWithoutCredentials(element.servers->getDisplayText()) + "~";
    return printedValue(element.setting, store.storedValue(element.setting.tag));
}

void printLine(FILE* out, uint32_t tag, const char* name, int row, uint32_t tlvTag, bool isSet,
               const std::string& value) {
    std::fprintf(out, "0x%08x  %-15.15s %-4d  0x%08x  %s  %s\n", tag, name, row, tlvTag,
                 isSet ? "Set by User" : "Default    ", value.c_str());
}

}  // namespace

void CDataMgr::printOneElement(DATA_TAG tag, FILE* out) const {
    if (const SettingElement* element = find(tag)) {
        printLine(out, tag, element->setting.name, *settingRow(tag), element->setting.tlvTag, element->isSet,
                  printedValue(*this, *element));
    }
}

void CDataMgr::printList(FILE* out) {
    constexpr uint32_t NO_TAG = 0xFFFFFFFF;
    std::fprintf(out, "DM> CDataMgr::printList()\n");
    if (m_mutex.lockUntil(Deadline::in(std::chrono::seconds(1))) != 0) {
        std::fprintf(out, "Could not take Semaphore, skipping dump of Data Manager\n");
        return;
    }
    std::lock_guard lock(m_mutex, std::adopt_lock);
    std::fprintf(out, "Enum        Name            Index TLV         Origin       Value\n");
    for (const auto& element : m_elements)
        printOneElement(element->setting.tag, out);
    for (uint32_t tlvTag : m_unknownKeys)
        printLine(out, NO_TAG, "UNUSED", -1, tlvTag, true, "");
    std::fprintf(out, "DM> Total number of elements in the mDataList is %zu <<<<<<<<<<<<<<\n",
                 m_elements.size() + m_unknownKeys.size());
}
