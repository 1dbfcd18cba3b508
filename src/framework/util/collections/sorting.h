#pragma once

#include <cmath>
#include <string_view>

#include "engine/maths/vector.h"
#include "framework/util/collections/element.h"

/// Orders of items, which may be given themselves or by pointer. `Compare` gives less than 0 when the first comes
/// first, and 0 when it does not matter; each order also serves `std::sort` and its like.
namespace Vantor::Sorting {

int CompareNames(std::string_view a, std::string_view b);
/// The smaller first; what is not a number before all others.
int CompareDistances(float a, float b);

template <class TOrder>
class Order {
  public:
    template <class T>
    bool operator()(const T& a, const T& b) const {
        return static_cast<const TOrder&>(*this).Compare(a, b) < 0;
    }
};

/// The most urgent first.
template <class PrioritisedType>
class SortByPriority : public Order<SortByPriority<PrioritisedType>> {
  public:
    int Compare(const PrioritisedType& a, const PrioritisedType& b) const {
        int first = ObjectOf(a)->Priority(), second = ObjectOf(b)->Priority();
        return first == second ? 0 : first > second ? -1 : 1;
    }
};

template <class TNamed>
class SortByName : public Order<SortByName<TNamed>> {
  public:
    int Compare(const TNamed& a, const TNamed& b) const {
        return CompareNames(ObjectOf(a)->Name(), ObjectOf(b)->Name());
    }
};

/// By the distance along the ray.
class SortRaycastHitByDistance : public Order<SortRaycastHitByDistance> {
  public:
    template <class THit>
    int Compare(const THit& a, const THit& b) const {
        return CompareDistances(a.Distance, b.Distance);
    }
};

/// The nearest to a point first.
class SortTransformByDistance : public Order<SortTransformByDistance> {
  public:
    explicit SortTransformByDistance(Engine::Vector3 from = {}) : _from(from) {}
    template <class TTransform>
    int Compare(const TTransform& a, const TTransform& b) const {
        return CompareDistances((a->Position() - _from).SquaredLength(), (b->Position() - _from).SquaredLength());
    }

  private:
    Engine::Vector3 _from;
};

class SortGameObjectByDistance : public Order<SortGameObjectByDistance> {
  public:
    explicit SortGameObjectByDistance(Engine::Vector3 from = {}) : _order(from) {}
    template <class TObject>
    int Compare(const TObject& a, const TObject& b) const {
        return _order.Compare(a->Transform(), b->Transform());
    }

  private:
    SortTransformByDistance _order;
};

}  // namespace Vantor::Sorting
