#include "manager/backup_restore/greetingBackup.h"

#include <algorithm>
#include <utility>

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/phone.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "manager/audio/audio/greeting/greetingChecksum.h"
#include "manager/backup_restore/format/agentFile.h"
#include "manager/backup_restore/progress.h"
#include "manager/data/backupFlags.h"
#include "manager/resources/texts/textIds.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"

namespace {

FileRequest tableOf(const std::string& agent) {
    return {.name = agent + "_CCdata.txt", .isOfAbsentAgent = agentIdForFiles() != agent};
}

FileRequest recordingOf(const std::string& agent, int index) {
    return {.name = greetingWaveName(agent, index), .isRecording = true, .isOfAbsentAgent = agentIdForFiles() != agent};
}

std::string pathOf(const std::string& agent, int index) {
    return GREETING_FOLDER + greetingWaveName(agent, index);
}

bool isRecorded(const AgentGreeting& greeting) {
    return !greeting.label.empty() && !greeting.fileName.empty();
}

std::optional<AgentGreetings> readTable(const std::string& file, const std::string& agent) {
    auto greetings = parseAgentFile(file);
    for (int index = 0; greetings && index < std::ssize(*greetings); ++index)
        if (isRecorded((*greetings)[index]))
            (*greetings)[index].fileName = pathOf(agent, index);
    return greetings;
}

// Returns the greetings as they would be read back from a file, which truncates long texts.
AgentGreetings asStored(const AgentGreetings& greetings) {
    return parseAgentFile(buildCCAgentFileToStore(greetings)).value_or(AgentGreetings());
}

// Older files have no checksums.
bool isAsKnown(AgentGreeting known, const AgentGreeting& onServer) {
    if (onServer.checksum.empty())
        known.checksum.clear();
    return known == onServer;
}

// Compares only the recordings, not their settings.
bool isSameRecording(const AgentGreeting& own, const AgentGreeting& onServer) {
    return onServer.checksum.empty() ? own.label == onServer.label : own.checksum == onServer.checksum;
}

bool uploadRecordings(BackupServer& server, const std::string& agent, const AgentGreetings& greetings) {
    bool allAreThere = true;
    for (int index = 0; index < std::ssize(greetings); ++index) {
        if (!isRecorded(greetings[index]))
            continue;
        const auto wave = readWholeFile(pathOf(agent, index));
        allAreThere &= wave && server.put(recordingOf(agent, index), *wave);
    }
    return allAreThere;
}

// Returns false if the agent has changed the greetings, logged in or logged off in the meantime.
bool areStill(const AgentGreetings& previous, const std::string& agent) {
    return agentIdForFiles() == agent ? asStored(agentGreetings()) == previous : storedGreetings(agent).has_value();
}

bool replaceGreetings(const std::string& agent, const AgentGreetings& previous, const StoredGreetings& greetings) {
    if (!areStill(previous, agent))
        return false;
    if (agentIdForFiles() == agent)
        setAgentGreetings(greetings.own);
    if (storedGreetings(agent))
        storeGreetings(agent, greetings);
    return true;
}

// Fills in the checksum that an older table lacks. Does not replace a recording that the agent has made in the
// meantime.
FileResponse::Outcome downloadRecording(BackupServer& server, const std::string& agent, int index,
                                        AgentGreeting& greeting, const AgentGreetings& previous) {
    const FileResponse wave = server.get(recordingOf(agent, index));
    if (wave.outcome != FileResponse::found)
        return wave.outcome;
    const std::string checksum = Greeting_ChecksumBuf(wave.content).value_or("");
    if (!greeting.checksum.empty() && greeting.checksum != checksum) {
        logWarning("Checksum validation of greeting %d failed", index + 1);
        return FileResponse::missing;
    }
    greeting.checksum = checksum;
    const bool isKept = areStill(previous, agent) && mkdirParents(greeting.fileName) == 0 &&
                        atomicWrite(phonePath(greeting.fileName), wave.content);
    return isKept ? FileResponse::found : FileResponse::failed;
}

// Copies the recording to a free place. The old copy stays until the table refers to the new place.
bool makeRoom(const std::string& agent, int index, AgentGreetings& greetings, const AgentGreetings& serverGreetings) {
    int freeIndex = 0;
    while (freeIndex < std::ssize(greetings) &&
           (!greetings[freeIndex].label.empty() || isRecorded(serverGreetings[freeIndex])))
        ++freeIndex;
    const auto wave = readWholeFile(greetings[index].fileName);
    if (freeIndex == std::ssize(greetings) || !wave || !atomicWrite(phonePath(pathOf(agent, freeIndex)), *wave))
        return false;
    greetings[freeIndex] = std::exchange(greetings[index], {});
    greetings[freeIndex].fileName = pathOf(agent, freeIndex);
    return true;
}

bool isChangedOnServer(const AgentGreeting& onServer, const AgentGreeting& known, const AgentGreeting& own) {
    if (isAsKnown(known, onServer))
        return false;
    return own == known || (isRecorded(onServer) && !isSameRecording(own, onServer));
}

}  // namespace

