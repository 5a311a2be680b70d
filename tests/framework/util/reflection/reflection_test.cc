/*
 * Tries reading, writing and calling members by name, the messages when a name can't be resolved,
 * restoring fields from a snapshot, and cutting decimals for display. Door and Side are registered
 * once as the module "house", and the reflection tests look them up there. Lookups start either
 * from an object, whose real type is found even through a base reference, or from a type name,
 * which serves for static members.
 */
#include <gmock/gmock.h>

#include "framework/app/hosting/field_initializer.h"
#include "framework/util/extensions.h"
#include "framework/util/reflection/enum_array.h"
#include "framework/util/reflection/reflection_util.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;

// The gap before 5 matters: an array indexed by this enum needs 6 slots, not 3.
enum class Side { kLeft, kRight, kTop = 5 };

class Furniture {
 public:
  virtual ~Furniture() = default;
};

struct Named {
  virtual ~Named() = default;
};

// Furniture comes second among the bases, so a Furniture reference normally doesn't point at the
// start of the Door. Access by name must get back to the whole object before it uses a member.
class Door : public Named, public Furniture {
 public:
  int GetWidth() const { return width_; }
  void SetWidth(int width) { width_ = width; }
  // Sets the angle and returns it, so one call shows that the argument arrived and the result came
  // back.
  int Open(int degrees) { return angle = degrees; }
  static std::u16string Greet(std::u16string name) { return u"Hello " + name; }

  int angle = 3;
  std::vector<int> steps{1, 2};
  std::shared_ptr<int> lock;
  static inline float price = 2.5f;
  static constexpr int kLimit = 90;

 private:
  int width_ = 7;
};

class ReflectionTest : public testing::Test {
 protected:
  // Runs once for the whole suite, so the module is registered a single time. Members left out of
  // this list can't be found by name.
  static void SetUpTestSuite() {
    CodeModule module("house");
    module.Add(TypeInfo::Of<Door>("house.hall+Door")
                   .Field("angle", &Door::angle)
                   .Field("steps", &Door::steps)
                   .Field("lock", &Door::lock)
                   .Field("price", &Door::price)
                   .Field("kLimit", &Door::kLimit)
                   .Property("Width", &Door::GetWidth, &Door::SetWidth)
                   .Method("Open", &Door::Open)
                   .Method("Greet", &Door::Greet));
    module.Add(TypeInfo::Of<Side>("house.Side").Enum({Side::kLeft, Side::kRight, Side::kTop}));
    CodeModule::Register(std::move(module));
  }
};

TEST_F(ReflectionTest, ReadsWritesAndCallsByName) {
  // The module may be named in brackets, and a nested type may be written with a dot instead of
  // the registered plus sign. No object is needed, since price is static.
  EXPECT_EQ(ReflectionUtil::GetValue<float>("[house] house.hall.Door", "price"), 2.5f);
  Door door;
  Furniture& knownAsBase = door;
  ReflectionUtil::SetValue(knownAsBase, "angle", 10);
  EXPECT_EQ(ReflectionUtil::GetValue<int>(knownAsBase, "angle"), 10);
  ReflectionUtil::SetValue(door, "Width", 8);
  EXPECT_EQ(ReflectionUtil::GetValue<int>(door, "Width"), 8) << "a property stands in for a field";
  // A method name may carry its parameter list.
  EXPECT_EQ(ReflectionUtil::Invoke<int>(door, "Open(int)", ReflectionUtil::Arguments{45}), 45);
  EXPECT_EQ(ReflectionUtil::Invoke<std::u16string>(
                "house.hall+Door", "Greet", ReflectionUtil::Arguments{std::u16string(u"you")}),
            u"Hello you");
  EXPECT_EQ(std::any_cast<Side>(ReflectionUtil::GetEnum("house.Side", 1)), Side::kRight);
  EXPECT_EQ(EnumArray::GetLength(ReflectionUtil::GetType("house.Side")), 6);
}

TEST_F(ReflectionTest, SaysWhatIsMissing) {
  // Returns the message of the failure, or an empty text if nothing was thrown; that is why the
  // looser checks below compare with u"".
  const auto message = [](const auto& call) {
    try {
      call();
    } catch (const InvalidOperationException& failure) {
      return failure.Message();
    }
    return std::u16string();
  };
  EXPECT_EQ(message([] { ReflectionUtil::GetType("[shed] a.B"); }), u"DLLが見つかりません:shed");
  EXPECT_EQ(message([] { ReflectionUtil::GetType("a.b.C"); }), u"クラスが見つかりません:a.b.C");
  Door door;
  EXPECT_EQ(message([&] { ReflectionUtil::GetValue<int>(door, "handle"); }),
            u"プロパティ名が見つかりません:house.hall+Door.handle");
  // Open exists but takes one argument, so a call with none counts as a missing method.
  EXPECT_EQ(message([&] { ReflectionUtil::Invoke(door, "Open", ReflectionUtil::Arguments{}); }),
            u"メソッド名が見つかりません:house.hall+Door.Open");
  // A constant can be read but not set.
  EXPECT_NE(message([&] { ReflectionUtil::SetValue(door, "kLimit", 1); }), u"");
  constexpr const char* kDoor = "house.hall.Door";
  // An instance field can't be reached through the type name alone.
  EXPECT_EQ(message([&] { ReflectionUtil::GetValue<int>(kDoor, "angle"); }),
            u"house.hall+Door.angle needs an object.");
  EXPECT_NE(message([&] { ReflectionUtil::SetValue(kDoor, "Width", 1); }), u"");
  EXPECT_NE(message([&] { ReflectionUtil::Invoke(kDoor, "Open"); }), u"");
}

TEST_F(ReflectionTest, ASnapshotPutsBackWhatChanged) {
  const auto door = std::make_shared<Door>();
  const std::shared_ptr<Furniture> knownAsBase = door;
  FieldInitializer::BackupFields(knownAsBase);
  // The second round shows that restoring doesn't use up the snapshot, and that the changes to
  // steps never reached the saved copy.
  for (int i = 0; i < 2; ++i) {
    door->angle = 4;
    door->steps = {1, 9};
    door->lock = std::make_shared<int>(1);
    door->SetWidth(9);
    FieldInitializer::Execute(knownAsBase);
    EXPECT_EQ(door->angle, 3);
    EXPECT_THAT(door->steps, ElementsAre(1, 2));
    EXPECT_FALSE(door->lock);
    EXPECT_EQ(door->GetWidth(), 9) << "not a listed field";
  }
}

TEST(ExtensionsTest, CutsDecimalsOff) {
  EXPECT_EQ(Extensions::GetDecimals(-1.25), -0.25);
  // The whole part is padded to three places, and the third decimal is cut, not rounded.
  EXPECT_EQ(Extensions::ToString(12.345, 3, 2), u" 12.34");
  // As a double, 3.05 lies slightly below its written value, so cutting leaves 04.
  EXPECT_EQ(Extensions::ToString(3.05, 2, 2), u" 3.04");
  EXPECT_EQ(Extensions::ToString(7, 1, 0), u"7");
  EXPECT_EQ(Extensions::ToString(0.005, 1, 3), u"0.005");
}

}  // namespace
}  // namespace velmo::loom
