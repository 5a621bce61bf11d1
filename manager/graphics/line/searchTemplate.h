// The template of the line in which the user types a name to search the contacts, and its field numbers.
#pragma once

#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/line/lineTemplate.h"

constexpr int SEARCH_LABEL_FIELD = 1;
constexpr int SEARCH_TEXT_FIELD = 4;

constexpr int searchTemplate(const DisplayLayout& layout) {
    return layout.kind == DisplayLayout::medium ? LINE_EDIT_NAME_MEDIUM : LINE_EDIT_NAME;
}
