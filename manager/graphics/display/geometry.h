// Points and rectangles in pixels. Both edges of a rectangle belong to it: (0, 0, -1, -1) is empty.
#pragma once

#include <algorithm>

namespace WML_UI {

struct CPoint {
    int x = 0;
    int y = 0;

    void set(int newX, int newY) { *this = {newX, newY}; }
    void offset(int dx, int dy) { *this = {x + dx, y + dy}; }
    bool operator==(const CPoint&) const = default;
};

// Since both edges are included, a width is right - left + 1, and the default of 0 to -1 gives 0.
struct CRect {
    int left = 0;
    int top = 0;
    int right = -1;
    int bottom = -1;

    static CRect ofSize(int x, int y, int width, int height) { return {x, y, x + width - 1, y + height - 1}; }

    int width() const { return right - left + 1; }
    int height() const { return bottom - top + 1; }
    // Tests for negative sizes too, which deflate() and intersected() can produce.
    bool isEmpty() const { return width() <= 0 || height() <= 0; }

    void set(int newLeft, int newTop, int newRight, int newBottom) { *this = {newLeft, newTop, newRight, newBottom}; }
    // Keeps the left edge and moves the right one.
    void setWidth(int width) { right = left + width - 1; }
    void setHeight(int height) { bottom = top + height - 1; }
    void setSize(int width, int height) {
        setWidth(width);
        setHeight(height);
    }
    void moveTo(int x, int y) { *this = ofSize(x, y, width(), height()); }
    void offset(int dx, int dy) { *this = {left + dx, top + dy, right + dx, bottom + dy}; }
    // Moves all four edges inwards, so the width shrinks by 2 * dx; a negative value enlarges the
    // rectangle.
    void deflate(int dx, int dy) { *this = {left + dx, top + dy, right - dx, bottom - dy}; }

    CRect movedBy(int dx, int dy) const { return {left + dx, top + dy, right + dx, bottom + dy}; }
    // Without an overlap the edges cross: columns 0 to 4 and 10 to 14 give left 10 and right 4, a
    // width of -5. Check isEmpty() before using the result.
    CRect intersected(const CRect& other) const {
        return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
                std::min(bottom, other.bottom)};
    }
    // False for every point if the rectangle is empty, as no value lies between crossed edges.
    bool contains(const CPoint& point) const {
        return left <= point.x && point.x <= right && top <= point.y && point.y <= bottom;
    }
    bool operator==(const CRect&) const = default;
};

}  // namespace WML_UI

using WML_UI::CPoint;
using WML_UI::CRect;
