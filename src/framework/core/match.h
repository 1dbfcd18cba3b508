#pragma once

#include <algorithm>
#include <functional>
#include <limits>
#include <type_traits>
#include <vector>

#include "engine/core/scene_object.h"
#include "framework/util/maths/vector3_extension.h"

namespace Vantor {

/// Predicates over scene objects and anything else, and searches that use them. What is missing matches nothing.
class Match {
  public:
    template <class T>
    using Predicate = std::function<bool(const T&)>;
    using ObjectPredicate = Predicate<Engine::Ref<Engine::SceneObject>>;
    template <class TSource>
    using Sources = std::vector<Engine::Ref<TSource>>;
    using Origin = Engine::Ref<Engine::Transform>;

    /// Holds for an object whose TComponent fits; one without a TComponent is an error.
    template <class TComponent>
    static ObjectPredicate Where(Predicate<Engine::Ref<TComponent>> fits) {
        return [fits = std::move(fits)](const Engine::Ref<Engine::SceneObject>& object) {
            if (!IsThere(object)) return false;
            if (Engine::Ref<TComponent> component = object->GetComponent<TComponent>()) return fits(component);
            ReportLack(*object, Engine::TypeOf<TComponent>());
            return false;
        };
    }
    static ObjectPredicate If(bool conditions) {
        return [conditions](const Engine::Ref<Engine::SceneObject>& object) { return conditions && IsThere(object); };
    }
    /// None of them holds.
    template <class T>
    static Predicate<T> Not(std::vector<Predicate<T>> predicates) {
        return [any = Or(std::move(predicates))](const T& item) { return !any(item); };
    }
    template <class T>
    static Predicate<T> All(std::vector<Predicate<T>> predicates) {
        return [predicates = std::move(predicates)](const T& item) {
            return std::all_of(predicates.begin(), predicates.end(), [&](const auto& holds) { return holds(item); });
        };
    }
    template <class T>
    static Predicate<T> Or(std::vector<Predicate<T>> predicates) {
        return [predicates = std::move(predicates)](const T& item) {
            return std::any_of(predicates.begin(), predicates.end(), [&](const auto& holds) { return holds(item); });
        };
    }

    /// The first answer for an object and a type stays, whatever is added or removed later. Asking before the game is
    /// loaded is an error.
    static bool HasComponent(const Engine::Ref<Engine::SceneObject>& object, const Engine::TypeInfo& type);
    static bool HasComponent(const Engine::Ref<Engine::Transform>& transform, const Engine::TypeInfo& type) {
        return HasComponent(transform->GameObject(), type);
    }
    template <class T, class TObject>
    static bool HasComponent(const Engine::Ref<TObject>& object) {
        return HasComponent(ObjectOf(object), Engine::TypeOf<T>());
    }
    template <class T, class TObject>
    static bool Is(const Engine::Ref<TObject>& object) {
        return HasComponent<T>(object);
    }
    template <class T, class TObject>
    static bool IsNot(const Engine::Ref<TObject>& object) {
        return !HasComponent<T>(object);
    }

    /// The first that fits, or a value of zero; that too for a predicate that is not set.
    template <class TItems, class TFits>
    static auto FindMatch(const TItems& items, TFits&& fits) {
        for (const auto& item : items)
            if (IsSet(fits) && fits(item)) return item;
        return std::decay_t<decltype(*std::begin(items))>();
    }
    template <class TItems, class TFits>
    static auto FindMatchOrDefault(const TItems& items, TFits&& fits) {
        return FindMatch(items, fits);
    }
    /// All items for a predicate that is not set.
    template <class TItems, class TFits>
    static auto FindAll(const TItems& items, TFits&& fits) {
        std::vector<std::decay_t<decltype(*std::begin(items))>> found;
        for (const auto& item : items)
            if (!IsSet(fits) || fits(item)) found.push_back(item);
        return found;
    }
    template <class TMap, class TFits>
    static auto FindValues(const TMap& dictionary, TFits&& fits) {
        std::vector<typename TMap::mapped_type> found;
        for (const auto& [key, value] : dictionary)
            if (fits(value)) found.push_back(value);
        return found;
    }

