/*
 * Static fillers write the debugger's channels, and the constants here are the titles those
 * channels go by. Being static, the fillers need no live component, so they can be called whether
 * or not an instance of this class exists. The two inventory fillers are defined in place and just
 * pass a property name and a title on to one shared routine. OnGameLoaded is the one hook that
 * needs an instance.
 */
#pragma once

#include "framework/core/managed_behaviour.h"

/// Fills the channels of the debugger's page "Info". The fillers outlive it and serve every later game: they hold on to
/// nothing but names, and create no property by reading it.
class DebuggerExtension : public Vantor::ManagedBehaviour {
  public:
    static constexpr const char* Category_GameSettings = "Game Settings";
    static constexpr const char* Category_GameState = "Game State";
    static constexpr const char* Category_BuildInfo_Asset = "Build Info ScriptableObject";
    static constexpr const char* Category_Puppet = "Live2D";
    static constexpr const char* Category_Puppet_Params = "Live2D Params";
    static constexpr const char* Category_ChapterChoices = "Chapter choices";
    static constexpr const char* Category_Dialogue = "Dialogue";
    static constexpr const char* Category_Expression = "Expression";
    static constexpr const char* Category_PlayerInventory = "PlayerInventory";
    static constexpr const char* Category_DocumentInventory = "DocumentInventory";
    static constexpr const char* Category_BuffProgress = "Buff Progress";
    static constexpr const char* Category_BuffInfluence = "Buff Influence";
    static constexpr const char* Category_HopeAndCrisis = "HopeAndCrisis";
    static constexpr const char* Category_Navigation = "Navigation";
    static constexpr const char* Category_ResourceHandling = "Resource handling";

    // Each is told whether it may use mark-up.
    static void AddGameSettingsInfo(bool);
    static void AddGameInfo(bool);
    static void AddBuildInformationScriptable(bool);
    static void AddPuppetInfo(bool);
    static void AddPuppetParamsInfo(bool);
    static void AddChapterChoicesInfo(bool);
    static void AddDialogueInfo(bool);
    static void AddExpressionInfo(bool);
    // The mark-up flag is dropped here, because the shared routine has no parameter for it.
    static void AddPlayerInventory(bool) { AddEntriesFromInventory("PlayerInventory", Category_PlayerInventory); }
    static void AddDocumentsInventory(bool) {
        // The inventory's name has an "s" after "Document" and the channel's title has none, so
        // one text cannot stand in for the other.
        AddEntriesFromInventory("DocumentsInventory", Category_DocumentInventory);
    }
    static void AddBuffProgress(bool);
    static void AddBuffInfluence(bool prettyPrint);
    static void AddHopeAndCrisis(bool);
    static void AddNavigationInfo(bool);
    static void AddResourceHandlingInfo(bool);

    static void AddEntriesFromInventory(std::string_view inventoryName, const char* channel);

  protected:
    void OnGameLoaded() override;
};
