// Reads and writes files on the backup server, a web server with the users' data. Each call blocks until the server has
// answered. Only for the task "tBackupRestore".
#pragma once

#include <optional>

#include "application/browser/load/credentialsScreen.h"
#include "application/browser/load/logins.h"
#include "core/messages/messageKind.h"
#include "manager/backup_restore/receivedFile.h"
#include "manager/backup_restore/retries.h"

// "http://host:81/dir" and "a.txt" make "http://host:81/dir/a.txt". A port that follows a slash is moved after
// the name: "http://host/:81" makes "http://host/a.txt:81". Returns std::nullopt if the base is not an HTTP or HTTPS
// URL, or if the name contains a path.
std::optional<std::string> composeURL(const std::string& base, const std::string& fileName);

// If BRAUTH is 1, a request over TLS contains the user's phone password, which the server may check. All others use the
// login that the user has typed for the server; only these can prompt for one.
struct FileRequest {
    std::string name;
    bool isAdminMenu = false;  // the file is at AMADMIN; all others are at BRURI
    bool isRecording = false;  // an agent's greeting: sent without a phone password
    // The file's user has logged off: the phone prompts nobody for a login. The request contains this user's phone
    // password, or none if the phone no longer knows it.
    bool isOfAbsentUser = false;
    bool isOfAbsentAgent = false;  // the file's agent has logged off: the phone prompts nobody for a login
    // A date, as in FileResponse::lastModified. If the file has not changed since then, get() returns
    // FileResponse::failed. If empty, get() always fetches the file.
    std::string ifModifiedSince;
};

// What the user has typed at the login prompt. The request that needed the login has already failed.
struct BackupServerLogin {
    std::string origin;     // the server, as returned by originOf (httpInterface.h)
    std::string realm;      // the realm that the server requires the login for
    HttpCredentials login;  // incomplete if the user has declined
};
// To "tBackupRestore", which then repeats the request, unless the user has declined.
inline constexpr MessageKind<BackupServerLogin> BACKUP_LOGIN_TYPED{1001};

class BackupServer {
public:
    BackupServer();

    // Uses this login for all later requests to its server, or records that the user has declined.
    void logIn(const BackupServerLogin& typed);
    bool isLoginPromptOpen() const { return m_loginPrompt.isOpen(); }
    // When a user has declined, the phone does not prompt again until this is called.
    void allowLoginPrompt() { m_hasUserDeclined = false; }
    void closeLoginPrompt() { m_loginPrompt.withdraw(); }

    FileResponse get(const FileRequest& file);  // fetches any file without checking its content
    // Fetches a user's file, and checks that it is complete and belongs to this user. `lastSeen` is this user's last
    // file that phone and server both had. A file that contains another user's name is accepted only if it includes
    // `lastSeen`.
    FetchedUserFile getUserFile(const FileRequest& file, const UserFile& lastSeen);
    // Write and delete a file on the server. Return false if the server has not confirmed it. The server may have done
    // it nevertheless, if only its response was lost.
    bool put(const FileRequest& file, std::string content);
    bool remove(const FileRequest& file);

    // Deletes the logins that the user has typed, but not the one in the settings, which
    // wb_cancel_and_clear_credentials() deletes.
    void clearUser();

    Retries& retries() { return m_retries; }

private:
    // Returns true if an earlier round of retries had the same outcome. Otherwise another round follows soon.
    bool isRepeatedOutcome(const std::string& fileName, FetchedUserFile::Outcome outcome);
    bool sendRequest(const FileRequest& file, CHTTPRequest request, CHTTPResponse& response);

    HttpResult request(const std::string& url, const CHTTPRequest& request, CHTTPResponse& response, bool mayPrompt);
    bool answerChallenge(const std::string& url, const CHTTPResponse& response, bool mayPrompt);

    CHTTPInterface m_client;
    Logins m_logins{BACKUP_LOGIN};
    CredentialsScreen m_loginPrompt;
    std::string m_loginPromptUrl;  // the URL for which the login prompt is open
    Retries m_retries;
    struct UnconfirmedOutcome {
        FetchedUserFile::Outcome outcome = FetchedUserFile::failed;
        int round = 0;  // Retries::round() when the server first responded like this
    };
    std::map<std::string, UnconfirmedOutcome> m_unconfirmedOutcomes;  // by file name
    bool m_hasUserDeclined = false;
};
