#include "manager/provisioning/offered/feedHttpInterface.h"

#include <algorithm>
#include <climits>

#include "core/text/convertUtf.h"
#include "manager/data/webProxy.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/deadline.h"

namespace {

std::string urlForTheWire(std::wstring_view url) {
    std::string bytes;
    for (const wchar_t character : url) {
        if (character == L' ')
            bytes += "%20";
        else if (character <= UCHAR_MAX)
            bytes += static_cast<char>(character);
    }
    return bytes;
}

}  // namespace

CFeedHttpInterface& CFeedHttpInterface::Instance() {
    static NeverDestroyed<CFeedHttpInterface> feed;
    return *feed;
}

CFeedHttpInterface::CFeedHttpInterface() {
    m_client.SetConnectTimeout(7s);
    m_client.SetTimeout(15s);
    m_client.SetProxy(webProxy());
}

HttpResult CFeedHttpInterface::Perform(std::wstring_view url, const CHTTPRequest& request, CHTTPResponse& response) {
    return m_client.RequestURL(urlForTheWire(url), request, response);
}

std::wstring CFeedHttpInterface::GetURL(std::wstring_view url) {
    CHTTPResponse response;
    Perform(url, {}, response);
    return responseText(response);
}

void CFeedHttpInterface::SetProxyCredentials(HttpCredentials credentials) {
    m_client.SetProxyCredentials(std::move(credentials));
}

std::wstring responseText(const CHTTPResponse& response) {
    const std::string& body = response.body;
    std::wstring text(body.size(), 0);
    const char* source = body.data();
    wchar_t* target = text.data();
    if (ConvertUTF8toUTF32(source, source + body.size(), target, target + text.size(), strictConversion) ==
        conversionOK)
        text.resize(target - text.data());
    else
        std::ranges::transform(body, text.begin(), [](unsigned char byte) { return byte; });
    return text;
}
