// The phone's only HTTP and HTTPS client. RequestURL returns when the request has ended, or at once when the calling
// task is asked to end.
//
//     CHTTPInterface client;
//     client.SetTimeout(30s);
//     CHTTPResponse response;
//     if (client.RequestURL(url, {.method = "PUT", .body = text}, response) == eHTTP_SUCCESS) response.GetStatusCode()
//
// Only one task at a time may use a client, but any task may cancel its request.
#pragma once

#include <chrono>
#include <map>
#include <memory>

#include "manager/provisioning/http/httpMessage.h"
#include "manager/provisioning/http/httpsTrust.h"
#include "platform/tasks/cancellation.h"

class CurlHandle;

// How a request has ended. Success means that a response has come, even one with a status of 400 or above. So a refused
// login is a success with the status 401.
enum HttpResult {
    eHTTP_SUCCESS,
    eHTTP_HTTP_ERROR,  // no request ends so
    eHTTP_TIMEOUT,
    eHTTP_BAD_URL,
    eHTTP_LOGIN_DENIED,  // no request ends so
    eHTTP_PROXY_UNRESOLVED,
    eHTTP_HOST_UNRESOLVED,
    eHTTP_CONNECT_FAILED,
    eHTTP_UNSUPPORTED_PROTOCOL,  // the URL, or a redirect, leads to neither HTTP nor HTTPS
    eHTTP_PARTIAL_FILE,          // the body has ended too early
    eHTTP_OUT_OF_MEMORY,
    eHTTP_TLS_CONNECT_FAILED,
    eHTTP_TLS_CERT_PROBLEM,   // the phone's own certificate cannot be used
    eHTTP_PEER_NOT_VERIFIED,  // the phone does not believe the server's certificate (httpsTrust.h)
    eHTTP_PEER_DOUBTED,       // the OCSP responders have not said whether the server's certificate is revoked
    eHTTP_GOT_NOTHING,        // the server has closed the connection without a response
    eHTTP_SEND_FAILED,
    eHTTP_RECV_FAILED,
    eHTTP_FAILURE,        // anything else, such as too many redirects or too long a body
    eHTTP_NOT_SUPPORTED,  // no request ends so
    eHTTP_ABORTED,        // cancelled, or the task was asked to end
};

struct HttpCredentials {
    std::string user;
    std::string password;

    bool areComplete() const { return !user.empty(); }  // the password may be empty
    bool operator==(const HttpCredentials&) const = default;
};

// The server that a URL leads to, as "http://host:80"; "://:" if `url` is no URL.
std::string originOf(const std::string& url);

enum class HttpAuthScheme { any, basic, digest, ntlm };  // a proxy is only offered NTLM or Basic

class CHTTPInterface {
public:
    CHTTPInterface();
    ~CHTTPInterface();

    // Follows up to five redirects, if the request allows it. Only the server of the first URL gets the credentials.
    // After a failure the body of the response is empty.
    HttpResult RequestURL(const std::string& url, const CHTTPRequest& request, CHTTPResponse& response);

    // True ends the running request with eHTTP_ABORTED. If none is running, only the next request ends so, unless a
    // call with false comes first.
    void CancelRequest(bool cancel);
    static void CancelAllRequests();  // ends the running requests of all clients. Nothing in the phone calls it

    void SetConnectTimeout(std::chrono::seconds time) { m_connectTimeout = time; }  // 0: 300 seconds
    void SetTimeout(std::chrono::seconds time) { m_timeout = time; }  // for a request with all its redirects; 0: none
    // Gives a request up when less than 1000 bytes a second have come or gone for that long. 0: never.
    void SetStallTimeout(std::chrono::seconds time) { m_stallTimeout = time; }
    void SetPeer(Peer peer) { m_peer = peer; }  // decides which certificates are believed (httpsTrust.h)
    // Only requests to "http:" URLs go by the proxy. Empty: none does.
    void SetProxy(std::string hostAndPort) { m_proxy = std::move(hostAndPort); }

    // How the logins are sent. Nothing outside this class calls these two.
    void SetAuthScheme(HttpAuthScheme scheme) { m_authScheme = scheme; }
    void SetProxyAuthScheme(HttpAuthScheme scheme) { m_proxyAuthScheme = scheme; }
    // The logins at the server and at the proxy, for all later requests: replace them before one to another server.
    // Without a user name there is no login.
    void SetCredentials(HttpCredentials credentials);
    void SetProxyCredentials(HttpCredentials credentials);
    const HttpCredentials& GetCredentials() const { return m_credentials; }
    const HttpCredentials& GetProxyCredentials() const { return m_proxyCredentials; }

    // The saved credentials are never sent. They only serve CheckSavedCredentials, which nothing in the phone calls.
    void SetSavedCredentials(HttpCredentials credentials) { m_savedCredentials = std::move(credentials); }
    const HttpCredentials& GetSavedCredentials() const { return m_savedCredentials; }
    // For a server that wants another login than the present one. True: ask the user. False: try the saved login. If
    // that is the present one, give up: `count`, the number of attempts, has reached `limit`.
    bool CheckSavedCredentials(int limit, int count) const;

    // Removes the login from a URL like "http://user:password@host/" and answers the rest. The login becomes the
    // present and the saved credentials. From now on the client sends logins by Basic authentication. A URL without a
    // login stays as it is.
    std::string extractURLCredentials(const std::string& url);

    // The client keeps the connection of a URL that a server has redirected permanently (status 301). There the login
    // of a former user may still count: close these connections when the user changes. SetCredentials() also does so.
    void CleanupCurlData();
    // Closes only those for an agent's greetings: URLs with "CC" or "wav". Nothing in the phone calls this.
    void CleanupCCCurlData();

private:
    struct Journey;  // a request with the redirects that it has followed

    std::unique_ptr<CurlHandle> takeHandle(const std::string& url);
    void cacheHandle(const std::string& url, std::unique_ptr<CurlHandle> handle);
    HttpResult travel(CurlHandle& handle, Journey& journey, CHTTPResponse& response);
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
    std::string m_host;  // the one being connected to now: the check of its certificate needs the name
    std::map<std::string, std::unique_ptr<CurlHandle>> m_keptHandles;  // by URL
};
