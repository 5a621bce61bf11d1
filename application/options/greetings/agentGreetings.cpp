/*
 * Keeps the greetings in memory together with the id of the agent they belong to.
 * setAgentGreetings() replaces both and hands the usable greetings, translated by forCalls(), to
 * the call manager. agentGreetings() compares the stored id with the current one, so a different
 * agent gets empty slots.
 */
#include "application/options/greetings/agentGreetings.h"

#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"
#include "core/process/fileStore.h"
#include "core/text/widenedText.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

// Guarded by "Dsem", the lock of the calls.
struct Table {
    std::u16string agent;
    AgentGreetings greetings;
};

Table& table() {
    static NeverDestroyed<Table> instance;
    return *instance;
}

Greeting forCalls(const AgentGreeting& greeting) {
    using enum AgentGreeting::Type;
    Greeting result{.name = greeting.label, .file = greeting.fileName, .matchText = greeting.matchString};
    // A manual greeting matches none of these types and becomes byHand.
    result.trigger = greeting.type == promptedDigits ? Greeting::Trigger::callerInfo
                     : greeting.type == ani          ? Greeting::Trigger::caller
                     : greeting.type == vdn          ? Greeting::Trigger::calledNumber
                     : greeting.type == autoAnswer   ? Greeting::Trigger::anyCall
                                                     : Greeting::Trigger::byHand;
    // ALL_CALLS and IN_READY_MODE have the same numbers as ANYWHERE and ON_LEFT, so an autoAnswer
    // greeting for the ready mode also gets atStart here. Its real condition is
    // needsAvailabilityButton below.
    result.match = greeting.criterion == AgentGreeting::ON_LEFT    ? Greeting::Match::atStart
                   : greeting.criterion == AgentGreeting::ON_RIGHT ? Greeting::Match::atEnd
                   : greeting.criterion == AgentGreeting::EXACT    ? Greeting::Match::wholeWords
                                                                   : Greeting::Match::anywhere;
    result.needsAvailabilityButton = greeting.type == autoAnswer && greeting.criterion == AgentGreeting::IN_READY_MODE;
    return result;
}

}  // namespace

AgentGreetings agentGreetings() {
    CallLock lock;
    return table().agent == callModel().agent.id ? table().greetings : AgentGreetings();
}

void setAgentGreetings(const AgentGreetings& greetings) {
    std::vector<Greeting> recorded;
    for (const AgentGreeting& greeting : greetings)
        if (!greeting.label.empty() && !greeting.fileName.empty())
            recorded.push_back(forCalls(greeting));
    // Taken after the list is built, to hold it briefly. The table and the call manager change
    // under the same lock, so that they stay consistent.
    CallUpdateLock lock;
    table() = {callModel().agent.id, greetings};
    CCallMgr::setGreetings(std::move(recorded));
}

std::optional<std::string> agentIdForFiles() {
    constexpr size_t MAX_LENGTH = 13;
    CallLock lock;
    // A longer id is cut: of 15 digits, the first 13 remain.
    const std::string id = narrowed(callModel().agent.id).substr(0, MAX_LENGTH);
    return isPlainFileName(id) ? std::optional(id) : std::nullopt;
}

std::string greetingWaveName(const std::string& agent, int index) {
    return agent + "_" + std::to_string(index + 1) + ".wav";
}
