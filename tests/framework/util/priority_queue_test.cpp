/*
 * Checks that a priority queue hands out its items by falling priority and keeps equal ones in the
 * order they came. Changing the priority of an item that is already queued does not move it.
 */
#include "framework/util/collections/priority_queue.h"

#include <gmock/gmock.h>

#include <memory>

#include "framework/util/roles.h"

using testing::ElementsAre;

namespace {
struct Notice : Vantor::IPriority {
    explicit Notice(int priority) : Urgency(priority) {}
    int Priority() const override { return Urgency; }
    int Urgency;
};
}  // namespace

TEST(PriorityQueue, LetsTheMostUrgentLeaveFirstAndEqualOnesInTurn) {
    using Item = std::shared_ptr<Notice>;
    auto a = std::make_shared<Notice>(5), b = std::make_shared<Notice>(1), c = std::make_shared<Notice>(5),
         d = std::make_shared<Notice>(3);
    Vantor::Sorting::PriorityQueue<Item> queue(0);
    for (const Item& item : {a, b, c, d}) queue.Enqueue(item);
    EXPECT_THAT(queue.ToArray(), ElementsAre(a, c, d, b));
    // b was queued with 1 and stays behind c and d, at index 2. The queue built below from d, a
    // and b sees the 9 and puts b first.
    b->Urgency = 9;
    EXPECT_EQ(queue.Dequeue(), a) << "queued items stay where they are";
    EXPECT_EQ(queue.IndexOf(b), 2);
    EXPECT_FALSE(queue.Contains(a));
    queue.Clear();
    EXPECT_EQ(queue.Dequeue(), nullptr);
    EXPECT_THAT(Vantor::Sorting::PriorityQueue<Item>({d, a, b}).ToList(), ElementsAre(b, a, d));
}
