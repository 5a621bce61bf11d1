// Sets the clock of the phone.
#pragma once

#include "manager/data/timeSetterConfiged.h"

class CDspgTimeSetterConfiged : public CTimeSetterConfiged {
public:
    static CDspgTimeSetterConfiged& instance();

    int SetTime(const tm& time) override;
    std::wstring GetTimeZoneName() const override { return L"UTC"; }
};
