#include "framework/util/text/text_form.h"

#include <fmt/format.h>

namespace Vantor::TextForms {

std::string Of(bool value) { return value ? "True" : "False"; }
std::string Of(double value) { return fmt::format("{}", value); }
std::string Of(float value) { return fmt::format("{}", value); }

}  // namespace Vantor::TextForms
