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
constexpr int PROXY_ASKS = 407;
constexpr bool asksForLogin(int status) {
    return status == HTTP_UNAUTHORIZED || status == PROXY_ASKS;
}

constexpr auto MAX_LOAD = 60s;
constexpr int MAX_REDIRECTS = 5;
constexpr size_t MAX_DECK_SIZE = 256 << 10;
constexpr size_t ROOM_FOR_PICTURES = 3 << 20;  // for all pictures of a page together, in octets

// Escapes the characters that no request may hold. Authors and variables can bring them into an address.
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

// Reads "text/vnd.wap.wml; charset=ISO-8859-1". Empty: the type names no encoding.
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

// Follows a redirect, if the answer is one; false: it is none. If the new address names no card, the card of the old
// one stays.
bool followRedirect(PageRequest& request, const CHTTPResponse& response) {
    const int status = response.GetStatusCode();
    const std::string location = response.headers.GetHeaderValue("Location").value_or("");
    if (location.empty() || status / 100 != 3)
        return false;
    const std::string card = url_parse(request.url, "", URL_FRAGMENT);
    const std::string target = url_resolve(location, request.url);
    if (request.mayBeSentTo && !request.mayBeSentTo(target))
        return false;
    request.url = target;
    if (!card.empty() && request.url.find('#') == request.url.npos)
        request.url += '#' + card;
    if (status < HTTP_TEMPORARY_REDIRECT) {  // the server has taken the form, and the answer is at the new address
        request.isPost = false;
        request.postFields.clear();
    }
    return true;
}

}  // namespace

// --- For the browser's own task ---

PageLoader::~PageLoader() {
    if (m_task <= 0)
        return;
    taskDelete(m_task);
    taskJoin(m_task, Deadline::never());
}

void PageLoader::init(std::chrono::milliseconds betweenChecks) {
    m_betweenChecks = betweenChecks;
    m_task = taskSpawn("tWBEventLoop", PRIORITY, 0, 0, [this] { return serve(); });
}

int PageLoader::start(PageRequest request) {
    cancel();
    const int number = ++m_lastNumber;
    m_awaited = number;
    sendToTask(TASK_WBEVENTLOOP, FETCH_PAGE, {.number = number, .request = std::move(request)});
    return number;
}

void PageLoader::stop() {
    m_stopped = m_awaited.load();
    m_client.CancelRequest(true);
    sendToTask(TASK_WBEVENTLOOP, STOP_ASKING);
}

void PageLoader::skipPictures() {
    m_hurried = m_awaited.load();
    if (m_arrived == m_awaited)
        m_client.CancelRequest(true);
}

void PageLoader::cancel() {
    if (m_awaited.exchange(0) == 0)
        return;
    m_client.CancelRequest(true);
    sendToTask(TASK_WBEVENTLOOP, STOP_ASKING);
}

void PageLoader::clearLogins() {
    sendToTask(TASK_WBEVENTLOOP, FORGET_LOGINS);
}

// --- The task ---

int PageLoader::serve() {
    constexpr auto TIMEOUT = 20s;
    m_client.SetConnectTimeout(TIMEOUT);
    return Inbox(TASK_WBEVENTLOOP)
        .serve({.handle = [this](const TaskMessage& message) { return handle(message); },
                .runTimers = [this] { return checkWhetherStillAsked(); }});
}

bool PageLoader::handle(const TaskMessage& message) {
    if (const auto job = message.get(FETCH_PAGE)) {
        beginLoad(*job);
    } else if (message.is(STOP_ASKING)) {
        if (m_waiting)
            handleTypedLogin({.number = m_waiting->number});
        m_screen.withdraw();
    } else if (const auto typed = message.get(LOGIN_TYPED)) {
        handleTypedLogin(*typed);
    } else if (message.is(FORGET_LOGINS)) {
        m_logins.forgetAll();
        BROWSER_LOGIN.set("", {});
        m_client.SetCredentials({});
        m_client.SetProxyCredentials({});
    } else {
        return false;
    }
    return true;
}

// Also limits the time, since pushed pages wait for the end of this load.
void PageLoader::beginLoad(Job job) {
    job.end = MAX_LOAD;
    fetch(std::move(job));
}

