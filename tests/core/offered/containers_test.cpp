/*
 * Checks the containers that hold pointers, words and integers. The list tests share a fixture
 * whose elements are linked by pointer, and much of their concern is the lock: an iteration begun
 * with first() keeps other threads out until endIteration(), while its own thread may go on
 * changing the list. The remaining tests cover moving nodes between pointer lists, splitting text
 * into tokens, and removal from an integer array.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstring>
#include <future>

#include "core/offered/containers/intArray.h"
#include "core/offered/containers/mutexList.h"
#include "core/offered/containers/ptrList.h"
#include "core/offered/containers/tokenList.h"

namespace {

// The comparison looks at the first letter alone, so the key "a" matches both apple and avocado.
struct Fruit : CListElement {
    explicit Fruit(const char* fruitName) : name(fruitName) {}
    int compare(const void* key, int) const override { return name[0] - *static_cast<const char*>(key); }
    const char* name;
};

class Lists : public testing::Test {
protected:
    Fruit apple{"apple"}, avocado{"avocado"}, banana{"banana"};
    // Declared after the fruits, so it is destroyed before the elements it points to.
    CMutexList<Fruit> list;

    std::vector<Fruit*> content() {
        std::vector<Fruit*> items;
        for (Fruit* each = list.first(); each; each = list.next())
            items.push_back(each);
        // Needed even though the loop has run to the end: reaching nullptr does not release the
        // lock that first() took.
        list.endIteration();
        return items;
    }
};

TEST_F(Lists, InsertWhereAskedOrAtTheEnd) {
    // A position beyond the end means the end, and the result is the position really used: 0 here,
    // then 1 for banana. Avocado at 1 then pushes banana to 2.
    EXPECT_EQ(list.insert(&apple, 7), 0);
    EXPECT_EQ(list.insert(&banana, 5), 1);
    EXPECT_EQ(list.insert(&avocado, 1), 1);
    EXPECT_THAT(content(), testing::ElementsAre(&apple, &avocado, &banana));
    EXPECT_EQ(list.at(-1), &banana);
    EXPECT_EQ(list.at(3), nullptr);
    EXPECT_EQ(list.indexOf(&banana), 2);

    EXPECT_EQ(list.removeAt(3), nullptr);
    EXPECT_EQ(list.removeAt(-1), &banana);
    // Banana is already gone, so 0 says that nothing was found, while -1 on the next line reports
    // a removal.
    EXPECT_EQ(list.remove(&banana), 0);
    EXPECT_EQ(list.remove(&apple), -1);
    EXPECT_THAT(content(), testing::ElementsAre(&avocado));
}

TEST_F(Lists, AnIterationSurvivesEveryRemoval) {
    for (Fruit* each : {&apple, &avocado, &banana})
        list.insert(each, -1);
    EXPECT_EQ(list.first(), &apple);
    EXPECT_EQ(list.removeCurrent(), &apple);
    EXPECT_EQ(list.remove(&avocado), -1);  // the iteration would have continued with it
    // The iteration had avocado as its next element. Its removal must move that on to banana, or
    // next() would return an element that is no longer in the list.
    EXPECT_EQ(list.next(), &banana);
    EXPECT_EQ(list.removeCurrent(), &banana);
    EXPECT_EQ(list.next(), nullptr);
    EXPECT_EQ(list.removeCurrent(), nullptr);
    list.endIteration();
    EXPECT_EQ(list.count(), 0);
}

TEST_F(Lists, FindEveryMatchInOrder) {
    for (Fruit* each : {&apple, &banana, &avocado})
        list.insert(each, -1);
    EXPECT_EQ(list.findFirst("a", 0), &apple);
    EXPECT_EQ(list.findNext("a", 0), &avocado);
    // The search that runs out with nullptr releases the lock itself, so no endIteration()
    // follows.
    EXPECT_EQ(list.findNext("a", 0), nullptr);
    EXPECT_EQ(list.find("b", 0), &banana);
    EXPECT_EQ(list.find("c", 0), nullptr);
    // Every lock was released: another thread can access the list.
    EXPECT_EQ(std::async(std::launch::async, [&] { return list.count(); }).get(), 3);
}

TEST_F(Lists, AnIterationKeepsOtherTasksOutUntilItEnds) {
    // An empty list gives nullptr, yet the lock is held all the same.
    EXPECT_EQ(list.first(), nullptr);
    auto inserted = std::async(std::launch::async, [&] { return list.insert(&apple, -1); });
    EXPECT_EQ(inserted.wait_for(std::chrono::milliseconds(50)), std::future_status::timeout);
    // This must come before inserted.get(), which would otherwise wait for ever for an insertion
    // that waits for this lock.
    list.endIteration();
    EXPECT_EQ(inserted.get(), 0);
}

TEST(PtrList, CountsFromOneAndMovesChains) {
    // The values are never read; the test compares addresses alone.
    int data[5];
    CPtrList<int> list, other;
    for (int& each : data)
        list.AddTail(&each);
    EXPECT_EQ(list.GetAt(0), nullptr);
    EXPECT_EQ(list.GetAt(6), nullptr);
    EXPECT_EQ(list.GetAt(5)->data, &data[4]);
    // From position 4, three steps back lead to position 1, and two steps forward would lead to 6,
    // past the end.
    EXPECT_EQ(list.Step(list.GetAt(4), -3)->data, &data[0]);
    EXPECT_EQ(list.Step(list.GetAt(4), 2), nullptr);

    // Nodes 2 to 4 move over, leaving data 0 and 4 here and data 1, 2 and 3 in other. Once data 2
    // is unlinked and the rest appended, the order is 0, 4, 1, 3, so data 3 follows the third
    // node.
    list.Detach(list.GetAt(2), list.GetAt(4), other);
    EXPECT_EQ(list.GetCount(), 2);
    EXPECT_EQ(list.IndexOf(other.GetHeadNode()), -1);
    EXPECT_EQ(other.Unlink(other.GetAt(2)), &data[2]);
    list.AppendList(other);
    EXPECT_EQ(list.NextNode(list.GetAt(3))->data, &data[3]);
    EXPECT_TRUE(other.IsEmpty());
    // Inserting after no node means inserting at the head.
    list.InsertAfter(nullptr, &data[2]);
    EXPECT_EQ(list.GetHeadNode()->data, &data[2]);
}

TEST(TokenList, HoldsTheWordsBetweenSeparators) {
    // Leading, doubled and trailing separators yield no empty words: a and b are all there is.
    CTokenList words(",a;;b,", ",;");
    CString word;
    EXPECT_EQ(words.popBack(word), 0);
    EXPECT_EQ(word, "b");
    EXPECT_EQ(words.popFront(word), 0);
    EXPECT_EQ(word, "a");
    EXPECT_EQ(words.popFront(word), -1);
}

TEST(IntArray, ShiftsWhatFollowsARemovedValue) {
    CIntArray array;
    for (int value : {5, 6, 7})
        array.Add(value);
    EXPECT_EQ(array.RemoveAt(0), 1);
    // Two values are left, so index 2 is out of range and 0 reports that nothing was removed.
    EXPECT_EQ(array.RemoveAt(2), 0);
    EXPECT_THAT(std::vector(array.begin(), array.end()), testing::ElementsAre(6, 7));
    EXPECT_EQ(array.Find(7), 1);
    EXPECT_EQ(array.Find(5), -1);
}

}  // namespace
