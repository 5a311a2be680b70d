#pragma once

// The steps of those commands that the drawing follows. Saves hold their numbers.

namespace game::commands {

namespace find_step {
enum : int { kSparkle, kShow };
}
namespace gather_step {
enum : int { kBegin, kSwing, kLift, kTwinkle };
}
namespace carry_step {
enum : int { kFetch, kPickUp, kHandOver, kAnnounce };
}
namespace build_step {
/// The steps from `kAdmire` on are one tick each.
enum : int { kApproach, kTakeTool, kHammer, kLastBlow, kAdmire, kEnd = 20 };
}  // namespace build_step
namespace repair_step {
enum : int { kBegin, kStepAside, kMend, kLastBlow, kAdmire, kStepBack };
}
namespace dojo_step {
enum : int { kEnter, kTrain, kLeave, kShowGain, kCheer, kEnd };
}
namespace rest_step {
enum : int { kBegin, kRest };
}

}  // namespace game::commands
