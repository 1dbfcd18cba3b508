#pragma once

#include <algorithm>
#include <array>
#include <concepts>
#include <cstring>
#include <functional>
#include <memory>
#include <tuple>
#include <utility>
#include <vector>

#include "engine/core/guard.h"
#include "engine/core/ref.h"

namespace Engine {

/// Whom a callback belongs to: an engine object, a shared record, or nobody. Held weakly.
class CallbackOwner {
  public:
    CallbackOwner() = default;
    CallbackOwner(const Object* object) : _object(object), _id(object ? object->Id() : 0) {}
    CallbackOwner(const std::shared_ptr<const void>& record) : _record(record), _address(record.get()) {}

    bool Gone() const { return _id ? !IsAlive(_id) : _address && _record.expired(); }
    const Object* EngineObject() const { return Gone() ? nullptr : _object; }
    /// 0 for all but engine objects.
    InstanceId ObjectId() const { return _id; }
    friend bool operator==(const CallbackOwner& a, const CallbackOwner& b) {
        return a._id == b._id && a._address == b._address;
    }

  private:
    const Object* _object = nullptr;
    InstanceId _id = 0;
    std::weak_ptr<const void> _record;
    const void* _address = nullptr;
};

template <class Signature>
class Callback;

/// A function with a weak owner, and fixed arguments where the function takes more than it is called with. Two are
/// equal when owner and function are, so that "remove, then add" lists a listener once. A lambda counts as the same
/// function wherever it comes from the same line.
template <class R, class... A>
class Callback<R(A...)> {
  public:
    Callback() = default;

    /// `Callback<void(int)>(this, &Clock::OnHour)`, with fixed arguments: `(this, &Panel::Show, "Diary")`.
    template <class Owner, class Member, class Class, class... Fixed>
    Callback(Owner* owner, Member Class::* method, Fixed... fixed)
        : Callback(OwnerOf(owner), IdentityOf(method),
                   [owner, method, ... fixed = std::move(fixed)](A... arguments) -> R {
                       return Invoke(owner, method, fixed..., std::forward<A>(arguments)...);
                   }) {}
    template <class Owner, class Member, class Class, class... Fixed>
    Callback(const Ref<Owner>& owner, Member Class::* method, Fixed... fixed)
        : Callback(owner.operator->(), method, std::move(fixed)...) {}

    /// A lambda or plain function that lives as long as `owner`.
    template <class Function>
        requires std::invocable<Function&, A...>
    Callback(CallbackOwner owner, Function function)
        : Callback(std::move(owner), IdentityOf(function), std::function<R(A...)>(std::move(function))) {}

    /// A plain function or a lambda that belongs to nobody.
    template <class Function>
        requires(std::invocable<Function&, A...> && !std::is_same_v<std::decay_t<Function>, Callback>)
    Callback(Function function) : Callback(CallbackOwner(), std::move(function)) {}

    /// Set, and its owner still there.
    explicit operator bool() const { return _body && !_body->Owner.Gone(); }
    const CallbackOwner& Owner() const { return _body->Owner; }
    /// What it was made from, if that was a Function.
    template <class Function>
    const Function* Made() const {
        return _body ? _body->Function.template target<Function>() : nullptr;
    }

    /// Nothing happens when it is unset or its owner is gone. What the function throws reaches the caller.
    R operator()(A... arguments) const {
        if (!*this) return R();
        auto alive = _body;
        return alive->Function(std::forward<A>(arguments)...);
    }

    friend bool operator==(const Callback& a, const Callback& b) {
        if (a._body == b._body) return true;
        return a._body && b._body && a._body->Owner == b._body->Owner && a._body->Function_ == b._body->Function_;
    }

  private:
    /// The bytes of a function or member pointer, and its type's own address.
    using Identity = std::array<const void*, 3>;
    template <class T>
    static constexpr char TypeMark = 0;

    struct Body {
        CallbackOwner Owner;
        Identity Function_;
        std::function<R(A...)> Function;
    };

    Callback(CallbackOwner owner, Identity identity, std::function<R(A...)> function)
        : _body(std::make_shared<const Body>(std::move(owner), identity, std::move(function))) {}

