/*
 * Fills meshes through the screen's MeshManager and checks their order, depth, splitting and
 * removal. GetMeshBuilder gives the builder for a material, quads go into it, EndMesh comes before
 * the meshes are listed and BeginMesh starts anew. Records mark what was added between BeginRecord
 * and EndRecord, so that it can be taken out later.
 */
#include "framework/graphics/mesh/mesh_manager.h"

#include "framework/graphics/mesh/material.h"
#include "framework/graphics/mesh/mesh_record.h"
#include "tests/framework/graphics/picture_test.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;

class MeshManagerTest : public PictureTest {
 protected:
  static std::shared_ptr<Material> MakeMaterial(int queue) {
    host::Shader shader{.render_queue = queue};
    return std::make_shared<Material>(
        Material::Look{std::make_shared<const host::Shader>(std::move(shader))}, nullptr);
  }
  MeshManager& Manager() { return screen_->GetMeshManager(); }
  MeshBuilder& AddQuad(const std::shared_ptr<Material>& material) {
    MeshBuilder& builder = Manager().GetMeshBuilder(material);
    builder.AddQuad(RectangleF(0, 0, 4, 4), {0, 0, 1, 1});
    return builder;
  }
  std::vector<int> Queues() {
    Manager().EndMesh();
    std::vector<int> queues;
    for (const auto& mesh : Manager().LayerMeshes()) queues.push_back(mesh.Queue);
    return queues;
  }

  const std::shared_ptr<Material> late_ = MakeMaterial(3000), early_ = MakeMaterial(2000);
};

TEST_F(MeshManagerTest, MeshesAreOrderedByQueueAndDepthLayer) {
  AddQuad(late_);
  Manager().SetDepthLayer(1);
  AddQuad(early_);
  AddQuad(late_);
  Manager().SetDepthLayer(0);
  AddQuad(early_);
  // A depth layer adds 100000 to the queue, which puts both meshes of layer 1 behind those of
  // layer 0: 100000 + 2000 = 102000.
  EXPECT_THAT(Queues(), ElementsAre(2000, 3000, 102000, 103000));
  Manager().BeginMesh();
  AddQuad(late_);
  EXPECT_THAT(Queues(), ElementsAre(3000));
}

TEST_F(MeshManagerTest, WhatIsDisposedLeavesWhenTheMeshesBeginAnew) {
  AddQuad(late_);
  AddQuad(early_);
  EXPECT_FALSE(Manager().CheckBrokenMesh());
  late_->Dispose();
  EXPECT_TRUE(Manager().CheckBrokenMesh());
  Manager().BeginMesh();
  EXPECT_FALSE(Manager().CheckBrokenMesh());
}

TEST_F(MeshManagerTest, AGreaterDepthIsNearer) {
  // The value kept is 750000 less the depth, so a depth of -749999 gives 1499999. The smaller
  // value is the nearer.
  const std::pair<int, float> depths[] = {{0, 750000}, {750000, 0}, {-749999, 1499999}};
  for (const auto& [depth, current] : depths) {
    Manager().SetDepth(depth, false);
    EXPECT_EQ(Manager().CurrentDepth, current);
  }
  Manager().BeginMesh();
  Manager().SetDepth(100, false);
  AddQuad(late_);
  const float front = Manager().CurrentDepth;
  EXPECT_LT(front, 749900);
  // Adding the quad moved the depth on from 749900. This sets it back to 749990, and SetDepthFront
  // must return to the nearest value reached.
  Manager().SetDepth(10, false);
  Manager().SetDepthFront();
  EXPECT_EQ(Manager().CurrentDepth, front);
}

TEST_F(MeshManagerTest, AGroupHoldsABoundedNumberOfVertices) {
  MeshBuilder& builder = Manager().GetMeshBuilder(late_);
  const std::vector<host::Vector3> many(60000);
  builder.ReadyAddition();
  for (const host::Vector3& vertex : many) builder.AddVertex(vertex, host::kWhite);
  builder.AddTriangleIndicies();
  // Four more vertices no longer fit beside the 60000, so a second group opens and its indices
  // start from 0 again.
  AddQuad(late_);
  const auto& groups = builder.Layers()[0]->groups;
  ASSERT_EQ(groups.size(), 2u);
  EXPECT_THAT(groups[1]->indicies, ElementsAre(0, 1, 2, 0, 2, 3));
}

TEST_F(MeshManagerTest, RecordedDrawingCanBeTakenOutAgain) {
  const std::shared_ptr<MeshRecord> first = Manager().BeginRecord();
  MeshBuilder& builder = AddQuad(late_);
  Manager().EndRecord();
  const std::shared_ptr<MeshRecord> second = Manager().BeginRecord();
  builder.AddQuad(RectangleF(10, 0, 14, 4), {0, 0, 1, 1});
  EXPECT_EQ(Manager().EndRecord(), second);
  EXPECT_EQ(Manager().EndRecord(), nullptr);
  const std::shared_ptr<MeshRecord> both =
      MeshRecord::Combine(std::make_shared<MeshRecord>(), second);

  EXPECT_TRUE(first->Delete());
  EXPECT_TRUE(Manager().AlterStaticMesh);
  // Once this is done the gap of the first quad is closed: the second quad's vertices stand at the
  // front, its indices count from 0, and the range in its record has followed.
  Manager().EndAlterRender();
  const MeshBuilder::Group& group = builder.Layers()[0]->Current();
  EXPECT_THAT(group.indicies, ElementsAre(0, 1, 2, 0, 2, 3));
  ASSERT_EQ(group.verticies.size(), 4u);
  EXPECT_EQ(group.verticies[0].x, 10);
  EXPECT_TRUE(first->Delete());  // nothing of it is left
  EXPECT_EQ(both->Ranges()[0]->start, 0);
  EXPECT_TRUE(both->Delete());
  Manager().EndAlterRender();
  EXPECT_EQ(group.IndexCount(), 0);
  Manager().BeginMesh();
  // After BeginMesh a record of the earlier meshes no longer holds, and Delete answers false.
  EXPECT_FALSE(second->Delete());
}

TEST_F(MeshManagerTest, LaterShapesCoverEarlierOnesUnlessDepthSaysOtherwise) {
  screen_->BeginGLRender(false);
  screen_->SetDepth(0);
  screen_->FillRect(0, 0, 4, 1, Graphics::RED);
  screen_->FillRect(2, 0, 4, 1, static_cast<int>(0x8000FF00));  // another material
  // Blue can share a mesh with red, which was drawn before the green, so depth and not the order
  // of meshes must put it on top.
  screen_->FillRect(3, 0, 1, 1, Graphics::BLUE);
  // A lower depth lies behind, so the white bar shows beside the other shapes although it is drawn
  // last.
  screen_->SetDepth(-5);
  screen_->FillRect(0, 0, 12, 1, Graphics::WHITE);
  screen_->EndGLRender(false);
  const Picture picture = ReadScreen();
  EXPECT_EQ(picture.At(0, 0), (host::Rgba{255, 0, 0, 255}));
  EXPECT_EQ(picture.At(3, 0), (host::Rgba{0, 0, 255, 255}));
  EXPECT_EQ(picture.At(8, 0), (host::Rgba{255, 255, 255, 255}));
}

}  // namespace
}  // namespace velmo::loom
