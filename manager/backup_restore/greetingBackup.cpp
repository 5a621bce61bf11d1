#include "manager/backup_restore/greetingBackup.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/phone.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "manager/audio/audio/greeting/greetingChecksum.h"
#include "manager/backup_restore/format/agentFile.h"
#include "manager/backup_restore/keptGreetings.h"
#include "manager/backup_restore/progress.h"
#include "manager/data/backupFlags.h"
#include "manager/resources/texts/textIds.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"

namespace fs = std::filesystem;

namespace {

ServerFile tableOf(const std::string& agent) {
    return {agent + "_CCdata.txt"};
}

ServerFile recordingOf(const std::string& agent, int index) {
    return {.name = greetingWaveName(agent, index), .isRecording = true};
}

bool isRecorded(const AgentGreeting& greeting) {
    return !greeting.label.empty() && !greeting.fileName.empty();
}

bool hasGreetings() {
    return std::ranges::any_of(agentGreetings(), [](const AgentGreeting& one) { return !one.label.empty(); });
}

bool uploadRecordings(BackupServer& server, const std::string& agent, const AgentGreetings& greetings) {
    bool allAreThere = true;
    for (int index = 0; index < std::ssize(greetings); ++index) {
        if (!isRecorded(greetings[index]))
            continue;
        const auto wave = readWholeFile(GREETING_FOLDER, greetingWaveName(agent, index), false);
        allAreThere &= wave && server.put(recordingOf(agent, index), *wave);
    }
    return allAreThere;
}

// Fills in the checksum that an older file lacks.
Fetched::Outcome downloadRecording(BackupServer& server, const std::string& agent, int index, AgentGreeting& greeting) {
    const Fetched wave = server.get(recordingOf(agent, index));
    if (wave.outcome != Fetched::whole)
        return wave.outcome;
    const std::string checksum = Greeting_ChecksumBuf(wave.content).value_or("");
    if (!greeting.checksum.empty() && greeting.checksum != checksum) {
        logWarning("Checksum validation of greeting %d failed", index + 1);
        return Fetched::absent;
    }
    greeting.checksum = checksum;
    greeting.fileName = GREETING_FOLDER + greetingWaveName(agent, index);
    const bool isKept = mkdirParents(greeting.fileName) == 0 && atomicWrite(phonePath(greeting.fileName), wave.content);
    return isKept ? Fetched::whole : Fetched::failed;
}

// Whatever the agent may have changed about it since.
bool isSame(const AgentGreeting& own, const AgentGreeting& servers) {
    return servers.checksum.empty() ? own.label == servers.label : own.checksum == servers.checksum;
}

bool makesRoom(const std::string& agent, int index, AgentGreetings& greetings, const AgentGreetings& described) {
    int place = 0;
    while (place < std::ssize(greetings) && (!greetings[place].label.empty() || isRecorded(described[place])))
        ++place;
    if (place == std::ssize(greetings))
        return false;
    AgentGreeting moved = std::exchange(greetings[index], {});
    if (!moved.fileName.empty()) {
        const std::string from = std::exchange(moved.fileName, GREETING_FOLDER + greetingWaveName(agent, place));
        if (!atomicRename(phonePath(from), phonePath(moved.fileName)))
            return false;
    }
    greetings[place] = std::move(moved);
    return true;
}

// Those of other agents, and of greetings that are no more.
void removeRecordingsBut(const AgentGreetings& greetings) {
    std::error_code ignored;
    for (const fs::directory_entry& file : fs::directory_iterator(phonePath(GREETING_FOLDER).c_str(), ignored))
        if (std::ranges::count(greetings, GREETING_FOLDER + file.path().filename().string(),
                               &AgentGreeting::fileName) == 0)
            fs::remove(file.path(), ignored);
}

void retrieveRecordings(BackupServer& server, const std::string& agent, const AgentGreetings& described) {
    const AgentGreetings former = agentGreetings();
    AgentGreetings greetings = described;
    int arrived = 0, lost = 0;
    for (int index = 0; index < std::ssize(greetings); ++index) {
        if (!isRecorded(greetings[index]))
            continue;
        const bool hasArrived = downloadRecording(server, agent, index, greetings[index]) == Fetched::whole;
        ++(hasArrived ? arrived : lost);
        if (!hasArrived)
            greetings[index] = former[index];
    }
    if (agentExtension() != agent)
        return;
    setAgentGreetings(greetings);
    removeRecordingsBut(greetings);
    sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
    if (lost != 0)
        return showAgentResult(arrived == 0 ? PROMPT_NO_GREETINGS_WERE_RETRIEVED_PLEASE_TRY
                                            : PROMPT_NOT_ALL_GREETING_WERE_RETRIEVED);
    if (!std::ranges::equal(greetings, described, {}, &AgentGreeting::checksum, &AgentGreeting::checksum))
        server.put(tableOf(agent), buildCCAgentFileToStore(greetings));
    showRestoreProgress(PROMPT_RETRIEVAL_SUCCESSFUL, A_MOMENT);
}

}  // namespace

