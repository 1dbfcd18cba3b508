/*
 * Translates the names that people write for moods, motions and parameters into those of the
 * model's files. PuppetTables builds four tables from the Mood and Motion enumerations and the two
 * lists here, and the accessors hand out references into it. A mood's name leads to a code such as
 * "F02", and TryGetMood follows that code through the file names back to the Mood. This works only
 * while the order of FriendlyMoods agrees with the numbers from ExpressionNumberOf.
 */
#include "game/child/puppet/puppet_dictionary_mapping.h"

#include <fmt/core.h>

#include "engine/core/runtime.h"
#include "engine/types/type_builder.h"
#include "framework/util/text/string_extensions.h"
#include "game/child/motion.h"

namespace {

using Tovrik::Wrenfold::Mood;
using Tovrik::Wrenfold::Motion;

/// In the order of their codes.
constexpr std::string_view FriendlyMoods[] = {"Blank",
                                              "Sad",
                                              "Happy",
                                              "Unhappy",
                                              "Angry",
                                              "Tired",
                                              "Excited",
                                              "Sleeping",
                                              "Pouty",
                                              "Grumpy",
                                              "Filthy",
                                              "Mouth open",
                                              "Extreme sad",
                                              "Extreme angry",
                                              "Extreme happy",
                                              "Extreme anxious",
                                              "Extreme tired",
                                              "Extreme shame",
                                              "Mid sad",
                                              "Mid angry",
                                              "Mid happy",
                                              "Mid anxious",
                                              "Mid tired",
                                              "Mid shame",
                                              "Low sad",
                                              "Low angry",
                                              "Low happy",
                                              "Low anxious",
                                              "Low tired",
                                              "Low shame",
                                              "Extreme Traumatized",
                                              "Mid Traumatized",
                                              "Low Traumatized",
                                              "Tired but happy",
                                              "Tired but angry",
                                              "Post Abuse"};

// Friendly name first, parameter id second. The ids are spelt out because they do not follow from
// the names: "Coat Show" is PARAM_COAT and "Mouth Open" is PARAM_MOUTH_OPEN_Y. Hairstyle rules
// refer to the first column, so renaming an entry there breaks the rules that use it.
constexpr std::pair<std::string_view, std::string_view> FriendlyParameters[] = {
    {"Glasses", "PARAM_GLASSES"},
    {"Paper Hat", "PARAM_PAPERHAT"},
    {"GlassesSanvi", "Param"},
    {"PaperHatSanvi", "Paperhat_Sanvi"},
    {"Swing", "PARAM_SWING"},
    {"Angle X", "PARAM_ANGLE_X"},
    {"Angle Y", "PARAM_ANGLE_Y"},
    {"Angle Z", "PARAM_ANGLE_Z"},
    {"Arm Lifted", "PARAM_ARM_LIFTED"},
    {"Arms Flat Hide", "PARAM_ARMS_FLAT_HIDE"},
    {"Arms Folded Hide", "PARAM_ARMS_FOLDED_HIDE"},
    {"Backpack Broken", "PARAM_BACKPACK_BROKEN"},
    {"Backpack", "PARAM_BACKPACK"},
    {"Bath_body_Show", "PARAM_BATH_BODY_SHOW"},
    {"Body rotation Y", "PARAM_BODY_ANGLE_Y"},
    {"Body X", "PARAM_BODY_ANGLE_X"},
    {"Body Z", "PARAM_BODY_ANGLE_Z"},
    {"Breath", "PARAM_BREATH"},
    {"BrowL Angle", "PARAM_BROW_L_ANGLE"},
    {"BrowL Deform", "PARAM_BROW_L_FORM"},
    {"BrowL Frown", "PARAM_BROW_L_FROWN"},
    {"BrowL X", "PARAM_BROW_L_X"},
    {"BrowL Y", "PARAM_BROW_L_Y"},
    {"BrowR Angle", "PARAM_BROW_R_ANGLE"},
    {"BrowR Deform", "PARAM_BROW_R_FORM"},
    {"BrowR Frown", "PARAM_BROW_R_FROWN"},
    {"BrowR X", "PARAM_BROW_R_X"},
    {"BrowR Y", "PARAM_BROW_R_Y"},
    {"Bruise Eye", "PARAM_BRUISE_EYE"},
    {"Bruise Right", "PARAM_BRUISE_RIGHT"},
    {"Cheek", "PARAM_CHEEK"},
    {"Coat Show", "PARAM_COAT"},
    {"Cold Eyes", "PARAM_COLD_EYES"},
    {"Cut Right", "PARAM_CUT_RIGHT"},
    {"Cut Top", "PARAM_CUT_TOP"},
    {"Drawing", "PARAM_DRAWING"},
    {"Eyeball X", "PARAM_EYE_BALL_X"},
    {"Eyeball Y", "PARAM_EYE_BALL_Y"},
    {"EyeL Open", "PARAM_EYE_L_OPEN"},
    {"EyeR Open", "PARAM_EYE_R_OPEN"},
    {"Eyes invert", "PARAM_EYES_INVERT"},
    {"Hair move - Back", "PARAM_HAIR_BACK"},
    {"Hair move - Front", "PARAM_HAIR_FRONT"},
    {"Hair move - Side", "PARAM_HAIR_SIDE"},
    {"Hair01", "PARAM_HAIR01"},
    {"Hair02", "PARAM_HAIR02"},
    {"Hair03", "PARAM_HAIR03"},
    {"Hair04", "PARAM_HAIR04"},
    {"Head_size", "PARAM_HEAD_SIZE"},
    {"Hide Body", "PARAM_HIDE_BODY"},
    {"Ill", "PARAM_ILL"},
    {"Left eye smile", "PARAM_EYE_L_SMILE"},
    {"Lift Arms", "PARAM_LIFT_ARMS"},
    {"Mouth Chew", "PARAM_MOUTH_CHEW"},
    {"Mouth Crease Hide Right", "PARAM_MOUTH_CREASE_HIDE_RIGHT"},
    {"Mouth Deform", "PARAM_MOUTH_FORM"},
    {"Mouth Frown Detail", "PARAM_MOUTH_FROWN_DETAIL"},
    {"Mouth Frown Open", "PARAM_MOUTH_FROWN_OPEN"},
    {"Mouth Hide", "PARAM_MOUTH_HIDE"},
    {"Mouth Open", "PARAM_MOUTH_OPEN_Y"},
    {"Mouth to nose crease", "PARAM_MOUTH_TO_NOSE_CREASE"},
    {"Mouth Wide Open", "PARAM_MOUTH_WIDE_OPEN"},
    {"Mud Body", "PARAM_MUD_BODY"},
    {"Mud Left", "PARAM_MUD_LEFT"},
    {"Mud Right", "PARAM_MUD_RIGHT"},
    {"Mud Top", "PARAM_MUD_TOP"},
    {"Plaster Right", "PARAM_PLASTER_RIGHT"},
    {"Plaster Top", "PARAM_PLASTER_TOP"},
    {"Red Eyes", "PARAM_RED_EYES"},
    {"Red Nose", "PARAM_RED_NOSE"},
    {"Ribbon", "PARAM_RIBBON"},
    {"Right eye smile", "PARAM_EYE_R_SMILE"},
    {"Right Leg Move", "PARAM_RIGHT_LEG_MOVE"},
    {"Ripped Clothing Show", "PARAM_RIPPED_CLOTHING_SHOW"},
    {"Scarf", "PARAM_SCARF"},
    {"Scratches", "PARAM_SCRATCHES"},
    {"Shadow Face", "PARAM_SHADOW_FACE"},
    {"Shocked Eyes", "PARAM_SHOCKED_EYES"},
    {"Silly", "PARAM_SILLY"},
    {"Smile Wide", "PARAM_SMILE_WIDE"},
    {"Snot", "PARAM_SNOT"},
    {"TapToe", "PARAM_TAPTOE"},
    {"Tear Residue", "PARAM_TEAR_RESIDUE"},
    {"Tear_Left", "PARAM_TEAR_LEFT"},
    {"Tear_Right", "PARAM_TEAR_RIGHT"},
    {"Tears", "PARAM_TEARS"},
    {"TiredEyes", "PARAM_TIRED_EYES"},
    {"Water", "PARAM_WATER"},
    {"17_MAI_FLAG", "PARAM_17MAI_FLAG_SHOW"},
};

/// Anxious borrows the face of MidAnxious, and has no number of its own.
int ExpressionNumberOf(Mood mood) {
    if (mood == Mood::Anxious) return static_cast<int>(Mood::MidAnxious);
    // Moods after Anxious move down by one to close the gap that it leaves, so the mood right
    // behind it takes the number Anxious would have had. Those before it keep their own.
    return static_cast<int>(mood) - (mood > Mood::Anxious ? 1 : 0);
}

// These names are the keys that MotionNameToGroup looks up. Two motions are written differently
// from their enumerators; the others go by the enumerator's name as it is.
std::string FriendlyNameOf(Motion motion) {
    if (motion == Motion::Looking_down_right) return "LookingDownRight";
    if (motion == Motion::Stomach_pains) return "Stomach pains";
    return Engine::NameOf(motion);
}

// Holds all the tables together, so that they are built in one go and are complete before an
// accessor returns one.
struct PuppetTables {
    PuppetTables() {
        for (const Engine::Enumerator& member : Engine::Described<Mood>().Enumerators()) {
            const auto mood = static_cast<Mood>(member.Number);
            // Two digits at least: number 7 gives "F07.exp.json". The padding has to match that of
            // the codes in Moods, or TryGetMood finds no file for them.
            MoodFiles.try_emplace(mood, fmt::format("F{:02}.exp.json", ExpressionNumberOf(mood)));
        }
        // The size before the insertion serves as the counter: "Blank" gets F00, "Happy" F02 and
        // "Post Abuse", the last, F35. A name listed twice would not raise the size, and every
        // code after it would be one too low.
        for (std::string_view name : FriendlyMoods)
            Moods.try_emplace(std::string(name), fmt::format("F{:02}", Moods.size()));
        // The key is the friendly name, but the group comes from the enumerator:
        // "LookingDownRight" leads to LOOKING_DOWN_RIGHT, and "Stomach pains" to STOMACH_PAINS.
        for (const Engine::Enumerator& member : Engine::Described<Motion>().Enumerators())
            Motions.try_emplace(FriendlyNameOf(static_cast<Motion>(member.Number)),
                                Vantor::StringExtensions::ToUpper(member.Name));
        // Should a name occur twice, try_emplace keeps the first id.
        for (const auto& [name, id] : FriendlyParameters) Parameters.try_emplace(std::string(name), id);
    }

