// The prompt: it tells the user what to do. Only screens with a separate line for it use this widget; on others the
// prompt stands on the title line.
#pragma once

#include "manager/graphics/line/line.h"

class CPromptLine : public CLine {
public:
    explicit CPromptLine(const DisplayLayout& layout);

    // Replaces the template LINE_PROMPT by LINE_PROMPT_FIELD, which looks the same. Nothing in the phone calls it.
    void setPromptField();

protected:
    bool showsCaption() const override { return true; }  // so a long prompt is drawn a little smaller
    void paintLine() override;
    int textBottom() const override;
    int getFillColor() const override;
    int getTextColor() const override;

private:
    bool hasRule() const;  // a line is drawn below the prompt
};
