/*
 * Sets a label's direction, side and text together. The direction is read first, because the text
 * is moved away at the end.
 */
#include "engine/ui/show_as_written.h"

#include "engine/text/right_to_left.h"
#include "engine/ui/label.h"

namespace Engine {

void ShowAsWritten(Label& label, std::string text) {
    using enum HorizontalAlignment;
    const bool isRightToLeft = BeginsRightToLeft(text);
    label.RightToLeft(isRightToLeft);
    if (label.Horizontal() != Center) label.Horizontal(isRightToLeft ? Right : Left);
    label.Text(std::move(text));
}

}  // namespace Engine
