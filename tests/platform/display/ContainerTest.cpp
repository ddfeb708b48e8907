/*
 * Checks the tree of containers: the order of children, moves between parents, refused cycles and
 * the event for reaching the stage. The tests start from a Family, whose parent holds a, b and c,
 * and names() turns the children of a container into a string that shows their order from index 0
 * upwards. Lifetimes are part of what is tested, since children are held by shared pointers and
 * lose their parent when it is destroyed.
 */
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Stage.hpp"

#include <gtest/gtest.h>

#include <string>

namespace {

std::string names(const Container& container) {
    std::string all;
    for (int i = 0; i < container.childCount(); ++i) all += container.childAt(i)->name();
    return all;
}

// Members are initialised in the order they are declared, so parent has to come before a, b and c,
// whose make() adds them to it.
struct Family {
    std::shared_ptr<Container> parent = std::make_shared<Container>(), other = std::make_shared<Container>();
    std::shared_ptr<Container> a = make("a"), b = make("b"), c = make("c");

    std::shared_ptr<Container> make(const char* name) {
        auto child = std::make_shared<Container>();
        child->setName(name);
        parent->addChild(child);
        return child;
    }
};

TEST(Container, AddingMovesAChild) {
    Family family;
    auto& [parent, other, a, b, c] = family;
    EXPECT_EQ(names(*parent), "abc");
    parent->addChild(a); // To the top, never twice.
    EXPECT_EQ(names(*parent), "bca");
    // Taking a out of "bca" leaves "bc", and index 1 of that lies between the two: "bac".
    parent->addChildAt(a, 1); // Counted after it was taken out.
    EXPECT_EQ(names(*parent), "bac");
    parent->addChildAt(c, 0);
    EXPECT_EQ(names(*parent), "cba");
    EXPECT_EQ(parent->indexOf(*b), 1);

    other->addChild(b);
    EXPECT_EQ(names(*parent) + "|" + names(*other), "ca|b");
    EXPECT_EQ(b->parent(), other.get());
    EXPECT_EQ(parent->indexOf(*b), -1);
    EXPECT_EQ(parent->childNamed("b"), nullptr);
    EXPECT_EQ(other->childNamed("b"), b);

    parent->removeChild(*b); // Lives elsewhere.
    EXPECT_EQ(b->parent(), other.get());
    parent->removeChildren();
    EXPECT_EQ(parent->childCount(), 0);
    EXPECT_EQ(a->parent(), nullptr);
    // It has no parent any more; a second removal must be harmless.
    a->removeFromParent();

    other.reset();
    EXPECT_EQ(b->parent(), nullptr); // A child may outlive its parent.
}

TEST(Container, NothingHoldsItself) {
    Family family;
    family.a->addChild(family.b);
    EXPECT_THROW(family.b->addChild(family.parent), std::invalid_argument);
    EXPECT_THROW(family.a->addChild(family.a), std::invalid_argument);
    EXPECT_THROW(family.a->addChild(nullptr), std::invalid_argument);
    // The refused calls changed nothing: the parent still holds a and c, and a still holds b.
    EXPECT_EQ(names(*family.parent) + names(*family.a), "acb");
}

TEST(Container, TellsWhoComesToTheStage) {
    Family family;
    Stage stage(640, 480);
    std::string heard;
    const Listening a = family.a->on(EventType::ADDED_TO_STAGE, [&] { heard += "a"; });
    const Listening b = family.b->on(EventType::ADDED_TO_STAGE, [&] {
        heard += "b";
        family.c->removeFromParent(); // Before its turn: it never hears.
    });
    const Listening c = family.c->on(EventType::ADDED_TO_STAGE, [&] { heard += "c"; });
    EXPECT_FALSE(family.a->isOnStage());
    stage.addChild(family.parent);
    EXPECT_TRUE(family.a->isOnStage());
    stage.addChild(family.parent); // Here already.
    EXPECT_EQ(heard, "ab");
}

} // namespace
