/*
 * Loads a greeting in the calling task and sends its samples to "tAlsa", which waits for the
 * call's media and then writes them in chunks to the greeting device. Each greeting has a number,
 * and it continues only while currentNumber equals that number. Cancelling or replacing a greeting
 * therefore just changes currentNumber, and gives the semaphore to end a wait.
 */
#include "manager/audio/audio/greeting/greetingPlayer.h"

#include "core/log/eventLog.h"
#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
#include "manager/audio/audio/audioDelegates.h"
#include "manager/audio/audio/greeting/greetingRecorder.h"
#include "manager/audio/audio/soundFile.h"
#include "manager/audio/audioAdaptor.h"
#include "manager/data/setting.h"

namespace {

struct Greeting {
    uint32_t number = 0;
    Samples sound;
};
constexpr MessageKind<Greeting> PLAY_GREETING{mtPLAYGREETING};

std::atomic<uint32_t> lastNumber{0};
std::atomic<uint32_t> currentNumber{0};  // only the greeting with this number may play; 0: none
std::atomic<bool> waitsForStream{false};

int streamSemaphore() {
    static const int semaphore = semBCreate(SEM_Q_FIFO, SEM_EMPTY);
    return semaphore;
}

// Waits until the phone sends audio to the caller, so that the caller hears the greeting's first word.
void waitForMedia(uint32_t number) {
    const std::chrono::milliseconds delay(setting<eDATA_AGENTGREETINGSDELAY>());
    if (delay == 0ms)
        return;
    taskDelay(delay);
    // Discards a signal left over from an earlier wait, which would otherwise end this one at
    // once.
    semTake(streamSemaphore(), NO_WAIT);
    // Set before currentNumber is checked, while cancelGreeting clears the number before it reads
    // this flag. So a cancellation is either seen here or gives the semaphore, and never costs the
    // full two seconds.
    waitsForStream = true;
    if (currentNumber == number)
        semTake(streamSemaphore(), 2s);
    waitsForStream = false;
}

// Waits until the call is active, which it becomes only shortly after the greeting has been requested.
void waitForActiveCall(uint32_t number) {
    const Deadline deadline = 1s;
    while (currentNumber == number && !callsForAudio->isCallActive() && !deadline.passed() && taskDelay(10ms) == 0) {
    }
}

// Returns true if the greeting has been played to the end.
bool eptPlay_Gtg(const Greeting& greeting) {
    waitForMedia(greeting.number);
    waitForActiveCall(greeting.number);
    if (currentNumber != greeting.number)
        return false;
    if (!audioAdaptor().Greet_Config()) {
        logFailure("ConfigureGreetingResources Failed");
        return false;
    }
    // Number and call are checked again for each chunk, so a cancelled greeting or an ended call
    // stops the playback at the next chunk.
    const bool completed = playInChunks(greeting.sound, [&](std::span<const int16_t> chunk) {
        return currentNumber == greeting.number && callsForAudio->isCallActive() &&
               audioAdaptor().WritePcm(PcmDevice::greeting, chunk);
    });
    audioAdaptor().FreeGreetingResources();
    return completed;
}

bool handle(const TaskMessage& message) {
    std::optional<Greeting> greeting = message.get(PLAY_GREETING);
    if (!greeting)
        return false;
    const bool completed = currentNumber == greeting->number && eptPlay_Gtg(*greeting);
    // Clears the number only if it is still this greeting's. If greeting 8 has been requested
    // while 7 was playing, currentNumber stays 8 and the queued greeting can play.
    currentNumber.compare_exchange_strong(greeting->number, 0);
    if (completed)
        sendToTask(TASK_PHONE, GREETING_PLAYED);
    else
        callsForAudio->redrawPhoneScreen();
    return true;
}

void stopGreeting() {
    cancelGreeting();
    Alsa_Stop(AlsaStream::playback);
}

}  // namespace

GreetingRequest greetCaller(const std::string& path) {
    stopGreeting();
    std::optional<Samples> sound = loadSound(path);
    if (!sound) {
        logWarning("greetCaller: File open error: %s", path.c_str());
        return GreetingRequest::failed;
    }
    // Set before the message is sent, since handle() discards a greeting whose number is not the
    // current one.
    const uint32_t number = currentNumber = ++lastNumber;
    if (sendToTask(TASK_ALSA, PLAY_GREETING, {number, std::move(*sound)}))
        return GreetingRequest::started;
    // Without this, isGreetingPlaying() would remain true for a greeting that was never queued.
    currentNumber = 0;
    return GreetingRequest::failed;
}

GreetingRequest eptPlayGtg(const std::string& path) {
    if (!isGreetingPlaying())
        return greetCaller(path);
    stopGreeting();
    return GreetingRequest::stopped;
}

void cancelGreeting() {
    currentNumber = 0;
    letGreetingBegin();  // ends the greeting's wait for the caller
}

bool isGreetingPlaying() {
    return currentNumber != 0 || isAlsaActive(AlsaStream::playback);
}

void letGreetingBegin() {
    if (waitsForStream)
        semGive(streamSemaphore());
}

int tAlsa() {
    return Inbox(TASK_ALSA).serve({.handle = handle});
}
