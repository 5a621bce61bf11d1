// Records and plays one greeting while the agent works on it. A new recording is a temporary file until storeIn()
// stores it.
#pragma once

#include "application/options/greetings/agentGreetings.h"
#include "platform/tasks/deadline.h"

class GreetingRecording {
public:
    static constexpr int MAX_SECONDS = 10;
    enum class State { empty, recording, recorded, playing };

    // A new recording gets the file name `waveName`, without a folder (greetingWaveName()).
    GreetingRecording(const AgentGreeting& greeting, std::string waveName);
    ~GreetingRecording();  // calls stop(), and deletes a recording that was not stored
    GreetingRecording(const GreetingRecording&) = delete;
    GreetingRecording& operator=(const GreetingRecording&) = delete;

    State state() const { return m_state; }
    int seconds() const { return m_seconds; }  // the length of the recording, also while it is being made
    std::u16string durationText() const;       // such as "0:07"
    // Updates state() and seconds(). Call it at least once a second, since recording and playing also end by
    // themselves.
    void follow();

    // Begins a new recording in place of the former recording. False: that has failed, and state() tells whether
    // the former recording is left.
    bool record();
    bool play();  // begins to play the recording. False: it has failed, or there is no finished recording.
    // Calls stop(). Then stores a new recording on the flash, and its file name, checksum and length in the greeting.
    // True also if nothing new was recorded. False: there is no recording, or it cannot be stored.
    bool storeIn(AgentGreeting& greeting);

    void stop();  // ends recording or playing, and waits until that is done, at most five seconds

private:
    std::string newFile() const;
    void finish();

    const std::string m_waveName;
    std::string m_file;  // the recording that is played: the greeting's, or the new one
    State m_state = State::empty;
    int m_seconds = 0;
    Deadline::Clock::time_point m_begun;
};
