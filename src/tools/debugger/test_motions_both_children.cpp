/*
 * Three drop-downs steer the child models of the scenes. The first frame fills them from the
 * puppet dictionaries; later each operation reads the chosen text back and applies it to each
 * proxy it finds. The choice travels as plain text, so a list must hold exactly what its operation
 * looks up or passes on.
 */
#include "tools/debugger/test_motions_both_children.h"

#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_app_model_proxy.h"
#include "game/child/puppet/puppet_dictionary_mapping.h"
#include "tools/dev_tool.h"

namespace {

constexpr int BenchMotionPriority = 3;

/// Calls `use(model, chosen text)`; not at all while nothing is chosen.
template <class TUse>
void ForEachChildModel(const Engine::Ref<Engine::Dropdown>& dropdown, TUse use) {
    if (!dropdown || dropdown->Options().empty()) return;
    // Value is an index into the options; the test for an empty list must come first, or at()
    // would throw.
    const std::string chosen = dropdown->Options().at(dropdown->Value());
    if (chosen.empty()) return;
    // Searched anew at each call, so models made after the first frame are reached too.
    for (const auto& proxy : Engine::FindComponents<PuppetAppModelProxy>()) use(*proxy, chosen);
}

}  // namespace

void TestMotionsBothChildren::EngineFirstFrame() {
    using Tovrik::Wrenfold::DevTool::KeysOf, Tovrik::Wrenfold::DevTool::ValuesOf;
    // Values here, keys below: PlayMotion passes the text on as the motion group itself.
    if (dropdownMotion) dropdownMotion->Options(ValuesOf(PuppetDictionaryMapping::PuppetMotionDictionary()));
    if (dropdownMood) dropdownMood->Options(KeysOf(PuppetDictionaryMapping::PuppetMoodDictionary()));
    if (dropdownParam) dropdownParam->Options(KeysOf(PuppetDictionaryMapping::PuppetParameterDictionary()));
}

void TestMotionsBothChildren::PlayMotion() {
    ForEachChildModel(dropdownMotion, [](PuppetAppModelProxy& proxy, const std::string& group) {
        proxy.StartRandomMotion(group, BenchMotionPriority);
    });
}

void TestMotionsBothChildren::PlayMood() {
    ForEachChildModel(dropdownMood, [](PuppetAppModelProxy& proxy, const std::string& mood) {
        // The list holds keys, so the lookup finds its entry; a key that maps to "smile" gives
        // "smile.exp.json".
        proxy.SetExpression(PuppetDictionaryMapping::PuppetMoodDictionary().at(mood) + ".exp.json");
    });
}

void TestMotionsBothChildren::SetParam(float value) {
    ForEachChildModel(dropdownParam, [=](PuppetAppModelProxy& proxy, const std::string& parameter) {
        if (PuppetAppModel* model = proxy.GetModel()) model->UpdateNamedParam(parameter, value);
    });
}
