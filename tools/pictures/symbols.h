// The outlines of symbols, on a grid of 24 x 24 units.
#pragma once

#include <QPainterPath>
#include <string>

constexpr double SYMBOL_GRID = 24;

// The name may be:
//   phone-paused    a symbol of the icon font
//   'ABC'           letters, between apostrophes
//   arrows-lr       triangles that point left, right, up or down (l, r, u, d)
//   one+other       `one` is a symbol or triangles; `other` is any of these, drawn small at the lower right corner
// Throws std::runtime_error if the font has no such symbol.
QPainterPath symbol(const std::string& name);
