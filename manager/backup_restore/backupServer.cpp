#include "manager/backup_restore/backupServer.h"

#include <openssl/evp.h>

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/net/url.h"
#include "core/process/fileStore.h"
#include "manager/data/setting.h"
#include "platform/octets/octetReader.h"
#include "platform/tasks/deadline.h"

namespace {

constexpr size_t MAX_ANSWER_SIZE = 1 << 20;

std::string base64(const std::string& text) {
    std::string encoded(text.size() * 2 + 4, 0);
    encoded.resize(EVP_EncodeBlock(reinterpret_cast<uint8_t*>(encoded.data()), octetsOf(text).data(),
                                   static_cast<int>(text.size())));
    return encoded;
}

// Returns the password of the user whose file it is, who may not be the current user. The phone knows the password of
// only one absent user: the one who has logged off last.
std::string passwordFor(const FileRequest& file) {
    const std::string extension = setting<eDATA_NVPHONEXT>();
    const auto isOf = [&](const std::string& user) { return !user.empty() && file.name.starts_with(user + '_'); };
    if (isOf(extension))
        return setting<eDATA_NVPHONEPSWD>();
    if (isOf(setting<eDATA_NVPREVPHONEXT>()))
        return setting<eDATA_NVPREVPHONEPSWD>();
    if (file.isOfAbsentUser)
        return "";
    return extension.empty() ? setting<eDATA_NVPREVPHONEPSWD>() : setting<eDATA_NVPHONEPSWD>();
}

// With these credentials, the backup server can ask the call server to check the user's password.
void addBasicAuthorization(const std::string& password, CHTTPRequest& request) {
    const std::string server = settingAsText(eDATA_CALLSRVRINUSE);
    if (!server.empty() && !password.empty())
        request.headers.SetHeaderValue("Authorization", "Basic " + base64(server + ":" + password));
}

bool isGood(int status) {
    constexpr int CREATED = 201;
    return status == HTTP_OK || status == CREATED || status == HTTP_ACCEPTED || status == HTTP_NO_CONTENT;
}

}  // namespace

std::optional<std::string> composeURL(const std::string& base, const std::string& fileName) {
    constexpr size_t PORT_DIGITS = 5;
    if (!isWebUrl(base) || base.ends_with("://") || !isPlainFileName(fileName) ||
        fileName.find_first_of("?%\\") != std::string::npos)
        return std::nullopt;
    std::string name;
    for (const char character : fileName)  // an extension may contain a "#"
        name += character == '#' ? "%23" : character == ' ' ? "%20" : std::string(1, character);
    const size_t slash = base.find("/:", base.find("://") + 3);
    if (slash == std::string::npos)
        return base + (base.ends_with('/') ? "" : "/") + name;
    const std::string afterSlash = base.substr(slash + 2, PORT_DIGITS);
    const std::string port = afterSlash.substr(0, afterSlash.find_first_not_of("0123456789"));
    return port.empty() ? std::nullopt : std::optional(base.substr(0, slash + 1) + name + ":" + port);
}

BackupServer::BackupServer() {
    m_client.SetConnectTimeout(14s);
    m_client.SetTimeout(15s);
}

void BackupServer::clearUser() {
    m_logins.clear();
    m_client.CleanupCurlData();
}

void BackupServer::logIn(const BackupServerLogin& typed) {
    m_hasUserDeclined = !typed.login.areComplete();
    if (!m_hasUserDeclined)
        m_logins.add(typed.origin, typed.realm, typed.login);
}

FileResponse BackupServer::get(const FileRequest& file) {
    CHTTPResponse response{.sizeLimit = MAX_ANSWER_SIZE};
    if (!sendRequest(file, {.ifModifiedSince = file.ifModifiedSince}, response))
        return {};
    if (response.GetStatusCode() == HTTP_NOT_FOUND || (isGood(response.GetStatusCode()) && response.body.empty()))
        return {FileResponse::missing};
    if (const int status = response.GetStatusCode(); !isGood(status))
        return {.isRefused = status == HTTP_UNAUTHORIZED || status == HTTP_FORBIDDEN};
    return {FileResponse::found, std::move(response.body),
            response.headers.GetHeaderValue("Last-Modified").value_or("")};
}

FetchedUserFile BackupServer::getUserFile(const FileRequest& file, const UserFile& lastSeen) {
    const FileResponse response = get(file);
    const ReceivedFile received = examine(response, file.name, lastSeen);
    const bool isComplete = received.kind == ReceivedFile::Kind::complete;
    if (isComplete)
        m_unconfirmedOutcomes.erase(file.name);
    else if (response.outcome == FileResponse::found)
        logWarning("%s is no whole backup file of this user", file.name.c_str());
    const bool mustBeConfirmed = !isComplete && received.kind != ReceivedFile::Kind::none;
    const bool isRepeated = mustBeConfirmed && isRepeatedOutcome(file.name, outcomeOf(received.kind, true));
    const auto outcome = outcomeOf(received.kind, isRepeated);
    if (outcome != FetchedUserFile::found)
        return {outcome};
    return {outcome, received.file, response.lastModified};
}

