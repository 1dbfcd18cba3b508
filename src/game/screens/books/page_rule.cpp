#include "game/screens/books/page_rule.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "engine/types/type_builder.h"
#include "framework/core/log.h"
#include "framework/rules/collections/rule_util.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/rules/picture_items.h"

namespace Tovrik::Wrenfold {

using Vantor::Log;

std::string PageRule::TypeName() const { return std::string(Engine::Types().Of(typeid(*this)).ShortName()); }

void PageRule::FillOutPageFields(std::string name, std::string background, int index, PageRule& rule) {
    rule.Name(std::move(name));
    rule.Background = std::move(background);
    rule.Index = index;
}

std::string PageRule::GetValidatedGameItemName(const PageRule& rule, const std::string& itemName,
                                               const ItemTypes& validTypes) {
    const auto refuse = [&](const std::string& reason) {
        Log::Error("Diary", fmt::format("{} {} {}", rule.TypeName(), rule.Name(), reason));
        return std::string();
    };
    const auto isValid = [&](const Model::GameItem& item) { return std::ranges::count(validTypes, item.ItemType()); };
    if (itemName.empty()) return refuse("has blank item provided");

    std::vector<std::string> names;
    if (const auto item = WrenfoldRules::Get<Model::GameItem>(itemName)) {
        if (isValid(*item)) return itemName;
        for (const Model::ItemType type : validTypes) names.emplace_back(Engine::NameOf(type));
        return refuse(fmt::format("invalid item {} of type {}. Was expecting {}", itemName,
                                  Engine::NameOf(item->ItemType()), fmt::join(names, "|")));
    }
    for (const auto& item : WrenfoldRules::Get<Model::GameItem>())
        if (isValid(*item)) names.push_back(item->Name());
    return refuse(fmt::format("can't find item {}. Closes match is {}", itemName,
                              Vantor::RuleUtil::FindClosestMatch(itemName, names)));
}

std::string PageRule::GetResourcesFromDrawing(const Model::GameItem& item) {
    if (const auto* drawing = dynamic_cast<const Model::DrawingItem*>(&item)) return drawing->GetColorImageResource();
    if (const auto* found = dynamic_cast<const Model::FindableDrawingItem*>(&item))
        return found->GetUpCloseImageResource();

    const Model::ItemType type = item.ItemType();
    if (type == Model::ItemType::Drawing || type == Model::ItemType::FindableDrawing)
        Log::Error("Diary",
                   fmt::format("Problem casting item {0} of type {1} to {1}Item", item.Name(), Engine::NameOf(type)));
    else
        Log::Error("PageRule",
                   "Was expecting to get drawing image from item " + item.Name() + " but was unable to cast it");
    return {};
}

}  // namespace Tovrik::Wrenfold
