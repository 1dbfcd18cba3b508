/*
 * Narrows lists of shared events by category or exact type, either keeping the matches or removing
 * them. Which overload applies depends on the argument: a list that can be changed is edited in
 * place, while a constant one gives a lazy view for a category and a new list for a type. Every
 * event is dereferenced, so the lists must not hold null.
 */
#pragma once

#include <memory>
#include <ranges>
#include <string>
#include <string_view>
#include <vector>

#include "framework/events/game_events/game_event.h"

/// Choosing from lists of shared events. What takes a list by reference removes in place and gives it back.
namespace Vantor::GameEventExtensions {

/// A view that keeps the order.
template <std::ranges::viewable_range TEvents>
auto TakeEventsOfCategory(TEvents&& events, std::string_view category) {
    // The category is copied into the filter, because the view is evaluated later, when the
    // caller's text may be gone. A list passed by name is not copied and must outlive the view.
    return std::forward<TEvents>(events) | std::views::filter([category = std::string(category)](const auto& event) {
               return event->IsInCategory(category);
           });
}
template <class T>
std::vector<std::shared_ptr<T>>& TakeEventsOfCategory(std::vector<std::shared_ptr<T>>& events,
                                                      std::string_view category) {
    // The remaining events keep their order.
    std::erase_if(events, [&](const auto& event) { return !event->IsInCategory(category); });
    return events;
}
template <class T>
std::vector<std::shared_ptr<T>>& PruneEventsOfCategory(std::vector<std::shared_ptr<T>>& events,
                                                       std::string_view category) {
    std::erase_if(events, [&](const auto& event) { return event->IsInCategory(category); });
    return events;
}
template <class T>
std::vector<std::shared_ptr<T>>& TakeEventsOfSpecificType(std::vector<std::shared_ptr<T>>& events,
                                                          const Engine::TypeInfo& type) {
    std::erase_if(events, [&](const auto& event) { return !event->IsSpecificType(type); });
    return events;
}
/// A new list of those that are exactly of the type.
template <class T>
std::vector<std::shared_ptr<T>> TakeEventsOfSpecificType(const std::vector<std::shared_ptr<T>>& events,
                                                         const Engine::TypeInfo& type) {
    // Copies the pointers, not the events, so both lists share them.
    std::vector<std::shared_ptr<T>> taken = events;
    // `taken` is not constant, so this calls the overload that edits in place. That one returns a
    // reference, and without the move the list would be copied once more.
    return std::move(TakeEventsOfSpecificType(taken, type));
}
template <class T>
std::vector<std::shared_ptr<T>>& PruneEventsOfSpecificType(std::vector<std::shared_ptr<T>>& events,
                                                           const Engine::TypeInfo& type) {
    std::erase_if(events, [&](const auto& event) { return event->IsSpecificType(type); });
    return events;
}

}  // namespace Vantor::GameEventExtensions
