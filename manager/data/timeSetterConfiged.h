// Sets the phone's clock from the time that the call server tells. Each board has a class of its own for it.
#pragma once

#include <ctime>
#include <string>

class CTimeSetterConfiged {
public:
    virtual ~CTimeSetterConfiged() = default;
    virtual int SetTime(const tm& localTime) = 0;  // 0, or negative on failure
    // Nothing calls these two.
    virtual std::wstring GetTimeZoneName() const = 0;   // in which the board's clock counts
    virtual bool IsConfigured() const { return true; }  // false: the clock cannot be set
};