void PageLoader::fetch(Job job) {
    CHTTPResponse response;
    response.sizeLimit = MAX_DECK_SIZE;
    if (request(job, job.request, response))
        return finish(job, response);
    const bool isIncomplete = response.GetStatusCode() != 0;  // the connection has failed, or the page is too long
    report({.number = job.number,
            .end = isStopped(job.number) ? PageOutcome::End::stopped
                   : isIncomplete        ? PageOutcome::End::noWml
                                         : PageOutcome::End::noServer,
            .fault = WmlFault::notWml});
}

void PageLoader::finish(Job& job, CHTTPResponse& response) {
    const int status = response.GetStatusCode();
    if (asksForLogin(status))
        return answerChallenge(std::move(job), response);
    if (!job.asker.empty())
        m_logins.keep(job.asker, job.realm, job.tried);
    if (status != HTTP_OK && status != HTTP_ACCEPTED && status != HTTP_NO_CONTENT)
        return report({.number = job.number, .end = PageOutcome::End::badStatus, .httpStatus = status});
    const DeckReading reading =
        readDeck(response.body, charsetOf(response.headers.GetHeaderValue("Content-Type").value_or("")));
    if (!reading.deck)
        return report({.number = job.number,
                       .end = PageOutcome::End::noWml,
                       .httpStatus = status,
                       .fault = reading.fault,
                       .game = reading.game});
    const auto page = std::make_shared<FetchedPage>();
    page->url = job.request.url;
    page->deck = reading.deck;
    fetchPictures(job, page);
    report({.number = job.number,
            .end = PageOutcome::End::page,
            .page = page,
            .httpStatus = status,
            .game = reading.game});
}

void PageLoader::fetchPictures(const Job& job, const std::shared_ptr<FetchedPage>& page) {
    m_arrived = job.number;
    const PageState asItBegins(page, {});
    size_t room = ROOM_FOR_PICTURES;
    for (const std::string& source : page->deck->pictures) {
        CHTTPResponse response;
        response.sizeLimit = std::max<size_t>(room, 1);
        page->pictures.emplace_back();
        PageRequest picture = {.url = url_resolve(asItBegins.expand(source), page->url)};
        if (!request(job, picture, response) || response.GetStatusCode() != HTTP_OK)
            continue;
        room -= std::min(room, response.body.size());
        page->pictures.back() =
            DeckPicture::read(response.headers.GetHeaderValue("Content-Type").value_or(""), std::move(response.body));
    }
}

bool PageLoader::request(const Job& job, PageRequest& wanted, CHTTPResponse& response) {
    int redirects = 0;
    do
        if (!requestOnce(job, wanted, response))
            return false;
    while (++redirects <= MAX_REDIRECTS && followRedirect(wanted, response));
    return true;
}

bool PageLoader::requestOnce(const Job& job, const PageRequest& wanted, CHTTPResponse& response) {
    const std::string url = escapedForRequest(wanted.url.substr(0, wanted.url.find('#')));
    CHTTPRequest request{.method = wanted.isPost ? "POST" : "GET", .body = wanted.postFields};
    request.followsRedirects = false;
    request.headers.SetHeaderValue("Accept", "image/jpeg,image/vnd.wap.wbmp,text/vnd.wap.wml,*/*;q=0.3;");
    request.headers.SetHeaderValue("Accept-Charset", "UTF-8,ISO-8859-1,US-ASCII,UNICODE");
    if (wanted.isPost)
        request.headers.SetHeaderValue("Content-Type", "application/x-www-form-urlencoded");
    chooseWay(job, wanted, url);
    m_client.CancelRequest(false);  // takes back the cancellation of an earlier load
    if (isGivenUp(job))
        return false;
    // A second more, since 0 would mean no limit.
    m_client.SetTimeout(std::chrono::floor<std::chrono::seconds>(job.end.remaining()) + 1s);
    LMM_Log(LMM_DEFAULT_ID, LMM_PRIO_TRACE, "[MON].. fetches %.255s", urlForLog(url).c_str());
    HttpResult result = m_client.RequestURL(url, request, response);
    if (result == eHTTP_PROXY_UNRESOLVED) {  // this network has no proxy of that name
        m_proxy.clear();
        m_client.SetProxy({});
        result = m_client.RequestURL(url, request, response);
    }
    return result == eHTTP_SUCCESS;
}