void GreetingBackup::fail(int text) {
    if (!m_isTryingAgain)
        showAgentResult(text);
    m_hasFailed = true;
    m_server.retries().retrySoon();
}

bool GreetingBackup::tryAgain() {
    const auto current = agentIdForFiles();
    bool areUploaded = true;
    if (is_backup_url_http())
        for (const std::string& agent : agentsWithStoredGreetings())
            if (const auto kept = storedGreetings(agent); kept && agent != current)
                areUploaded &= deliver(agent, *kept);
    if (!std::exchange(m_hasFailed, false) || !current)
        return areUploaded;
    m_isTryingAgain = true;
    retrieve();
    m_isTryingAgain = false;
    return areUploaded && !m_hasFailed;
}

void GreetingBackup::backUp() {
    const auto agent = agentIdForFiles();
    if (!agent)
        return;
    const auto previous = storedGreetings(*agent);
    const AgentGreetings own = asStored(agentGreetings());
    const AgentGreetings lastOnServer = previous ? previous->lastOnServer : m_lastOnServer[*agent];
    if (!previous && own == AgentGreetings() && lastOnServer == own)
        return;
    storeGreetings(*agent, {own, lastOnServer});
    if (is_backup_url_http())
        deliverShowingProgress(*agent, {own, lastOnServer});
}

void GreetingBackup::deliverShowingProgress(const std::string& agent, const StoredGreetings& greetings) {
    m_hasFailed = false;
    showBackupProgress(PROMPT_BACKUP_IN_PROGRESS, SHORT_NOTICE_SECONDS);
    const bool isStored = deliver(agent, greetings);
    showBackupProgress(isStored ? PROMPT_BACKUP_SUCCESSFUL : PROMPT_BACKUP_FAILED, SHORT_NOTICE_SECONDS);
    if (!isStored)
        fail(PROMPT_GREETING_COULD_NOT_BE_BACKED_UP);
}

// If the server has lost the table, the last known one is used instead.
bool GreetingBackup::deliver(const std::string& agent, StoredGreetings greetings) {
    const FileResponse table = m_server.get(tableOf(agent));
    const AgentGreetings serverGreetings = readTable(table.content, agent).value_or(greetings.lastOnServer);
    if (table.outcome == FileResponse::failed || !mergeServerChanges(agent, greetings, serverGreetings) ||
        !m_server.put(tableOf(agent), buildCCAgentFileToStore(greetings.own)) ||
        !uploadRecordings(m_server, agent, greetings.own))
        return false;
    for (int index = 0; index < std::ssize(serverGreetings); ++index)
        if (isRecorded(serverGreetings[index]) && !isRecorded(greetings.own[index]))
            m_server.remove(recordingOf(agent, index));
    deleteStoredGreetings(agent);
    m_lastOnServer[agent] = greetings.own;
    return true;
}

