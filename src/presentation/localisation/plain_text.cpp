#include "presentation/localisation/plain_text.h"

#include "engine/text/letters.h"
#include "engine/ui/label.h"
#include "engine/ui/show_as_written.h"

namespace Vantor {
namespace {

/// To break a line inside a word takes a time that grows with the square of its length. So a word that is longer than
/// any in earnest gets places, which are not seen, where a line may end.
std::string WithBreaks(const std::string& text) {
    constexpr int LongestWord = 50;
    constexpr char32_t ZeroWidthSpace = 0x200b;
    std::string broken;
    int letters = 0;
    for (std::size_t at = 0; at < text.size();) {
        const char32_t letter = Engine::NextLetter(text, at);
        letters = Engine::IsWhiteSpace(letter) ? 0 : letters + 1;
        if (letters > LongestWord) {
            Engine::AppendLetter(broken, ZeroWidthSpace);
            letters = 1;
        }
        Engine::AppendLetter(broken, letter);
    }
    return broken;
}

}  // namespace

void ShowPlainText(Engine::Label& label, const std::string& text) {
    label.RichText(false);
    Engine::ShowAsWritten(label, WithBreaks(text));
}

}  // namespace Vantor
