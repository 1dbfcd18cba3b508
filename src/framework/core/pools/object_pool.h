#pragma once

#include <algorithm>
#include <concepts>
#include <memory>
#include <stdexcept>
#include <vector>

#include "framework/core/pools/i_pooled.h"

namespace Vantor {

/// Keeps plain objects that are used again and again. It owns them all, also those that are in use.
template <class T>
    requires std::derived_from<T, IPooled> && std::default_initializable<T>
class ObjectPool {
  public:
    explicit ObjectPool(int size) { PreAllocate(size); }

    /// At least one. The constructor has done it: once more throws.
    void PreAllocate(int preAllocationSize) {
        if (_preallocated)
            throw std::logic_error(
                "Object pool was preallocated twice. This should only be called once, immediately after instantiating "
                "the pool");
        for (int i = 0; i < std::max(preAllocationSize, 1); ++i) _free.push_back(std::make_unique<T>());
        _preallocated = true;
    }

    /// The one that was given back last, or a new one.
    T& Get() {
        if (_free.empty()) _free.push_back(std::make_unique<T>());
        T& object = *_used.emplace_back(std::move(_free.back()));
        _free.pop_back();
        object.OnInitialise();
        object.Initialised(true);
        return object;
    }
    /// Takes back what `Get` gave; throws for anything else.
    void Free(T& toFreeObject) {
        auto found = std::ranges::find(_used, &toFreeObject, &std::unique_ptr<T>::get);
        if (found == _used.end()) throw std::invalid_argument("The object is not in use by this pool");
        Release(found);
    }
    void FreeAll() {
        while (!_used.empty()) Release(_used.begin());
    }

    int ActiveCount() const { return static_cast<int>(_used.size()); }
    int InactiveCount() const { return static_cast<int>(_free.size()); }

  private:
    void Release(typename std::vector<std::unique_ptr<T>>::iterator used) {
        // Out of the list first: it may free others.
        std::unique_ptr<T> object = std::move(*used);
        _used.erase(used);
        object->Release();
        object->Initialised(false);
        _free.push_back(std::move(object));
    }

    std::vector<std::unique_ptr<T>> _free, _used;
    bool _preallocated = false;
};

}  // namespace Vantor