    Engine::OrderedMap<Mood, std::string> MoodFiles;
    PuppetDictionaryMapping::Table Moods, Motions, Parameters;
};

}  // namespace

const Engine::OrderedMap<Mood, std::string>& PuppetDictionaryMapping::PuppetMoodToFileDictionary() {
    return Engine::RunState<PuppetTables>().MoodFiles;
}
const PuppetDictionaryMapping::Table& PuppetDictionaryMapping::PuppetMoodDictionary() {
    return Engine::RunState<PuppetTables>().Moods;
}
const PuppetDictionaryMapping::Table& PuppetDictionaryMapping::PuppetMotionDictionary() {
    return Engine::RunState<PuppetTables>().Motions;
}
const PuppetDictionaryMapping::Table& PuppetDictionaryMapping::PuppetParameterDictionary() {
    return Engine::RunState<PuppetTables>().Parameters;
}

namespace Sodal::Puppet::PuppetUtil {

// Empty for a mood that is not among the described enumerators, such as a number cast to Mood.
std::string ExpressionEnumToExpressionFile(Mood mood) {
    const auto& files = PuppetDictionaryMapping::PuppetMoodToFileDictionary();
    const auto file = files.find(mood);
    return file != files.end() ? file->second : std::string();
}

// Goes from name to code to file to mood, as no table leads straight from a name to a Mood. On
// failure `mood` keeps the value that the caller gave it.
bool TryGetMood(std::string_view friendlyName, Mood& mood) {
    const auto& codes = PuppetDictionaryMapping::PuppetMoodDictionary();
    const auto code = codes.find(friendlyName);
    if (code == codes.end()) return false;
    for (const auto& [candidate, file] : PuppetDictionaryMapping::PuppetMoodToFileDictionary()) {
        // The code is only the start of the file name: "F02" matches "F02.exp.json" but not
        // "F20.exp.json". If two moods share a file, the one that the map yields first is taken.
        if (!file.starts_with(code->second)) continue;
        mood = candidate;
        return true;
    }
    return false;
}

// Always returns a group, even for a name that is not in the table, and does not check that the
// model has it.
std::string MotionNameToGroup(std::string_view name) {
    const auto& groups = PuppetDictionaryMapping::PuppetMotionDictionary();
    if (const auto group = groups.find(name); group != groups.end()) return group->second;
    // The underscores have to go in first: once everything is in capitals, there is no change of
    // case left to show where a word begins.
    return Vantor::StringExtensions::ToUpper(Vantor::StringExtensions::AddCharacterBeforeCamel(name, '_'));
}

}  // namespace Sodal::Puppet::PuppetUtil
