#include "online/register_online.h"

#include "online/bundles/register_bundles.h"
#include "online/frontend/register_frontend.h"

namespace Tovrik::Wrenfold {

void RegisterOnline() {
    RegisterBundles();
    RegisterFrontend();
}

}  // namespace Tovrik::Wrenfold
