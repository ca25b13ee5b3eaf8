#include "Platform/Values/List.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/OrderedSet.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Queue.h"
#include "Platform/Values/StringId.h"

#include <gtest/gtest.h>

namespace vettle {

struct ModuleId : StringId<ModuleId> {
    using StringId::StringId;
};

TEST(Text, NullIsEmptyButNotEqualToEmptyText) {
    const Text null, empty = "";
    EXPECT_TRUE(null.IsEmpty() && empty.IsEmpty());
    EXPECT_NE(null, empty);
    EXPECT_FALSE(null == "");
    EXPECT_LT(null, empty);
}

TEST(Text, StoresTextsOfAnyLength) {
    for (const std::size_t size : {0u, 21u, 22u, 23u, 5000u}) {
        const std::string original(size, 'x');
        Text text = original, copy = text;
        const Text moved = std::move(text);
        EXPECT_EQ(moved, original);
        EXPECT_EQ(copy, moved);
        EXPECT_TRUE(text.IsNull());
    }
}

TEST(List, ThrowsForAnIndexOutOfRange) {
    List<int> list{1, 2};
    EXPECT_THROW(list[2], std::out_of_range);
    EXPECT_THROW(list[-1], std::out_of_range);
    EXPECT_NE(List<int>(), List<int>(Empty));
}

// Has enough entries to use the hash index, and removes the first, a middle and the last one.
TEST(OrderedMap, KeepsTheOrderAndFindsEachKeyAfterRemovals) {
    OrderedMap<ModuleId, int> map;
    std::vector<int> expected;
    for (int i = 0; i < 200; ++i) {
        map.Add("module" + std::to_string(i), i);
        expected.push_back(i);
    }
    EXPECT_THROW(map.Add("module7", 0), std::invalid_argument);
    for (const int gone : {0, 99, 199}) {
        EXPECT_TRUE(map.Remove("module" + std::to_string(gone)));
        std::erase(expected, gone);
    }
    EXPECT_EQ(map.RemoveIf([](const ModuleId&, int value) { return value % 3 == 1; }),
              std::erase_if(expected, [](int value) { return value % 3 == 1; }));
    std::vector<int> found;
    for (const auto& [id, value] : map) {
        found.push_back(value);
        EXPECT_EQ(map.At(id), value);
    }
    EXPECT_EQ(found, expected);
    EXPECT_EQ(map.Find("module99"), nullptr);
}

TEST(OrderedSet, AddingAValueTwiceKeepsItsPosition) {
    OrderedSet<int> set{3, 1, 2};
    EXPECT_FALSE(set.Add(3));
    EXPECT_EQ(std::vector<int>(set.begin(), set.end()), (std::vector<int>{3, 1, 2}));
}

TEST(Queue, ReturnsTheOldestItemFirst) {
    Queue<Text> queue;
    queue.Enqueue("first");
    queue.Enqueue("second");
    EXPECT_EQ(queue.Dequeue(), "first");
    EXPECT_EQ(queue.Peek(), "second");
}

struct Robot {
    int level = 1;
};
struct Animal : Polymorphic {
    virtual int Legs() const = 0;
};
struct Named {
    virtual ~Named() = default;
    Text name;
};
struct Dog : Named, Animal { // the `Polymorphic` base is not at the start of the object
    int legs = 4;
    int Legs() const override { return legs; }
};

TEST(Owned, CopiesTheRecordWhileRefSharesIt) {
    Owned<Robot> robot = New;
    const Ref<const Robot> shown = robot;
    Owned<Robot> copy = robot;
    copy->level = 8;
    robot->level = 2;
    robot = nullptr;
    EXPECT_EQ(shown->level, 2);
    EXPECT_EQ(copy->level, 8);
    EXPECT_THROW(robot->level = 3, std::logic_error);
}

TEST(Poly, CopiesTheDerivedClass) {
    Dog dog;
    dog.name = "Rust";
    Poly<Animal> animal = dog;
    Poly<Animal> copy = animal;
    animal.As<Dog>()->legs = 3;
    EXPECT_EQ(copy->Legs(), 4);
    EXPECT_EQ(copy.As<Dog>()->name, "Rust");
    EXPECT_EQ(copy.As<Robot>(), nullptr);
}

} // namespace vettle
