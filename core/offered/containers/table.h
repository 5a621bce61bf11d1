// A table with a fixed number of slots. A new value gets the first free slot. 0 or nullptr marks a free slot, so it
// cannot be stored.
#pragma once

#include <algorithm>
#include <vector>

template <typename Value>
class CTable {
public:
    explicit CTable(int size) : m_slots(size > 0 ? size : 0) {}

    int add(const Value& value) {  // returns its slot, or -1 if the table is full
        const int slot = find(Value());
        set(slot, value);
        return slot;
    }
    Value get(int slot) const { return contains(slot) ? m_slots[slot] : Value(); }
    void set(int slot, const Value& value) {
        if (contains(slot))
            m_slots[slot] = value;
    }
    void removeAt(int slot) { set(slot, Value()); }
    void remove(const Value& value) { removeAt(indexOf(value)); }
    int indexOf(const Value& value) const { return value == Value() ? -1 : find(value); }
    bool isFull() const { return find(Value()) < 0; }
    bool isEmpty() const { return std::count(m_slots.begin(), m_slots.end(), Value()) == std::ssize(m_slots); }

private:
    bool contains(int slot) const { return slot >= 0 && slot < std::ssize(m_slots); }
    int find(const Value& value) const {
        const auto found = std::find(m_slots.begin(), m_slots.end(), value);
        return found == m_slots.end() ? -1 : static_cast<int>(found - m_slots.begin());
    }

    std::vector<Value> m_slots;
};
