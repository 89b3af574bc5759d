/*
 * Keeps a list of portraits and moves them into, about and out of the dialog. Showing looks up the
 * id, takes a free portrait if nobody has it and places that one out of sight. The refresh then
 * slides, turns, scales and dims it, and for somebody already here it is the whole path. An entry
 * has one sequence, and a new move kills the old one first. Hiding clears the id at once but frees
 * the portrait only after it has slid out.
 */
#include "ui/dialog/dialog_popup_characters_content.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/audio/sound_service.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/tweens/tweens.h"
#include "ui/kit/canvas.h"
#include "ui/kit/dialog_character.h"
#include "ui/kit/drawing.h"
#include "ui/kit/motions.h"
#include "ui/kit/style.h"

namespace ambervine::ui {

namespace {

constexpr double kMoveSeconds = 0.2;
constexpr float kUnfocusedScale = 0.95f;
constexpr const char* kUnfocusColor = "shade/45";

const char* PlaceLookOf(eCharacterAlignment place) {
  return place == eCharacterAlignment::Left    ? "LeftCharacter"
         : place == eCharacterAlignment::Right ? "RightCharacter"
                                               : "MiddleCharacter";
}

/// From a place to where one enters and leaves: beside the screen, or below the message.
Vector2 WayOut(eCharacterAlignment place, const Vector2& size) {
  return place == eCharacterAlignment::Left    ? Vector2(-size.x, 0)
         : place == eCharacterAlignment::Right ? Vector2(size.x, 0)
                                               : Vector2(0, size.y);
}

}  // namespace

// Free and leaving portraits have an empty id, so a search for an empty one would match them. It
// finds nobody instead.
DialogPopupCharactersContent::Shown* DialogPopupCharactersContent::Find(
    const std::string& characterId) {
  auto found = std::ranges::find(_shown, characterId, &Shown::characterId);
  return found == _shown.end() || characterId.empty() ? nullptr : &*found;
}

// A portrait on its way out is still shown and so isn't taken. The reference holds only until the
// list grows again, which is why the tweens capture the portrait or its group and not the entry.
DialogPopupCharactersContent::Shown& DialogPopupCharactersContent::Spawn(
    const std::string& characterId) {
  auto free =
      std::ranges::find_if(_shown, [](const Shown& one) { return !one.portrait.IsShown(); });
  if (free == _shown.end()) {
    auto& portrait = Add<Portrait>("character");
    _shown.push_back({portrait, portrait.Object().Add<ElementGroup>(), "", {}});
    free = _shown.end() - 1;
  }
  free->characterId = characterId;
  free->group.opacity = 0;
  free->portrait.SetShown(true);
  return *free;
}

void DialogPopupCharactersContent::ShowCharacter(const DialogCharacterData& data) {
  Shown* shown = Find(data.characterId);
  if (!shown) {
    shown = &Spawn(data.characterId);
    // Completing the move at once puts him at the entry place without any time passing. The offset
    // is set afterwards, so he starts beside that place and the refresh slides him in.
    Move(*shown, data.entryPoint, {0, 0}, 0).Complete();
    shown->portrait.offset = WayOut(data.entryPoint, shown->portrait.size);
    shown->portrait.isMirrored = data.flipped;
    // Whoever had this portrait before may have left in the middle of a turn, with a breadth such
    // as 0.4.
    shown->portrait.breadth = 1;
  }
  RefreshCharacter(*shown, data);
}

Tween DialogPopupCharactersContent::Move(Shown& shown, eCharacterAlignment place,
                                         const Vector2& beside, float opacity) {
  shown.sequence.Kill();
  ElementGroup& group = shown.group;
  shown.sequence = _tweens->Sequence()
                       .SetTarget(&_canvas.Object())
                       .OnRealTime()
                       .Append(SlideTo(*_tweens, _canvas, shown.portrait, PlaceLookOf(place),
                                       beside, kMoveSeconds))
                       .Join(_tweens->Change<float>(group.opacity, opacity, kMoveSeconds,
                                                    [&group](float now) { group.opacity = now; }));
  return shown.sequence;
}

void DialogPopupCharactersContent::RefreshCharacter(Shown& shown, const DialogCharacterData& data) {
  Portrait& portrait = shown.portrait;
  Color dim = _style->ColorOf(kUnfocusColor);
  float scale = data.focus ? 1 : kUnfocusedScale;
  float dimmed = data.focus ? 0 : dim.a;
  auto facing = [](bool isFlipped) { return isFlipped ? -1.0f : 1.0f; };
  // Side and breadth change as one signed number: from 1 to -1 he narrows to nothing, flips and
  // widens again. At -0.4 he is mirrored with a breadth of 0.4, and a refresh at that point goes
  // on from there.
  Move(shown, data.alignment, data.offset, 1)
      .Join(_tweens->Change<float>(facing(portrait.isMirrored) * portrait.breadth,
                                   facing(data.flipped), kMoveSeconds,
                                   [&portrait](float now) {
                                     portrait.isMirrored = now < 0;
                                     portrait.breadth = std::abs(now);
                                   }))
      .Join(_tweens->Scale(portrait.Object(), {scale, scale, scale}, kMoveSeconds))
      .Join(
          _tweens->Change<float>(portrait.dim.a, dimmed, kMoveSeconds, [&portrait, dim](float now) {
            portrait.dim = {dim.r, dim.g, dim.b, now};
          }));
  // The speaker becomes the last child, in front of the rest; anyone else goes to the very back.
  portrait.Object().SetSiblingIndex(data.focus ? Object().ChildCount() - 1 : 0);
  shown.expression = data.expression;
  _characters->Draw(data.characterId, data.expression, portrait);
  if (data.focus) Speak(data);
}

void DialogPopupCharactersContent::Speak(const DialogCharacterData& data) {
  auto clips = _characters->AudioClips(data.characterId, data.expression);
  if (clips.empty() || !_sounds) return;
  _sounds->PlaySound(_random->Pick(clips));
}

void DialogPopupCharactersContent::SetTalking(std::string characterId) {
  // The mouth is closed before the id changes, since OnUpdate follows only the new talker.
  if (Shown* quiet = Find(_talking)) {
    _characters->MoveMouth(quiet->expression, false, quiet->portrait);
  }
  _talking = std::move(characterId);
}

void DialogPopupCharactersContent::OnUpdate() {
  constexpr double kSyllable = 0.13;  // seconds
  Shown* shown = Find(_talking);
  if (!shown) return;
  // Even steps open the mouth and odd ones close it: 0.30 s is step 2 and open, 0.40 s is step 3
  // and closed.
  bool isOpen = static_cast<int>(_clock->UnscaledTime() / kSyllable) % 2 == 0;
  _characters->MoveMouth(shown->expression, isOpen, shown->portrait);
}

void DialogPopupCharactersContent::HideCharacter(const std::string& characterId,
                                                 eCharacterAlignment exitPoint) {
  Shown* shown = Find(characterId);
  if (!shown) return;
  // Without an id he can't be found any more. Showing the same character again takes another
  // portrait and doesn't kill this exit, whose end has to hide the portrait.
  shown->characterId.clear();
  Portrait& portrait = shown->portrait;
  Move(*shown, exitPoint, WayOut(exitPoint, portrait.size), 0).OnComplete([&portrait] {
    portrait.SetShown(false);
  });
}

void DialogPopupCharactersContent::ClearAll() {
  for (Shown& shown : _shown) {
    shown.sequence.Kill();
    shown.characterId.clear();
    shown.portrait.SetShown(false);
  }
}

}  // namespace ambervine::ui
