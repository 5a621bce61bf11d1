// A list whose nodes the caller can keep pointers to. The data of the nodes belong to the caller. Positions count
// from 1.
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
    Node* InsertAfter(Node* position, Data* data) {  // position null: at the beginning
        return insert(position ? std::next(position->self) : m_nodes.begin(), data);
    }

    // Null: there is no such node.
    Node* GetHeadNode() { return node(m_nodes.begin()); }
    Node* NextNode(const Node* from) { return node(std::next(from->self)); }
    Node* GetAt(int position) {
        return position < 1 || position > GetCount() ? nullptr : node(std::next(m_nodes.begin(), position - 1));
    }
    Node* Step(Node* from, int count) {  // `count` nodes on; below 0: back
        const int position = IndexOf(from);
        return position < 0 ? nullptr : GetAt(position + count);
    }
    int IndexOf(const Node* wanted) const {  // the position. -1: the node is not in this list
        int position = 1;
        for (const Node& each : m_nodes) {
            if (&each == wanted)
                return position;
            ++position;
        }
        return -1;
    }

    Data* Unlink(Node* gone) {  // deletes the node and returns its data
        Data* data = gone->data;
        m_nodes.erase(gone->self);
        return data;
    }
    Data* RemoveHead() { return m_nodes.empty() ? nullptr : Unlink(&m_nodes.front()); }
    void DeleteAll() { m_nodes.clear(); }

    // Empties the other list, and moves the nodes from `first` to `last` into it.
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
    using Place = typename std::list<Node>::iterator;

    Node* insert(Place before, Data* data) {
        const Place place = m_nodes.emplace(before);
        place->data = data;
        place->self = place;
        return &*place;
    }
    Node* node(Place place) { return place == m_nodes.end() ? nullptr : &*place; }

    std::list<Node> m_nodes;
};
