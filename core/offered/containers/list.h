// A list of pointers, which does not own the items.
//
// Positions count from 0; a negative position means the end. Functions return nullptr if there is no such item. Only
// one iteration is possible at a time: indexOf, at and the find functions end it.
#pragma once

#include <list>

// An item that can be found by key. Its class defines the types of keys, and what a key points to.
class CListElement {
public:
    virtual ~CListElement() = default;
    virtual int compare(const void* key, int keyType) const = 0;  // returns 0 if the key matches
    virtual int isValid() const { return 1; }                     // for derived classes; not called by the list
};

template <typename Item>
class CList {
public:
    CList() = default;
    virtual ~CList() = default;
    CList(const CList&) = delete;
    CList& operator=(const CList&) = delete;

    // Returns the position of the item. Appends it if the list is shorter than `position`.
    virtual int insert(Item* item, int position) {
        const int index = position < 0 || position > size() ? size() : position;
        m_items.insert(std::next(m_items.begin(), index), item);
        return index;
    }
    virtual Item* removeAt(int position) {
        if (m_items.empty() || position >= size())
            return nullptr;
        return erase(position < 0 ? std::prev(m_items.end()) : std::next(m_items.begin(), position));
    }
    virtual int remove(const Item* item) {  // returns -1 if the item was removed, or 0 if it is not in the list
        for (Node node = m_items.begin(); node != m_items.end(); ++node) {
            if (*node == item) {
                erase(node);
                return -1;
            }
        }
        return 0;
    }

    int indexOf(const Item* item) {  // returns -1 if the item is not in the list
        int index = 0;
        Item* each = first();
        for (; each && each != item; each = next())
            ++index;
        endIteration();
        return each ? index : -1;
    }
    Item* at(int position) {
        Item* item = first();
        for (int left = position < 0 ? size() - 1 : position; item && left > 0; --left)
            item = next();
        endIteration();
        return item;
    }

    // To iterate, call first(), then next() until it returns nullptr, then endIteration(). Items may be removed during
    // the iteration.
    virtual Item* first() {
        m_next = m_items.begin();
        return next();
    }
    Item* next() {
        m_current = m_next;
        return m_current == m_items.end() ? nullptr : *m_next++;
    }
    // Removes and returns the item that first() or next() returned last, which must still be in the list. Returns
    // nullptr if there is none.
    Item* removeCurrent() { return m_current == m_items.end() ? nullptr : erase(m_current); }
    virtual void endIteration() { m_current = m_next = m_items.end(); }

    // These find items whose compare() returns 0. After findFirst, call findNext until it returns nullptr, which ends
    // the iteration.
    Item* find(const void* key, int keyType) {
        Item* found = findFirst(key, keyType);
        if (found)
            endIteration();
        return found;
    }
    Item* findFirst(const void* key, int keyType) { return matchFrom(first(), key, keyType); }
    Item* findNext(const void* key, int keyType) { return matchFrom(next(), key, keyType); }

    virtual int count() const { return size(); }

private:
    using Node = typename std::list<Item*>::iterator;

    int size() const { return static_cast<int>(m_items.size()); }

    Item* erase(Node node) {
        if (node == m_next)
            ++m_next;
        if (node == m_current)
            m_current = node == m_items.begin() ? m_items.end() : std::prev(node);
        Item* item = *node;
        m_items.erase(node);
        return item;
    }

    Item* matchFrom(Item* item, const void* key, int keyType) {
        while (item && item->compare(key, keyType) != 0)
            item = next();
        if (!item)
            endIteration();
        return item;
    }

    std::list<Item*> m_items;
    Node m_current = m_items.end();
    Node m_next = m_items.end();
};
