// A list whose nodes have stable addresses. It does not own the data of the nodes. Positions count from 1.
#pragma once

#include <algorithm>
#include <list>

template <typename Data>
class CPtrList {
public:
    class Node {
    public:
        Data* data = nullptr;

    private:
        friend CPtrList;
        typename std::list<Node>::iterator self;
    };

    int GetCount() const { return static_cast<int>(m_nodes.size()); }
    bool IsEmpty() const { return m_nodes.empty(); }

    Node* AddTail(Data* data) { return insert(m_nodes.end(), data); }
    Node* InsertAfter(Node* position, Data* data) {  // nullptr inserts at the beginning
        return insert(position ? std::next(position->self) : m_nodes.begin(), data);
    }

    // These return nullptr if there is no such node.
    Node* GetHeadNode() { return node(m_nodes.begin()); }
    Node* NextNode(const Node* from) { return node(std::next(from->self)); }
    Node* GetAt(int position) {
        return position < 1 || position > GetCount() ? nullptr : node(std::next(m_nodes.begin(), position - 1));
    }
    Node* Step(Node* from, int count) {  // moves by `count` nodes; backwards if it is negative
        const int position = IndexOf(from);
        return position < 0 ? nullptr : GetAt(position + count);
    }
    int IndexOf(const Node* wanted) const {  // returns the position, or -1 if the node is not in this list
        int position = 1;
        for (const Node& each : m_nodes) {
            if (&each == wanted)
                return position;
            ++position;
        }
        return -1;
    }

    Data* Unlink(Node* removed) {  // deletes the node and returns its data
        Data* data = removed->data;
        m_nodes.erase(removed->self);
        return data;
    }
    Data* RemoveHead() { return m_nodes.empty() ? nullptr : Unlink(&m_nodes.front()); }
    void DeleteAll() { m_nodes.clear(); }

    // Replaces the contents of the other list with the nodes from `first` to `last`, which are removed from this list.
    void Detach(Node* first, Node* last, CPtrList& other) {
        other.DeleteAll();
        other.m_nodes.splice(other.m_nodes.begin(), m_nodes, first->self, std::next(last->self));
    }
    // Moves all nodes of the other list to the end of this one.
    void AppendList(CPtrList& other) { m_nodes.splice(m_nodes.end(), other.m_nodes); }

    CPtrList() = default;
    CPtrList(const CPtrList&) = delete;
    CPtrList& operator=(const CPtrList&) = delete;

private:
    using Iterator = typename std::list<Node>::iterator;

    Node* insert(Iterator before, Data* data) {
        const Iterator added = m_nodes.emplace(before);
        added->data = data;
        added->self = added;
        return &*added;
    }
    Node* node(Iterator found) { return found == m_nodes.end() ? nullptr : &*found; }

    std::list<Node> m_nodes;
};
