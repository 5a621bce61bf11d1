#include "application/browser/load/pageLoader.h"

#include <algorithm>

#include "application/browser/pageUrl.h"
#include "core/log/moduleLogger.h"
#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
#include "core/net/url.h"
#include "core/text/characterClass.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/data/webProxy.h"
#include "platform/network/curlHandle.h"

namespace {

constexpr int PRIORITY = 156;
constexpr int HTTP_PROXY_UNAUTHORIZED = 407;
constexpr bool isChallenge(int status) {
    return status == HTTP_UNAUTHORIZED || status == HTTP_PROXY_UNAUTHORIZED;
}

constexpr auto LOAD_TIMEOUT = 60s;
constexpr int MAX_REDIRECTS = 5;
constexpr size_t MAX_DECK_SIZE = 256 << 10;
constexpr size_t MAX_PICTURES_SIZE = 3 << 20;  // of all pictures of a page together, in bytes

// Escapes characters that a request must not contain. They can come from the page or from its variables.
std::string escapedForRequest(std::string_view url) {
    constexpr unsigned char LAST_CONTROL = ' ', DELETE = 127;
    std::string wire;
    for (const char character : url) {
        const auto octet = static_cast<unsigned char>(character);
        wire += octet <= LAST_CONTROL || octet >= DELETE ? url_escape({&character, 1}) : std::string(1, character);
    }
    return wire;
}

bool isFileServer(const std::string& host) {
    return setting<eDATA_HTTPSRVR>().containsText(host);
}

// Returns the charset of "text/vnd.wap.wml; charset=ISO-8859-1" in lower case, or "" if there is none.
std::string charsetOf(std::string type) {
    constexpr std::string_view NAME = "charset=";
    std::ranges::transform(type, type.begin(), toAsciiLower);
    const size_t start = type.find(NAME);
    if (start == type.npos)
        return {};
    std::string charset = type.substr(start + NAME.size());
    std::erase(charset, '"');
    return charset.substr(0, charset.find_first_of("; "));
}

// Changes the request if the response is a redirect that the phone may follow, otherwise returns false. The card is
// kept if the new URL does not name one.
bool followRedirect(PageRequest& request, const CHTTPResponse& response) {
    const int status = response.GetStatusCode();
    const std::string location = response.headers.GetHeaderValue("Location").value_or("");
    if (location.empty() || status / 100 != 3)
        return false;
    const std::string card = url_parse(request.url, "", URL_FRAGMENT);
    const std::string target = url_resolve(location, request.url);
    if (request.isRedirectAllowed && !request.isRedirectAllowed(target))
        return false;
    request.url = target;
    if (!card.empty() && request.url.find('#') == request.url.npos)
        request.url += '#' + card;
    if (status < HTTP_TEMPORARY_REDIRECT) {  // the server has processed the form, and the result is at the new URL
        request.isPost = false;
        request.postFields.clear();
    }
    return true;
}

}  // namespace

// --- Called by the task "tWBMonitor" ---

PageLoader::~PageLoader() {
    if (m_task <= 0)
        return;
    taskDelete(m_task);
    taskJoin(m_task, Deadline::never());
}

void PageLoader::init(std::chrono::milliseconds retryInterval) {
    m_retryInterval = retryInterval;
    m_task = taskSpawn("tWBEventLoop", PRIORITY, 0, 0, [this] { return serve(); });
}

int PageLoader::start(PageRequest request) {
    cancel();
    const int number = ++m_lastNumber;
    m_awaitedLoad = number;
    sendToTask(TASK_WBEVENTLOOP, FETCH_PAGE, {.number = number, .request = std::move(request)});
    return number;
}

void PageLoader::stop() {
    m_stoppedLoad = m_awaitedLoad.load();
    m_client.CancelRequest(true);
    sendToTask(TASK_WBEVENTLOOP, CANCEL_LOGIN_PROMPT);
}

void PageLoader::skipPictures() {
    m_loadWithoutPictures = m_awaitedLoad.load();
    if (m_loadWithPage == m_awaitedLoad)
        m_client.CancelRequest(true);
}

void PageLoader::cancel() {
    if (m_awaitedLoad.exchange(0) == 0)
        return;
    m_client.CancelRequest(true);
    sendToTask(TASK_WBEVENTLOOP, CANCEL_LOGIN_PROMPT);
}

void PageLoader::clearLogins() {
    sendToTask(TASK_WBEVENTLOOP, CLEAR_LOGINS);
}

// --- The task "tWBEventLoop" ---

int PageLoader::serve() {
    constexpr auto TIMEOUT = 20s;
    m_client.SetConnectTimeout(TIMEOUT);
    return Inbox(TASK_WBEVENTLOOP)
        .serve({.handle = [this](const TaskMessage& message) { return handle(message); },
                .runTimers = [this] { return retryWithoutLogin(); }});
}

