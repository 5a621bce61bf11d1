// An array that grows as needed.
#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

template <typename Value>
class CArray {
public:
    int GetCount() const { return static_cast<int>(m_values.size()); }
    void Add(const Value& value) { m_values.push_back(value); }

    // Returns the value at the index. If there is none, appends a value and returns that. The reference is valid until
    // the next change.
    Value& GetAtOrCreate(int index) {
        return index >= 0 && index < GetCount() ? m_values[index] : m_values.emplace_back();
    }
    int RemoveAt(int index) {  // returns 1, or 0 if there is no such index
        if (index < 0 || index >= GetCount())
            return 0;
        m_values.erase(m_values.begin() + index);
        return 1;
    }
    int Find(const Value& value) const {  // returns the index of the value, or -1 if there is none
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
