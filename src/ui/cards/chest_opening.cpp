/*
 * Shows the cards of a chest one after another, each first as it was before the win and then
 * growing to what it is now. SetData puts up the first card, PostShow starts its reveal, and each
 * Refresh lets the card leave and brings the next, until onSeenAllCards tells the controller. Two
 * tweens carry this: _reveal for the growth and _hide for the leaving. They work on the current
 * card, so they are killed before the model changes or the menu hides.
 */
#include "ui/cards/chest_opening.h"

#include <cmath>

#include "core/audio/music_service.h"
#include "core/text/string_extensions.h"
#include "engine/assets/assets.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"
#include "shell/sounds/game_sounds.h"
#include "shell/sounds/sounds.h"
#include "tutorial/tutorial_ports.h"
#include "ui/cards/ui_gachas_service.h"
#include "ui/effects/particle_effects_service.h"
#include "ui/kit/motions.h"
#include "ui/staff/rarity_looks.h"

namespace ambervine::ui {

using economy::eCardRarity;

namespace {
constexpr double kComeSeconds = 0.15, kLeaveSeconds = 0.16;
constexpr double kBarSeconds = 0.4;
constexpr double kLevelUpSeconds = 0.3;  // the counter grows, and as long again until it has shrunk
constexpr float kLevelUpScale = 1.2f;
}  // namespace

ChestOpening::ChestOpening() {
  stars.picture = "star";
}

void ChestOpening::SetData(GachaOpenUIModel model) {
  _reveal.Kill();
  _hide.Kill();
  _model = std::move(model);
  _current = 0;
  // An earlier chest may have left its last colour here; see ShowNext.
  ground.tint = {0, 0, 0, 0};
  chest.Set(_model.chest, true, _model.chestPicture);
  ShowCard();
  // When one chest follows another the menu is already open and PostShow won't come, so the reveal
  // starts here. Otherwise it waits for PostShow.
  if (IsVisible() && !IsTransitioning()) Reveal();
}

void ChestOpening::PostShow() {
  AmbervineMenu::PostShow();
  Reveal();
}

void ChestOpening::PreHide() {
  AmbervineMenu::PreHide();
  // Without this the end of _hide could still call ShowNext while the menu goes away.
  _reveal.Kill();
  _hide.Kill();
}

void ChestOpening::Refresh() {
  // A second tap while the card leaves would otherwise skip one. A tap during the reveal does
  // count: ShowNext cuts the growth short.
  if (_hide.IsActive()) return;
  badge.SetShown(false);
  _hide = _tweens->Sequence()
              .SetTarget(&Object())
              .OnRealTime()
              .Append(Pop(*_tweens, card, false))
              .Join(Fade(0, kLeaveSeconds))
              .OnComplete([this] { ShowNext(); });
}

void ChestOpening::ShowNext() {
  _reveal.Kill();
  // With three cards this holds at _current 2. The index stays on the last card, so Current()
  // remains valid.
  if (_current + 1 == _model.cards.size()) {
    card.SetShown(false);
    return onSeenAllCards.Notify();
  }
  ++_current;
  // Read before ShowCard puts on the look of the next rarity, or there would be no old colour to
  // start from.
  Color before = ground.GetLook().fill;
  ShowCard();
  // ShowCard has just set this to 1. Back at 0, it tells Reveal that the card still has to come
  // in.
  _cardGroup.opacity = 0;
  Arrange();
  Reveal();
  // Comes after Reveal, which makes a new sequence. Inserted at 0, the change of colour runs along
  // with the card's coming instead of after its growth.
  _reveal.Insert(0, _tweens->Change<Color>(before, ground.GetLook().fill, kComeSeconds,
                                           [this](Color now) { ground.tint = now; }));
}

// Everything here is taken from oldState, so that Reveal has something to grow from. A card is new
// if its level was 0 then.
void ChestOpening::ShowCard() {
  const GachaItemBigAnimatedUIModel& shown = Current();
  std::size_t all = _model.cards.size();
  count.text = std::to_string(_current + 1) + "/" + std::to_string(all);
  ground.Wear(RarityLook("Rarity", shown.oldState.rarity));
  stars.SetShown(shown.oldState.rarity == eCardRarity::LEGENDARY);
  badge.text = _texts->Get("UI_NEW_CARD", "UI");
  badge.SetShown(shown.IsNew());
  won.text = core::StringExtensions::Fill(
      _texts->Get(shown.fragments == 1 ? "UI_FRAGMENTS_SINGLE" : "UI_FRAGMENTS", "UI"),
      std::to_string(shown.fragments));
  next.Set("", _texts->Get(_current + 1 < all ? "UI_NEXT" : "UI_DONE", "UI"));
  card.SetShown(true);
  card.progress.caption.Object().SetLocal({});  // it may have been growing
  card.FillWon(shown.oldState, shown.desc);
  _cardGroup.opacity = 1;
}

// Builds the whole growth as one sequence. Say a card had level 1 with 2 of 4 and reaches level 2
// with 2 of 8: the bar fills while the count goes from 2 to 4, LevelUp follows, then the bar goes
// to 0.25 and the count from 0 to 2. Steps run later than they are built, so what they need is
// captured or read from the current card.
void ChestOpening::Reveal() {
  const GachaItemBigAnimatedUIModel& shown = Current();
  _reveal = _tweens->Sequence().SetTarget(&Object()).OnRealTime();
  // The first card of a chest is already there at full opacity, as it came with the menu. Later
  // ones pop in and celebrate once they have come.
  if (_cardGroup.opacity < 1) {
    _reveal.Append(Pop(*_tweens, card, true))
        .Join(Fade(1, kComeSeconds))
        .Insert(kComeSeconds, _tweens->Sequence().Call([this] { Celebrate(); }));
  } else {
    _reveal.Call([this] { Celebrate(); });
  }
  // It was complete before the win, so nothing can grow. A card that becomes complete just now is
  // recycled in LevelUp instead.
  if (shown.oldState.state == eGachaItemState::MAXED && shown.HasExcessFragments()) {
    _reveal.Call([this] { Recycle(); });
    return;
  }
  const GachaItemUIModel* before = &shown.oldState;
  for (const GachaItemUIModel& reached : shown.newStates) {
    int from = before->currentCards;
    if (before->level < reached.level) {
      // A state that is already full has had its bar run to the end, and goes straight to the next
      // level.
      if (before->progress < 1) {
        _reveal.Append(FillBar(1, from, before->nextLevelCards, before->nextLevelCards));
      }
      _reveal.Append(LevelUp(reached));
      from = 0;
    }
    // No run for a card whose bar was full before the win, nor for a complete one; the ShowLevel
    // below sets their final values at once.
    if (shown.oldState.progress < 1 && reached.state != eGachaItemState::MAXED) {
      _reveal.Append(FillBar(reached.progress, from, reached.currentCards, reached.nextLevelCards));
    }
    _reveal.Call([this, reached] { card.ShowLevel(reached); });
    before = &reached;
  }
}

void ChestOpening::Celebrate() {
  eCardRarity rarity = Current().oldState.rarity;
  // This leans on the order of eCardRarity: whatever ranks below EPIC gets no stars and no sound.
  if (rarity < eCardRarity::EPIC) return;
  Vector2 icon = card.icon.GetRect({View::kWidth, View::kHeight}).Center();
  if (_particles) _particles->SpawnPieces("star", icon);
  if (rarity == eCardRarity::LEGENDARY) {
    if (_music) _music->PlayMusicOneShot(_assets->Load<SoundClip>("music/success"));
  } else if (_sounds) {
    _sounds->PlaySound(shell::eSound::InnovationCompleted);
  }
}

// Moves the bar and its count together. The bar's start is given as a getter because, when the
// sequence is built, the steps before this one haven't moved it yet.
Tween ChestOpening::FillBar(float progress, int from, int to, int neededCards) {
  Tween fill = _tweens->Sequence();
  return fill
      .Append(_tweens
                  ->Change<float>([this] { return card.progress.value; }, progress, kBarSeconds,
                                  [this](float now) { card.progress.value = now; })
                  .SetEase(Ease::InQuad))
      .Join(_tweens
                ->Change<float>(static_cast<float>(from), static_cast<float>(to), kBarSeconds,
                                [this, neededCards](float now) {
                                  // Rounded to the nearest whole card, so the count ends exactly
                                  // on its target.
                                  card.ShowCards(static_cast<int>(std::lround(now)), neededCards);
                                })
                .SetEase(Ease::InQuad));
}

Tween ChestOpening::LevelUp(const GachaItemUIModel& reached) {
  Tween up = _tweens->Sequence();
  return up
      .Call([this] {
        if (!_particles) return;
        Rect bar = card.progress.GetRect({View::kWidth, View::kHeight});
        _particles->SpawnPieces("star", bar.Center());
      })
      .Append(_tweens
                  ->Scale(card.progress.caption.Object(),
                          {kLevelUpScale, kLevelUpScale, kLevelUpScale}, kLevelUpSeconds)
                  .SetEase(Ease::InSine)
                  .SetLoops(2, true))
      .Call([this, reached] {
        card.ShowLevel(reached);
        if (reached.state == eGachaItemState::MAXED) {
          // Done here because Reveal returns early just for cards that were complete from the
          // start.
          if (Current().HasExcessFragments()) Recycle();
          return;
        }
        // ShowLevel has just written the final values, such as 0.25 and 2 of 8. They go back to 0
        // so that the next FillBar has a way to run.
        card.progress.value = 0;
        card.ShowCards(0, reached.nextLevelCards);
        Jump(*_tweens, card.level);
      });
}

// ShowRecycled goes last, as it replaces the description and bonus that the card was filled with.
void ChestOpening::Recycle() {
  card.ShowComplete();
  card.ShowRecycled(Current().recycled);
  Jump(*_tweens, card.gift);
}

Tween ChestOpening::Fade(float opacity, double seconds) {
  return _tweens->Change<float>([this] { return _cardGroup.opacity; }, opacity, seconds,
                                [this](float now) { _cardGroup.opacity = now; });
}

// What it does

void GachaOpenMenuController::ShowMenu(const std::vector<kernel::GachaPrizesModel>& prizes,
                                       const std::string& chestId) {
  GachaOpenUIModel model = _models->GetGachaOpenUIModel(prizes, chestId);
  // The menu needs at least one card: Current() reads the list by index without a check.
  if (model.cards.empty()) return;
  ShowInTurn(std::move(model));
}

bool GachaOpenMenuController::CanCome() const {
  return !_tutorials->IsAnyTutorialRunning();
}

void GachaOpenMenuController::SubscribeToEventsInternal() {
  Listen(menu->next, [this] { menu->Refresh(); });
  Listen(menu->onSeenAllCards, [this] {
    // The menu hides only when FillWithNext has nothing more to show; otherwise it stays open for
    // the next chest.
    if (!FillWithNext()) HideMenu();
  });
}

}  // namespace ambervine::ui
