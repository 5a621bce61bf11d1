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

constexpr size_t LONGEST_ANSWER = 1 << 20;

std::string base64(const std::string& text) {
    std::string encoded(text.size() * 2 + 4, 0);
    encoded.resize(EVP_EncodeBlock(reinterpret_cast<uint8_t*>(encoded.data()), octetsOf(text).data(),
                                   static_cast<int>(text.size())));
    return encoded;
}

// Of the user whose file it is: the next one may be about to log in. An absent one's is known only if he was the last.
std::string passwordFor(const ServerFile& file) {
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

// With it the server can ask the call server whether the user is who he says.
void addBasicAuthorization(const std::string& password, CHTTPRequest& request) {
    const std::string server = settingAsText(eDATA_CALLSRVRINUSE);
    if (!server.empty() && !password.empty())
        request.headers.SetHeaderValue("Authorization", "Basic " + base64(server + ":" + password));
}

bool isGood(int status) {
    constexpr int CREATED = 201;
    return status == HTTP_OK || status == CREATED || status == HTTP_ACCEPTED || status == HTTP_NO_CONTENT;
}

// In either order of the octets.
std::string_view wholeLinesOf(std::string_view file) {
    using namespace std::string_view_literals;
    while (!file.empty() && !file.ends_with("\n\0"sv) && !file.ends_with("\0\n"sv))
        file.remove_suffix(1);
    return file;
}

// Nobody has deleted what it lacks, and its last entry may be half a one.
std::optional<UserFile> readCutOffFile(std::string_view content) {
    auto file = readUserFile(wholeLinesOf(content));
    if (!file)
        return std::nullopt;
    file->writings.clear();
    if (UserData& data = file->data; !data.calls.empty())
        data.calls.pop_back();
    else if (!data.contacts.empty())
        data.contacts.pop_back();
    return file;
}

}  // namespace

std::optional<std::string> composeURL(const std::string& base, const std::string& fileName) {
    constexpr size_t PORT_DIGITS = 5;
    if (!isWebUrl(base) || base.ends_with("://") || !isPlainFileName(fileName) ||
        fileName.find_first_of("?%\\") != std::string::npos)
        return std::nullopt;
    std::string name;
    for (const char character : fileName)  // an extension may hold a "#"
        name += character == '#' ? "%23" : character == ' ' ? "%20" : std::string(1, character);
    const size_t slash = base.find("/:", base.find("://") + 3);
    if (slash == std::string::npos)
        return base + (base.ends_with('/') ? "" : "/") + name;
    const std::string behind = base.substr(slash + 2, PORT_DIGITS);
    const std::string port = behind.substr(0, behind.find_first_not_of("0123456789"));
    return port.empty() ? std::nullopt : std::optional(base.substr(0, slash + 1) + name + ":" + port);
}

BackupServer::BackupServer() {
    m_client.SetConnectTimeout(14s);
    m_client.SetTimeout(15s);
}

void BackupServer::forgetUser() {
    m_logins.forgetAll();
    m_client.CleanupCurlData();
}

void BackupServer::logIn(const BackupServerLogin& typed) {
    m_isDeclined = !typed.login.areComplete();
    if (!m_isDeclined)
        m_logins.keep(typed.origin, typed.realm, typed.login);
}

Fetched BackupServer::get(const ServerFile& file) {
    CHTTPResponse response{.sizeLimit = LONGEST_ANSWER};
    if (!sendRequest(file, {.ifModifiedSince = file.ifModifiedSince}, response))
        return {};
    if (response.GetStatusCode() == HTTP_NOT_FOUND || (isGood(response.GetStatusCode()) && response.body.empty()))
        return {Fetched::absent};
    if (const int status = response.GetStatusCode(); !isGood(status))
        return {.isRefused = status == HTTP_UNAUTHORIZED || status == HTTP_FORBIDDEN};
    return {Fetched::whole, std::move(response.body), response.headers.GetHeaderValue("Last-Modified").value_or("")};
}

FetchedUserFile BackupServer::getUserFile(const ServerFile& file, const UserFile& last) {
    using enum FetchedUserFile::Outcome;
    const Fetched answer = get(file);
    if (answer.outcome == Fetched::failed)
        return {answer.isRefused && !isNewDoubt(file.name, unreadable) ? unreadable : failed};
    if (answer.outcome == Fetched::absent)
        return {isNewDoubt(file.name, absent) ? missing : absent};
    auto content = readUserFile(answer.content);
    const bool isPhones = content && !content->writings.empty();  // not made by hand, nor by a former release
    const bool hasWholeLines = wholeLinesOf(answer.content) == answer.content;
    const bool isHis = content && file.name.starts_with(content->name);
    const bool isRenamed = content && !isHis && hasWholeLines && content->knows(last);
    const bool hasEnd = isPhones && !isRenamed ? content->name == file.name : hasWholeLines;
    if (isPhones && !hasEnd)
        content = readCutOffFile(answer.content);
    const auto outcome = content && (isHis || isRenamed) ? whole : unreadable;
    if (isHis && hasEnd) {
        m_doubts.erase(file.name);
    } else {
        logWarning("%s is no whole backup file of this user", file.name.c_str());
        if (isNewDoubt(file.name, outcome))
            return {};
    }
    if (outcome == unreadable)
        return {unreadable};
    content->isWhole = hasEnd;
    return {whole, *content, answer.lastModified};
}

