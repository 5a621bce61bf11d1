// The sound of one greeting while the agent works on it. What he records lies aside until he keeps it.
#pragma once

#include "application/options/greetings/agentGreetings.h"
#include "platform/tasks/deadline.h"

class GreetingRecording {
public:
    static constexpr int MOST_SECONDS = 10;
    enum class State { empty, recording, recorded, playing };

    GreetingRecording(const AgentGreeting& greeting, std::string waveName);
    ~GreetingRecording();  // what was not kept is gone
    GreetingRecording(const GreetingRecording&) = delete;
    GreetingRecording& operator=(const GreetingRecording&) = delete;

    State state() const { return m_state; }
    int seconds() const { return m_seconds; }  // so far
    std::u16string durationText() const;
    void follow();  // once a second: recording and playing end by themselves

    // Each is false when it has failed.
    bool record();
    bool play();
    bool keepIn(AgentGreeting& greeting);  // which is as it was after a failure

    void stop();

private:
    std::string newFile() const;
    void finish();

    const std::string m_waveName;
    std::string m_file;  // that is played: the greeting's, or the new one
    State m_state = State::empty;
    int m_seconds = 0;
    Deadline::Clock::time_point m_begun;
};
