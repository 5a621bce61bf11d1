// An object with static storage duration that is never destroyed. Tasks still run while the process exits, and would
// use a destroyed object.
//
//     Dsp& dsp() {
//         static NeverDestroyed<Dsp> instance;
//         return *instance;
//     }
//
// A class with a private constructor declares `friend class NeverDestroyed<Dsp>;`.
#pragma once

#include <utility>

template <class T>
class NeverDestroyed {
public:
    template <class... Arguments>
    explicit NeverDestroyed(Arguments&&... arguments) : m_object(std::forward<Arguments>(arguments)...) {}
    ~NeverDestroyed() {}  // leaves m_object alone

    NeverDestroyed(const NeverDestroyed&) = delete;
    NeverDestroyed& operator=(const NeverDestroyed&) = delete;

    T& operator*() { return m_object; }
    T* operator->() { return &m_object; }

private:
    union {
        T m_object;
    };
};

template <class T>
NeverDestroyed(T) -> NeverDestroyed<T>;
