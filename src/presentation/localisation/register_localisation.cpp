/*
 * Registers the localisation types with the engine in a single call: first the service with its
 * listeners and Hindi components, then the languages.
 */
#include "presentation/localisation/register_localisation.h"

#include "engine/types/type_builder.h"
#include "presentation/localisation/char_replacer_hindi.h"
#include "presentation/localisation/localisation_language.h"
#include "presentation/localisation/localisation_service.h"
#include "presentation/localisation/rich_text_localisation_listener.h"

namespace Vantor::Localisation {

void RegisterLocalisation() {
    Engine::Register<LocalisationService, RichTextLocalisationListener, RichTextLocalisationFontListener,
                     RichTextGameData, CharReplacerHindi, DropDownHindi>();
    // The types are template arguments and so fixed when this is compiled: a further language
    // joins this group by having its class added to the list and its header included above.
    Engine::Register<LocalisationLanguage, ArabicLocalisationLanguage, ChineseLocalisationLanguage,
                     FrenchLocalisationLanguage, HindiLocalisationLanguage, JapaneseLocalisationLanguage,
                     KoreanLocalisationLanguage, PolishLocalisationLanguage, IndonesianLocalisationLanguage,
                     ItalianLocalisationLanguage, PortugueseLocalisationLanguage, RussianLocalisationLanguage,
                     SpanishLocalisationLanguage, TurkishLocalisationLanguage, UkrainianLocalisationLanguage>();
}

}  // namespace Vantor::Localisation
