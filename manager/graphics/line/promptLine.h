// The line that tells the user what to do, on screens that have one of their own for it.
#pragma once

#include "manager/graphics/line/line.h"

class CPromptLine : public CLine {
public:
    explicit CPromptLine(const DisplayLayout& layout);

    void setPromptField();

protected:
    bool showsCaption() const override { return true; }
    void paintLine() override;
    int textBottom() const override;
    int getFillColor() const override;
    int getTextColor() const override;

private:
    bool hasRule() const;  // under it
};