bool BackupServer::isRepeatedOutcome(const std::string& fileName, FetchedUserFile::Outcome outcome) {
    UnconfirmedOutcome& last = m_unconfirmedOutcomes[fileName];
    if (last.outcome != outcome) {
        last = {outcome, m_retries.round()};
        m_retries.confirmSoon();
    }
    return last.round != m_retries.round();
}

bool BackupServer::put(const FileRequest& file, std::string content) {
    CHTTPResponse response{.sizeLimit = MAX_ANSWER_SIZE};
    const bool isStored =
        sendRequest(file, {.method = "PUT", .body = std::move(content)}, response) && isGood(response.GetStatusCode());
    if (isStored)
        m_unconfirmedOutcomes.erase(file.name);  // that response was about the file that has now been replaced
    return isStored;
}

bool BackupServer::remove(const FileRequest& file) {
    CHTTPResponse response{.sizeLimit = MAX_ANSWER_SIZE};
    return sendRequest(file, {.method = "DELETE"}, response) && isGood(response.GetStatusCode());
}

// A user name and password in the URL take precedence over those that the user has typed.
HttpResult BackupServer::request(const std::string& url, const CHTTPRequest& request, CHTTPResponse& response,
                                 bool mayPrompt) {
    if (const HttpCredentials known = m_logins.find(originOf(url));
        known.areComplete() && !m_client.GetCredentials().areComplete())
        m_client.SetCredentials(known);
    const auto isAsked = [&](HttpResult result) {
        return result == eHTTP_SUCCESS && response.GetStatusCode() == HTTP_UNAUTHORIZED &&
               !request.headers.HasHeader("Authorization");
    };
    HttpResult result;
    do
        result = m_client.RequestURL(url, request, response);
    while (isAsked(result) && answerChallenge(url, response, mayPrompt));
    if (result == eHTTP_SUCCESS && response.GetStatusCode() != HTTP_UNAUTHORIZED && url == m_loginPromptUrl)
        m_loginPrompt.withdraw();  // the server no longer requires a login
    return result;
}

// Returns true if there is another login to try at once. Otherwise prompts the user, and the request fails for now.
bool BackupServer::answerChallenge(const std::string& url, const CHTTPResponse& response, bool mayPrompt) {
    const std::string origin = originOf(url);
    const std::string realm = realmOf(response.headers.GetHeaderValue("WWW-Authenticate").value_or(""));
    const HttpCredentials refused = m_client.GetCredentials();
    if (refused.areComplete()) {
        m_logins.remove(origin, refused);
    } else if (const HttpCredentials stored = m_logins.findStored(origin, realm); stored.areComplete()) {
        m_client.SetCredentials(stored);
        return true;
    }
    if (!mayPrompt || m_loginPrompt.isOpen() || m_hasUserDeclined)
        return false;
    m_loginPromptUrl = url;
    m_loginPrompt.ask(realm, refused.areComplete(), [origin, realm](const HttpCredentials& login) {
        sendToTask(TASK_BACKUPRESTORE, BACKUP_LOGIN_TYPED, {origin, realm, login});
    });
    return false;
}

// Returns true if the server has answered, regardless of the status.
bool BackupServer::sendRequest(const FileRequest& file, CHTTPRequest request, CHTTPResponse& response) {
    constexpr int NOT_MODIFIED = 304;
    const auto composed = composeURL(file.isAdminMenu ? setting<eDATA_AMADMIN>() : setting<eDATA_BRURI>(), file.name);
    if (!composed)
        return false;
    if (m_client.GetCredentials() != HttpCredentials())
        m_client.SetCredentials({});  // may be left from the previous URL
    const std::string url = m_client.extractURLCredentials(*composed);
    if (!file.isRecording && url.starts_with("https://") && setting<eDATA_BRAUTH>() == 1)
        addBasicAuthorization(passwordFor(file), request);

    const bool mayPrompt = !file.isOfAbsentUser && !file.isOfAbsentAgent;
    HttpResult result = this->request(url, request, response, mayPrompt);
    if (result == eHTTP_HOST_UNRESOLVED)
        result = this->request(url, request, response, mayPrompt);
    const int status = response.GetStatusCode();
    // Perhaps only the absent user's password is missing: for other files, the server is still available.
    const bool wantsPassword = file.isOfAbsentUser && status == HTTP_UNAUTHORIZED;
    m_retries.recordResponse(url, result, wantsPassword ? HTTP_OK : status);
    const bool isUsual =
        isGood(status) || (request.method == "GET" && (status == HTTP_NOT_FOUND || status == NOT_MODIFIED));
    if (result != eHTTP_SUCCESS || !isUsual)
        logWarning("%s %s: status %d, result %d", request.method.c_str(), url.c_str(), status, result);
    return result == eHTTP_SUCCESS;
}
