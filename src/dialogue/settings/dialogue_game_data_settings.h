#pragma once

#include <functional>
#include <map>
#include <string>

namespace Vantor {

/// What stands in a text for a key behind one prefix, such as "%Greeting".
struct DataReplacer {
    using Replace = std::function<std::string(const std::string& key)>;
    using ReplaceT2 = std::function<std::string(const std::string& key, const std::string& argument)>;

    Replace Method;
    /// Is given the text that was chosen, and tells what translations call it.
    ReplaceT2 MethodT2;
    ReplaceT2 ParameterGetter;

    void AddParameterGetter(ReplaceT2 getter) { ParameterGetter = std::move(getter); }
    /// Empty without a getter.
    std::string GetParameter(const std::string& key, const std::string& paramName) const {
        return ParameterGetter ? ParameterGetter(key, paramName) : std::string();
    }
};

/// The replacers by their prefixes. Asking for one that is not there is reported.
class DialogueGameDataSettings {
  public:
    /// The prefixes, in the order in which they were added.
    const std::string& Keys() const { return _keys; }
    bool Exists(char prefix) const { return _dataReplacerMethods.contains(prefix); }

    /// A prefix that is taken is reported, and keeps its method.
    void AddDataReplacer(char prefix, DataReplacer::Replace method);
    /// The same, but the object is stored in any case.
    void AddDataReplacer(char prefix, DataReplacer replacer);

    DataReplacer::Replace GetDataReplacer(char key) const;
    DataReplacer::ReplaceT2 GetDataReplacerT2(char key) const;
    const DataReplacer* GetDataReplacerObject(char key) const;

    static std::string DefaultReplacer(const std::string& key) { return key; }
    static std::string DefaultReplacerT2(const std::string& key, const std::string&) { return key; }

  private:
    std::map<char, DataReplacer> _dataReplacer;
    std::map<char, DataReplacer::Replace> _dataReplacerMethods;
    std::string _keys;
};

}  // namespace Vantor
