// The web server that keeps the users' files: one request at a time, with one outcome each.
#pragma once

#include <optional>

#include "manager/provisioning/http/httpInterface.h"

// The base with the name behind it; a port that the base has last ("http://host/:8080") stays last. None unless the
// base is an HTTP or HTTPS URL and the name a plain one.
std::optional<std::string> composeURL(const std::string& base, const std::string& fileName);

struct ServerFile {
    std::string name;
    bool isAdminMenu = false;  // which lies at AMADMIN; all others at BRURI
    bool isRecording = false;  // which goes without the phone's password
    std::string ifModifiedSince;
};

struct Fetched {
    enum Outcome { whole, absent, failed } outcome = failed;
    std::string content;
    std::string lastModified;
};

class BackupServer {
public:
    BackupServer();

    Fetched get(const ServerFile& file);
    bool put(const ServerFile& file, std::string content);
    bool remove(const ServerFile& file);

    void dropConnections() { m_client.CleanupCurlData(); }

private:
    bool sendRequest(const ServerFile& file, CHTTPRequest request, CHTTPResponse& response);

    CHTTPInterface m_client;
};
