// Gets files from the web server that keeps the users' data, and puts them there: one request at a time.
#pragma once

#include <optional>

#include "application/browser/load/credentialsScreen.h"
#include "application/browser/load/logins.h"
#include "core/messages/messageKind.h"
#include "manager/backup_restore/receivedFile.h"
#include "manager/backup_restore/retries.h"

// "http://host/dir" and "a.txt" make "http://host/dir/a.txt". A port at the end of the base stays at the end:
// "http://host/:8080" makes "http://host/a.txt:8080". None unless the base is an HTTP or HTTPS URL and the name a plain
// one.
std::optional<std::string> composeURL(const std::string& base, const std::string& fileName);

struct FileRequest {
    std::string name;
    bool isAdminMenu = false;      // the file lies at AMADMIN; all others lie at BRURI
    bool isRecording = false;      // no password of the phone is sent for it
    bool isOfAbsentUser = false;   // the present user is not asked for a login, and his password is not sent
    bool isOfAbsentAgent = false;  // the present user is not asked for a login, but his password is sent
    std::string ifModifiedSince;
};

// What the user has answered to the question for a login. The request that needed it has failed meanwhile.
struct BackupServerLogin {
    std::string origin;
    std::string realm;
    HttpCredentials login;  // incomplete when the user has declined
};
inline constexpr MessageKind<BackupServerLogin> BACKUP_LOGIN_TYPED{1001};  // to "tBackupRestore"

class BackupServer {
public:
    BackupServer();

    void logIn(const BackupServerLogin& typed);
    bool isAsking() const { return m_question.isAsking(); }  // the user for a login
    void allowQuestion() { m_hasUserDeclined = false; }      // a user who has declined is not asked before this call
    void stopAsking() { m_question.withdraw(); }

    Fetched get(const FileRequest& file);
    FetchedUserFile getUserFile(const FileRequest& file, const UserFile& lastSeen);  // see receivedFile.h
    bool put(const FileRequest& file, std::string content);
    bool remove(const FileRequest& file);

    void forgetUser();

    Retries& retries() { return m_retries; }

private:
    // True if an earlier round of retries had the same outcome, and nothing else since.
    bool noteDoubtfulAnswer(const std::string& fileName, FetchedUserFile::Outcome outcome);
    bool sendRequest(const FileRequest& file, CHTTPRequest request, CHTTPResponse& response);

    HttpResult request(const std::string& url, const CHTTPRequest& request, CHTTPResponse& response, bool mayAsk);
    bool answerChallenge(const std::string& url, const CHTTPResponse& response, bool mayAsk);

    CHTTPInterface m_client;
    Logins m_logins{BACKUP_LOGIN};
    CredentialsScreen m_question;
    std::string m_asksFor;  // the URL that wants a login
    Retries m_retries;
    struct DoubtfulAnswer {
        FetchedUserFile::Outcome outcome = FetchedUserFile::failed;
        int round = 0;  // of retries, in which it came first
    };
    std::map<std::string, DoubtfulAnswer> m_doubtfulAnswers;  // by the names of the files
    bool m_hasUserDeclined = false;
};