    template <class Function>
    static Identity IdentityOf(const Function& function) {
        Identity identity = {&TypeMark<Function>, nullptr, nullptr};
        if constexpr (std::is_pointer_v<Function> || std::is_member_pointer_v<Function>)
            std::memcpy(&identity[1], &function, sizeof function);
        return identity;
    }
    template <class Owner>
    static CallbackOwner OwnerOf(Owner* owner) {
        if constexpr (std::is_base_of_v<Object, Owner>) return owner;
        else if constexpr (requires { owner->weak_from_this(); })
            return std::shared_ptr<const void>(owner->weak_from_this().lock(), owner);
        else return dynamic_cast<const Object*>(owner);
    }
    template <class Owner, class Member, class Class, class... All>
    static R Invoke(Owner* owner, Member Class::* method, All&&... all) {
        // A listener may leave out what it does not want to know.
        if constexpr (std::is_invocable_v<Member Class::*, Owner*, All...>)
            return static_cast<R>(std::invoke(method, owner, std::forward<All>(all)...));
        else return static_cast<R>(std::invoke(method, owner));
    }

    std::shared_ptr<const Body> _body;
};

/// Listeners in the order in which they were added. Each call is guarded by itself; changes made while it runs count
/// from the next call on. Listeners on inactive objects are called too.
template <class Signature>
class CallbackList;

template <class R, class... A>
class CallbackList<R(A...)> {
  public:
    using Entry = Callback<R(A...)>;

    void Add(Entry callback) {
        if (!callback) return;
        std::vector<Entry>& entries = Change(_added);
        // A list that is never called must not fill up with those who have gone.
        if (entries.size() == entries.capacity()) std::erase_if(entries, [](const Entry& entry) { return !entry; });
        _newestOwner = std::max(_newestOwner, callback.Owner().ObjectId());
        entries.push_back(std::move(callback));
    }
    void Remove(const Entry& callback) {
        if (_added) std::erase(Change(_added), callback);
    }
    /// Lists it once, last.
    void Renew(const Entry& callback) {
        if (!callback) return;
        // Ids only go up, so one that was just made need not be looked for among thousands.
        const InstanceId owner = callback.Owner().ObjectId();
        if (owner == 0 || owner <= _newestOwner) Remove(callback);
        Add(callback);
    }
    /// Drops what code added; what the scene wired stays.
    void Clear() { _added.reset(); }

    void Wire(Entry callback) { Change(_wired).push_back(std::move(callback)); }
    void ClearWired() { _wired.reset(); }
    std::size_t WiredCount() const { return _wired ? _wired->size() : 0; }
    std::vector<Entry> Wired() const { return _wired ? *_wired : std::vector<Entry>(); }

    bool Any() const { return HasLiving(_wired) || HasLiving(_added); }

    /// Calls all without regard to their answers, and tells whether none failed.
    bool Try(A... arguments) {
        bool wired = CallAll(_wired, [&](const Entry& entry) { entry(arguments...); });
        return CallAll(_added, [&](const Entry& entry) { entry(arguments...); }) && wired;
    }

    /// Gives the last answer: wired ones come first.
    R operator()(A... arguments) {
        if constexpr (std::is_void_v<R>) {
            CallAll(_wired, [&](const Entry& entry) { entry(arguments...); });
            CallAll(_added, [&](const Entry& entry) { entry(arguments...); });
        } else {
            R last{};
            CallAll(_wired, [&](const Entry& entry) { last = entry(arguments...); });
            CallAll(_added, [&](const Entry& entry) { last = entry(arguments...); });
            return last;
        }
    }

  private:
    using Entries = std::shared_ptr<std::vector<Entry>>;

    /// A call under way keeps the list that it began with.
    static std::vector<Entry>& Change(Entries& entries) {
        if (!entries) entries = std::make_shared<std::vector<Entry>>();
        else if (entries.use_count() > 1) entries = std::make_shared<std::vector<Entry>>(*entries);
        return *entries;
    }
    static bool HasLiving(const Entries& entries) {
        if (entries)
            for (const Entry& entry : *entries)
                if (entry) return true;
        return false;
    }
    /// False when one of them failed.
    template <class Call>
    bool CallAll(Entries& entries, Call call) {
        Entries snapshot = entries;
        if (!snapshot) return true;
        const Nesting nesting;
        if (!nesting) return false;
        bool anyGone = false, allWell = true;
        for (const Entry& entry : *snapshot) {
            if (entry) allWell &= Guard(entry.Owner().EngineObject(), "a listener", [&] { call(entry); });
            else anyGone = true;
        }
        snapshot.reset();
        if (anyGone && entries) std::erase_if(Change(entries), [](const Entry& entry) { return !entry; });
        return allWell;
    }

    Entries _wired, _added;
    /// The highest id that was ever among those added.
    InstanceId _newestOwner = 0;
};

}  // namespace Engine
