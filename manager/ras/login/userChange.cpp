#include "manager/ras/login/userChange.h"

#include "core/messages/sendToTask.h"
#include "manager/data/serviceState.h"
#include "manager/ras/login/storedCredentials.h"
#include "platform/tables/rowFor.h"

namespace {

using enum PhoneUser;

constexpr int WITHOUT_A_USER = 5;  // of PREVREGSTAT, whose other values are those of SERVICESTAT

constexpr std::nullopt_t NONE = std::nullopt;

using Followers = std::optional<PhoneUser>[5];
// clang-format off
constexpr Followers FOLLOWERS[] = {
    // nobody  owner    guest    visitor  driveUser
    {owner,    owner,   owner,   owner,   owner},    // by loginForm
    {visitor,  visitor, visitor, visitor, visitor},  // visitorForm
    {guest,    guest,   guest,   NONE,    NONE},     // guestForm
    {driveUser,  driveUser, NONE,    NONE,    driveUser},  // drive
    {owner,    owner,   owner,   owner,   NONE},     // signOn
    {nobody,   nobody,  owner,   nobody,  NONE},     // logOff: a drive's user pulls it
    {nobody,   nobody,  nobody,  nobody,  nobody},   // signOff
    {NONE,     NONE,    owner,   nobody,  NONE},     // timeOver
    {NONE,     NONE,    owner,   NONE,    owner},    // refusal: the others lose their login (endLogin)
    {NONE,     NONE,    NONE,    NONE,    owner},    // driveGone
};
// clang-format on

void putOwnerAside() {
    const bool worksForNobody = phoneUser() == nobody && serviceState() >= ServiceState::REGISTERED;
    storeOwnerCredentials(currentCredentials());
    setSetting<eDATA_PREVREGSTAT>(worksForNobody ? WITHOUT_A_USER : setting<eDATA_SERVICESTAT>());
}

// A phone that had none works without one again, if it did.
NextUser returningOwner() {
    const Credentials credentials = ownerCredentials();
    const bool hadNoUser = credentials.extension.empty();
    if (hadNoUser)
        erasePreviousCredentials();  // or the login screen would let the next one in with them
    return {.user = hadNoUser ? nobody : owner,
            .credentials = credentials,
            .isAskedFor = hadNoUser && setting<eDATA_PREVREGSTAT>() < static_cast<int>(ServiceState::REGISTERED)};
}

}  // namespace

bool changeUser(const UserChange& change) {
    return sendToTask(TASK_PTUNNEL, CHANGE_USER, change);
}

void endLogin() {
    setPhoneUser(nobody);
    storeCurrentCredentials({});
}

std::optional<PhoneUser> whoFollows(PhoneUser present, ChangeBy by) {
    return rowFor(FOLLOWERS, by)[static_cast<size_t>(present)];
}

std::optional<NextUser> nextUserAfter(const UserChange& change) {
    const PhoneUser present = phoneUser();
    const std::optional<PhoneUser> next = whoFollows(present, change.by);
    if (!next)
        return std::nullopt;
    setSetting<eDATA_NVLOGOFF>(1);  // the last login is not the one to go on with after a power failure
    if (!change.comes)
        return next == owner ? returningOwner() : NextUser{.isAskedFor = true};
    if (ownerWaits(*next) && !ownerWaits(present))
        putOwnerAside();
    return NextUser{change.comes->extension.empty() ? nobody : *next, *change.comes, change.server};
}