bool PageLoader::isGivenUp(const Job& job) const {
    const bool lacksOnlyPictures = m_arrived == job.number;
    return !isAwaited(job.number) || isStopped(job.number) || job.end.passed() ||
           (lacksOnlyPictures && m_hurried == job.number);
}

// Sets the proxy, if one is needed, and the logins. A form that the user has not sent gets no login of the user.
void PageLoader::chooseWay(const Job& job, const PageRequest& wanted, const std::string& url) {
    const std::string host = urlPart(url, CURLUPART_HOST);
    const bool isDirect = UTWEB_IsPeerInWMLExceptList(host) || isFileServer(host);
    m_proxy = isDirect ? "" : webProxy();
    m_client.SetProxy(m_proxy);
    m_client.SetCredentials(wanted.isAnonymous() ? HttpCredentials() : loginFor(job, originOf(url)));
    m_client.SetProxyCredentials(loginFor(job, m_proxy));
}

HttpCredentials PageLoader::loginFor(const Job& job, const std::string& asker) const {
    return job.asker == asker && job.tried.areComplete() ? job.tried : m_logins.find(asker);
}

void PageLoader::answerChallenge(Job job, const CHTTPResponse& response) {
    const bool isProxy = response.GetStatusCode() == PROXY_ASKS;
    if (!isProxy && job.request.isAnonymous())
        return report({.number = job.number, .end = PageOutcome::End::badStatus, .httpStatus = HTTP_UNAUTHORIZED});
    const std::string asker = isProxy ? m_proxy : originOf(job.request.url);
    const HttpCredentials refused = loginFor(job, asker);
    const bool wasRefused = refused.areComplete();
    if (wasRefused)
        m_logins.remove(asker, refused);
    else if (!job.asker.empty())
        // Either the proxy or the server has accepted the login, and now the other one asks.
        m_logins.keep(job.asker, job.realm, job.tried);
    job.asker = asker;
    job.realm =
        realmOf(response.headers.GetHeaderValue(isProxy ? "Proxy-Authenticate" : "WWW-Authenticate").value_or(""));
    job.tried = wasRefused ? HttpCredentials() : m_logins.findStored(asker, job.realm);
    if (job.tried.areComplete())
        return fetch(std::move(job));
    if (!job.request.actsForUser)
        return report(
            {.number = job.number, .end = PageOutcome::End::badStatus, .httpStatus = response.GetStatusCode()});
    m_screen.ask(job.realm, wasRefused, [number = job.number](const HttpCredentials& login) {
        sendToTask(TASK_WBEVENTLOOP, LOGIN_TYPED, {.number = number, .login = login});
    });
    m_waiting = std::move(job);
    m_nextCheck = m_betweenChecks;
}

// While the user is asked for a login, tries the page without one. A server may have asked by mistake. If the page
// comes, the question is removed. Returns when to try again.
Deadline PageLoader::checkWhetherStillAsked() {
    constexpr auto TIMEOUT = 5s;
    if (!m_waiting || m_waiting->request.isPost)
        return Deadline::never();
    if (!m_nextCheck.passed())
        return m_nextCheck;
    Job job = *m_waiting;
    job.asker.clear();  // the answer says nothing about a login
    job.end = TIMEOUT;
    CHTTPResponse response{.sizeLimit = MAX_DECK_SIZE};
    if (request(job, job.request, response) && response.GetStatusCode() == HTTP_OK) {
        m_screen.withdraw();
        m_waiting.reset();
        job.end = MAX_LOAD;
        finish(job, response);
    }
    return m_nextCheck = m_betweenChecks;
}

void PageLoader::handleTypedLogin(const Typed& typed) {
    if (!m_waiting || m_waiting->number != typed.number)
        return;
    Job job = std::move(*m_waiting);
    m_waiting.reset();
    if (typed.login.user.empty())
        return report({.number = job.number, .end = PageOutcome::End::loginCancelled});
    job.tried = typed.login;
    beginLoad(std::move(job));
}

void PageLoader::report(PageOutcome outcome) {
    if (isAwaited(outcome.number))
        sendToTask(TASK_WBMONITOR, PAGE_FETCHED, std::move(outcome));
}
