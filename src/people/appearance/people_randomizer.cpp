/*
 * Puts a person together from the parts of the catalogue and lends them a body from a pool.
 * Randomize picks a body and then complements to suit it, GetSkinViewData derives a disguise from
 * somebody's present look, and both end in Build, which turns the parts into ids and a look. The
 * view data takes its body from PeopleBodies when View() asks for it, and returns it in Despawn.
 * The pool exists between Initialize and Dispose; without it Spawn gives null.
 */
#include "people/appearance/people_randomizer.h"

#include <algorithm>
#include <set>
#include <utility>

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/objects/templates.h"
#include "engine/scenery/person_figure.h"
#include "people/appearance/people_animations.h"
#include "shell/game/game_root.h"
#include "shell/utilities/animation_operations.h"

namespace ambervine::people {

using ViewData = IPeopleRandomizerService::ViewData;

namespace {

// The result points into the candidates, so that list has to outlive it. An empty list gives null
// and uses up no random number.
template <class T>
const T* PickOne(const std::vector<T>& candidates, Random& random) {
  if (candidates.empty()) return nullptr;
  return &random.Pick(candidates);
}

// A coloured part of these categories has to match the skin of the body; those of other categories
// have to match the hair colour drawn for the person.
bool TakesColorOfSkin(const std::string& categoryType) {
  return categoryType == "head" || categoryType == "mouth" || categoryType == "nose";
}

}  // namespace

const PeopleRandomizerBody* PeopleRandomizerService::PickBody(const RandomizeData& data) {
  if (!data.bodyId.empty()) {
    // One that the catalogue no longer has is replaced by chance.
    if (const auto* body = _repository->GetBody(data.bodyId)) return body;
  }
  auto candidates = _repository->GetBodiesForPeopleType(data.peopleType, data.groupId);
  // What the request leaves open isn't checked; what it names has to match exactly.
  std::erase_if(candidates, [&](const PeopleRandomizerBody* body) {
    return (data.gender != eGender::ANY && body->gender != data.gender) ||
           (!data.skinColor.empty() && body->skinColor != data.skinColor);
  });
  if (const auto* body = PickOne(candidates, *_random)) return *body;
  eGender gender = data.gender;
  // The gender drawn here just goes into the message, but it takes a number from _random, so
  // leaving it out would shift what later calls draw.
  if (gender == eGender::ANY) gender = _random->Value() > 0.5f ? eGender::MALE : eGender::FEMALE;
  Log::Error("Could not find any body for peopleType = " + data.peopleType +
             ", gender = " + std::string(NameOf(gender)));
  return nullptr;
}

PeopleRandomizerRepository::Complements PeopleRandomizerService::PickComplements(
    const PeopleRandomizerBody& body, const RandomizeData& data) {
  PeopleRandomizerRepository::Complements picked;
  if (data.complementIds) {
    // Ids that the catalogue doesn't have are skipped, and nothing is drawn by chance on this
    // path.
    for (const std::string& id : *data.complementIds) {
      if (const auto* complement = _repository->GetComplement(id)) picked.push_back(complement);
    }
    return picked;
  }
  // One colour is drawn for the whole person, so that hair and other coloured parts match. The
  // pointer stays good because GetHairColors returns a reference to a lasting list, not a copy.
  const std::string* hair = PickOne(_repository->GetHairColors(data.groupId), *_random);
  for (const PeopleRandomizerCategory* category : _repository->GetCategories(data.groupId)) {
    // With a skipChance of 0.25, a drawn 0.1 leaves the category out, and 0.25 itself doesn't.
    if (_random->Value() < category->skipChance) continue;
    std::string color = TakesColorOfSkin(category->type) ? body.skinColor : hair ? *hair : "";
    // A copy, because erase_if would otherwise thin out the catalogue's own list. If nothing in it
    // fits, the person goes without this category.
    auto candidates = category->complements;
    std::erase_if(candidates, [&](const PeopleRandomizerComplement* each) {
      return (each->gender != eGender::ANY && each->gender != body.gender) ||
             (!each->color.empty() && each->color != color);
    });
    if (const auto* complement = PickOne(candidates, *_random)) picked.push_back(*complement);
  }
  return picked;
}

ViewData PeopleRandomizerService::Build(
    const PeopleRandomizerBody& body,
    const PeopleRandomizerRepository::Complements& complements) const {
  PeopleRandomizerViewData::Description made{.groupId = body.groupId,
                                             .gender = body.gender,
                                             .skinColor = body.skinColor,
                                             .color = "",
                                             .bodyId = body.id,
                                             .complementIds = {},
                                             .look = {.body = body.variant,
                                                      .skin = body.skinColor,
                                                      .hair = body.hairColor,
                                                      .complements = body.face}};
  // Complements are laid over the face of the body and replace its variant of the same category.
  // The first hair complement with a colour decides the hair: a body with "grey" hair and a
  // complement in "red" ends up red. Without such a complement the look stays grey and the colour
  // in the description stays empty.
  for (const PeopleRandomizerComplement* complement : complements) {
    made.complementIds.push_back(complement->id);
    made.look.complements[complement->categoryType] = complement->variant;
    if (complement->categoryType == "hair" && made.color.empty()) made.color = complement->color;
  }
  if (!made.color.empty()) made.look.hair = made.color;
  return _viewData.Create(std::move(made));
}

ViewData PeopleRandomizerService::Randomize(const RandomizeData& data) {
  const PeopleRandomizerBody* body = PickBody(data);
  return body ? Build(*body, PickComplements(*body, data)) : nullptr;
}

// Makes new view data and leaves the base as it is. The base itself comes back when the skin is
// unknown or when neither the skin's body nor the person's own can be found.
ViewData PeopleRandomizerService::GetSkinViewData(const ViewData& baseViewData,
                                                  const std::string& skinId) {
  const PeopleRandomizerSkin* skin = _skins->GetSkin(skinId);
  if (!skin || !baseViewData) return baseViewData;
  const auto& base = baseViewData->Get();

  const PeopleRandomizerBody* body = nullptr;
  // The variant goes before the body id. If the chosen one isn't found, the person's own body is
  // used.
  if (!skin->variant.empty()) {
    body = _repository->GetBodyVariant(skin->group, skin->variant, base.gender, base.skinColor);
  } else if (!skin->body.empty()) {
    body = _repository->GetBody(skin->body);
  }
  if (!body) body = _repository->GetBody(base.bodyId);
  if (!body) return baseViewData;

  PeopleRandomizerRepository::Complements complements;
  std::set<std::string> handled;  // categories
  for (const auto& change : skin->complementOverrides) {
    // This skips before the category is marked as handled, so such an entry neither adds nor
    // removes anything.
    if (base.gender == eGender::FEMALE && change.category == "facial") continue;
    const PeopleRandomizerComplement* complement = nullptr;
    if (!change.variant.empty()) {
      complement = _repository->GetComplementVariant(skin->group, change.category, change.variant,
                                                     base.gender, base.color);
    } else if (!change.complement.empty()) {
      complement = _repository->GetComplement(change.complement);
    }
    if (complement) complements.push_back(complement);
    // Marked even when no complement was found. That is how an entry with neither variant nor id
    // takes something off: the loop below won't bring back the person's own.
    handled.insert(change.category);
  }
  for (const std::string& id : base.complementIds) {
    const auto* complement = _repository->GetComplement(id);
    // The insert fails for a category that the skin has dealt with, and also for a second
    // complement of the same category, so the first one of the base is kept.
    if (complement && handled.insert(complement->categoryType).second) {
      complements.push_back(complement);
    }
  }

  // The face stays, and so does the colour of beards and eyebrows when the hair is covered.
  PeopleRandomizerBody worn = *body;
  const PeopleRandomizerBody* own = _repository->GetBody(base.bodyId);
  if (own && worn.face.empty()) worn.face = own->face;
  // By now handled also holds the categories of the complements kept from the base. Their variants
  // in the face are replaced by those complements, or were taken off by the skin. This changes the
  // copy, not the catalogue's body.
  for (const std::string& category : handled) worn.face.erase(category);
  worn.hairColor = base.look.hair;
  return Build(worn, complements);
}

// Bodies

Ref<SceneObject> PeopleRandomizerViewData::View() {
  // While there is no pool the view stays empty, so a later call tries again.
  if (!_view) _view = _bodies->Spawn(_description.look);
  return _view;
}

void PeopleRandomizerViewData::Despawn() {
  // The view is emptied first, so the destructor gives nothing back a second time after an
  // explicit Despawn.
  if (auto body = std::exchange(_view, nullptr)) _bodies->Despawn(body);
}

void PeopleBodies::Initialize() {
  constexpr const char* kTemplate = "People/Body";
  constexpr int kFirstBodies = 5;
  // The template can still be there from an earlier Initialize, so it is registered once. The
  // bodies made from it share the one graph that the lambda holds.
  if (!_templates->Find(kTemplate)) {
    _templates->Register(kTemplate, [graph = LoadPeopleAnimations(*_assets)](SceneObject& root) {
      Animator& animator = root.Add<Animator>();
      animator.SetGraph(graph);
      root.Add<PersonFigure>().animator = animator;
      root.Add<shell::AnimationOperations>();
    });
  }
  _pool = std::make_unique<core::InternalPool<Animator>>(
      *_templates->Find(kTemplate), _game->Root().AddChild("PeopleBodies"), kFirstBodies);
}

void PeopleBodies::Dispose() {
  if (_pool) _pool->Dispose();
  _pool = nullptr;
}

Ref<SceneObject> PeopleBodies::Spawn(const PersonLook& look) {
  if (!_pool) return nullptr;
  // The body may have served somebody else before, so its animator, speed and look are set anew.
  // Anything further that a user changes on a body has to be reset here too.
  Ref<Animator> body = _pool->Spawn();
  body->Rebind();
  body->SetSpeed(1);  // not that of who had it last
  body->Object().Get<PersonFigure>()->look = look;
  return body->Object();
}

void PeopleBodies::Despawn(const Ref<SceneObject>& body) {
  // View data can outlive the pool; what it gives back after Dispose is ignored.
  if (_pool) _pool->Despawn(body->Get<Animator>());
}

}  // namespace ambervine::people
