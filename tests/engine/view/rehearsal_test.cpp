/*
 * Checks that a screen full of elements that are slow at first is prepared over several frames and
 * then appears at once. DrawFrame plays the part of the view: it collects the visible elements,
 * starts a frame of the rehearsal, and draws for real when Prepare agrees. The cards remember
 * whether they were ever drawn, and the pixels tell whether they are seen.
 */
#include "engine/view/rehearsal.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/base/processor_time.h"
#include "engine/engine.h"
#include "engine/view/easel.h"
#include "engine/view/painter.h"

namespace ambervine {
namespace {

/// Takes long when it is drawn for the first time.
class SlowCard final : public Element {
 public:
  void Draw(Painter& painter, const Rect& rect) const override {
    // Keeps the processor busy instead of sleeping, since a sleeping thread uses no processor
    // time. A known card skips the loop.
    for (double start = ProcessorTime(); !_isKnown && ProcessorTime() < start + 1;) {
    }
    _isKnown = true;
    painter.FillRect(rect, {1, 0, 0, 1});
  }
  bool IsKnown() const { return _isKnown; }

 private:
  // Mutable, because Draw is const and still has to note that it ran.
  mutable bool _isKnown = false;
};

class AScreenThatOpens : public testing::Test {
 protected:
  ~AScreenThatOpens() override {
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(surface);
  }
  SlowCard& AddCard(SceneObject& parent, float y) {
    SlowCard& card = parent.AddChild("Card").Add<SlowCard>();
    card.position = {0, y};
    card.size = {10, 10};
    return card;
  }
  /// Answers how many cards are seen, which lie below each other.
  int DrawFrame(int cards) {
    // Starts from black, so a frame in which Prepare declines counts no cards, rather than those
    // of the frame before.
    SDL_FillRect(surface, nullptr, 0xff000000);
    auto seen = ElementWalk::Through(engine.scenes, size);
    rehearsal.BeginFrame();
    if (rehearsal.Prepare(seen, painter)) Rehearsal::Draw(seen, painter);
    SDL_RenderFlush(renderer);
    int count = 0;
    for (int i = 0; i < cards; ++i) {
      auto* row = static_cast<Uint8*>(surface->pixels) + (20 * i + 5) * surface->pitch;
      // Cards are 10 high and start every 20 points, so this reads a pixel in the middle of each:
      // (5, 5), (5, 25) and so on. It must be the opaque red of a card.
      count += reinterpret_cast<Uint32*>(row)[5] == 0xffff0000;
    }
    return count;
  }

  const Vector2 size{100, 300};
  Engine engine;
  SceneObject& screen = engine.scenes.Lasting().Create("Screen");
  // As large as the size above, and the painter has a scale of 1, so points and pixels are the
  // same.
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 100, 300, 32, SDL_PIXELFORMAT_ARGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
  Easel easel{renderer, surface};
  Painter painter{easel, 1, engine.icons};
  Rehearsal rehearsal;
};

TEST_F(AScreenThatOpens, IsSeenWholeSoonAndTakesNoFrameLong) {
  constexpr int kCards = 8;
  screen.Add<Element>().Stretch();
  std::vector<SlowCard*> cards;
  for (int i = 0; i < kCards; ++i) cards.push_back(&AddCard(screen, 20.0f * i));
  int frames = 0, known = 0;
  for (int seen = 0; seen < kCards; ++frames) {
    ASSERT_LT(frames, 10);
    seen = DrawFrame(kCards);
    // Either nothing or the whole screen: a half finished one must not be visible.
    EXPECT_TRUE(seen == 0 || seen == kCards) << seen << " cards are seen in frame " << frames;
    auto now = static_cast<int>(std::ranges::count_if(cards, &SlowCard::IsKnown));
    // The exchange gives the count of the frame before and stores the new one, so the difference
    // is what this frame drew for the first time.
    EXPECT_LE(now - std::exchange(known, now), 3) << "in frame " << frames;
  }
  // With at most 3 new cards per frame, 8 cards need 3 frames or more.
  EXPECT_GT(frames, 2);
}

TEST_F(AScreenThatOpens, DrawsNothingThatAScrollHides) {
  Element& scroll = screen.Add<Element>();
  scroll.size = {100, 50};
  scroll.clipsChildren = true;
  // The scroll shows 50 points of height: the first card lies within them and the second far
  // below.
  SlowCard &near = AddCard(screen, 20), &far = AddCard(screen, 200);
  for (int frame = 0; frame < 5; ++frame) DrawFrame(1);
  EXPECT_TRUE(near.IsKnown());
  EXPECT_FALSE(far.IsKnown());
  // Moves the second card from 200 to 20 and the first out at the top. Of the two places that are
  // counted, y = 5 is then empty and y = 25 is red.
  scroll.contentOffset = {0, -180};
  EXPECT_EQ(DrawFrame(2), 1);
  EXPECT_TRUE(far.IsKnown());
}

}  // namespace
}  // namespace ambervine
