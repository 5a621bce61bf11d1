// Sets this board's clock to the call server's time.
#pragma once

#include "manager/data/timeSetterConfiged.h"

class CDspgTimeSetterConfiged : public CTimeSetterConfiged {
public:
    static CDspgTimeSetterConfiged& instance();

    int SetTime(const tm& localTime) override;                        // returns 0, or -1 on failure
    std::wstring GetTimeZoneName() const override { return L"UTC"; }  // the clock treats the server's time as UTC
};
