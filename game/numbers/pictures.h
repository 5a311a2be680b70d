#pragma once

// The pictures that the code asks for without an animation, a namespace an archive. The packer
// reads this file: `title::SKY = 8` makes sky.png picture 8 of title.dat.

namespace game::picture {

namespace title {
enum : int {
  SKY = 8,
  MARGIN = 9,
};
}  // namespace title

namespace event_set0 {
enum : int {
  FESTIVE_SCENE = 0,
  CHEERING = 1,
};
}  // namespace event_set0

namespace battle {
enum : int {
  TOP_FILLER = 4,
};
}  // namespace battle

}  // namespace game::picture
