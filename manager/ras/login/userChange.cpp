#include "manager/ras/login/userChange.h"

#include "core/messages/sendToTask.h"
#include "manager/data/serviceState.h"
#include "manager/ras/login/storedCredentials.h"
#include "platform/tables/rowFor.h"

namespace {

using enum PhoneUser;

constexpr int WITHOUT_A_USER = 5;  // a value of PREVREGSTAT; its others are those of SERVICESTAT

constexpr std::nullopt_t NONE = std::nullopt;

using Row = std::optional<PhoneUser>[5];
// clang-format off
constexpr Row NEXT_USERS[] = {
    // Current user:
    // nobody    owner      guest    visitor  driveUser
    {owner,      owner,     owner,   owner,   owner},      // by loginForm
    {visitor,    visitor,   visitor, visitor, visitor},    // visitorForm
    {guest,      guest,     guest,   NONE,    NONE},       // guestForm
    {driveUser,  driveUser, NONE,    NONE,    driveUser},  // drive
    {owner,      owner,     owner,   owner,   NONE},       // signOn
    {nobody,     nobody,    owner,   nobody,  NONE},       // logOff: the user of a USB drive removes it instead
    {nobody,     nobody,    nobody,  nobody,  nobody},     // signOff
    {NONE,       NONE,      owner,   nobody,  NONE},       // timeOver
    {NONE,       NONE,      owner,   NONE,    owner},      // refusal: others lose their login by clearCurrentUser()
    {NONE,       NONE,      NONE,    NONE,    owner},      // driveGone
};
// clang-format on

void storeOwner() {
    const bool hasNoUser = phoneUser() == nobody && serviceState() >= ServiceState::REGISTERED;
    storeOwnerCredentials(currentCredentials());
    setSetting<eDATA_PREVREGSTAT>(hasNoUser ? WITHOUT_A_USER : setting<eDATA_SERVICESTAT>());
}

// Returns the owner, or nobody if the phone had none. It then works without a user again if it did so before.
NextUser returningOwner() {
    const Credentials credentials = ownerCredentials();
    const bool hadNoUser = credentials.extension.empty();
    if (hadNoUser)
        erasePreviousCredentials();  // otherwise quick login would accept the user who has just left
    return {.user = hadNoUser ? nobody : owner,
            .credentials = credentials,
            .promptForLogin = hadNoUser && setting<eDATA_PREVREGSTAT>() < static_cast<int>(ServiceState::REGISTERED)};
}

}  // namespace

bool changeUser(const UserChange& change) {
    return sendToTask(TASK_PTUNNEL, CHANGE_USER, change);
}

void clearCurrentUser() {
    setPhoneUser(nobody);
    storeCurrentCredentials({});
}

std::optional<PhoneUser> nextUserAfter(PhoneUser current, UserChangeReason reason) {
    return rowFor(NEXT_USERS, reason)[static_cast<size_t>(current)];
}

std::optional<NextUser> prepareNextUser(const UserChange& change) {
    const PhoneUser current = phoneUser();
    const std::optional<PhoneUser> next = nextUserAfter(current, change.reason);
    if (!next)
        return std::nullopt;
    setSetting<eDATA_NVLOGOFF>(1);  // after a power failure, the phone must not continue with the previous login
    if (!change.newUser)
        return next == owner ? returningOwner() : NextUser{.promptForLogin = true};
    if (ownerWaits(*next) && !ownerWaits(current))
        storeOwner();
    return NextUser{change.newUser->extension.empty() ? nobody : *next, *change.newUser, change.server};
}
