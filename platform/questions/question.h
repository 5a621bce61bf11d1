// Lets a lower folder ask something of a higher one, which it may not include (tools/layers has the order).
//
// The lower folder declares a question, with its name and a neutral answer. The higher folder sets the true answer. It
// does so for all its questions in one function, such as answerPhoneQuestions(), which main/installOwners.cpp calls at
// the start.
//
//     inline Question<bool()> isCallRinging{"isCallRinging", false};        // in the lower folder
//     isCallRinging.answerWith([] { return CCallMgr::calls().alerting; });  // in the higher folder
//     if (isCallRinging())                                                  // asks
//
// Until answerWith was called, a question has its neutral answer: the phone behaves as if it had no such part.
// Questions live as long as the process.
#pragma once

#include <atomic>
#include <string>
#include <type_traits>
#include <vector>

class QuestionBase {
public:
    const char* name() const { return m_name; }
    bool answered() const { return m_answered.load(std::memory_order_acquire); }

    QuestionBase(const QuestionBase&) = delete;
    QuestionBase& operator=(const QuestionBase&) = delete;

protected:
    explicit QuestionBase(const char* name) : m_name(name), m_next(first()) { first() = this; }
    ~QuestionBase() = default;
    void setAnswered(bool answered) { m_answered.store(answered, std::memory_order_release); }

private:
    friend std::vector<std::string> unansweredQuestions();
    static QuestionBase*& first() {
        static QuestionBase* head = nullptr;
        return head;
    }

    const char* m_name;
    QuestionBase* m_next;
    std::atomic<bool> m_answered{false};
};

// Several questions to the same folder may be one interface. Its virtual functions have the neutral answers as their
// bodies, and the higher folder derives a class from it:
//
//     inline Question<CallFacts> callFacts{"callFacts"};    callFacts->isCallActive()
//     callFacts.answerWith(new PhoneCallFacts);             // this object must live as long as the process
template <typename Interface>
class Question : public QuestionBase {
public:
    explicit Question(const char* name) : QuestionBase(name) {}

    // Null: the neutral answers are in force again, as some tests need it.
    void answerWith(Interface* owner) {
        m_owner.store(owner, std::memory_order_release);
        setAnswered(owner != nullptr);
    }

    Interface* operator->() const {
        static Interface& neutral = *new Interface;  // outlives every task
        Interface* owner = m_owner.load(std::memory_order_acquire);
        return owner ? owner : &neutral;
    }
    Interface& operator*() const { return *operator->(); }

private:
    std::atomic<Interface*> m_owner{nullptr};
};

template <typename Result, typename... Arguments>
class Question<Result(Arguments...)> : public QuestionBase {
public:
    using Answer = Result (*)(Arguments...);

    explicit Question(const char* name) requires std::is_void_v<Result> : QuestionBase(name) {}
    template <typename Neutral = Result>
    explicit Question(const char* name, Neutral neutral = {}) requires(!std::is_void_v<Result>)
        : QuestionBase(name), m_neutral(std::move(neutral)) {}

    // Null: the neutral answer is in force again, as some tests need it.
    void answerWith(Answer answer) {
        m_answer.store(answer, std::memory_order_release);
        setAnswered(answer != nullptr);
    }

    Result operator()(Arguments... arguments) const {
        if (Answer answer = m_answer.load(std::memory_order_acquire))
            return answer(arguments...);
        if constexpr (!std::is_void_v<Result>)
            return m_neutral;
    }

private:
    struct Nothing {};
    std::atomic<Answer> m_answer{nullptr};
    [[no_unique_address]] std::conditional_t<std::is_void_v<Result>, Nothing, Result> m_neutral{};
};

// The names of all questions that have only their neutral answer, in alphabetical order.
std::vector<std::string> unansweredQuestions();
