#pragma once

namespace velmo::loom {

/// `JLocale::GetDefault` asks the device once. For a process that runs one program after another:
/// the next call asks again. No thread may still use the earlier answer.
void ForgetDefaultLocale();

}  // namespace velmo::loom
