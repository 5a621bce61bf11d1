// Covers the whole display with one colour, so that the user finds broken pixels.
#pragma once

#include "manager/graphics/widget/widget.h"

class CLcdTest : public CWidget {
public:
    explicit CLcdTest(const DisplayLayout& layout);

protected:
    void draw() override;
};
