#pragma once

#include <memory>
#include <string>

#include "engine/ui/image.h"
#include "framework/core/managed_behaviour.h"

namespace Tovrik::Wrenfold::Model {
class GameInventory;
}

/// The pictures of the album that hang in the house, in the order in which they were chosen.
struct FavoriteImages {
    static std::shared_ptr<Tovrik::Wrenfold::Model::GameInventory> FavoriteImagesInventory();
    /// From none to four, as the days go by.
    static int GetNumberOfAllowedFrames();
};

/// Shows the favourite number `FrameIndex`, from the day on which the house has that many frames.
class FavoriteImageFrame : public Vantor::ManagedBehaviour, private FavoriteImages {
  public:
    int FrameIndex = 0;

    void UpdateFrame();
    void OnDayChange();
    void OnItemAddedToInventory() { UpdateFrame(); }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("FrameIndex", &FavoriteImageFrame::FrameIndex)
            .Field("_image", &FavoriteImageFrame::_image)
            .Field("_frameImage", &FavoriteImageFrame::_frameImage)
            .Operation("UpdateFrame", &FavoriteImageFrame::UpdateFrame);
    }

  protected:
    void OnGameLoaded() override;

  private:
    Engine::Ref<Engine::Image> _image, _frameImage;
    std::string currentImageName;
};

/// The two buttons of an album's page that hang its picture up and take it down.
class FavoriteImageHandler : public Engine::Component, private FavoriteImages {
  public:
    /// The page now shows the item of that name.
    void UpdateFavoriteButton(const std::string& imageName);
    /// When all frames are taken it replaces the newest favourite.
    void AddImageToFavorites();
    void RemoveImageFromFavorites();
    void UpdateUIForCurrentImage(bool isFavorite);
    /// Always empty.
    std::string GetCurrentImageName() const { return {}; }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_addFavoriteButton", &FavoriteImageHandler::_addFavoriteButton)
            .Field("_removeFavoriteButton", &FavoriteImageHandler::_removeFavoriteButton)
            .Operation("UpdateFavoriteButton", &FavoriteImageHandler::UpdateFavoriteButton)
            .Operation("AddImageToFavorites", &FavoriteImageHandler::AddImageToFavorites)
            .Operation("RemoveImageFromFavorites", &FavoriteImageHandler::RemoveImageFromFavorites);
    }

  private:
    Engine::Ref<Engine::SceneObject> _addFavoriteButton, _removeFavoriteButton;
    std::string _currentImage;
};
