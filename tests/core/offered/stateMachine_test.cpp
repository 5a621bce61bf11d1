/*
 * Checks CStateMachine with three states whose actions write their names into a shared string. An
 * event picks a transition from the current state, then runs the exit action, the transition's
 * action and the entry action, so the string shows both what ran and in which order. States and
 * transitions are added and the initial state is set before StartStateMachine; events are refused
 * until then. Actions may call back into the machine to change its target.
 */
#include "core/offered/state/stateMachine.h"

#include <gtest/gtest.h>

namespace {

class StateMachine : public testing::Test {
protected:
    CStateMachine machine{"Test", 3};
    std::string done;  // the actions that were executed, in order

    // A zero argument is left out of the text, so "+A" stands for an entry without an argument and
    // "+A3" for one caused by an event with 3.
    CStateMachine::Action note(const std::string& text) {
        return [this, text](int argument) { done += text + (argument ? std::to_string(argument) : "") + " "; };
    }
    std::string takeDone() { return std::exchange(done, ""); }

    void SetUp() override {
        for (const std::string name : {"A", "B", "C"})
            machine.AddState(name, note("+" + name), note("-" + name));
        machine.AddTransition("A", "B", "go", note("A>B"));
        // The target "_History" stands for the state that was left last: after A to B, "back"
        // leads to A.
        machine.AddTransition("B", "_History", "back", note("back"));
        machine.AddTransition("A", "A", "stay", note("stay"));
        machine.AddTransition("A", "nowhere", "lost", note("lost"));
        machine.SetInitialState("A");
    }
};

TEST_F(StateMachine, RunsExitTransitionAndEntry) {
    EXPECT_EQ(machine.ProcessEvent("go"), -1);
    machine.StartStateMachine();
    EXPECT_EQ(machine.ProcessEvent("back"), -1);
    // A transition from a state to itself runs its own action without exit or entry, and does not
    // count as leaving, so there is still no previous state.
    EXPECT_EQ(machine.ProcessEvent("stay", 1), 0);
    EXPECT_EQ(machine.PreviousStateName(), "");
    EXPECT_EQ(machine.ProcessEvent("go", 2), 0);
    EXPECT_EQ(machine.ProcessEvent("back", 3), 0);
    EXPECT_EQ(machine.PreviousStateName(), "B");
    // The target was never added. The event fails before any action runs, and the machine stays in
    // A.
    EXPECT_EQ(machine.ProcessEvent("lost"), -1);
    EXPECT_TRUE(machine.IsInState("A"));
    machine.StopStateMachine();
    EXPECT_TRUE(machine.IsInState(""));
    EXPECT_EQ(takeDone(), "+A stay1 -A2 A>B2 +B2 -B3 back3 +A3 -A ");
}

TEST_F(StateMachine, TheNewestTransitionWinsOverTheExactOne) {
    // "_*" matches whichever state is current. Added after the transition from A to B, it takes
    // precedence.
    machine.AddTransition("_*", "C", "go");
    machine.StartStateMachine();
    machine.ProcessEvent("go");
    EXPECT_TRUE(machine.IsInState("C"));
}

TEST_F(StateMachine, AnActionMayChooseTheStateToEnter) {
    // The choice made within the action replaces B as the target: A has been left by then, C is
    // entered, and B is neither entered nor left.
    machine.AddTransition("A", "B", "go", [this](int) { machine.SetState("C"); });
    machine.StartStateMachine();
    machine.ProcessEvent("go");
    EXPECT_EQ(takeDone(), "+A -A +C ");
    EXPECT_FALSE(machine.SetState("nowhere"));
    EXPECT_TRUE(machine.IsInState("C"));
}

TEST_F(StateMachine, AnExitActionMayChooseTheStateToEnter) {
    // Adding A again replaces its actions, so starting no longer notes "+A".
    machine.AddState("A", {}, [this](int) { machine.SetState("C"); });
    machine.SetInitialState("A");
    machine.StartStateMachine();
    machine.ProcessEvent("go");
    // The transition's own action still runs after the exit action has chosen C; just the state
    // entered at the end is different.
    EXPECT_EQ(takeDone(), "A>B +C ");
}

TEST_F(StateMachine, HasNothingToEnterOrLeaveWithoutAState) {
    machine.StopStateMachine();
    machine.SetInitialState("nowhere");
    // Before the start this sets the state without an entry action. Starting with an unknown
    // initial state then leaves B in place.
    machine.SetState("B");
    machine.StartStateMachine();
    EXPECT_EQ(takeDone(), "");
    EXPECT_TRUE(machine.IsInState("B"));
}

TEST_F(StateMachine, HasNoHistoryBeforeAStateWasLeft) {
    machine.SetInitialState("B");
    machine.StartStateMachine();
    EXPECT_EQ(machine.ProcessEvent("back"), -1);
    EXPECT_TRUE(machine.IsInState("B"));
}

TEST_F(StateMachine, DumpsItsLastLinesOldestFirst) {
    machine.Log("off");
    machine.SetLogLevel(StateMachineLog::ON);
    for (int i = 1; i <= 4; ++i)
        machine.Log("line %d", i);
    testing::internal::CaptureStdout();
    machine.DumpLog();
    const std::string dump = testing::internal::GetCapturedStdout();
    EXPECT_EQ(dump.find("line 1"), std::string::npos);
    EXPECT_LT(dump.find("001-00:00:00"), dump.find("Test:line 2"));
    EXPECT_LT(dump.find("Test:line 2"), dump.find("Test:line 4"));
}

}  // namespace
