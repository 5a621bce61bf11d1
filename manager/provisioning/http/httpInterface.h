// The phone's one HTTP and HTTPS client. A request runs to its end in the caller's task, or until that is asked to end.
//
//     CHTTPInterface client;
//     client.SetTimeout(30s);
//     CHTTPResponse response;
//     if (client.RequestURL(url, {.method = "PUT", .body = text}, response) == eHTTP_SUCCESS) response.GetStatusCode()
//
// One task uses a client at a time; any may cancel.
#pragma once

#include <chrono>
#include <map>
#include <memory>

#include "manager/provisioning/http/httpMessage.h"
#include "manager/provisioning/http/httpsTrust.h"
#include "platform/tasks/cancellation.h"

class CurlHandle;

// A status of 400 and above is an answer, and so a success.
enum HttpResult {
    eHTTP_SUCCESS,
    eHTTP_HTTP_ERROR,
    eHTTP_TIMEOUT,
    eHTTP_BAD_URL,
    eHTTP_LOGIN_DENIED,
    eHTTP_PROXY_UNRESOLVED,
    eHTTP_HOST_UNRESOLVED,
    eHTTP_CONNECT_FAILED,
    eHTTP_UNSUPPORTED_PROTOCOL,
    eHTTP_PARTIAL_FILE,
    eHTTP_OUT_OF_MEMORY,
    eHTTP_TLS_CONNECT_FAILED,
    eHTTP_TLS_CERT_PROBLEM,
    eHTTP_PEER_NOT_VERIFIED,
    eHTTP_PEER_DOUBTED,  // no responder has said whether its certificate is revoked
    eHTTP_GOT_NOTHING,
    eHTTP_SEND_FAILED,
    eHTTP_RECV_FAILED,
    eHTTP_FAILURE,
    eHTTP_NOT_SUPPORTED,
    eHTTP_ABORTED,
};

struct HttpCredentials {
    std::string user;
    std::string password;

    bool areComplete() const { return !user.empty(); }  // some have an empty password
    bool operator==(const HttpCredentials&) const = default;
};

std::string originOf(const std::string& url);  // "http://host:80", the server that credentials belong to

enum class HttpAuthScheme { any, basic, digest, ntlm };  // to a proxy: NTLM, or else Basic

class CHTTPInterface {
public:
    CHTTPInterface();
    ~CHTTPInterface();

    // Follows five redirects at most; credentials stay with the server of the first URL. Unless it is a success, the
    // response has no body.
    HttpResult RequestURL(const std::string& url, const CHTTPRequest& request, CHTTPResponse& response);

    // Ends the running request, or else the next one, with eHTTP_ABORTED. False takes that back.
    void CancelRequest(bool cancel);
    static void CancelAllRequests();  // those that are running

    void SetConnectTimeout(std::chrono::seconds time) { m_connectTimeout = time; }
    void SetTimeout(std::chrono::seconds time) { m_timeout = time; }              // of a whole request; 0: none
    void GiveUpWhenStalledFor(std::chrono::seconds time) { m_stallTime = time; }  // also when it drips; 0: never
    void SpeakTo(Peer peer) { m_peer = peer; }
    void SetProxy(std::string hostAndPort) { m_proxy = std::move(hostAndPort); }  // empty: none. Never for HTTPS

    void SetAuthScheme(HttpAuthScheme scheme) { m_authScheme = scheme; }
    void SetProxyAuthScheme(HttpAuthScheme scheme) { m_proxyAuthScheme = scheme; }
    void SetCredentials(HttpCredentials credentials);
    void SetProxyCredentials(HttpCredentials credentials);
    const HttpCredentials& GetCredentials() const { return m_credentials; }
    const HttpCredentials& GetProxyCredentials() const { return m_proxyCredentials; }

    // The pair that the user has last answered a challenge with.
    void SetSavedCredentials(HttpCredentials credentials) { m_savedCredentials = std::move(credentials); }
    const HttpCredentials& GetSavedCredentials() const { return m_savedCredentials; }
    bool CheckSavedCredentials(int limit, int count) const;  // whether the user is to be asked once more

    // The URL without its user and password, which become the current and the saved ones, for Basic authentication.
    std::string extractURLCredentials(const std::string& url);

    // Connections for URLs that have moved for good are kept. These close all of them, or those for greetings.
    void CleanupCurlData();
    void CleanupCCCurlData();

private:
    struct Journey;

    std::unique_ptr<CurlHandle> takeHandle(const std::string& url);
    void keepHandle(const std::string& url, std::unique_ptr<CurlHandle> handle);
    HttpResult travel(CurlHandle& handle, Journey& journey, CHTTPResponse& response);
    void setAuthentication(CurlHandle& handle, bool isFirstServer) const;

    std::chrono::seconds m_connectTimeout{0};
    std::chrono::seconds m_timeout{0};
    std::chrono::seconds m_stallTime{0};
    Peer m_peer = Peer::any;
    std::string m_proxy;
    HttpAuthScheme m_authScheme = HttpAuthScheme::any;
    HttpAuthScheme m_proxyAuthScheme = HttpAuthScheme::basic;
    HttpCredentials m_credentials, m_proxyCredentials, m_savedCredentials;
    Cancellation m_cancellation;
    std::string m_host;  // that is being spoken to, for the check of its certificate
    std::map<std::string, std::unique_ptr<CurlHandle>> m_keptHandles;
};
