#include "engine/engine.h"

namespace ambervine {

Engine::Engine(std::uint64_t seed) : random(seed) {
  _services.Instance(clock);
  _services.Instance(random);
  _services.Instance(routines);
  _services.Instance(templates);
  _services.Instance(scenes);
}

/// First nothing runs any more, then every service is disposed, only then is anything freed.
Engine::~Engine() {
  routines.StopAll();
  scenes.Close();
  _services.Close();
}

void Engine::Frame(double seconds) {
  clock.Advance(seconds);
  scenes.ContinueLoading();
  scenes.StartNewComponents();
  for (_fixedTime += clock.DeltaTime(); _fixedTime >= Clock::kFixedStep - 1e-6;
       _fixedTime -= Clock::kFixedStep) {
    scenes.FixedStep();
  }
  scenes.Update();
  routines.RunFrame();
  scenes.LateUpdate();
  routines.RunEndOfFrame();
  scenes.RemoveDestroyed();
}

void Engine::RunFor(double seconds) {
  for (double time = 0; time < seconds - 1e-9; time += Clock::kFixedStep) Frame();
}

}  // namespace ambervine
