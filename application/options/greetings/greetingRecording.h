// Records and plays a greeting while the agent edits it. A new recording is a temporary file until storeIn().
#pragma once

#include "application/options/greetings/agentGreetings.h"
#include "platform/tasks/deadline.h"

class GreetingRecording {
public:
    static constexpr int MAX_SECONDS = 10;
    enum class State { empty, recording, recorded, playing };

    // `waveName` is the file name for a new recording, without a folder (greetingWaveName()).
    GreetingRecording(const AgentGreeting& greeting, std::string waveName);
    ~GreetingRecording();  // calls stop(), and deletes a recording that was not stored
    GreetingRecording(const GreetingRecording&) = delete;
    GreetingRecording& operator=(const GreetingRecording&) = delete;

    State state() const { return m_state; }
    int seconds() const { return m_seconds; }  // the length of the recording, also during recording
    std::u16string durationText() const;       // such as "0:07"
    // Updates state() and seconds(). Call at least once a second, since recording and playing also end automatically.
    void update();

    // Starts a new recording, which replaces the previous one. Returns false on failure; state() then says whether the
    // previous recording still exists.
    bool record();
    bool play();  // starts playing the recording; returns false on failure or if there is none
    // Calls stop(), and then stores a new recording in flash, and its file name, checksum and length in the greeting.
    // Returns true if there is nothing new to store, and false if there is no recording or it cannot be stored.
    bool storeIn(AgentGreeting& greeting);

    void stop();  // stops recording or playing, and waits at most five seconds for that

private:
    std::string newFile() const;
    void finish();

    const std::string m_waveName;
    std::string m_file;  // the current recording: the greeting's, or the new one
    State m_state = State::empty;
    int m_seconds = 0;
    Deadline::Clock::time_point m_startTime;
};
