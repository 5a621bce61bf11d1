#include "application/53xx/push/contentFetch.h"

#include <algorithm>

#include "application/browser/pageUrl.h"
#include "platform/octets/hexDigits.h"
#include "platform/tasks/deadline.h"

namespace {

constexpr auto CONNECT_TIMEOUT = 7s, TOTAL_TIMEOUT = 15s;
constexpr size_t MAX_CONTENT_LENGTH = 64 << 10;

// Escapes characters that would break the request line.
std::string escapeSpaces(const std::string& text) {
    std::string escaped;
    for (const unsigned char octet : text)
        escaped += octet > ' ' && octet != 0x7F ? std::string(1, static_cast<char>(octet)) : percentEscape(octet);
    return escaped;
}

}  // namespace

std::string encodeFields(const PostFields& fields) {
    std::string query;
    for (const auto& [name, value] : fields)
        query += (query.empty() ? "" : "&") + escapeSpaces(name) + '=' + escapeSpaces(value);
    return query;
}

FetchedContent fetchContent(CHTTPInterface& client, const std::string& url, const PostFields& fields, bool usesPost) {
    client.SetConnectTimeout(CONNECT_TIMEOUT);
    client.SetTimeout(TOTAL_TIMEOUT);
    const std::string query = encodeFields(fields);
    CHTTPRequest request{.followsRedirects = false};
    if (usesPost) {
        request.method = "POST";
        request.body = query;
    }
    CHTTPResponse response;
    response.sizeLimit = MAX_CONTENT_LENGTH;
    const HttpResult result = client.RequestURL(usesPost ? url : url_withQuery(url, query), request, response);
    const int status = response.GetStatusCode();
    if (result != eHTTP_SUCCESS)
        return {};
    if (status >= 300 && status < 400)
        return {status};
    return {status, response.body.substr(std::min(response.body.find("<?xml "), response.body.size()))};
}
