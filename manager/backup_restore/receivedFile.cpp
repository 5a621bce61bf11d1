#include "manager/backup_restore/receivedFile.h"

#include "platform/tables/rowFor.h"

namespace {

constexpr struct {
    FetchedUserFile::Outcome atFirst, ifRepeated;
} OUTCOMES[] = {
    {FetchedUserFile::failed, FetchedUserFile::failed},         // none
    {FetchedUserFile::failed, FetchedUserFile::unreadable},     // refused
    {FetchedUserFile::maybeMissing, FetchedUserFile::missing},  // missing
    {FetchedUserFile::failed, FetchedUserFile::unreadable},     // unreadable
    {FetchedUserFile::failed, FetchedUserFile::found},          // renamed
    {FetchedUserFile::failed, FetchedUserFile::found},          // truncated
    {FetchedUserFile::found, FetchedUserFile::found},           // complete
};

// Removes the last line if it has no line break. The file is UTF-16 in either byte order.
std::string_view wholeLinesOf(std::string_view content) {
    using namespace std::string_view_literals;
    while (!content.empty() && !content.ends_with("\n\0"sv) && !content.ends_with("\0\n"sv))
        content.remove_suffix(1);
    return content;
}

// The last entry may be incomplete, and is dropped. Without its versions, the file deletes nothing when it is merged,
// since missing entries were truncated, not deleted by the user.
std::optional<UserFile> readTruncatedFile(std::string_view content) {
    auto file = readUserFile(wholeLinesOf(content));
    if (!file)
        return std::nullopt;
    file->versions.clear();
    if (UserData& data = file->data; !data.calls.empty())
        data.calls.pop_back();
    else if (!data.contacts.empty())
        data.contacts.pop_back();
    return file;
}

ReceivedFile examineContent(std::string_view content, const std::string& fileName, const UserFile& lastSeen) {
    using enum ReceivedFile::Kind;
    auto file = readUserFile(content);
    if (!file)
        return {unreadable};
    const bool endsWithLine = wholeLinesOf(content) == content;
    const bool hasUsersName = fileName.starts_with(file->name);  // the name is at the end, and may be truncated
    const bool isByPhone = !file->versions.empty();  // otherwise it was written by hand or by other phone software
    if (!hasUsersName) {
        file->isComplete = true;
        return endsWithLine && file->includes(lastSeen) ? ReceivedFile{renamed, *file} : ReceivedFile{unreadable};
    }
    file->isComplete = isByPhone ? file->name == fileName : endsWithLine;
    if (file->isComplete)
        return {complete, *file};
    if (isByPhone)
        file = readTruncatedFile(content);
    return file ? ReceivedFile{truncated, *file} : ReceivedFile{unreadable};
}

}  // namespace

ReceivedFile examine(const FileResponse& response, const std::string& fileName, const UserFile& lastSeen) {
    using enum ReceivedFile::Kind;
    if (response.outcome == FileResponse::failed)
        return {response.isRefused ? refused : none};
    if (response.outcome == FileResponse::missing)
        return {missing};
    return examineContent(response.content, fileName, lastSeen);
}

FetchedUserFile::Outcome outcomeOf(ReceivedFile::Kind kind, bool isRepeated) {
    const auto& row = rowFor(OUTCOMES, kind);
    return isRepeated ? row.ifRepeated : row.atFirst;
}
