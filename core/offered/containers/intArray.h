// A growable array that copies whole and answers -1 for what it does not hold.
#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

template <typename Value>
class CArray {
public:
    int GetCount() const { return static_cast<int>(m_values.size()); }
    void Add(const Value& value) { m_values.push_back(value); }

    // Valid until the next change. Behind the end: a new value, the last then.
    Value& GetAtOrCreate(int index) {
        return index >= 0 && index < GetCount() ? m_values[index] : m_values.emplace_back();
    }
    int RemoveAt(int index) {  // 0: there is no such value
        if (index < 0 || index >= GetCount())
            return 0;
        m_values.erase(m_values.begin() + index);
        return 1;
    }
    int Find(const Value& value) const {
        const auto found = std::find(m_values.begin(), m_values.end(), value);
        return found == m_values.end() ? -1 : static_cast<int>(found - m_values.begin());
    }
    void Assign(const CArray& other) { *this = other; }
    void Clear() { m_values.clear(); }

    auto begin() const { return m_values.begin(); }
    auto end() const { return m_values.end(); }

private:
    std::vector<Value> m_values;
};

using CIntArray = CArray<int32_t>;
