#include "engine/types/copied_objects.h"

#include "engine/resources/resources.h"
#include "engine/types/type_info.h"

namespace Engine {

void CopiedObjects::Add(const Object& original, Object& copy) {
    auto address = [](const Object& object) {
        return reinterpret_cast<std::uintptr_t>(dynamic_cast<const void*>(&object));
    };
    _copies[original.Id()] = {copy.Id(), address(copy) - address(original)};
}

std::shared_ptr<void> CopiedObjects::CopyRecord(const std::shared_ptr<const void>& original, const std::type_info& type,
                                                const void* whole, const TypeInfo& as, void*& part) const {
    const TypeInfo& own = Types().Of(type);
    if (!own.CanCreate() || RunState<Resources>().Holds(original.get())) return nullptr;
    std::shared_ptr<void> copy = own.Create();
    own.Copy(*this, whole, copy.get());
    part = own.Part(copy.get(), as);
    return copy;
}

}  // namespace Engine