// Adopts the greetings that another phone has changed on the server. If both phones have a new greeting in the same
// place, this phone's greeting moves to a free place. Returns false if there is none, if a recording is not available,
// or if the agent has changed the greetings in the meantime.
bool GreetingBackup::mergeServerChanges(const std::string& agent, StoredGreetings& greetings,
                                        const AgentGreetings& serverGreetings) {
    for (int index = 0; index < std::ssize(serverGreetings); ++index) {
        AgentGreeting& own = greetings.own[index];
        AgentGreeting& known = greetings.lastOnServer[index];
        AgentGreeting incoming = serverGreetings[index];
        if (!isChangedOnServer(incoming, known, own))
            continue;
        AgentGreetings previous = greetings.own;
        if (own != known && isRecorded(own)) {
            if (!makeRoom(agent, index, greetings.own, serverGreetings) ||
                !replaceGreetings(agent, previous, greetings))
                return false;
            previous = greetings.own;
        }
        const auto outcome =
            isRecorded(incoming) ? downloadRecording(m_server, agent, index, incoming, previous) : FileResponse::found;
        if (outcome == FileResponse::failed)
            return false;
        if (outcome == FileResponse::missing)
            continue;
        const AgentGreeting previouslyKnown = std::exchange(known, incoming);
        own = incoming;
        if (!replaceGreetings(agent, previous, greetings)) {
            known = previouslyKnown;
            return false;
        }
        if (!isRecorded(incoming))
            remove_tree(pathOf(agent, index));
    }
    return true;
}

void GreetingBackup::retrieve() {
    m_hasFailed = false;
    const auto agent = agentIdForFiles();
    if (!agent || !is_backup_url_http())
        return showAgentResult(PROMPT_GREETINGS_RETRIEVAL_FAILED_PLEASE_TRY);
    if (const auto kept = storedGreetings(*agent))  // deliver() merges them with the server's
        return deliverShowingProgress(*agent, *kept);
    AgentGreetings& lastOnServer = m_lastOnServer[*agent];
    // The agent has not deleted the greetings that the phone lacks: they have yet to be fetched.
    for (int index = 0; const AgentGreeting& own : agentGreetings())
        if (AgentGreeting& known = lastOnServer[index++]; own.label.empty())
            known = {};
    showRestoreProgress(TEXT_RETRIEVAL_IN_PROGRESS, SHORT_NOTICE_SECONDS);
    const FileResponse table = m_server.get(tableOf(*agent));
    if (table.outcome == FileResponse::failed)
        return fail(PROMPT_GREETINGS_RETRIEVAL_FAILED_PLEASE_TRY);
    const auto serverGreetings = readTable(table.content, *agent);
    if (!serverGreetings || std::ranges::none_of(*serverGreetings, isRecorded))
        return showAgentResult(PROMPT_NO_GREETINGS_FILE_FOUND_PRESS_CREATE);

    const AgentGreetings own = asStored(agentGreetings());
    StoredGreetings greetings{own, lastOnServer};
    const bool isMerged = mergeServerChanges(*agent, greetings, *serverGreetings);
    if (agentIdForFiles() != agent)
        return;
    lastOnServer = greetings.lastOnServer;
    sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
    if (isMerged && std::ranges::equal(greetings.own, *serverGreetings, isSameRecording)) {
        if (greetings.own != *serverGreetings)  // an older table
            m_server.put(tableOf(*agent), buildCCAgentFileToStore(greetings.own));
        return showRestoreProgress(PROMPT_RETRIEVAL_SUCCESSFUL, SHORT_NOTICE_SECONDS);
    }
    const int text =
        greetings.own == own ? PROMPT_NO_GREETINGS_WERE_RETRIEVED_PLEASE_TRY : PROMPT_NOT_ALL_GREETING_WERE_RETRIEVED;
    if (isMerged)
        showAgentResult(text);
    else
        fail(text);
}
