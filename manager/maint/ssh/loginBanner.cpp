#include "manager/maint/ssh/loginBanner.h"

#include <unistd.h>

#include <fstream>
#include <iterator>
#include <optional>

#include "core/log/eventLog.h"
#include "core/net/url.h"
#include "manager/provisioning/http/httpInterface.h"
#include "manager/provisioning/http/webPage.h"
#include "platform/files/atomicWrite.h"

using namespace std::chrono_literals;

namespace {

std::optional<std::string> HTTPGetBanner(const std::string& url) {
    constexpr auto TIMEOUT = 7s;
    constexpr size_t MAX_LENGTH = 16 * 1024;
    CHTTPInterface client;
    client.SetConnectTimeout(TIMEOUT);
    client.SetTimeout(TIMEOUT);
    CHTTPResponse response;
    response.sizeLimit = MAX_LENGTH;
    const HttpResult result = client.RequestURL(url, {}, response);
    const int status = response.GetStatusCode();
    if (result != eHTTP_SUCCESS || status < HTTP_OK || status > HTTP_NO_CONTENT) {
        logWarning("HTTPGetBanner: Failed HTTP Request return=%d, status %d", result, status);
        return std::nullopt;
    }
    if (isWebPage(response.body)) {
        logWarning("The server has a web page in the place of the SSH banner");
        return std::nullopt;
    }
    return response.body;
}

std::optional<std::string> defaultBanner() {
    std::ifstream file(phonePath("/VelorStatic/etc/issue.default"));
    if (!file)
        return std::nullopt;
    return std::string{std::istreambuf_iterator<char>(file), {}};
}

}  // namespace

bool setLoginBanner(const std::string& url) {
    const MachinePath path = phonePath("/VelorDir/nvdata/etc/issue");
    const bool hasUrl = isWebUrl(url);
    std::optional<std::string> banner = hasUrl ? HTTPGetBanner(url) : std::nullopt;
    if (!banner && hasUrl && access(path.c_str(), F_OK) == 0)
        return true;  // keeps the text of the last download
    if (!banner)
        banner = defaultBanner();
    return atomicWrite(path, banner.value_or(""));
}
