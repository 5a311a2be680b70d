#include "game/state/soft_labels.h"

#include "framework/input/canvas/canvas.h"
#include "game/util/framework.h"

namespace game {

bool SoftLabels::IsPushSoftLabel(int softLabel, int key) {
  Canvas& canvas = Canvas::GetInstance();
  const std::u16string_view label = softLabels_.at(softLabel);
  return (canvas.GetSoftLabelL() == label && canvas.CheckKeyPulse(Canvas::KEY_SOFT1)) ||
         (key != 0 && canvas.CheckKeyPulse(key)) ||
         (canvas.GetSoftLabelR() == label && canvas.CheckKeyPulse(Canvas::KEY_SOFT2));
}

}  // namespace game
