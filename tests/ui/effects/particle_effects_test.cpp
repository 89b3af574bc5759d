/*
 * Checks when particle effects arrive and in which order they tell of it. The service lives in the
 * lasting scene, and both the receiver and the caller write into the same list, so that their
 * order can be compared. A flight takes about a second of engine time, which the tests let pass in
 * steps.
 */
#include <gmock/gmock.h>

#include "ui/effects/particle_effects_service.h"
#include "ui/kit/kit_fixture.h"

namespace ambervine::ui {
namespace {

struct Target final : Component, IParticlesReceiverWidget {
  eParticleEffectType ParticleType() const override { return eParticleEffectType::LEVEL_UP; }
  void OnUpgraded() override { heard->push_back("receiver"); }
  Vector2 GetFinishPosition() const override { return {500, 100}; }
  // Points to the list of the fixture and has to be set before anything arrives.
  std::vector<std::string>* heard = nullptr;
};

class ParticleEffects : public Kit {
 protected:
  ParticleEffects() {
    effects = &ParticleEffectsService::AddTo(engine.scenes.Lasting());
    effects->Initialize();
    target = engine.scenes.Lasting().Create("target").Add<Target>();
    target->heard = &heard;
  }
  auto Note() {
    return [this] { heard.push_back("caller"); };
  }
  std::size_t Flying() const { return effects->Object().GetAllInChildren<ParticleEffect>().size(); }
  ParticleEffectsService* effects;
  Ref<Target> target;
  std::vector<std::string> heard;
};

TEST_F(ParticleEffects, ArriveAndAreUsedAgain) {
  effects->SpawnRankParticles(3, Vector2(100, 800), target, Note());
  EXPECT_EQ(Flying(), 1u);
  // Nothing is told at 0.9 seconds and both are told at 1.1, so the arrival lies between.
  engine.RunFor(0.9);
  EXPECT_THAT(heard, testing::IsEmpty());
  engine.RunFor(0.2);
  EXPECT_THAT(heard, testing::ElementsAre("receiver", "caller"));
  heard.clear();
  effects->SpawnCropParticles("🍚", Vector2(100, 800), target, "CROP", Note());
  engine.RunFor(1.1);
  // Crops tell the caller first, the other way round from the rank particles above.
  EXPECT_THAT(heard, testing::ElementsAre("caller", "receiver"));

  effects->SpawnLabelParticle("UI_READY", Vector2(100, 800), Vector2(100, 700));
  effects->SpawnSimpleParticles(eParticleEffectType::LEAVES, Vector2(100, 800));
  // The two flights that have arrived are no longer counted, otherwise this would be 4.
  EXPECT_EQ(Flying(), 2u);
  engine.RunFor(1);
  EXPECT_EQ(Flying(), 0u);
}

TEST_F(ParticleEffects, SayAGainAsItsLineDoes) {
  effects->SpawnAttributeParticle("10<size=75%>s</size>", {}, "clock", Vector2(100, 800), target);
  EXPECT_EQ(effects->Object().GetInChildren<ParticleEffect>()->text, "10s");
}

TEST_F(ParticleEffects, LoseNothingAtTheEnd) {
  effects->SpawnCropParticles("🍚", Vector2(100, 800), target, "CROP", Note());
  // One frame is far less than a flight, so the notes below can come only from Dispose, which
  // still keeps the order of crops.
  engine.Frame();
  effects->Dispose();
  EXPECT_THAT(heard, testing::ElementsAre("caller", "receiver"));
}

}  // namespace
}  // namespace ambervine::ui
