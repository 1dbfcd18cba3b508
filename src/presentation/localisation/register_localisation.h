/*
 * Declares the one call that registers the localisation types.
 */
#pragma once

namespace Vantor::Localisation {

void RegisterLocalisation();

}  // namespace Vantor::Localisation
