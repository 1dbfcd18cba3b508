#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/image.h"
#include "framework/commands/command_behaviour.h"
#include "framework/rules/properties/game_property_condition.h"

/// Gives an image the sprite of the first entry whose value fits a global property, and follows that property. Where
/// none fits, the image stays as it is.
class AbstractConditionalSprite : public Vantor::Commands::CommandBehaviour {
  public:
    struct Entry {
        Vantor::GamePropertyConditionalValue value;
        std::shared_ptr<Vantor::GamePropertyCondition> condition;
        // Each kind of component reads what it needs of these.
        std::string resource;
        int imageIndex = 0;
        std::shared_ptr<const Engine::Sprite> sprite;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("value", &Entry::value)
                .Field("resource", &Entry::resource)
                .Field("imageIndex", &Entry::imageIndex)
                .Field("sprite", &Entry::sprite);
        }
    };

    void Run() override { EvaluateConditions(); }
    void EvaluateConditions();
    void Initialize();
    /// For authors' tools.
    bool IsValid() const;

    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }

    template <class Type>
    static void Describe(Type& type) {
        CommandBehaviour::Describe(type);
        type.Field("_propertyName", &AbstractConditionalSprite::_propertyName)
            .Field("_condition", &AbstractConditionalSprite::_condition)
            .Field("_conditionalSprites", &AbstractConditionalSprite::_conditionalSprites)
            .Field("image", &AbstractConditionalSprite::image)
            .Field("_automaticExecution", &AbstractConditionalSprite::_automaticExecution)
            .Field("_name", &AbstractConditionalSprite::_name);
    }

  protected:
    virtual void Apply(const Entry& entry) = 0;
    virtual bool IsValid(const Entry& entry) const = 0;

    void OnAwake() override;
    void OnStart() override;
    void OnGameLoaded() override;

    /// That of its own object, unless the scene names one.
    Engine::Ref<Engine::Image> image;
    bool _automaticExecution = true;

  private:
    std::string _propertyName, _name;
    Vantor::ConditionalOperator _condition = Vantor::ConditionalOperator::None;
    std::vector<Entry> _conditionalSprites;
    bool _initialized = false;
};

/// An entry's `resource` is a counted sprite, as an author's project names it. It also tells which child the value is.
class ConditionalSpriteLoader : public AbstractConditionalSprite {
  public:
    using ConditionsStuff = Entry;
    using AbstractConditionalSprite::IsValid;

    void Unload();

    void EngineEnabled() override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractConditionalSprite::Describe(type);
        type.Field("_executeOnEnabled", &ConditionalSpriteLoader::_executeOnEnabled)
            .Field("_onOrvelActive", &ConditionalSpriteLoader::_onOrvelActive)
            .Field("_onSanviActive", &ConditionalSpriteLoader::_onSanviActive)
            .Operation("Unload", &ConditionalSpriteLoader::Unload);
    }

  private:
    void Apply(const Entry& entry) override;
    bool IsValid(const Entry& entry) const override;

    bool _executeOnEnabled = false;
    Engine::CallbackList<void()> _onOrvelActive, _onSanviActive;
};

/// An entry is the sprite at `imageIndex` of the `ImageSpritesheetReference` at `resource`.
class ConditionalSpriteReferenceSwapper : public AbstractConditionalSprite {
  public:
    using ConditionsSpriteStuff = Entry;
    using AbstractConditionalSprite::IsValid;

    void UnloadImage();

    template <class Type>
    static void Describe(Type& type) {
        AbstractConditionalSprite::Describe(type);
        type.Operation("UnloadImage", &ConditionalSpriteReferenceSwapper::UnloadImage);
    }

  private:
    void Apply(const Entry& entry) override;
    bool IsValid(const Entry& entry) const override { return !entry.resource.empty(); }
};

/// An entry has its `sprite` itself.
class ConditionalSpriteSwapper : public AbstractConditionalSprite {
  public:
    using ConditionsSpriteStuff = Entry;
    using AbstractConditionalSprite::IsValid;

  private:
    void Apply(const Entry& entry) override { image->Sprite(entry.sprite); }
    bool IsValid(const Entry& entry) const override { return entry.sprite != nullptr; }
};
