// Sets the clock of this board when the call server has told the time.
#pragma once

#include "manager/data/timeSetterConfiged.h"

class CDspgTimeSetterConfiged : public CTimeSetterConfiged {
public:
    static CDspgTimeSetterConfiged& instance();

    int SetTime(const tm& localTime) override;                        // the server's. 0, or -1 if that fails
    std::wstring GetTimeZoneName() const override { return L"UTC"; }  // the clock counts that time as UTC
};
