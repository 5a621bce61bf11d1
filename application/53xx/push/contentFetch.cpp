#include "application/53xx/push/contentFetch.h"

#include <algorithm>

#include "application/browser/pageUrl.h"
#include "platform/octets/hexDigits.h"
#include "platform/tasks/deadline.h"

namespace {

constexpr auto TO_CONNECT = 7s, FOR_ALL = 15s;
constexpr size_t LONGEST_CONTENT = 64 << 10;

// Escapes what would end the request line, or break it.
std::string withoutBreaks(const std::string& text) {
    std::string escaped;
    for (const unsigned char octet : text)
        escaped += octet > ' ' && octet != 0x7F ? std::string(1, static_cast<char>(octet)) : percentEscape(octet);
    return escaped;
}

}  // namespace

std::string queryOf(const PostFields& fields) {
    std::string query;
    for (const auto& [name, value] : fields)
        query += (query.empty() ? "" : "&") + withoutBreaks(name) + '=' + withoutBreaks(value);
    return query;
}

FetchedContent fetchContent(CHTTPInterface& client, const std::string& url, const PostFields& fields, bool isPosted) {
    client.SetConnectTimeout(TO_CONNECT);
    client.SetTimeout(FOR_ALL);
    const std::string query = queryOf(fields);
    CHTTPRequest request{.followsRedirects = false};
    if (isPosted) {
        request.method = "POST";
        request.body = query;
    }
    CHTTPResponse response;
    response.sizeLimit = LONGEST_CONTENT;
    const HttpResult result = client.RequestURL(isPosted ? url : url_withQuery(url, query), request, response);
    const int status = response.GetStatusCode();
    if (result != eHTTP_SUCCESS)
        return {};
    if (status >= 300 && status < 400)
        return {status};
    return {status, response.body.substr(std::min(response.body.find("<?xml "), response.body.size()))};
}
