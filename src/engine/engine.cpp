/*
 * Builds the parts of the engine, registers them in the container and drives them frame by frame.
 * Frame moves the clock first, then takes in events, replies and loaded scenes, updates the game,
 * draws, and at last removes destroyed objects and saves the preferences. RunFor and RunUntil
 * repeat it with the fixed step.
 */
#include "engine/engine.h"

namespace ambervine {

namespace {

// Runs while _options is being built. The temporary folder is declared before the options, so it
// already exists as an empty pointer here and outlives every part that works in it.
EngineOptions WithDataFolder(EngineOptions options, std::unique_ptr<TemporaryFolder>& temporary) {
  if (options.dataFolder.empty()) {
    temporary = std::make_unique<TemporaryFolder>();
    options.dataFolder = temporary->GetPath();
  }
  return options;
}

}  // namespace

// Members are built in the order of their declaration in the class, not of this list, so a part
// may only use those declared above it, as preferences does with files.
Engine::Engine(EngineOptions options)
    : _options(WithDataFolder(std::move(options), _temporaryFolder)),
      wallClock(clock, _options.isHeadless),
      random(_options.seed),
      preferences(_options.dataFolder / "preferences.json", files),
      assets(_options.contentFolder),
      texts(_options.contentFolder / "texts"),
      assetBundles(http, _options.dataFolder / "bundles"),
      audio(clock, !_options.isHeadless),
      routines(clock),
      tweens(clock),
      scenes(_services, routines),
      ways(scenes),
      gestures(input),
      models(assets),
      peopleArtist(assets, models),
      icons(models, peopleArtist),
      stage(clock),
      view(scenes, stage, input, clock, icons) {
  http.SetWaitsForReplies(_options.isHeadless);
  files.SetWritesAtOnce(_options.isHeadless);
  ways.SetScansAtOnce(_options.isHeadless);
  _services.Instance(*this);
  _services.Instance(clock);
  _services.Instance(wallClock);
  _services.Instance(random);
  _services.Instance(files);
  _services.Instance(preferences);
  _services.Instance(assets);
  _services.Instance(texts);
  _services.Instance(http);
  _services.Instance(assetBundles);
  _services.Instance(audio);
  _services.Instance(routines);
  _services.Instance(tweens);
  _services.Instance(templates);
  _services.Instance(scenes);
  _services.Instance(ways);
  _services.Instance(input);
  _services.Instance(gestures);
  _services.Instance(models);
  _services.Instance(peopleArtist);
  _services.Instance(stage);
  _services.Instance(view);
}

/// First nothing runs any more, then every service is disposed, only then is anything freed.
Engine::~Engine() {
  routines.StopAll();
  tweens.KillAll();
  scenes.Close();
  _services.Close();
}

void Engine::Frame(double seconds) {
  clock.Advance(seconds);
  view.ReadEvents();
  http.Update();
  files.Update();
  scenes.ContinueLoading();
  scenes.StartNewComponents();
  // Time that doesn't fill a step is carried over: 2.5 steps run two and leave half a step. The
  // small tolerance keeps a frame of exactly one step from missing it through rounding.
  for (_fixedTime += clock.DeltaTime(); _fixedTime >= Clock::kFixedStep - 1e-6;
       _fixedTime -= Clock::kFixedStep) {
    scenes.FixedStep();
  }
  gestures.Update();  // first, while the screens that a touch closes are still there
  view.SendPointers();
  ways.Update();
  _services.Tick();
  scenes.Update();
  routines.RunFrame();
  tweens.Update();
  audio.Update();
  if (view.isWatched) scenes.LateUpdate();
  view.Draw();
  routines.RunEndOfFrame();
  scenes.RemoveDestroyed();
  preferences.SaveInFrame();
}

void Engine::RunFor(double seconds) {
  for (double time = 0; time < seconds - 1e-9; time += Clock::kFixedStep) Frame();
}

// The condition is tested before the first frame and once more at the end, so it should have no
// side effects, and coming true in the last frame still counts.
bool Engine::RunUntil(const std::function<bool()>& condition, double seconds) {
  for (double time = 0; !condition() && time < seconds; time += Clock::kFixedStep) Frame();
  return condition();
}

}  // namespace ambervine
