#include "application/53xx/push/pushPost.h"

#include <algorithm>

#include "application/browser/pageUrl.h"
#include "core/text/takeUntil.h"
#include "manager/provisioning/http/httpMessage.h"

namespace {

constexpr size_t MAX_FORM_LENGTH = 5024;
constexpr size_t MAX_HEAD_LENGTH = MAX_POST_LENGTH - MAX_FORM_LENGTH;

PostParseResult rejected(PushHttpStatus status) {
    return {.error = PushResponse{status}};
}

// Returns the position after the empty line that ends the headers, or std::nullopt if it has not arrived yet. Lines may
// end without a carriage return.
std::optional<size_t> endOfHead(std::string_view octets) {
    for (size_t line = octets.find('\n'); line != octets.npos; line = octets.find('\n', line + 1))
        for (const std::string_view emptyLine : {"\n", "\r\n"})
            if (octets.substr(line + 1).starts_with(emptyLine))
                return line + 1 + emptyLine.size();
    return std::nullopt;
}

PostParseResult readForm(std::string_view path, std::string_view headerLines, std::string_view form) {
    const CHTTPHeaderInfo headers = CHTTPHeaderInfo::Parse(headerLines);
    PostParseResult result{.acceptsWml =
                               headers.GetHeaderValue("Accept").value_or("").find("wml") != std::string::npos};
    const std::optional<int64_t> length = headers.GetHeaderIntValue("Content-Length");
    if (!length)
        result.error = PushResponse{PushHttpStatus::lengthRequired};
    else if (*length > static_cast<int64_t>(MAX_FORM_LENGTH))
        result.error = PushResponse{PushHttpStatus::ok, PUSH_TOO_LARGE};
    else if (form.size() >= static_cast<size_t>(*length))
        result.post = {std::string(path), std::string(form.substr(0, *length))};
    return result;
}

std::string unescaped(std::string_view text) {
    std::string withSpaces(text);
    std::ranges::replace(withSpaces, '+', ' ');
    return url_unescape(withSpaces);
}

}  // namespace

PostParseResult parsePost(std::string_view octets) {
    std::string_view rest = octets;
    std::string_view line = takeUntil(rest, '\n');
    if (line.size() == octets.size())
        return octets.size() > MAX_HEAD_LENGTH ? rejected(PushHttpStatus::badRequest) : PostParseResult{};
    const std::string_view method = takeUntil(line, ' ');
    if (method != "POST")
        return rejected(method == "GET" || method == "HEAD" ? PushHttpStatus::forbidden : PushHttpStatus::badRequest);
    const std::optional<size_t> form = endOfHead(octets);
    if (form.value_or(octets.size()) > MAX_HEAD_LENGTH)
        return rejected(PushHttpStatus::badRequest);
    if (!form)
        return {};
    std::string_view url = takeUntil(line, ' ');
    const size_t headers = octets.size() - rest.size();
    return readForm(takeUntil(url, '?'), octets.substr(headers, *form - headers), octets.substr(*form));
}

std::optional<std::string> formField(std::string_view form, std::string_view name) {
    while (!form.empty()) {
        std::string_view field = takeUntil(form, '&');
        if (unescaped(takeUntil(field, '=')) == name)
            return unescaped(field);
    }
    return std::nullopt;
}
