// A list of pointers. The items themselves belong to the caller.
//
// Positions count from 0; a negative position means the end. A null result means that there is no such item. Only one
// iteration can be under way: indexOf, at and the find operations end it.
#pragma once

#include <list>

// An item that a list can search for by key. Its class decides which types of key there are, and what a key points to.
class CListElement {
public:
    virtual ~CListElement() = default;
    virtual int compare(const void* key, int keyType) const = 0;  // 0: it matches
    virtual int isValid() const { return 1; }                     // for derived classes; the list does not ask
};

template <typename Item>
class CList {
public:
    CList() = default;
    virtual ~CList() = default;
    CList(const CList&) = delete;
    CList& operator=(const CList&) = delete;

    // Returns the position of the item. If the list is shorter than `position`, the item is added at the end.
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
    virtual int remove(const Item* item) {  // -1: removed. 0: the list does not have it
        for (Node node = m_items.begin(); node != m_items.end(); ++node) {
            if (*node == item) {
                erase(node);
                return -1;
            }
        }
        return 0;
    }

    int indexOf(const Item* item) {  // -1: the list does not have it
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

    // To go through the list, call first(), then next() until it returns null, then endIteration(). Items may be
    // removed meanwhile.
    virtual Item* first() {
        m_next = m_items.begin();
        return next();
    }
    Item* next() {
        m_current = m_next;
        return m_current == m_items.end() ? nullptr : *m_next++;
    }
    // Removes what first() or next() has returned last. Null: there is none. The item must still be in the list.
    Item* removeCurrent() { return m_current == m_items.end() ? nullptr : erase(m_current); }
    virtual void endIteration() { m_current = m_next = m_items.end(); }

    // These look for items whose compare() returns 0. After findFirst, call findNext until it returns null: that ends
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
