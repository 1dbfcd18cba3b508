#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/commands/abstract_command_handler.h"
#include "game/world/activities/home/paint_card.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/picture_items.h"
#include "game/world/rooms/buttons/room_commands.h"
#include "game/world/rooms/room_occupant.h"

/// Lays a drawing out on the bed: its outline on a paint card, its colours behind that. Each drawing of
/// "DrawingsInventory" comes once before any comes again.
class ActivityDrawing : public Vantor::Commands::AbstractCommandHandler, public Tovrik::Wrenfold::Pastime {
  public:
    using Drawing = std::shared_ptr<Tovrik::Wrenfold::Model::DrawingItem>;

    using AbstractCommandHandler::Run;
    void Run() override;
    void BreakOff() override;
    // Both report what is missing.
    bool CheckComponents();
    bool CheckInventory();
    void RefreshDrawingActivity();
    /// Prepares the card for a drawing or a document.
    void UpdateDrawingSprites(std::shared_ptr<Tovrik::Wrenfold::Model::GameItem> item);

    Drawing GetDrawingFromMandatoryIfAny() const;
    Drawing GetRandomNonColoredDrawing();
    bool HasAnyNonColoredDrawings() const { return !GetNonColoredDrawings().empty(); }
    std::vector<Drawing> GetNonColoredDrawings() const;
    void ResetDrawings();
    void MarkAsPainted();

    template <class Type>
    static void Describe(Type& type) {
        using Self = ActivityDrawing;
        AbstractCommandHandler::Describe(type);
        type.Field("gameObjectCommand", &Self::gameObjectCommand)
            .Field("uiCommandColor", &Self::uiCommandColor)
            .Field("uiCommandBW", &Self::uiCommandBW)
            .Field("navigationCommand", &Self::navigationCommand)
            .Field("colorImage", &Self::colorImage)
            .Field("paintCard", &Self::paintCard)
            .Operation("RefreshDrawingActivity", &Self::RefreshDrawingActivity)
            .Operation("UpdateDrawingSprites", &Self::UpdateDrawingSprites)
            .Operation("ResetDrawings", &Self::ResetDrawings)
            .Operation("MarkAsPainted", &Self::MarkAsPainted);
    }

  private:
    static std::vector<Drawing> AllDrawings();
    void LayOut(const std::string& colorPath, const std::string& surfacePath);

    /// Run in this order when it begins; only `uiCommandBW` may be left out.
    Engine::Ref<Vantor::Commands::CommandBehaviour> gameObjectCommand, uiCommandColor, uiCommandBW;
    Engine::Ref<Tovrik::Wrenfold::NavigationCommand> navigationCommand;
    Engine::Ref<Engine::Image> colorImage;
    Engine::Ref<PaintCard> paintCard;
    Drawing _currentDrawngItem;
};
