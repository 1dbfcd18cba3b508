#pragma once

#include <algorithm>
#include <vector>

#include "framework/util/collections/sorting.h"

namespace Vantor::Sorting {

/// The most urgent item leaves first, and among equally urgent ones the one that came first. T leads to an item, like
/// `std::shared_ptr<Dialogue>`, and is none where the queue has nothing to give.
template <class T>
class PriorityQueue {
  public:
    PriorityQueue() = default;
    explicit PriorityQueue(int capacity) { _container.reserve(static_cast<std::size_t>(std::max(capacity, 1))); }
    explicit PriorityQueue(std::vector<T> items) : _container(std::move(items)) {
        std::stable_sort(_container.begin(), _container.end(), _prioritySort);
    }

    /// The priority counts as it is now: a later change does not move the item.
    void Enqueue(T item) {
        auto place = std::find_if(_container.begin(), _container.end(),
                                  [&](const T& queued) { return _prioritySort(item, queued); });
        _container.insert(place, std::move(item));
    }
    T Dequeue() {
        T first = Peek();
        if (!IsEmpty()) _container.erase(_container.begin());
        return first;
    }
    T Peek() const { return IsEmpty() ? T() : _container.front(); }
    /// False without one that fits.
    template <class TPredicate>
    bool RemoveIf(TPredicate fits) {
        return std::erase_if(_container, fits) > 0;
    }
    void Clear() { _container.clear(); }

    int Count() const { return static_cast<int>(_container.size()); }
    bool IsEmpty() const { return _container.empty(); }
    static bool IsNullOrEmpty(const PriorityQueue* queue) { return !queue || queue->IsEmpty(); }
    /// In the order in which they leave.
    std::vector<T> ToArray() const { return _container; }
    std::vector<T> ToList() const { return _container; }
    /// -1 for an item that is not queued.
    int IndexOf(const T& item) const {
        auto found = std::find(_container.begin(), _container.end(), item);
        return found == _container.end() ? -1 : static_cast<int>(found - _container.begin());
    }
    bool Contains(const T& item) const { return IndexOf(item) != -1; }

  private:
    SortByPriority<T> _prioritySort;
    std::vector<T> _container;
};

}  // namespace Vantor::Sorting
