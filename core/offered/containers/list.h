// A list of items that belong to others, with one cursor of its own.
//
// Positions count from 0, and a negative one means the end. An item that is not there is null. There is one cursor:
// indexOf, at and the find operations move it, so they end an iteration that is under way.
#pragma once

#include <list>

// An item that a list can search for by key.
class CListElement {
public:
    virtual ~CListElement() = default;
    virtual int compare(const void* key, int keyType) const = 0;  // 0: it matches
    virtual int isValid() const { return 1; }
};

template <typename Item>
class CList {
public:
    CList() = default;
    virtual ~CList() = default;
    CList(const CList&) = delete;
    CList& operator=(const CList&) = delete;

    // Answers where the item now stands: at the end when the list is shorter than the position.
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
    virtual int remove(const Item* item) {  // -1 when it was there, else 0
        for (Node node = m_items.begin(); node != m_items.end(); ++node) {
            if (*node == item) {
                erase(node);
                return -1;
            }
        }
        return 0;
    }

    int indexOf(const Item* item) {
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

    // An iteration: first, next as long as there are items, then endIteration. It survives the removal of any item.
    virtual Item* first() {
        m_next = m_items.begin();
        return next();
    }
    Item* next() {
        m_current = m_next;
        return m_current == m_items.end() ? nullptr : *m_next++;
    }
    Item* removeCurrent() { return m_current == m_items.end() ? nullptr : erase(m_current); }
    virtual void endIteration() { m_current = m_next = m_items.end(); }

    // The first item that matches. Between findFirst and the null of findNext the iteration goes on.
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
