#include "framework/core/settings/inspector_attributes.h"

#include "framework/core/settings/file_system_utilities.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor::Utils {

PathAttribute::PathAttribute(std::string folder, std::string_view extension, Vantor::PathType type)
    : _subFolder(std::move(folder)), _extension(StringExtensions::ToLower(extension)), _pathType(type) {
    if (!_extension.empty() && _extension.front() != '.') _extension.insert(_extension.begin(), '.');
}

std::string PathAttribute::SubFolderFilepath() const {
    return FileSystemUtilities::DataFolder() + "/" + _subFolder + "/";
}

std::string PathAttribute::GetFilepathFromName(std::string_view name, bool includeExtension) const {
    return SubFolderFilepath().append(name).append(includeExtension ? _extension : "");
}

}  // namespace Vantor::Utils
