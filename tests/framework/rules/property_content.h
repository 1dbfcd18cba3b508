#pragma once

#include "tests/temporary_folder.h"

/// What a game needs whose global properties are saved, except for their rule file.
struct PropertyContent : TemporaryFolder {
    PropertyContent() {
        Write("AppSettings.json", R"({"CompanyName": "Tovrik", "AppName": "Wrenfold"})");
        Write("TypeAliasList.json", R"({"int":"int", "float":"float", "string":"string", "bool":"bool"})");
        Write("RuleCollections/GlobalPropertiesDatasetDefinition.json", R"({"Definitions": {
            "Vantor.GameProperty": {"RuleType": "Vantor.GameProperty", "Location": "PlayerPref",
                                    "DataModelMode": "Save"}}})");
    }
};
