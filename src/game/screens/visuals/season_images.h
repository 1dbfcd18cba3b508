/*
 * Declares a base that follows the season and two ways to show it: SeasonImageSwapper keeps four
 * sprites ready, SeasonResourceLoader keeps four paths and loads one picture at a time. Control
 * runs from OnGameLoaded to PropertyChanged and on to Show.
 */
#pragma once

#include <memory>
#include <string>

#include "engine/drawing/sprite.h"
#include "engine/ui/image.h"
#include "framework/core/managed_behaviour.h"
#include "game/child/character_look.h"

/// Keeps an image in step with the property "Season".
class AbstractSeasonImage : public Vantor::ManagedBehaviour {
  public:
    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("image", &AbstractSeasonImage::image);
    }

  protected:
    using Season = Tovrik::Wrenfold::Season;

    void OnGameLoaded() override;
    // Called by PropertyChanged with a season between Summer and Spring, so an override may use it
    // as an index without a test.
    virtual void Show(Season season) = 0;

    /// That of its own object, unless the scene names one.
    Engine::Ref<Engine::Image> image;

  private:
    // Runs once on loading and again for each change of the property. An unknown season is logged
    // and the image stays as it was.
    void PropertyChanged();
};

// Swapping is a mere change of pointer, at the price of holding all four sprites for as long as
// this component lives.
class SeasonImageSwapper : public AbstractSeasonImage {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractSeasonImage::Describe(type);
        type.Field("_summerSprite", &SeasonImageSwapper::_summerSprite)
            .Field("_autumnSprite", &SeasonImageSwapper::_autumnSprite)
            .Field("_winterSprite", &SeasonImageSwapper::_winterSprite)
            .Field("_springSprite", &SeasonImageSwapper::_springSprite);
    }

  private:
    void Show(Season season) override;

    std::shared_ptr<const Engine::Sprite> _summerSprite, _autumnSprite, _winterSprite, _springSprite;
};

/// Holds only the picture of the present season.
class SeasonResourceLoader : public AbstractSeasonImage {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractSeasonImage::Describe(type);
        type.Field("_summerResource", &SeasonResourceLoader::_summerResource)
            .Field("_autumnResource", &SeasonResourceLoader::_autumnResource)
            .Field("_winterResource", &SeasonResourceLoader::_winterResource)
            .Field("_springResource", &SeasonResourceLoader::_springResource);
    }

  private:
    void Show(Season season) override;

    /// As an author's project names them: see `AssetPath`.
    std::string _summerResource, _autumnResource, _winterResource, _springResource;
};
