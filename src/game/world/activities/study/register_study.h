#pragma once

namespace Tovrik::Wrenfold {

/// Work, shopping, papers and keepsakes.
void RegisterStudyActivities();

}  // namespace Tovrik::Wrenfold
