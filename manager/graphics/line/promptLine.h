// The prompt, which tells the user what to do. Only screens with a separate line for it use this widget; on others the
// prompt is shown on the title line.
#pragma once

#include "manager/graphics/line/line.h"

class CPromptLine : public CLine {
public:
    explicit CPromptLine(const DisplayLayout& layout);

    // Replaces the template LINE_PROMPT by LINE_PROMPT_FIELD, which looks the same. Currently unused.
    void setPromptField();

protected:
    bool shrinksCaption() const override { return true; }
    void paintLine() override;
    int textBottom() const override;
    int getFillColor() const override;
    int getTextColor() const override;

private:
    bool hasSeparator() const;  // a line is drawn below the prompt
};
