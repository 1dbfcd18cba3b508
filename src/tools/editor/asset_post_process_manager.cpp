/*
 * Routes file events to processors by the file's ending. SetupLoaders makes the processors and
 * groups them; GetLoader picks one from a group by criteria and priority; OnDelete and OnMove hand
 * it the event and then tell the listeners. SetupLoaders must run first, since the map is empty
 * until then and no path finds a processor.
 */
#include "tools/editor/asset_post_process_manager.h"

#include <regex>

#include "framework/core/refuse.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {
namespace {

PostProcessors CreatePostProcessors() {
    const Engine::TypeInfo& role = Engine::TypeOf<IPostProcessor>();
    PostProcessors processors;
    for (const Engine::TypeInfo* type : Engine::Types().DerivedFrom(role)) {
        if (type->IsAbstract()) continue;
        // The stored pointer shares ownership of the whole object but points at its IPostProcessor
        // part, which may lie at a different address.
        if (const std::shared_ptr<void> made = type->Create())
            processors.emplace_back(made, static_cast<IPostProcessor*>(type->Part(made.get(), role)));
        else Refuse("Processor", "Type constructor was null for type: '{}'", type->Name());
    }
    if (processors.empty()) Refuse("Editor", "Could not find any asset post processors derived from '{}'", role.Name());
    return processors;
}

}  // namespace

PostProcessorGroup::PostProcessorGroup(std::string extension, PostProcessors processors)
    : _extension(std::move(extension)), _processors(std::move(processors)) {
    if (_extension.empty()) Log::Error("Editor", "extension must be a valid file extension");
}

void AssetPostProcessManager::SetupLoaders() {
    // Cleared first, so a repeated call replaces the groups; try_emplace below would otherwise
    // keep the old ones.
    _fileTypeLoaders.clear();
    const PostProcessors processors = CreatePostProcessors();
    for (const auto& processor : processors) {
        const std::string extension = processor->Extension();
        if (extension.find('.') == extension.npos) {
            // Through a reference to the object, typeid yields the concrete type and not the
            // interface.
            const IPostProcessor& faulty = *processor;
            Refuse(
                "Processor",
                "Processor does not contain a valid filetype extension, format should be: '.json', etc. Type was '{}'",
                Engine::Types().Of(typeid(faulty)).Name());
            continue;
        }
        PostProcessors alike;
        std::ranges::copy_if(processors, std::back_inserter(alike), [&](const auto& other) {
            return StringExtensions::EqualsInvariantLower(other->Extension(), extension);
        });
        // Only the first of its kind makes the group. Given ".png" and then ".PNG", the first
        // creates a group of both under ".png", and the second sees that it is not at the front
        // and adds nothing.
        if (alike.front() == processor) _fileTypeLoaders.try_emplace(extension, extension, std::move(alike));
    }
}

const IPostProcessorGroup* AssetPostProcessManager::GetGroupForFileType(const std::string& extension) const {
    // Both "json" and ".json" look up ".json"; an empty text becomes ".".
    const auto found = _fileTypeLoaders.find(extension.starts_with('.') ? extension : "." + extension);
    return found != _fileTypeLoaders.end() ? &found->second : nullptr;
}

bool AssetPostProcessManager::GetLoader(const std::string& extension, const std::string& path,
                                        std::shared_ptr<IPostProcessor>& loader) const {
    loader = nullptr;
    const IPostProcessorGroup* group = GetGroupForFileType(extension);
    if (!group) return false;
    // The highest priority wins among the processors whose pattern occurs anywhere in the path.
    // The comparison is strict, so of matching priorities 0, 5 and 5 the second processor is
    // taken. Priority is checked first, which spares building a pattern that could not win.
    for (const auto& processor : group->CriteriaProcessors())
        if ((!loader || processor->Priority() > loader->Priority()) &&
            std::regex_search(path, std::regex(processor->Criteria())))
            loader = processor;
    // The loader is also null when the group has processors but none of their patterns fits the
    // path.
    return loader ||
           Refuse("Editor",
                  "The default asset post processor was null for the extension: '{}' this is kind of impossible, since "
                  "groups should only be created when there is at least one processor for it...",
                  group->Extension());
}

bool AssetPostProcessManager::OnDelete(const std::string& path) {
    std::shared_ptr<IPostProcessor> loader;
    // The order matters: listeners hear of the deletion only after the processor has reported
    // success.
    return GetLoader(PathUtil::GetExtension(path).value_or(""), path, loader) && loader->OnDelete(path) &&
           RaiseFilePostProcessed(path, PostProcessOperation::Deleted);
}

bool AssetPostProcessManager::OnMove(const std::string& from, const std::string& to) {
    std::shared_ptr<IPostProcessor> loader;
    // The old path decides the group and the new one is held against the criteria: for "a/x.json"
    // moved to "b/x.json", the patterns see "b/x.json".
    return GetLoader(PathUtil::GetExtension(from).value_or(""), to, loader) && loader->OnMove(from, to) &&
           RaiseFilePostProcessed(to, PostProcessOperation::Moved);
}

bool AssetPostProcessManager::RaiseFilePostProcessed(const std::string& path, PostProcessOperation operation) {
    if (!OnPostProcessed.Any()) return false;
    OnPostProcessed(PathUtil(path), operation);
    return true;
}

}  // namespace Vantor