// Else the greetings that the phone does not know of would be gone with the next one that it gets.
bool GreetingBackup::hasReadTableOf(const std::string& agent) {
    if (m_tableReadOf == agent)
        return true;
    const Fetched table = m_server.get(tableOf(agent));
    if (table.outcome == Fetched::failed)
        return false;
    const AgentGreetings described = parseAgentFile(table.content).value_or(AgentGreetings());
    for (int index = 0; index < std::ssize(described); ++index)
        if (!hasTaken(agent, index, described))
            return false;
    m_tableReadOf = agent;
    return true;
}

// The server's greeting keeps its place, and a new one of the phone makes room for it. False: that is not possible now.
bool GreetingBackup::hasTaken(const std::string& agent, int index, const AgentGreetings& described) {
    AgentGreetings greetings = agentGreetings();
    AgentGreeting greeting = described[index];
    if (!isRecorded(greeting) || isSame(greetings[index], greeting))
        return true;
    if (!greetings[index].label.empty()) {
        if (!makesRoom(agent, index, greetings, described))
            return false;
        setAgentGreetings(greetings);
    }
    const Fetched::Outcome outcome = downloadRecording(m_server, agent, index, greeting);
    if (outcome == Fetched::whole) {
        greetings[index] = greeting;
        setAgentGreetings(greetings);
    }
    return outcome != Fetched::failed;
}

void GreetingBackup::fail(int text) {
    if (!m_isTryingAgain)
        showAgentResult(text);
    m_hasFailed = true;
    m_server.retries().soon();
}

bool GreetingBackup::tryAgain() {
    const auto agent = agentExtension();
    if (!std::exchange(m_hasFailed, false) || !agent)
        return true;
    m_isTryingAgain = true;
    m_unsavedOf == *agent ? backUp() : retrieve();
    m_isTryingAgain = false;
    return !m_hasFailed;
}

void GreetingBackup::backUp() {
    if (!is_backup_url_http())
        return keepGreetings();
    const auto agent = agentExtension();
    if (!agent || (!hasGreetings() && !m_greetingDeleted))
        return;
    m_hasFailed = false;
    showProgress(PROMPT_BACKUP_IN_PROGRESS, A_MOMENT);
    const bool mayReplace = hasReadTableOf(*agent);
    const AgentGreetings greetings = agentGreetings();
    const bool isDescribed = mayReplace && m_server.put(tableOf(*agent), buildCCAgentFileToStore(greetings));
    m_greetingDeleted &= !isDescribed;
    const bool isStored = isDescribed && uploadRecordings(m_server, *agent, greetings);
    showProgress(isStored ? PROMPT_BACKUP_SUCCESSFUL : PROMPT_BACKUP_FAILED, A_MOMENT);
    m_unsavedOf = isStored ? "" : *agent;
    if (!isStored)
        fail(PROMPT_GREETING_COULD_NOT_BE_BACKED_UP);
}

void GreetingBackup::retrieve() {
    m_tableReadOf.clear();
    m_hasFailed = false;
    const auto agent = agentExtension();
    if (!agent || !is_backup_url_http())
        return showAgentResult(PROMPT_GREETINGS_RETRIEVAL_FAILED_PLEASE_TRY);
    if (m_unsavedOf == *agent && hasGreetings())  // it takes over what the server has, too
        return backUp();
    showRestoreProgress(TEXT_RETRIEVAL_IN_PROGRESS, A_MOMENT);
    const Fetched table = m_server.get(tableOf(*agent));
    if (table.outcome == Fetched::failed)
        return fail(PROMPT_GREETINGS_RETRIEVAL_FAILED_PLEASE_TRY);
    m_tableReadOf = *agent;
    const auto described = parseAgentFile(table.content);
    if (!described || std::ranges::none_of(*described, isRecorded))
        return showAgentResult(PROMPT_NO_GREETINGS_FILE_FOUND_PRESS_CREATE);
    retrieveRecordings(m_server, *agent, *described);
}

void GreetingBackup::deleteRecording(int index) {
    const auto agent = agentExtension();
    if (!agent)
        return;
    m_greetingDeleted = true;
    m_server.remove(recordingOf(*agent, index));
}
