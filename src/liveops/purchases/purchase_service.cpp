/*
 * Carries a purchase from the player's wish to the goods in hand, whether it costs gems, money or
 * a resource of the game, and launches spins in the same way. A request puts up the waiting
 * screen, does its work in the call-back, and hides the screen before the caller's action runs. A
 * gem request also leaves a note, so an answer that gets lost can be asked for later. Tick does
 * that asking, one note at a time, and hands over money purchases that were finished outside a
 * running request. GiveNoted then repeats for the note what the lost answer would have done.
 */
#include "liveops/purchases/purchase_service.h"

#include <limits>
#include <utility>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "economy/currencies/currency_service.h"
#include "economy/currencies/gems_controller.h"
#include "economy/currencies/screen_middle.h"
#include "engine/assets/content.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "kernel/data/game_static_model.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/error_codes.h"
#include "kernel/user/user_calls.h"
#include "liveops/purchases/in_game_system.h"
#include "liveops/purchases/purchase_notes.h"
#include "liveops/purchases/sales_use_cases.h"
#include "liveops/purchases/shop_calls.h"
#include "liveops/purchases/store_native_in_app_system.h"
#include "liveops/purchases/time_to_gems_service.h"
#include "liveops/spins/spins_system.h"
#include "people/managers/managers_system.h"
#include "shell/data/framework_records.h"
#include "shell/game/game_root.h"