    // The closest to where `origin` is; of equally close ones the first. The first two arguments may change places.

    template <class TSource>
    static Engine::Ref<TSource> FindClosest(const Sources<TSource>& sources, const Origin& origin) {
        auto* found = Nearest(sources, origin, PositionOf<TSource>, [](const auto&) { return true; });
        return found ? *found : nullptr;
    }
    template <class TSource>
    static Engine::Ref<TSource> FindClosest(const Origin& origin, const Sources<TSource>& sources) {
        return FindClosest(sources, origin);
    }
    template <class TSource>
    static Engine::Ref<Engine::SceneObject> FindClosestMatch(const Sources<TSource>& sources, const Origin& origin,
                                                             const ObjectPredicate& fits) {
        auto* found = Nearest(sources, origin, PositionOf<TSource>,
                              [&](const auto& source) { return fits && fits(source->GameObject()); });
        return found ? (*found)->GameObject() : nullptr;
    }
    template <class TSource>
    static Engine::Ref<Engine::SceneObject> FindClosestMatch(const Origin& origin, const Sources<TSource>& sources,
                                                             const ObjectPredicate& fits) {
        return FindClosestMatch(sources, origin, fits);
    }

    /// For what a ray has hit: records with the `Point` and the `Transform` that was hit. Without a match `hit` is
    /// empty.
    template <class THit>
    static bool TryFindClosest(const std::vector<THit>& hits, const Origin& origin, THit& hit) {
        return TryFindClosestHit(hits, origin, hit, [](const THit&) { return true; });
    }
    template <class THit>
    static bool TryFindClosest(const Origin& origin, const std::vector<THit>& hits, THit& hit) {
        return TryFindClosest(hits, origin, hit);
    }
    template <class THit>
    static bool TryFindClosestMatch(const std::vector<THit>& hits, const Origin& origin, THit& hit,
                                    const ObjectPredicate& fits) {
        return TryFindClosestHit(hits, origin, hit, [&](const THit& candidate) {
            return fits && candidate.Transform && fits(candidate.Transform->GameObject());
        });
    }
    template <class THit>
    static bool TryFindClosestMatch(const Origin& origin, const std::vector<THit>& hits, THit& hit,
                                    const ObjectPredicate& fits) {
        return TryFindClosestMatch(hits, origin, hit, fits);
    }

  private:
    template <class THit, class TFits>
    static bool TryFindClosestHit(const std::vector<THit>& hits, const Origin& origin, THit& hit, TFits fits) {
        auto* found = Nearest(hits, origin, [](const THit& candidate) { return candidate.Point; }, fits);
        hit = found ? *found : THit();
        return found;
    }
    template <class TFits>
    static bool IsSet(const TFits& fits) {
        if constexpr (requires { fits.target_type(); }) return static_cast<bool>(fits);
        else return true;
    }
    static bool IsThere(const Engine::Ref<Engine::SceneObject>& object) {
        return object && !object->IsBeingDestroyed();
    }
    static void ReportLack(const Engine::SceneObject& object, const Engine::TypeInfo& type);

    template <class TObject>
    static Engine::Ref<Engine::SceneObject> ObjectOf(const Engine::Ref<TObject>& object) {
        if constexpr (std::is_same_v<TObject, Engine::SceneObject>) return object;
        else return object->GameObject();
    }

    template <class TSource>
    static Engine::Vector3 PositionOf(const Engine::Ref<TSource>& source) {
        return source->Transform()->Position();
    }
    /// Asks `fits` only about what is closer than the best so far.
    template <class T, class TPoint, class TFits>
    static const T* Nearest(const std::vector<T>& items, const Origin& origin, TPoint&& pointOf, TFits&& fits) {
        if (!origin) return nullptr;
        const Engine::Vector3 from = origin->Position();
        const T* nearest = nullptr;
        float best = std::numeric_limits<float>::max();
        for (const T& item : items) {
            float distance = Vector3Extension::DistanceSquared(from, pointOf(item));
            if (!(distance < best) || !fits(item)) continue;
            best = distance;
            nearest = &item;
        }
        return nearest;
    }
};

}  // namespace Vantor