bool PageLoader::handle(const TaskMessage& message) {
    if (const auto job = message.get(FETCH_PAGE)) {
        startLoad(*job);
    } else if (message.is(CANCEL_LOGIN_PROMPT)) {
        if (m_jobAwaitingLogin)
            handleTypedLogin({.number = m_jobAwaitingLogin->number});
        m_screen.withdraw();
    } else if (const auto typed = message.get(LOGIN_TYPED)) {
        handleTypedLogin(*typed);
    } else if (message.is(CLEAR_LOGINS)) {
        m_logins.clear();
        BROWSER_LOGIN.set("", {});
        m_client.SetCredentials({});
        m_client.SetProxyCredentials({});
    } else {
        return false;
    }
    return true;
}

// Limits the time, since pushed pages wait until this load has ended.
void PageLoader::startLoad(Job job) {
    job.deadline = LOAD_TIMEOUT;
    fetch(std::move(job));
}

void PageLoader::fetch(Job job) {
    CHTTPResponse response;
    response.sizeLimit = MAX_DECK_SIZE;
    if (request(job, job.request, response))
        return finish(job, response);
    const bool isIncomplete = response.GetStatusCode() != 0;  // the connection was lost, or the page is too large
    report({.number = job.number,
            .result = isStopped(job.number) ? PageOutcome::Result::stopped
                      : isIncomplete        ? PageOutcome::Result::noWml
                                            : PageOutcome::Result::noServer,
            .fault = WmlFault::notWml});
}

void PageLoader::finish(Job& job, CHTTPResponse& response) {
    const int status = response.GetStatusCode();
    if (isChallenge(status))
        return handleChallenge(std::move(job), response);
    if (!job.authOrigin.empty())
        m_logins.add(job.authOrigin, job.realm, job.login);
    if (status != HTTP_OK && status != HTTP_ACCEPTED && status != HTTP_NO_CONTENT)
        return report({.number = job.number, .result = PageOutcome::Result::badStatus, .httpStatus = status});
    const DeckReading reading =
        readDeck(response.body, charsetOf(response.headers.GetHeaderValue("Content-Type").value_or("")));
    if (!reading.deck)
        return report({.number = job.number,
                       .result = PageOutcome::Result::noWml,
                       .httpStatus = status,
                       .fault = reading.fault,
                       .game = reading.game});
    const auto page = std::make_shared<FetchedPage>();
    page->url = job.request.url;
    page->deck = reading.deck;
    fetchPictures(job, page);
    report({.number = job.number,
            .result = PageOutcome::Result::page,
            .page = page,
            .httpStatus = status,
            .game = reading.game});
}

void PageLoader::fetchPictures(const Job& job, const std::shared_ptr<FetchedPage>& page) {
    m_loadWithPage = job.number;
    const PageState initialState(page, {});
    size_t room = MAX_PICTURES_SIZE;
    for (const std::string& source : page->deck->pictures) {
        CHTTPResponse response;
        response.sizeLimit = std::max<size_t>(room, 1);
        page->pictures.emplace_back();
        PageRequest picture = {.url = url_resolve(initialState.expand(source), page->url)};
        if (!request(job, picture, response) || response.GetStatusCode() != HTTP_OK)
            continue;
        room -= std::min(room, response.body.size());
        page->pictures.back() =
            DeckPicture::read(response.headers.GetHeaderValue("Content-Type").value_or(""), std::move(response.body));
    }
}

bool PageLoader::request(const Job& job, PageRequest& pageRequest, CHTTPResponse& response) {
    int redirects = 0;
    do
        if (!requestOnce(job, pageRequest, response))
            return false;
    while (++redirects <= MAX_REDIRECTS && followRedirect(pageRequest, response));
    return true;
}

bool PageLoader::requestOnce(const Job& job, const PageRequest& pageRequest, CHTTPResponse& response) {
    const std::string url = escapedForRequest(pageRequest.url.substr(0, pageRequest.url.find('#')));
    CHTTPRequest request{.method = pageRequest.isPost ? "POST" : "GET", .body = pageRequest.postFields};
    request.followsRedirects = false;
    request.headers.SetHeaderValue("Accept", "image/jpeg,image/vnd.wap.wbmp,text/vnd.wap.wml,*/*;q=0.3;");
    request.headers.SetHeaderValue("Accept-Charset", "UTF-8,ISO-8859-1,US-ASCII,UNICODE");
    if (pageRequest.isPost)
        request.headers.SetHeaderValue("Content-Type", "application/x-www-form-urlencoded");
    setProxyAndLogins(job, pageRequest, url);
    m_client.CancelRequest(false);  // clears the cancellation of an earlier load
    if (isCancelled(job))
        return false;
    // One second more, since 0 would mean no limit.
    m_client.SetTimeout(std::chrono::floor<std::chrono::seconds>(job.deadline.remaining()) + 1s);
    LMM_Log(LMM_DEFAULT_ID, LMM_PRIO_TRACE, "[MON].. fetches %.255s", urlForLog(url).c_str());
    HttpResult result = m_client.RequestURL(url, request, response);
    if (result == eHTTP_PROXY_UNRESOLVED) {  // the proxy is unknown in this network
        m_proxy.clear();
        m_client.SetProxy({});
        result = m_client.RequestURL(url, request, response);
    }
    return result == eHTTP_SUCCESS;
}

