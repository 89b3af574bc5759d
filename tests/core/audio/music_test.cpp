/*
 * Plays songs and effects through the audio services and reads the engine's list of started clips
 * to see what was heard and in which order. Time passes as the engine runs its frames, so the
 * tests measure in clip lengths and look just before and after a change.
 */
#include <gmock/gmock.h>

#include "core/audio/audio_installer.h"
#include "core/audio/music_starters.h"
#include "engine/behaviour/behaviour.h"
#include "engine/engine.h"
#include "engine/records/json.h"

namespace ambervine::core {
namespace {

using testing::ElementsAre;

class Music : public testing::Test {
 protected:
  Music() {
    engine.Services().Install<AudioInstaller>();
    music = &engine.Services().Get<IMusicService>();
  }
  std::shared_ptr<const SoundClip> Clip(const char* name) {
    return engine.assets.Load<SoundClip>(std::string("music/") + name);
  }
  const std::vector<std::string>& Played() { return engine.audio.Played(); }

  Engine engine;
  IMusicService* music;
};

TEST_F(Music, GoesOnWithTheNextSongWhenOneHasEnded) {
  music->SetSongs({"day"});
  music->PlayMusicOneShot(Clip("success"));
  ASSERT_EQ(Played().back(), "success");
  double length = engine.audio.Length(Clip("success"));
  engine.RunFor(length / 2);
  // Without a working pause the clip would be over after one and a half lengths, and "day" would
  // already play.
  music->PauseMusic();
  engine.RunFor(length);
  EXPECT_EQ(Played().back(), "success");
  music->ResumeMusic();
  engine.RunFor(length / 2 + 0.1);
  EXPECT_EQ(Played().back(), "day");
}

TEST_F(Music, BeginsWhenAGraphSaysSo) {
  music->SetSongs({"day"});
  engine.scenes.Lasting().Create("radio").Add<Behaviour>().SetGraph(
      std::make_shared<BehaviourGraph>(FromJson<BehaviourGraph>(R"({"states": [
          {"name": "On", "actions": [{"$type": "ambervine::core::PlayMusicUnit"}]}]})")));
  engine.RunFor(0.1);
  EXPECT_THAT(Played(), ElementsAre("day"));
}

TEST_F(Music, PlaysEachSongToItsEnd) {
  music->SetSongs({"success"});
  music->PlayMusic();
  const double length = engine.audio.Length(Clip("success"));
  // The tenth song has to start between 0.3 and 0.1 seconds before nine full lengths are over, so
  // small errors at the handovers would add up and miss this window.
  engine.RunFor(9 * length - 0.3);
  EXPECT_EQ(Played().size(), 9u);
  engine.RunFor(0.2);
  EXPECT_EQ(Played().size(), 10u) << "handed over shortly before";
}

TEST_F(Music, GoesOnWithoutASongWhoseFileIsMissing) {
  music->SetSongs({"success", "lost"});
  music->PlayMusic();
  // The third start falls at about two lengths, as the missing song takes no time.
  engine.RunFor(2.5 * engine.audio.Length(Clip("success")));
  EXPECT_THAT(Played(), ElementsAre("success", "success", "success"));
}

TEST_F(Music, FadesIntoWhatIsPlayedOnce) {
  music->SetSongs({"day"});
  music->PlayMusic();
  engine.RunFor(5);
  music->PlayMusicOneShot(Clip("success"));
  // With a song already playing, the clip waits for a fade: half a second in it is not heard yet,
  // and 2.1 seconds in the volume is back to 1.
  engine.RunFor(0.5);
  EXPECT_THAT(Played(), ElementsAre("day"));
  EXPECT_LT(music->Volume(), 0.8f);
  engine.RunFor(1.6);
  EXPECT_EQ(music->Volume(), 1);
  engine.RunFor(engine.audio.Length(Clip("success")));
  EXPECT_THAT(Played(), ElementsAre("day", "success", "day"));
}

TEST_F(Music, StopsAlsoWhatItWasFadingInto) {
  music->SetSongs({"day"});
  music->PlayMusic();
  engine.RunFor(2);
  music->PlayMusicOneShot(Clip("success"));
  engine.RunFor(0.5);
  music->StopMusic();
  // Longer than the 2.1 seconds in which the fade above is done, so a clip still waiting would
  // have started.
  engine.RunFor(3);
  EXPECT_THAT(Played(), ElementsAre("day"));
}

TEST_F(Music, StaysMutedThroughItsFades) {
  music->SetMuted(true);
  music->SetSongs({"day"});
  music->PlayMusic();
  music->PlayMusicOneShot(Clip("success"));
  for (int i = 0; i < 150; ++i) {
    engine.Frame();
    ASSERT_EQ(music->Volume(), 0);
  }
  music->SetMuted(false);
  EXPECT_EQ(music->Volume(), 1);
  // Volume is 1 while this parameter is 0, so the two use different scales.
  EXPECT_EQ(engine.audio.GetParameter("MusicVolume"), 0);
}

TEST(Effects, OfOneKindAreHeardOnceWhenTheyComeTogether) {
  Engine engine;
  engine.Services().Install<AudioInstaller>();
  auto& effects = engine.Services().Get<ISoundService>();
  for (const char* clip : {"QuestCompleted", "PopupOpen", "QuestCompleted"}) {
    effects.PlaySound(clip);
  }
  engine.RunFor(0.1);
  // The pair that came together sounded once; a moment later the same clip is heard again, which
  // makes three out of four requests.
  effects.PlaySound("QuestCompleted");
  EXPECT_THAT(engine.audio.Played(), ElementsAre("QuestCompleted", "PopupOpen", "QuestCompleted"));
}

}  // namespace
}  // namespace ambervine::core
