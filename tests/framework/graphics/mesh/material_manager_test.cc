/*
 * Sets up drawing states on a screen, asks the one shared MaterialManager for materials and looks
 * at the shader's name, at which requests share a material and at when one is disposed. The state
 * stays on screen_ from step to step, so within a test the order of the setters decides the
 * result.
 */
#include "framework/graphics/mesh/material_manager.h"

#include <array>

#include "framework/graphics/mesh/shader_builder.h"
#include "framework/resources/image/image.h"
#include "tests/framework/graphics/picture_test.h"

namespace velmo::loom {
namespace {

class MaterialManagerTest : public PictureTest {
 protected:
  // The manager outlives each test, so materials left in it could be handed to the next one.
  void TearDown() override { manager_.Clear(); }

  std::shared_ptr<Material> Get(const std::shared_ptr<Image>& image, float alpha = 1) {
    return manager_.GetMaterial(*screen_, image, alpha, false, -1);
  }
  std::string NameOf(const std::shared_ptr<Image>& image, float alpha = 1) {
    return Get(image, alpha)->GetShader().name;
  }

  MaterialManager& manager_ = MaterialManager::GetInstance();
  const std::shared_ptr<Image> image_ = MakeImage("rg\nb#\n");
};

TEST_F(MaterialManagerTest, ShadersAreNamedAfterHowTheyDraw) {
  EXPECT_EQ(NameOf(nullptr), "Velmo/GUI/ClippedShape");
  screen_->BeginGLRender(false);
  EXPECT_EQ(NameOf(image_), "Velmo/Unc/Texture-Opaque");
  EXPECT_EQ(NameOf(image_, 0.5f), "Velmo/Texture-Trans");
  EXPECT_EQ(NameOf(image_, 0), "Velmo/Texture-Alpha");
  // Addition with 255 and 0 leads to the same shader as plain drawing.
  screen_->SetRenderMode(Graphics::OP_ADD, 255, 0);
  EXPECT_EQ(NameOf(image_), "Velmo/Unc/Texture-Opaque");
  screen_->SetRenderMode(Graphics::OP_SUB, 0, 200);
  screen_->SetBlendMode(Graphics::BLEND_COLOR, Graphics::RED);
  screen_->SetClipEnable(true);
  EXPECT_EQ(NameOf(nullptr), "Velmo/ClippedShapeBlend-Sub2-Trans");
  // From here the figure clip decides: the subtraction and blending set above no longer show in
  // the name.
  screen_->SetFigureClipBegin(true);
  EXPECT_EQ(NameOf(image_), "Velmo/Clip/Texture");
  screen_->SetFigureClipMode(false);
  EXPECT_EQ(NameOf(nullptr), "Velmo/Mask/Shape");
  EXPECT_EQ(manager_.GetMaterial(*screen_, {true, true, true})->GetShader().name,
            "Velmo/Clear/ColorDepthStencil");
}

TEST_F(MaterialManagerTest, AllThatIsDrawnAlikeSharesAMaterial) {
  const std::shared_ptr<Material> material = Get(image_);
  EXPECT_EQ(Get(image_), material);
  EXPECT_NE(Get(nullptr), material);
  screen_->SetRenderQueue(5);
  EXPECT_EQ(Get(image_)->RenderQueue(), material->RenderQueue() + 5);
  screen_->SetRenderQueue(0);
  screen_->SetBlendMode(Graphics::BLEND_COLOR, Graphics::RED);
  const std::shared_ptr<Material> red = Get(image_);
  // Another colour must lead to another material, because the red one is still held and has to
  // keep its tint.
  screen_->SetBlendMode(Graphics::BLEND_COLOR, Graphics::BLUE);
  EXPECT_NE(Get(image_), red);
  EXPECT_EQ(red->GetMaterial().tint, (host::Color{1, 0, 0, 1}));
}

TEST_F(MaterialManagerTest, AMaterialOfAnotherImageIsNeverGiven) {
  const std::shared_ptr<Image> other = MakeImage("#\n");
  const std::shared_ptr<Material> mine = Get(image_), others = Get(other);
  EXPECT_EQ(manager_.GetMaterial(mine, image_), mine);
  EXPECT_EQ(manager_.GetMaterial(mine, other), others);
  // The material set belongs to another image than the one drawn. Pixel (0, 0) must be the white
  // of other, not the red of image_.
  screen_->SetMaterial(mine);
  screen_->DrawImage(other, 0, 0);
  EXPECT_EQ(ReadScreen().At(0, 0), (host::Rgba{255, 255, 255, 255}));
}

TEST_F(MaterialManagerTest, TheFirstPartialAlphaStandsForAll) {
  const auto name = [&](std::array<host::Color, 2> colors) {
    return manager_.GetMaterial(*screen_, nullptr, colors, false)->GetShader().name;
  };
  screen_->BeginGLRender(false);
  // An alpha of 0 is not partial and is passed over, so 0.5 decides.
  EXPECT_EQ(name({{{1, 1, 1, 0}, {1, 1, 1, 0.5f}}}), "Velmo/Shape-Trans");
  EXPECT_EQ(name({{{1, 1, 1, 1}, {1, 1, 1, 1}}}), "Velmo/Shape");
}

TEST_F(MaterialManagerTest, WhatIsNotDrawnForLongGoes) {
  screen_->SetColor(Graphics::WHITE);
  const std::shared_ptr<Material> shape = Get(nullptr), untinted = Get(image_);
  // Fifty sweeps without use are allowed, and the next one disposes of the shape's material. The
  // untinted one outlasts them and goes in the first sweep after its image is disposed.
  for (int sweep = 0; sweep < 50; ++sweep) manager_.RemoveInvalidMaterials();
  EXPECT_FALSE(shape->IsDisposed());
  manager_.RemoveInvalidMaterials();
  EXPECT_TRUE(shape->IsDisposed());
  EXPECT_FALSE(untinted->IsDisposed());
  image_->Dispose();
  manager_.RemoveInvalidMaterials();
  EXPECT_TRUE(untinted->IsDisposed());
}

}  // namespace
}  // namespace velmo::loom