bool BackupServer::isNewDoubt(const std::string& fileName, FetchedUserFile::Outcome answer) {
    Doubt& doubt = m_doubts[fileName];
    if (doubt.answer != answer) {
        doubt = {answer, m_retries.round()};
        m_retries.soon();
    }
    return doubt.round == m_retries.round();
}

bool BackupServer::put(const ServerFile& file, std::string content) {
    CHTTPResponse response{.sizeLimit = LONGEST_ANSWER};
    const bool isTaken =
        sendRequest(file, {.method = "PUT", .body = std::move(content)}, response) && isGood(response.GetStatusCode());
    if (isTaken)
        m_doubts.erase(file.name);  // they were about the former one
    return isTaken;
}

bool BackupServer::remove(const ServerFile& file) {
    CHTTPResponse response{.sizeLimit = LONGEST_ANSWER};
    return sendRequest(file, {.method = "DELETE"}, response) && isGood(response.GetStatusCode());
}

// Those that the URL itself names count before what the user has said.
HttpResult BackupServer::request(const std::string& url, const CHTTPRequest& request, CHTTPResponse& response,
                                 bool mayAsk) {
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
    while (isAsked(result) && answerChallenge(url, response, mayAsk));
    if (result == eHTTP_SUCCESS && response.GetStatusCode() != HTTP_UNAUTHORIZED && url == m_asksFor)
        m_question.withdraw();  // it was a mistake
    return result;
}

// Whether it is worth another try at once. Else the user is asked, who may be away.
bool BackupServer::answerChallenge(const std::string& url, const CHTTPResponse& response, bool mayAsk) {
    const std::string origin = originOf(url);
    const std::string realm = realmOf(response.headers.GetHeaderValue("WWW-Authenticate").value_or(""));
    const HttpCredentials refused = m_client.GetCredentials();
    if (refused.areComplete()) {
        m_logins.forget(origin, refused);
    } else if (const HttpCredentials stored = m_logins.findStored(origin, realm); stored.areComplete()) {
        m_client.SetCredentials(stored);
        return true;
    }
    if (!mayAsk || m_question.isAsking() || m_isDeclined)
        return false;
    m_asksFor = url;
    m_question.ask(realm, refused.areComplete(), [origin, realm](const HttpCredentials& login) {
        sendToTask(TASK_BACKUPRESTORE, BACKUP_LOGIN_TYPED, {origin, realm, login});
    });
    return false;
}

// Whether a whole answer has come.
bool BackupServer::sendRequest(const ServerFile& file, CHTTPRequest request, CHTTPResponse& response) {
    constexpr int NOT_MODIFIED = 304;
    const auto composed = composeURL(file.isAdminMenu ? setting<eDATA_AMADMIN>() : setting<eDATA_BRURI>(), file.name);
    if (!composed)
        return false;
    if (m_client.GetCredentials() != HttpCredentials())
        m_client.SetCredentials({});  // they were those of another URL
    const std::string url = m_client.extractURLCredentials(*composed);
    if (!file.isRecording && url.starts_with("https://") && setting<eDATA_BRAUTH>() == 1)
        addBasicAuthorization(passwordFor(file), request);

    const bool mayAsk = !file.isOfAbsentUser && !file.isOfAbsentAgent;
    HttpResult result = this->request(url, request, response, mayAsk);
    if (result == eHTTP_HOST_UNRESOLVED)
        result = this->request(url, request, response, mayAsk);
    const int status = response.GetStatusCode();
    const bool wantsPassword = file.isOfAbsentUser && status == HTTP_UNAUTHORIZED;  // which says nothing of the others
    m_retries.note(url, result, wantsPassword ? HTTP_OK : status);
    const bool isUsual =
        isGood(status) || (request.method == "GET" && (status == HTTP_NOT_FOUND || status == NOT_MODIFIED));
    if (result != eHTTP_SUCCESS || !isUsual)
        logWarning("%s %s: status %d, result %d", request.method.c_str(), url.c_str(), status, result);
    return result == eHTTP_SUCCESS;
}
