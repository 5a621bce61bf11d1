// Lets a lower folder call a function of a higher one, which it may not include (tools/layers has the order).
//
// The lower folder declares a delegate with a name and a neutral result. The higher folder binds a function to it. Each
// folder binds all its delegates in one function, such as bindPhoneDelegates(), which main/bindDelegates.cpp calls at
// startup.
//
//     inline Delegate<bool()> isCallRinging{"isCallRinging", false};  // in the lower folder
//     isCallRinging.bind([] { return CCallMgr::calls().alerting; });  // in the higher folder
//     if (isCallRinging())                                            // calls it
//
// Until it is bound, a delegate returns its neutral result, as if the phone did not have the feature. Delegates must
// live as long as the process.
#pragma once

#include <atomic>
#include <string>
#include <type_traits>
#include <vector>

#include "platform/lifetime/neverDestroyed.h"

class DelegateBase {
public:
    const char* name() const { return m_name; }
    bool isBound() const { return m_isBound.load(std::memory_order_acquire); }

    DelegateBase(const DelegateBase&) = delete;
    DelegateBase& operator=(const DelegateBase&) = delete;

protected:
    explicit DelegateBase(const char* name) : m_name(name), m_next(first()) { first() = this; }
    ~DelegateBase() = default;
    void setBound(bool isBound) { m_isBound.store(isBound, std::memory_order_release); }

private:
    friend std::vector<std::string> unboundDelegates();
    static DelegateBase*& first() {
        static DelegateBase* head = nullptr;
        return head;
    }

    const char* m_name;
    DelegateBase* m_next;
    std::atomic<bool> m_isBound{false};
};

// An interface can replace several delegates for the same folder. Its virtual functions return the neutral results, and
// the higher folder derives a class from it:
//
//     inline Delegate<PowerDelegate> powerManager{"CPowerManager"};    powerManager->GetPowerValue()
//     powerManager.bind(new CPowerManager);  // this object must live as long as the process
template <typename Interface>
class Delegate : public DelegateBase {
public:
    explicit Delegate(const char* name) : DelegateBase(name) {}

    // nullptr restores the neutral results, for tests.
    void bind(Interface* object) {
        m_object.store(object, std::memory_order_release);
        setBound(object != nullptr);
    }

    Interface* operator->() const {
        static NeverDestroyed<Interface> neutral;
        Interface* object = m_object.load(std::memory_order_acquire);
        return object ? object : &*neutral;
    }
    Interface& operator*() const { return *operator->(); }

private:
    std::atomic<Interface*> m_object{nullptr};
};

template <typename Result, typename... Arguments>
class Delegate<Result(Arguments...)> : public DelegateBase {
public:
    using Function = Result (*)(Arguments...);

    explicit Delegate(const char* name) requires std::is_void_v<Result> : DelegateBase(name) {}
    template <typename Neutral = Result>
    explicit Delegate(const char* name, Neutral neutral = {}) requires(!std::is_void_v<Result>)
        : DelegateBase(name), m_neutral(std::move(neutral)) {}

    // nullptr restores the neutral result, for tests.
    void bind(Function function) {
        m_function.store(function, std::memory_order_release);
        setBound(function != nullptr);
    }

    Result operator()(Arguments... arguments) const {
        if (Function function = m_function.load(std::memory_order_acquire))
            return function(arguments...);
        if constexpr (!std::is_void_v<Result>)
            return m_neutral;
    }

private:
    struct Nothing {};
    std::atomic<Function> m_function{nullptr};
    [[no_unique_address]] std::conditional_t<std::is_void_v<Result>, Nothing, Result> m_neutral{};
};

// Returns the names of all unbound delegates, in alphabetical order.
std::vector<std::string> unboundDelegates();
