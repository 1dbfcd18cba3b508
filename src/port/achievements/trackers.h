#pragma once

#include <string>
#include <vector>

#include "engine/core/ordered_map.h"
#include "port/achievements/achievements.h"
#include "port/core/first_created.h"

namespace Vantor::Storage {
class INamed;
}

namespace Port {

/// Remembers something in the port's store, and takes it up again once that is loaded.
class StoredTracker : public Engine::Component {
  public:
    void EngineFirstFrame() override { StartTask(Restore()); }

  protected:
    explicit StoredTracker(const char* key) : _key(key) {}
    /// The text is never empty.
    virtual void Deserialize(const std::string& json) = 0;
    void Store(const std::string& json) const;

  private:
    Engine::Task Restore();

    const char* _key;
};

/// Counts towards its achievement for each new name, once it has enough different ones.
class NameTracker : public StoredTracker {
  protected:
    NameTracker(const char* key, Achievement achievement, int needed)
        : StoredTracker(key), _needed(needed), _achievement(achievement) {}
    void Add(const std::string& name);

    int _needed;

  private:
    void Deserialize(const std::string& json) override;

    Achievement _achievement;
    std::vector<std::string> _names;
};

}  // namespace Port

// The game reaches each tracker through `WithInstance`, since a scene need not hold it.

class PLStatsActivitiesAchievementManager
    : public Port::FirstCreated<PLStatsActivitiesAchievementManager, Port::NameTracker> {
  public:
    PLStatsActivitiesAchievementManager()
        : FirstCreated("PLActivityList", Port::Achievement::SoMuchRoomForActivities, 2) {}
    void AddActivity(const std::string& activityName) { Add(activityName); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_activityNumber", &PLStatsActivitiesAchievementManager::_needed);
    }
};

class PLStatsRecipeBookAchievement : public Port::FirstCreated<PLStatsRecipeBookAchievement, Port::NameTracker> {
  public:
    PLStatsRecipeBookAchievement() : FirstCreated("PLRecipeList", Port::Achievement::RecipeBook, 0) {}
    void AddRecipe(const std::string& recipeName) {
        if (!recipeName.empty()) Add(recipeName);
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_recipeNumber", &PLStatsRecipeBookAchievement::_needed);
    }
};

class PLStatsTopOfTheClassAchievement : public Port::FirstCreated<PLStatsTopOfTheClassAchievement, Port::NameTracker> {
  public:
    PLStatsTopOfTheClassAchievement() : FirstCreated("PLQuestionList", Port::Achievement::TopOfTheClass, 9) {}
    /// The same question counts again on another day.
    void AddQuestion(const std::string& question);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_questionsNumber", &PLStatsTopOfTheClassAchievement::_needed);
    }
};

/// Three hair styles, each worn for ten days.
class PLStatsHairStylistAchievement : public Port::FirstCreated<PLStatsHairStylistAchievement, Port::StoredTracker> {
  public:
    struct HairStyleSerialize {
        std::string name;
        int value = 0;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("name", &HairStyleSerialize::name).Field("value", &HairStyleSerialize::value);
        }
    };

    PLStatsHairStylistAchievement() : FirstCreated("PLHairStyleList") {}
    void SetHairStyle(const Vantor::Storage::INamed& hairStyleItem);
    void AddDayToHair();

    template <class Type>
    static void Describe(Type&) {}

  private:
    void Deserialize(const std::string& json) override;
    void Check();

    std::string _currentHairStyle;
    Engine::OrderedMap<std::string, int> _hairStyleDays;
};
