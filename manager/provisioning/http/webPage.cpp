#include "manager/provisioning/http/webPage.h"

#include <algorithm>

#include "core/text/characterClass.h"

bool isWebPage(std::string_view content) {
    constexpr std::string_view BYTE_ORDER_MARK_AND_BLANKS = "\xEF\xBB\xBF \t\r\n",
                               SIGNS[] = {"<html", "<!doctype html"};
    content.remove_prefix(std::min(content.find_first_not_of(BYTE_ORDER_MARK_AND_BLANKS), content.size()));
    return content.starts_with('<') && std::ranges::any_of(SIGNS, [&](std::string_view sign) {
               return !std::ranges::search(content, sign, {}, toAsciiLower).empty();
           });
}
