/*
 * Runs one sound stream at a time and tracks it as a state. record() and play() start a stream,
 * update() notices when it has ended by itself, and stop() ends it early. Both lead to finish(),
 * which waits for the stream and takes the new state from the file. storeIn() then moves a new
 * recording out of the temporary folder.
 */
#include "application/options/greetings/greetingRecording.h"

#include <algorithm>

#include "core/process/directories.h"
#include "core/text/widenedText.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/greeting/greetingChecksum.h"
#include "manager/audio/audio/greeting/greetingRecorder.h"
#include "manager/audio/audioAdaptor.h"
#include "platform/files/atomicWrite.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr char TEMPORARY_FOLDER[] = "/VelorDir/customerdata/CCtemp/";
constexpr int SOUND_DEVICE = 2;
constexpr auto SAVE_TIMEOUT = 5s;

// "0:07" gives 7. Without a colon, npos + 1 is 0, so the whole text is read; an empty text gives
// 0.
int secondsOf(const std::u16string& duration) {
    return std::clamp(std::atoi(narrowed(duration.substr(duration.find(u':') + 1)).c_str()), 0,
                      GreetingRecording::MAX_SECONDS);
}

void stopAndWait(AlsaStream stream) {
    Alsa_Stop(stream);
    for (const Deadline deadline = SAVE_TIMEOUT; isAlsaActive(stream) && !deadline.passed() && taskDelay(10ms) == 0;) {
    }
}

}  // namespace

GreetingRecording::GreetingRecording(const AgentGreeting& greeting, std::string waveName)
    : m_waveName(std::move(waveName)),
      m_file(greeting.fileName),
      m_state(m_file.empty() ? State::empty : State::recorded),
      m_seconds(secondsOf(greeting.duration)) {}

// The stream must end before its folder is deleted.
GreetingRecording::~GreetingRecording() {
    stop();
    remove_tree(TEMPORARY_FOLDER);
}

std::string GreetingRecording::newFile() const {
    return TEMPORARY_FOLDER + m_waveName;
}

std::u16string GreetingRecording::durationText() const {
    return (m_seconds < 10 ? u"0:0" : u"0:") + widened(std::to_string(m_seconds));
}

bool GreetingRecording::record() {
    stop();
    if (mkdirParents(newFile()) != 0)
        return false;
    // Deleted only when the folder exists, so a failure above leaves the previous recording
    // usable.
    remove_tree(newFile());
    audioAdaptor().HeadsetActiveByDefault();
    m_file = newFile();
    m_state = State::recording;
    m_seconds = 0;
    m_startTime = Deadline::Clock::now();
    if (Alsa_Record(SOUND_DEVICE, m_file, std::chrono::seconds(MAX_SECONDS)))
        return true;
    stop();
    return false;
}

bool GreetingRecording::play() {
    if (m_state != State::recorded)
        return m_state == State::playing;
    audioAdaptor().HeadsetActiveByDefault();
    m_state = State::playing;
    if (Alsa_Play(SOUND_DEVICE, m_file))
        return true;
    stop();
    return false;
}

void GreetingRecording::update() {
    if (m_state == State::recording)
        m_seconds = std::min<int>(
            std::chrono::round<std::chrono::seconds>(Deadline::Clock::now() - m_startTime).count(), MAX_SECONDS);
    // While nothing runs, finish() returns at once, so extra calls do no harm.
    if (!isAlsaActive(AlsaStream::capture) && !isAlsaActive(AlsaStream::playback))
        finish();
}

void GreetingRecording::stop() {
    // Takes the final length first, since finish() does not measure it.
    update();
    finish();
}

void GreetingRecording::finish() {
    if (m_state != State::recording && m_state != State::playing)
        return;
    stopAndWait(m_state == State::recording ? AlsaStream::capture : AlsaStream::playback);
    // The headset stays active if other audio is using it.
    if (!audioIsStarted())
        audioAdaptor().HeadsetInactive();
    // Without a checksum there is no usable file, so the state becomes empty.
    m_state = Greeting_Checksum(m_file) ? State::recorded : State::empty;
    // A recording of 0.3 seconds rounds to 0 but is shown as 1.
    m_seconds = m_state == State::recorded ? std::max(m_seconds, 1) : 0;
}

bool GreetingRecording::storeIn(AgentGreeting& greeting) {
    stop();
    if (m_state != State::recorded)
        return false;
    if (m_file != newFile())
        return true;
    const std::string target = GREETING_FOLDER + m_waveName;
    if (mkdirParents(target) != 0 || !atomicRename(phonePath(m_file), phonePath(target)))
        return false;
    // Changed only after the move has succeeded, so a failure leaves the greeting as it was.
    greeting.fileName = m_file = target;
    greeting.checksum = Greeting_Checksum(target).value_or("");
    greeting.duration = durationText();
    return true;
}
