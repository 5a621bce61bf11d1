// A question that a lower folder asks of a higher one.
//
// The lower folder declares it, named and with a neutral answer; the owning folder answers all that are its own in one
// function, answerPhoneQuestions(), which main/installOwners.cpp calls:
//
//     inline Question<bool()> hasButtonModule{"hasButtonModule", false};     // the one who asks
//     hasButtonModule.answerWith([] { return CCallMgr::HasButtonModule(); });  // the owner
//
// It lives as long as the process. Until it has an answer the phone behaves as one without that part;
// unansweredQuestions() lists those left over.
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

// A neighbour that is asked more than three things is one question: an interface whose virtual functions have the
// neutral answers as their bodies. The owner derives from it.
//
//     inline Question<CallFacts> callFacts{"callFacts"};    callFacts->isCallActive()
//     callFacts.answerWith(new PhoneCallFacts);             // lives as long as the process
template <typename Interface>
class Question : public QuestionBase {
public:
    explicit Question(const char* name) : QuestionBase(name) {}

    // Null takes the owner away again, as tests do.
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

    // A null answer takes the owner away again, as tests do.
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

// The names of all questions that nobody answers yet, in alphabetical order.
std::vector<std::string> unansweredQuestions();
