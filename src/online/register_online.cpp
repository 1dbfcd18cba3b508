/*
 * Registers the online parts of the game in one call: bundles, front end and school.
 */
#include "online/register_online.h"

#include "online/bundles/register_bundles.h"
#include "online/frontend/register_frontend.h"
#include "online/school/register_school.h"

namespace Tovrik::Wrenfold {

void RegisterOnline() {
    RegisterBundles();
    RegisterFrontend();
    RegisterSchool();
}

}  // namespace Tovrik::Wrenfold