bool PageLoader::isCancelled(const Job& job) const {
    const bool lacksOnlyPictures = m_loadWithPage == job.number;
    return !isAwaited(job.number) || isStopped(job.number) || job.deadline.passed() ||
           (lacksOnlyPictures && m_loadWithoutPictures == job.number);
}

// Configures the proxy, if one is needed, and the logins. A form that the user has not submitted is sent without the
// user's login for the server.
void PageLoader::setProxyAndLogins(const Job& job, const PageRequest& pageRequest, const std::string& url) {
    const std::string host = urlPart(url, CURLUPART_HOST);
    const bool isDirect = UTWEB_IsPeerInWMLExceptList(host) || isFileServer(host);
    m_proxy = isDirect ? "" : webProxy();
    m_client.SetProxy(m_proxy);
    m_client.SetCredentials(pageRequest.isAnonymous() ? HttpCredentials() : loginFor(job, originOf(url)));
    m_client.SetProxyCredentials(loginFor(job, m_proxy));
}

HttpCredentials PageLoader::loginFor(const Job& job, const std::string& authOrigin) const {
    return job.authOrigin == authOrigin && job.login.areComplete() ? job.login : m_logins.find(authOrigin);
}

void PageLoader::handleChallenge(Job job, const CHTTPResponse& response) {
    const bool isProxy = response.GetStatusCode() == HTTP_PROXY_UNAUTHORIZED;
    if (!isProxy && job.request.isAnonymous())
        return report(
            {.number = job.number, .result = PageOutcome::Result::badStatus, .httpStatus = HTTP_UNAUTHORIZED});
    const std::string authOrigin = isProxy ? m_proxy : originOf(job.request.url);
    const HttpCredentials refused = loginFor(job, authOrigin);
    const bool wasRefused = refused.areComplete();
    if (wasRefused)
        m_logins.remove(authOrigin, refused);
    else if (!job.authOrigin.empty())
        // The proxy has accepted its login, and now the server requires one, or vice versa.
        m_logins.add(job.authOrigin, job.realm, job.login);
    job.authOrigin = authOrigin;
    job.realm =
        realmOf(response.headers.GetHeaderValue(isProxy ? "Proxy-Authenticate" : "WWW-Authenticate").value_or(""));
    job.login = wasRefused ? HttpCredentials() : m_logins.findStored(authOrigin, job.realm);
    if (job.login.areComplete())
        return fetch(std::move(job));
    if (!job.request.actsForUser)
        return report(
            {.number = job.number, .result = PageOutcome::Result::badStatus, .httpStatus = response.GetStatusCode()});
    m_screen.ask(job.realm, wasRefused, [number = job.number](const HttpCredentials& login) {
        sendToTask(TASK_WBEVENTLOOP, LOGIN_TYPED, {.number = number, .login = login});
    });
    m_jobAwaitingLogin = std::move(job);
    m_nextRetry = m_retryInterval;
}

// While the user is prompted for a login, requests the page without one, since the server may have asked by mistake. If
// the page arrives, removes the prompt. Returns when to try again.
Deadline PageLoader::retryWithoutLogin() {
    constexpr auto TIMEOUT = 5s;
    if (!m_jobAwaitingLogin || m_jobAwaitingLogin->request.isPost)
        return Deadline::never();
    if (!m_nextRetry.passed())
        return m_nextRetry;
    Job job = *m_jobAwaitingLogin;
    job.authOrigin.clear();  // finish() must not store the login: it was not used
    job.deadline = TIMEOUT;
    CHTTPResponse response{.sizeLimit = MAX_DECK_SIZE};
    if (request(job, job.request, response) && response.GetStatusCode() == HTTP_OK) {
        m_screen.withdraw();
        m_jobAwaitingLogin.reset();
        job.deadline = LOAD_TIMEOUT;
        finish(job, response);
    }
    return m_nextRetry = m_retryInterval;
}

void PageLoader::handleTypedLogin(const TypedLogin& typed) {
    if (!m_jobAwaitingLogin || m_jobAwaitingLogin->number != typed.number)
        return;
    Job job = std::move(*m_jobAwaitingLogin);
    m_jobAwaitingLogin.reset();
    if (typed.login.user.empty())
        return report({.number = job.number, .result = PageOutcome::Result::loginCancelled});
    job.login = typed.login;
    startLoad(std::move(job));
}

void PageLoader::report(PageOutcome outcome) {
    if (isAwaited(outcome.number))
        sendToTask(TASK_WBMONITOR, PAGE_FETCHED, std::move(outcome));
}
