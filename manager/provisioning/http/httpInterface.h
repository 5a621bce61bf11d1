// The phone's only HTTP and HTTPS client. RequestURL blocks until the request has ended, or the calling task has been
// told to stop.
//
//     CHTTPInterface client;
//     client.SetTimeout(30s);
//     CHTTPResponse response;
//     if (client.RequestURL(url, {.method = "PUT", .body = text}, response) == eHTTP_SUCCESS) response.GetStatusCode()
//
// Not thread-safe, except that any task may cancel the request.
#pragma once

#include <chrono>
#include <map>
#include <memory>

#include "manager/provisioning/http/httpMessage.h"
#include "manager/provisioning/http/httpsTrust.h"
#include "platform/tasks/cancellation.h"

class CurlHandle;

// The result of a request. Success means that a response has arrived, even with an error status. So a rejected login is
// a success with status 401.
enum HttpResult {
    eHTTP_SUCCESS,
    eHTTP_HTTP_ERROR,  // not used
    eHTTP_TIMEOUT,
    eHTTP_BAD_URL,
    eHTTP_LOGIN_DENIED,  // not used
    eHTTP_PROXY_UNRESOLVED,
    eHTTP_HOST_UNRESOLVED,
    eHTTP_CONNECT_FAILED,
    eHTTP_UNSUPPORTED_PROTOCOL,  // the URL or a redirect is neither HTTP nor HTTPS
    eHTTP_PARTIAL_FILE,          // the body is truncated
    eHTTP_OUT_OF_MEMORY,
    eHTTP_TLS_CONNECT_FAILED,
    eHTTP_TLS_CERT_PROBLEM,    // the phone's own certificate cannot be used
    eHTTP_PEER_NOT_VERIFIED,   // the phone does not trust the server's certificate (httpsTrust.h)
    eHTTP_REVOCATION_UNKNOWN,  // the OCSP responders do not know whether the server's certificate has been revoked
    eHTTP_GOT_NOTHING,         // the server has closed the connection without a response
    eHTTP_SEND_FAILED,
    eHTTP_RECV_FAILED,
    eHTTP_FAILURE,        // anything else, such as too many redirects or a body that is too long
    eHTTP_NOT_SUPPORTED,  // not used
    eHTTP_ABORTED,        // cancelled, or the task has been told to stop
};

struct HttpCredentials {
    std::string user;
    std::string password;

    bool areComplete() const { return !user.empty(); }  // the password may be empty
    bool operator==(const HttpCredentials&) const = default;
};

// Returns the origin of a URL, as "http://host:80", or "://:" if `url` is not a URL.
std::string originOf(const std::string& url);

enum class HttpAuthScheme { any, basic, digest, ntlm };  // a proxy only supports NTLM and Basic

class CHTTPInterface {
public:
    CHTTPInterface();
    ~CHTTPInterface();

    // Follows up to five redirects, if the request allows it. The credentials are only sent to the server of the first
    // URL. After a failure the body of the response is empty.
    HttpResult RequestURL(const std::string& url, const CHTTPRequest& request, CHTTPResponse& response);

    // If `cancel` is true, ends the running request with eHTTP_ABORTED. If there is none, this applies to the next
    // request, unless it is withdrawn by a call with false.
    void CancelRequest(bool cancel);
    static void CancelAllRequests();  // cancels the running requests of all clients; unused

    void SetConnectTimeout(std::chrono::seconds time) { m_connectTimeout = time; }  // 0 for the default of 300 seconds
    // Limits a request with all its redirects; 0 for no limit.
    void SetTimeout(std::chrono::seconds time) { m_timeout = time; }
    // Aborts a request if the transfer rate has been below 1000 bytes per second for this time. 0 disables this.
    void SetStallTimeout(std::chrono::seconds time) { m_stallTimeout = time; }
    void SetPeer(Peer peer) { m_peer = peer; }  // decides which certificates are trusted (httpsTrust.h)
    // Only used for "http:" URLs. Empty for no proxy.
    void SetProxy(std::string hostAndPort) { m_proxy = std::move(hostAndPort); }

    // The authentication schemes. Only called by this class.
    void SetAuthScheme(HttpAuthScheme scheme) { m_authScheme = scheme; }
    void SetProxyAuthScheme(HttpAuthScheme scheme) { m_proxyAuthScheme = scheme; }
    // The credentials for the server and for the proxy, for all further requests: replace them before a request to
    // another server. Without a user name, no credentials are sent.
    void SetCredentials(HttpCredentials credentials);
    void SetProxyCredentials(HttpCredentials credentials);
    const HttpCredentials& GetCredentials() const { return m_credentials; }
    const HttpCredentials& GetProxyCredentials() const { return m_proxyCredentials; }

    // The saved credentials are never sent. They are only for CheckSavedCredentials, which the phone itself does not
    // call.
    void SetSavedCredentials(HttpCredentials credentials) { m_savedCredentials = std::move(credentials); }
    const HttpCredentials& GetSavedCredentials() const { return m_savedCredentials; }
    // For a server that has rejected the current credentials after `count` attempts. Returns true if the user should be
    // asked. Otherwise the saved credentials should be tried; if they are the current ones, `limit` has been reached,
    // and the caller should give up.
    bool CheckSavedCredentials(int limit, int count) const;

    // Removes the credentials from a URL like "http://user:password@host/", and returns the rest. They become the
    // current and the saved credentials, and are sent by Basic authentication from now on. A URL without credentials is
    // not changed.
    std::string extractURLCredentials(const std::string& url);

    // The client keeps the connection of a URL that a server has redirected permanently (status 301). It may still be
    // authenticated as the previous user: close these connections when the user changes. SetCredentials() also does so.
    void CleanupCurlData();
    // Closes only the connections for an agent's greetings: URLs with "CC" or "wav". The phone itself does not call
    // this.
    void CleanupCCCurlData();

private:
    struct ActiveRequest;  // a request with the redirects that it has followed

    std::unique_ptr<CurlHandle> takeHandle(const std::string& url);
    void cacheHandle(const std::string& url, std::unique_ptr<CurlHandle> handle);
    HttpResult transfer(CurlHandle& handle, ActiveRequest& active, CHTTPResponse& response);
    void setAuthentication(CurlHandle& handle, bool isFirstServer) const;

    std::chrono::seconds m_connectTimeout{0};
    std::chrono::seconds m_timeout{0};
    std::chrono::seconds m_stallTimeout{0};
    Peer m_peer = Peer::other;
    std::string m_proxy;
    HttpAuthScheme m_authScheme = HttpAuthScheme::any;
    HttpAuthScheme m_proxyAuthScheme = HttpAuthScheme::basic;
    HttpCredentials m_credentials, m_proxyCredentials, m_savedCredentials;
    Cancellation m_cancellation;
    // The host that the client is connecting to, for the verification of its certificate.
    std::string m_host;
    std::map<std::string, std::unique_ptr<CurlHandle>> m_cachedHandles;  // by URL
};
