// Covers the whole display, so that the user finds broken pixels: a large display with white, any other with black.
#pragma once

#include "manager/graphics/widget/widget.h"

class CLcdTest : public CWidget {
public:
    explicit CLcdTest(const DisplayLayout& layout);

protected:
    void draw() override;
};
