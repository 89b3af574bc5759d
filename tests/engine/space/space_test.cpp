/*
 * Checks rays and spheres against colliders, and ways over walkable ground. Colliders are found as
 * soon as they are added, by layer, while ground and obstacles count for ways after a scan. Find
 * answers directly from the last finished scan; a PathSeeker takes a request and publishes the
 * answer through pathCompleted in a later frame. Scans run at once or, after ScanSoon with
 * SetScansAtOnce(false), finish while frames go by. Most expected numbers follow from the edges of
 * the boxes that are set up.
 */
#include <chrono>
#include <thread>

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/space/colliders.h"
#include "engine/space/ground.h"
#include "engine/space/path_seeker.h"

namespace ambervine {
namespace {

struct Yard {
  Engine engine;
  // Comes from the engine, so it has to be declared after it.
  Scene& scene = engine.scenes.Lasting();

  SceneObject& Add(const std::string& name, const Vector3& place, const std::string& layer = "") {
    SceneObject& object = scene.Create(name);
    object.SetPosition(place);
    object.SetLayer(layer);
    return object;
  }
  /// A yard of 20 x 20 metres, cut in two by a wall with a gap at its upper end.
  void BuildWall(float length) {
    Add("Ground", {0, 0, 0}).Add<WalkableGround>(Vector2(20, 20));
    // The centre is chosen so that the wall starts at the yard's edge, z = -10, and ends at -10 +
    // length: 17 leaves a gap from 7 to 10, and 20 leaves none.
    Add("Wall", {0, 0, -10 + length / 2}).Add<Obstacle>(Vector2(1, length));
    // Ground and wall must both be there before this, or ways would not know them.
    engine.ways.Scan();
  }
};

// Adds up the straight pieces between neighbouring points; fewer than two points give 0.
float LengthOf(const Way& way) {
  float length = 0;
  for (size_t i = 1; i < way.points.size(); ++i) {
    length += glm::distance(way.points[i - 1], way.points[i]);
  }
  return length;
}

TEST(Space, ARayFindsTheCollidersOfALayerNearestFirst) {
  Yard yard;
  yard.Add("Far", {0, 0, 9}, "Gameplay").Add<BoxCollider>(Vector3(2, 2, 2));
  yard.Add("Near", {0, 0, 5}, "Gameplay").Add<SphereCollider>(1.0f);
  // Each of the next four is left out for its own reason: it begins at x = 2 beside the ray, lies
  // behind its start, is on another layer, or is disabled.
  yard.Add("Beside", {3, 0, 5}, "Gameplay").Add<BoxCollider>(Vector3(2, 2, 2));
  yard.Add("Behind", {0, 0, -5}, "Gameplay").Add<BoxCollider>(Vector3(2, 2, 2));
  yard.Add("Wall", {0, 0, 7}, "Scenery").Add<BoxCollider>(Vector3(9, 9, 1));
  yard.Add("Off", {0, 0, 6}, "Gameplay").Add<BoxCollider>().SetEnabled(false);
  auto hits = CastRay(yard.engine.scenes, {{0, 0, 0}, {0, 0, 1}}, "Gameplay");
  ASSERT_EQ(hits.size(), 2u);
  EXPECT_EQ(hits[0].collider->Object().Name(), "Near");
  // Distances go to the surface, not the centre: 5 less the radius of 1 here, and 9 less half the
  // box's depth for the far one.
  EXPECT_FLOAT_EQ(hits[0].distance, 4);
  EXPECT_EQ(hits[1].collider->Object().Name(), "Far");
  EXPECT_FLOAT_EQ(hits[1].distance, 8);
}

TEST(Space, ATurnedAndStretchedBoxIsMetWhereItStands) {
  Yard yard;
  SceneObject& board = yard.Add("Board", {0, 0, 5}, "Gameplay");
  board.Add<BoxCollider>(Vector3(1, 1, 1));
  Transform place = board.World();
  place.rotation = glm::quat(glm::vec3(0, glm::radians(90.0f), 0));
  place.scale = {6, 1, 1};  // its long side now lies along z
  board.SetWorld(place);
  auto hits = CastRay(yard.engine.scenes, {{0, 0, 0}, {0, 0, 1}}, "Gameplay");
  ASSERT_EQ(hits.size(), 1u);
  // The side of 6 reaches 3 from the centre at z = 5, so the ray enters at 2.
  EXPECT_NEAR(hits[0].distance, 2, 1e-4);
  // Turned, the box is 0.5 wide to each side, so a ray at x = 1 passes; unturned it would reach to
  // x = 3 and be met.
  EXPECT_TRUE(CastRay(yard.engine.scenes, {{1, 0, 0}, {0, 0, 1}}, "Gameplay").empty());
}

TEST(Space, AStretchedSphereIsMetAtItsSize) {
  Yard yard;
  SceneObject& ball = yard.Add("Ball", {0, 0, 9}, "Gameplay");
  ball.Add<SphereCollider>(1.0f);
  ball.SetLocal({.position = {0, 0, 9}, .scale = {3, 1, 1}});
  auto hits = CastRay(yard.engine.scenes, {{0, 0, 0}, {0, 0, 1}}, "Gameplay");
  ASSERT_EQ(hits.size(), 1u);
  // The sphere is stretched along x alone, yet a ray along z meets it at 9 - 3: the largest scale
  // counts in all directions.
  EXPECT_FLOAT_EQ(hits[0].distance, 6);
}

TEST(Space, ASphereFindsWhatReachesIntoItNearestFirst) {
  Yard yard;
  // Reaches from x = 0.5 to 7.5, so it enters the sphere of radius 1 although its centre is 4
  // away.
  yard.Add("Big", {4, 0, 0}, "Gameplay").Add<BoxCollider>(Vector3(7, 1, 1));
  yard.Add("Small", {0, 0, 1}, "Gameplay").Add<SphereCollider>(0.2f);
  yard.Add("Far", {0, 0, 3}, "Gameplay").Add<SphereCollider>(0.2f);
  auto found = FindAround(yard.engine.scenes, {0, 0, 0}, 1, "Gameplay");
  ASSERT_EQ(found.size(), 2u);
  // Nearest goes by the centre: Small is at 1 and Big at 4, even though Big's edge at 0.5 is
  // closer than Small's at 0.8.
  EXPECT_EQ(found[0]->Object().Name(), "Small");
  EXPECT_EQ(found[1]->Object().Name(), "Big");
}

TEST(Space, AWayThroughAFurnishedRoomIsNoDetour) {
  Yard yard;
  yard.Add("Ground", {0, 0, 0}).Add<WalkableGround>(Vector2(26, 22));
  yard.Add("Counter", {-1.5f, 0, 1.2f}).Add<Obstacle>(Vector2(5.4f, 0.7f));
  for (float x : {-4.5f, -1.5f, 1.5f}) {
    for (float z : {-0.8f, -3.0f}) yard.Add("Table", {x, 0, z}).Add<Obstacle>(Vector2(1, 1));
  }
  yard.Add("Stove", {-1.9f, 0, 4.7f}).Add<Obstacle>(Vector2(1.6f, 0.9f));
  yard.Add("Shelves", {4.5f, 0, 5}).Add<Obstacle>(Vector2(1.8f, 0.5f));
  yard.Add("Kiosk", {-11.2f, 0, -1}).Add<Obstacle>(Vector2(1.4f, 1.1f));
  yard.engine.ways.Scan();
  const Vector3 behindCounter(-3.8f, 0, 2);
  // Each limit leaves a little over the straight distance: about 6.0 here, 7.3 for the next and
  // 7.4 for the last, which has to go round the counter.
  EXPECT_LT(LengthOf(yard.engine.ways.Find(behindCounter, {-5.3f, 0, -3.8f})), 7);
  EXPECT_LT(LengthOf(yard.engine.ways.Find(behindCounter, {0.6f, 0, -3.8f})), 9);
  EXPECT_LT(LengthOf(yard.engine.ways.Find({-1.5f, 0, -1.9f}, {-1.9f, 0, 5.5f})), 11);
}

TEST(Space, AWayLeadsAroundAnObstacleAndIsAnsweredOnALaterFrame) {
  Yard yard;
  yard.BuildWall(17);
  auto& seeker = yard.Add("Walker", {-5, 0, 0}).Add<PathSeeker>();
  std::vector<Way> answers;
  Subscription answered =
      seeker.pathCompleted.Subscribe([&](const Way& way) { answers.push_back(way); });
  seeker.Seek({-5, 0, -5}, {5, 0, -5});
  // Seek itself must not call back, so whoever asks can finish its own work first.
  EXPECT_TRUE(answers.empty());
  yard.engine.Frame();
  ASSERT_EQ(answers.size(), 1u);
  EXPECT_FALSE(answers[0].HasError()) << answers[0].error;
  // The straight line is 10 long, but the wall ends at z = 7: about 12.8 up to its corner, 1
  // across and 12.8 down again make 26.6.
  EXPECT_NEAR(LengthOf(answers[0]), 27, 2);
  EXPECT_LT(glm::distance(answers[0].points.front(), Vector3(-5, 0, -5)), 0.01f);
  EXPECT_LT(glm::distance(answers[0].points.back(), Vector3(5, 0, -5)), 0.01f);
}

TEST(Space, WhoAsksBeforeTheFirstScanWaitsForIt) {
  Yard yard;
  yard.engine.ways.SetScansAtOnce(false);
  yard.Add("Ground", {0, 0, 0}).Add<WalkableGround>(Vector2(20, 20));
  auto& seeker = yard.Add("Walker", {-5, 0, 0}).Add<PathSeeker>();
  std::vector<Way> answers;
  Subscription answered =
      seeker.pathCompleted.Subscribe([&](const Way& way) { answers.push_back(way); });
  seeker.Seek({-5, 0, -5}, {5, 0, -5});
  // No scan has been made yet; the request has to stay open here rather than be answered with an
  // error.
  yard.engine.Frame();
  yard.engine.ways.ScanSoon();
  while (answers.empty()) yard.engine.Frame();
  EXPECT_FALSE(answers[0].HasError()) << answers[0].error;
}

TEST(Space, AWayOverABedLeadsThroughItsAisleAndEndsWhereOneWorks) {
  Yard yard;
  yard.Add("Ground", {0, 0, 0}).Add<WalkableGround>(Vector2(20, 20));
  // The beds cover x from -2.1 to -0.1 and from 0.1 to 2.1, which leaves an aisle 0.2 wide between
  // them.
  for (float x : {-1.1f, 1.1f}) {
    yard.Add("Bed", {x, 0, 0}).Add<Obstacle>(Vector2(2, 3), Barrier::Soft);
  }
  // Closes the aisle at its upper end, so the worker's place is reached from below.
  yard.Add("Trellis", {0, 0, 1.6f}).Add<Obstacle>(Vector2(4, 0.1f), Barrier::Fence);
  yard.Add("Table", {6, 0, 0}).Add<Obstacle>(Vector2(1, 1));
  yard.engine.ways.Scan();
  const Vector3 worker(0, 0, 1), seat(5.4f, 0, 0);
  const Way way = yard.engine.ways.Find({-5, 0, 1}, worker);
  // Straight across the bed it would be 5; down to z = -1.5, along the bed and up the aisle it is
  // about 8.3.
  EXPECT_GT(LengthOf(way), 8);  // around the bed
  EXPECT_LT(glm::distance(way.points.back(), worker), 0.1f);
  // The seat is 0.1 from the table's edge, and still a way has to start and end exactly there.
  EXPECT_EQ(yard.engine.ways.Find(seat, worker).points.front(), seat);
  EXPECT_EQ(yard.engine.ways.Find(worker, seat).points.back(), seat);
}

TEST(Space, WhereNoWayLeadsThereIsAnErrorNotAPieceOfAWay) {
  Yard yard;
  // Nothing has been scanned yet, so even a short way is an error.
  EXPECT_TRUE(yard.engine.ways.Find({0, 0, 0}, {1, 0, 1}).HasError());
  yard.BuildWall(20);
  EXPECT_TRUE(yard.engine.ways.Find({-5, 0, 0}, {5, 0, 0}).HasError());
  // The yard ends at x = 10, so this goal has no ground.
  EXPECT_TRUE(yard.engine.ways.Find({-5, 0, 0}, {50, 0, 0}).HasError());
  EXPECT_FALSE(yard.engine.ways.Find({-5, 0, 0}, {-2, 0, 3}).HasError());
}

TEST(Space, BoatsStayOnTheWaterAndWalkersAshore) {
  Yard yard;
  yard.Add("Meadow", {0, 0, 0}).Add<WalkableGround>(Vector2(20, 20));
  yard.Add("Bay", {0, 0, 0}).Add<WalkableGround>(Vector2(4, 16), Surface::Water);
  yard.Add("Mouth", {6, 0, 6}).Add<WalkableGround>(Vector2(12, 4), Surface::Water);
  yard.engine.ways.Scan();
  const Vector3 from(0, 0, -6), to(8, 0, 6);
  // Ways lead over small patches of ground, and so aren't quite straight.
  EXPECT_NEAR(LengthOf(yard.engine.ways.Find(from, to)), glm::distance(from, to), 0.3f);
  Way sailed = yard.engine.ways.Find(from, to, Surface::Water);
  ASSERT_FALSE(sailed.HasError()) << sailed.error;
  // By water the way must turn at the corner (2, 4) where bay and mouth meet, which makes about
  // 16.5.
  EXPECT_GT(LengthOf(sailed), glm::distance(from, to) + 1);
}

TEST(Space, ACancelledOrReplacedRequestIsNotAnswered) {
  Yard yard;
  yard.BuildWall(5);
  auto& seeker = yard.Add("Walker", {0, 0, 0}).Add<PathSeeker>();
  std::vector<Vector3> ends;
  Subscription answered =
      seeker.pathCompleted.Subscribe([&](const Way& way) { ends.push_back(way.points.back()); });
  seeker.Seek({5, 0, 0}, {5, 0, 5});
  seeker.Cancel();
  yard.engine.Frame();
  EXPECT_TRUE(ends.empty());
  seeker.Seek({5, 0, 0}, {5, 0, 5});
  // Replaces the request before a frame could answer it, so one answer comes, with the second
  // goal.
  seeker.Seek({5, 0, 0}, {5, 0, 8});
  yard.engine.Frame();
  ASSERT_EQ(ends.size(), 1u);
  EXPECT_NEAR(ends[0].z, 8, 0.01);
}

TEST(Space, AScanTakesInWhatWasBuiltAndTellsIt) {
  Yard yard;
  yard.BuildWall(10);
  int scans = 0;
  Subscription scanned = yard.engine.ways.scanned.Subscribe([&] { ++scans; });
  // The wall ends at z = 0 and the house covers -0.25 to 10.25, so together they cut the yard in
  // two, but not before the next scan.
  yard.Add("House", {0, 0, 5}).Add<Obstacle>(Vector2(1, 10.5f));
  EXPECT_FALSE(yard.engine.ways.Find({-5, 0, 0}, {5, 0, 0}).HasError());
  yard.engine.ways.Scan();
  EXPECT_EQ(scans, 1);
  EXPECT_TRUE(yard.engine.ways.Find({-5, 0, 0}, {5, 0, 0}).HasError());
}

TEST(Space, WaysLeadWhereTheyLedUntilTheNextScanIsDone) {
  Yard yard;
  yard.BuildWall(5);
  yard.engine.ways.SetScansAtOnce(false);
  auto length = [&] { return LengthOf(yard.engine.ways.Find({-8, 0, -8}, {8, 0, -8})); };
  const float around = length();
  int scans = 0;
  Subscription scanned = yard.engine.ways.scanned.Subscribe([&] { ++scans; });
  yard.Add("Longer wall", {0, 0, -1}).Add<Obstacle>(Vector2(1, 10));
  yard.engine.ways.ScanSoon();
  // Built after the first scan was asked for, so a second one has to follow; this wall reaches z =
  // 8, the other one 4.
  yard.Add("Longest wall", {0, 0, 4}).Add<Obstacle>(Vector2(1, 8));
  yard.engine.ways.ScanSoon();
  // No frame has run since, so ways still follow the old ground.
  EXPECT_FLOAT_EQ(length(), around);
  for (int i = 0; i < 1000 && scans < 2; ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
    yard.engine.Frame();
  }
  const float now = length();
  yard.engine.ways.Scan();
  // A fresh scan of everything must give the same length. The check below would not notice a
  // missing last wall, since the middle one alone adds about 12.
  EXPECT_FLOAT_EQ(now, length()) << "something was built while the ground was scanned";
  EXPECT_GT(now, around + 10);
}

}  // namespace
}  // namespace ambervine
