#pragma once

#include <string>
#include <string_view>

namespace Engine {
class Label;
}

namespace Tovrik::Wrenfold {

namespace Model {
class DocumentItem;
}

/// Puts one text of a document into the label, in the player's language and its direction. `field` names that text:
/// "Title", "Body".
void ShowDocumentText(Engine::Label& label, const Model::DocumentItem& document, const std::string& text,
                      std::string_view field);
void FollowWritingDirection(Engine::Label& label);

}  // namespace Tovrik::Wrenfold
