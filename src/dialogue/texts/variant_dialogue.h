#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"

namespace Tovrik::Wrenfold {

/// Several ways to say one thing. They come in random order, and none comes again until all have. An index that is out
/// of range is reported and gives an empty text.
class VariantDialogue : public Vantor::Storage::AbstractRule {
  public:
    using Texts = std::vector<std::string>;

    /// The next text; "Error", and reported, when there is none.
    std::string GetDialogue();
    /// These give a key, or an empty text.
    virtual std::string GetNextUnspokenDialogue() { return GetNextRandomUnspokenDialogue(); }
    std::string GetNextRandomUnspokenDialogue();

    // One entry for each variant.
    const Texts& Keys() const { return _localisationKeys; }
    const Texts& Text() const { return _text; }
    const Texts& LocContexts() const { return _locContexts; }
    std::string GetLocalisationKeyAt(int index) const { return At(_localisationKeys, index, "localisation key"); }
    std::string GetTextAt(int index) const { return At(_text, index, "text"); }
    std::string GetLocalisationContextAt(int index) const { return At(_locContexts, index, "localisation context"); }
    bool IsLocalised() const { return _isLocalised; }
    void AddLocalisations(bool isLocalised, Texts contexts);

    /// The keys that have not come in this round.
    const Texts& UnspokenText() const { return _unspokenText; }
    bool IsUnspoken(std::string_view key) const;
    /// Both begin a new round, the first only when nothing is left.
    void RefreshUnspokenKeys();
    void ForceRefreshUnspokenKeys();

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute())
            .Field("IsLocalised", &VariantDialogue::_isLocalised)
            .Field("_locContexts", &VariantDialogue::_locContexts)
            .Field("_localisationKeys", &VariantDialogue::_localisationKeys)
            .Field("_text", &VariantDialogue::_text)
            .Field("_unspokenText", &VariantDialogue::_unspokenText);
    }

  protected:
    VariantDialogue() = default;
    void OnInitialise() override { RefreshUnspokenKeys(); }
    /// One of them, which then counts as spoken.
    std::string Speak(const Texts& candidates);

    Texts _localisationKeys, _text;

  private:
    std::string At(const Texts& list, int index, std::string_view what) const;

    bool _isLocalised = false;
    Texts _locContexts, _unspokenText;
};

}  // namespace Tovrik::Wrenfold
