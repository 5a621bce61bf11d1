#include "manager/data/store/settingTraces.h"

#include <cstdarg>
#include <cstdio>

#include "core/net/url.h"
#include "manager/data/store/settingText.h"
#include "platform/tables/rowFor.h"

namespace {

constexpr const char* TYPE_NAMES[] = {"SHORT",       "USHORT",    "INT",         "UINT",     "LONG",
                                      "ULONG",       "CHAR",      "UCHAR",       "IPV4ADDR", "ASCII_STR",
                                      "UNICODE_STR", "INT_ARRAY", "SERVER_LIST", "IPV6ADDR"};

std::string shownText(const SettingSpec& setting, const SettingValue& value) {
    if (setting.extras.secret)
        return MASKED_VALUE;
    const auto* address = std::get_if<IPv6Bytes>(&value);
    return address ? ipv6Text(*address) : urlWithoutCredentials(settingText(setting, value));
}

}  // namespace

void traceStore(int level, const char* format, ...) {
    if (storeDebugLevel < level || !format)
        return;
    va_list arguments;
    va_start(arguments, format);
    std::vprintf(format, arguments);
    va_end(arguments);
}

void traceTextRead(const SettingSpec& setting, const SettingValue& value) {
    if (storeDebugLevel < 1)
        return;
    const std::string text = shownText(setting, value);
    if (setting.type() == ASCII_STR_DATA)
        traceStore(2, "DM> CDataMgr::getDataValueStr() ASCII_STR_DATA value for %s =~%s~\n", setting.name,
                   text.c_str());
    else
        traceStore(1, "DM> CDataMgr::getDataValueStr() %s_DATA value =~%s~\n", rowFor(TYPE_NAMES, setting.type()),
                   text.c_str());
}

void traceFlash(const char* direction, const SettingSpec& setting, const SettingValue& value) {
    if (storeDebugLevel < 2)
        return;
    traceStore(2, "DM> %s flash: %s %s ~%s~ \n", direction, setting.name, rowFor(TYPE_NAMES, setting.type()),
               shownText(setting, value).c_str());
}