namespace ambervine::liveops {

using economy::ICurrencyService;

namespace {

// Calling an empty std::function throws, so an action that the caller left out is skipped here.
void Run(const IPurchaseService::Action& action) {
  if (action) action();
}

}  // namespace

void PurchaseService::Wait(Action work) {
  // The work often captures a plain `this`. It is the check of `self` just before it that makes
  // this valid, so work shouldn't be started by going round Wait.
  _screens->ShowWaiting([self = Ref(this), work = std::move(work)] {
    if (self) work();
  });
}

void PurchaseService::EndWaiting(Action then) {
  // The action runs only when the screen reports that it is hidden, so a chest or an error opened
  // by it comes after the waiting screen. A null action just hides the screen.
  _screens->HideWaiting([then = std::move(then)] { Run(then); });
}

void PurchaseService::SaveAndEndWaiting(Action then) {
  _game->SaveNow();
  EndWaiting(std::move(then));
}

// Gems

void PurchaseService::TryToSpendGems(int amount, const std::string& type, const std::string& id,
                                     Action onSuccess) {
  // With too few gems no note is written and nothing is sent; the caller isn't told, only the
  // player.
  if (!_gems->CanAffordPremiumPrice(amount)) return _screens->ShowNotEnoughGems();
  Wait([=, this] { SendSpendGems(amount, type, id, onSuccess); });
}

void PurchaseService::SendSpendGems(int amount, const std::string& type, const std::string& id,
                                    Action onSuccess) {
  _game->SaveSoon();  // what is finished for gems may have begun just now
  // The note is written before the call goes out, and both carry the same request id. If the
  // answer is lost, AskForLostAnswer can ask the server about exactly this request.
  std::string requestId = _notes->Write(type, id, amount);
  _calls.Send<kernel::CallUsePremiumName>(
      [=](auto& call) {
        call.requestId = requestId;
        call.amount(amount);
        call.currency(ICurrencyService::GEMS_CURRENCY);
      },
      [=, this](auto&) {
        // The spending is counted only once the server has agreed, so a failed call has nothing to
        // take back.
        _gems->OnGemsSpent(amount);
        _analytics->SendEvent(core::ResourceEvent(core::ResourceEvent::EType::Substraction, type,
                                                  id, static_cast<float>(amount),
                                                  ICurrencyService::GEMS_CURRENCY));
        EndWaiting([self = Ref(this), requestId, onSuccess] {
          if (!self) return;
          // The note is settled and the goods are given in one go, with the save after both. If
          // the program ends before this point, the note is still there for Tick to find.
          self->_notes->Receive(requestId);
          Run(onSuccess);
          // Asked a second time because onSuccess is foreign code and may have ended the game.
          if (self) self->_game->SaveNow();
        });
      },
      [this, requestId](const kernel::CallBase& failed) {
        _notes->OnFailed(requestId, failed);
        // The player sees the same connection error whatever went wrong; the details of the failed
        // call go to the notes alone. onSuccess doesn't run.
        EndWaiting([self = Ref(this)] {
          if (self) self->_screens->ShowConnectionError(kernel::ErrorCodes::ConnectionError);
        });
      });
}

// Packs

void PurchaseService::PurchaseInApp(const InAppData& data, Action onSuccess, Action onError,
                                    Action onCancel) {
  Wait([=, this] {
    auto pack = std::dynamic_pointer_cast<const shell::AmbervineInAppStaticModel>(
        _gameData->GetInApp(data.id));
    // An unknown id and a pack of another type both come out of the cast as null. A purchase that
    // is still running refuses a second one, which ends in onError.
    if (!pack || _inApps->LastPurchaseResult() == PURCHASE_RESULT::IN_PROCESS) {
      return EndWaiting(onError);
    }
    // The answer may come much later, so it goes through `self`. The copied `pack` pointer keeps
    // the pack alive until then.
    auto onEnds = [=, self = Ref(this)](int result, const Prizes& prizes) {
      if (!self) return;
      switch (result) {
        case kernel::CallBase::RESULT_OK:
          // Giving comes before saving, so that the save already holds the managers and tokens.
          self->Give(*pack);
          return self->SaveAndEndWaiting([=] {
            if (self && !prizes.empty()) self->_screens->OpenChest(prizes, data.id);
            Run(onSuccess);
          });
        case InAppSystem::CANCELLED:
          return self->SaveAndEndWaiting(onCancel);
        default:
          // Nothing was given on this path, so there is nothing to save.
          return self->EndWaiting(onError);
      }
    };
    _inApps->Purchase(pack, data.context, std::move(onEnds));
  });
}

// Cards aren't given here: the callers open the chest for them. A pack with 0 gems returns before
// the explosion, and GiveResearchTokens does the same for 0 tokens.
void PurchaseService::Give(const shell::AmbervineInAppStaticModel& pack) {
  for (const std::string& manager : pack.managers) _managers->HireManager(manager);
  GiveResearchTokens(pack.GetResourceReward(ICurrencyService::RESEARCH_TOKENS_CURRENCY));
  int gems = pack.GetResourceReward(ICurrencyService::GEMS_CURRENCY);
  if (gems <= 0) return;
  _gems->ShowExplosionFromUiPoint(economy::kScreenMiddle);
  _gems->SimulateAnimationAddAmountWithUIPoint(gems, economy::kScreenMiddle);
}

void PurchaseService::GiveResearchTokens(int amount) {
  if (amount <= 0) return;
  economy::CurrencyController& tokens = _currencies->ResearchTokensController();
  tokens.ShowExplosionFromUiPoint(economy::kScreenMiddle);
  tokens.AddAmountWithAnimationFromUIPoint(amount, economy::kScreenMiddle);
}

void PurchaseService::PurchaseInGame(const InGameData& data, Action onSuccess, Action onError,
                                     Action onCancel) {
  Wait([=, this] {
    auto pack = std::dynamic_pointer_cast<const shell::AmbervineInGameStaticModel>(
        _gameData->GetInGame(data.id));
    if (!pack || _inGames->LastPurchaseResult() == PURCHASE_RESULT::IN_PROCESS) {
      return EndWaiting(onError);
    }
    _inGames->Purchase(*pack, data.context, [=, self = Ref(this)](PURCHASE_RESULT result) {
      if (!self) return;
      switch (result) {
        case PURCHASE_RESULT::SUCCESS:
          // Goes by the id rather than by the pack found above, because GiveNoted has to reach the
          // same method with no more than the id in a note.
          self->GivePaid(data.id);
          return self->SaveAndEndWaiting(onSuccess);
        case PURCHASE_RESULT::CANCEL:
          return self->SaveAndEndWaiting(onCancel);
        // Neither success nor failure yet, so the screen is hidden and none of the caller's
        // actions run.
        case PURCHASE_RESULT::IN_PROCESS:
          return self->EndWaiting(nullptr);
        default:
          return self->EndWaiting(onError);
      }
    });
  });
}

void PurchaseService::GivePaid(const std::string& packId) {
  auto pack = std::dynamic_pointer_cast<const shell::AmbervineInGameStaticModel>(
      _gameData->GetInGame(packId));
  // A noted pack may be gone from the game data by the time its answer is found; then nothing is
  // given.
  if (!pack) return;
  GiveResearchTokens(pack->GetResourceReward(ICurrencyService::RESEARCH_TOKENS_CURRENCY));
}

void PurchaseService::LaunchSpin(const std::string& spinId, Action onSuccess, Action onError) {
  Wait([=, this] {
    _spins->ClaimSpin(
        spinId,
        [=, self = Ref(this)](const Prizes& prizes) {
          if (!self) return;
          // The inner call-back takes its own copy of the prizes, as the reference passed in
          // needn't live until the screen is hidden.
          self->EndWaiting([=] {
            if (!self) return;
            self->_screens->OpenChest(prizes, spinId);
            Run(onSuccess);
            self->_game->SaveNow();
          });
        },
        [=, self = Ref(this)] {
          if (self) self->EndWaiting(onError);
        });
  });
}

// What was paid for and not received

void PurchaseService::Tick() {
  // Goods and chests wait until the game is being played.
  if (!_game->IsPlaying()) return;
  _inApps->FinishPurchases(
      [this](const InAppSystem::Pack& paid, const Prizes& cards) { GivePack(*paid, cards); });
  // `_nextQuestion` is 0 when a question may go out at once, infinite while one is under way, and
  // otherwise the time of the next try. No clock reaches infinity, so two questions can't overlap.
  if (_clock->RealTime() >= _nextQuestion) AskForLostAnswer();
}

void PurchaseService::GivePack(const kernel::InAppStaticModel& paid, const Prizes& cards) {
  // A pack of another type brings nothing of its own, but its cards are still shown and the game
  // is still saved.
  if (auto* pack = dynamic_cast<const shell::AmbervineInAppStaticModel*>(&paid)) Give(*pack);
  if (!cards.empty()) _screens->OpenChest(cards, paid.id);
  _game->SaveNow();
}

void PurchaseService::AskForLostAnswer() {
  constexpr double secondsToNextTry = 60;
  const PurchaseNote* lost = _notes->FindUnanswered();
  // `_nextQuestion` stays as it is, so a note written later is found by a following Tick.
  if (!lost) return;
  _nextQuestion = std::numeric_limits<double>::infinity();  // until this one is answered
  // Takes a copy of the note, since the notes may change before the answer comes.
  auto onAnswer = [this, note = *lost](kernel::CallFindAnswer& reply) {
    _nextQuestion = 0;
    // The player may have tried again meanwhile.
    if (_notes->IsUnanswered(note.requestId)) GiveNoted(note, reply.prizes);
  };
  auto onFail = [this, id = lost->requestId](const kernel::CallBase& failed) {
    bool neverCame = failed.errorCode == kernel::CallFindAnswer::NEVER_CAME;
    // If the request never reached the server, nothing was paid: the note is dropped and the next
    // one may be asked about on the following Tick. After any other failure at time 100 the note
    // is postponed and the next question waits until 160.
    _nextQuestion = neverCame ? 0 : _clock->RealTime() + secondsToNextTry;
    if (!neverCame) return _notes->Postpone(id);
    if (_notes->IsUnanswered(id)) _notes->Erase(id);
  };
  _calls.Send<kernel::CallFindAnswer>([&](auto& call) { call.asked(lost->requestId); }, onAnswer,
                                      onFail);
}

void PurchaseService::GiveNoted(const PurchaseNote& note, const Prizes& prizes) {
  Log::Info("Giving what was paid for: " + note.type + " " + note.id);
  _notes->Receive(note.requestId);
  // A pack for money costs no gems, and GivePack does the saving, so this branch returns before
  // both steps at the end.
  if (note.type == InAppSystem::kPaidType) {
    if (auto pack = _inApps->OnGiven(note.id)) GivePack(*pack, prizes);
    return;
  }
  if (note.type == ISpinsSystem::kPaidType) {
    // The spin gets the time from the note, not the time at which the answer was found.
    _spins->OnLaunched(note.id, note.time, prizes);
    _screens->OpenChest(prizes, note.id);
  } else if (auto* giver = _container->Find<IPaidWithGems>(note.type)) {
    // The note's type is also the name of the role under which the giver is bound.
    giver->GivePaid(note.id);
  }
  // The lost answer never reached the call-back in SendSpendGems that counts the spending, so it
  // is counted here.
  if (note.gems > 0) _gems->OnGemsSpent(note.gems);
  _game->SaveNow();
}

void PurchaseInstaller::InstallBindings(Container& container) const {
  kernel::BindCalls<CallInApp, CallInGame, CallPurchaseSale, CallRefreshSales,
                    CallPurchaseIncrementalSale, CallRefreshIncrementalSales>(container);
  container.Single<PurchaseService, PurchaseService, IPurchaseService>();
  // GiveNoted finds the giver by this name, so it has to equal the type written into the notes of
  // such purchases.
  container.Role<PurchaseService, IPaidWithGems>(InGameSystem::kPaidType);
  container.Single<PurchaseNotes>();
  container.Role<PurchaseNotes, core::ISavePart>("purchases");
  container.Single<InGameSystem>();
  container.Single<TimeToGemsService, ITimeToGemsService>();
  // Read at once, not on first use, so Assets must be bound before this installer runs.
  container.Keep(LoadContent<SalesSettings>(container.Get<Assets>(), "settings/sales"));
  container.Single<SalesUseCases>();
  container.Keep(LoadContent<InAppSettings>(container.Get<Assets>(), "settings/in_apps"));
  container.Single<InAppSystem>();
  container.Single<StoreNativeInAppSystem, INativeInAppSystem>();
  // The default screens run their call-backs straight away, so Wait and EndWaiting work even where
  // no screens are bound.
  container.Defaults<IDeviceStore, IPurchaseScreens>();
}

}  // namespace ambervine::liveops
