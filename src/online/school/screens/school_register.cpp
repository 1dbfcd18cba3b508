#include "online/school/screens/school_register.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/text_input.h"
#include "online/school/school_network_service.h"

using Tovrik::Wrenfold::School::SchoolNetworkService;

namespace {

template <class Record>
void OfferNames(Engine::Dropdown& list, const std::vector<Record>& records) {
    std::vector<std::string> names;
    for (const Record& record : records) names.push_back(record.name);
    list.Options(std::move(names));
}

/// Options may have been taken from the front of the list, so both are counted from their ends.
template <class Record>
const Record* RecordAt(const Engine::Dropdown& list, const std::vector<Record>& records, int index) {
    const auto place = index + std::ssize(records) - std::ssize(list.Options());
    return place >= 0 && place < std::ssize(records) ? &records[place] : nullptr;
}

template <class Record>
void SelectOrFirst(Engine::Dropdown& list, const std::vector<Record>& records, int id) {
    list.SetValueQuietly(0);
    for (int i = 0; i < std::ssize(list.Options()); ++i)
        if (const Record* record = RecordAt(list, records, i); record && record->id == id)
            return list.SetValueQuietly(i);
}

}  // namespace

void SchoolRegister::OnStart() {
    ManagedBehaviour::OnStart();
    if (!_hasInitialized) Initialize();
}

void SchoolRegister::Initialize() {
    _hasInitialized = true;
    OnSuperGroupSuccess({});
    _superGroupDropdown->OnValueChanged.Renew({this, &SchoolRegister::OnSuperGroupDropdownAssigned});
    const auto service = SchoolNetworkService::Instance();
    _usernameInput->Text(service->GetCachedUsername());
    service->OnSuperGroupSuccess.Renew({this, &SchoolRegister::OnSuperGroupSuccess});
    service->OnGroupSuccess.Renew({this, &SchoolRegister::OnGroupSuccess});
}

void SchoolRegister::LoadAllGroups() {
    if (!_hasInitialized) Initialize();
    // A late reply to an earlier question would undo what the pupil has chosen since.
    SchoolNetworkService::Instance()->BeginPage();
    SchoolNetworkService::Instance()->RequestSupergroups(true);
}

void SchoolRegister::OnSuperGroupSuccess(const SuperGroups& superGroups) {
    _cachedSuperGroupResponces = superGroups;
    OfferNames(*_superGroupDropdown, superGroups);
    SetSuperGroupToPreviousValueOrDefault();
    OnSuperGroupDropdownAssigned(_superGroupDropdown->Value());
}

void SchoolRegister::OnSuperGroupDropdownAssigned(int index) {
    const auto* school = RecordAt(*_superGroupDropdown, _cachedSuperGroupResponces, index);
    OnGroupSuccess(school ? Groups(school->groups) : Groups());
}

void SchoolRegister::OnGroupSuccess(const Groups& groups) {
    _cachedGroupResponces = groups;
    OfferNames(*_groupDropdown, groups);
    SetGroupToPreviousValueOrDefault();
}

void SchoolRegister::SetSuperGroupToPreviousValueOrDefault() {
    SelectOrFirst(*_superGroupDropdown, _cachedSuperGroupResponces,
                  SchoolNetworkService::Instance()->GetCachedSupergroup());
}

void SchoolRegister::SetGroupToPreviousValueOrDefault() {
    SelectOrFirst(*_groupDropdown, _cachedGroupResponces, SchoolNetworkService::Instance()->GetCachedGroup());
}

void SchoolRegister::EngineEnabled() {
    if (_backButton) _backButton->Active(SchoolNetworkService::Instance()->HasCachedUserDetails());
}

void SchoolRegister::EngineFrame() {
    _continueButton->Interactable(!_cachedSuperGroupResponces.empty() && !_cachedGroupResponces.empty() &&
                                  SchoolNetworkService::HasValidUserName(_usernameInput->Text()));
}

void SchoolRegister::StoreUserOptions() {
    const auto* school = RecordAt(*_superGroupDropdown, _cachedSuperGroupResponces, _superGroupDropdown->Value());
    const auto* group = RecordAt(*_groupDropdown, _cachedGroupResponces, _groupDropdown->Value());
    if (!school || !group) return;
    SchoolNetworkService::Instance()->StoreUserOptions(school->id, school->name, group->id, group->name,
                                                       _usernameInput->Text());
}

void SchoolRegister::RemoveFirstOptionIfBlank(Engine::Ref<Engine::Dropdown> list) {
    const std::vector<std::string>& options = list->Options();
    if (!options.empty() && options.front().empty()) list->Options({options.begin() + 1, options.end()});
}
