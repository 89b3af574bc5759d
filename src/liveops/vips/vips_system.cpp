/*
 * Gathers the bound offer controllers from the container, finds them by id or filter, and passes
 * initialization and ticks on to them. Initialize fills a list of plain pointers that the lookups
 * and Tick walk, so before it and after Dispose they find nothing.
 */
#include "liveops/vips/vips_system.h"

#include "engine/container/container.h"
#include "liveops/vips/vip_kinds.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::liveops {

IVipController* VipsSystem::GetVip(const std::string& vipId) const {
  for (BaseVipController* vip : _controllers) {
    if (vip->Id() == vipId) return vip;
  }
  return nullptr;
}

std::vector<IVipController*> VipsSystem::GetVips(const Filter& filter) const {
  std::vector<IVipController*> found;
  for (BaseVipController* vip : _controllers) {
    if (!filter || filter(*vip)) found.push_back(vip);
  }
  return found;
}

void VipsSystem::Initialize() {
  _controllers.clear();
  for (const BindingId& id : _container->IdsOf<BaseVipController>()) {
    _controllers.push_back(&_container->Get<BaseVipController>(id));
  }
  // This is a loop of its own so that the list is complete by now: a controller that looks for
  // another one while it initializes finds it.
  for (BaseVipController* vip : _controllers) vip->Initialize();
}

void VipsSystem::Dispose() {
  _controllers.clear();
}

void VipsSystem::Tick(float deltaTime) {
  // The time of a tutorial is dropped, not made up for later.
  if (_tutorials->IsAnyTutorialRunning()) return;
  for (BaseVipController* vip : _controllers) vip->Tick(deltaTime);
}

void VipsInstaller::InstallBindings(Container& container) const {
  container.Single<VipsSystem, VipsSystem, IVipsSystem>();
  container.Role<VipsSystem, core::IGameService>("vips");
  // An offer needs no more than a binding like this one to be listed, since Initialize asks for
  // the ids bound under BaseVipController.
  container.Single<MoneyVipController, BaseVipController>().WithId(MoneyVipController::ID);
  container.Single<TokenVipController, BaseVipController>().WithId(TokenVipController::ID);
  container.Single<WaterVipController, BaseVipController>().WithId(WaterVipController::ID);
  container.Single<CropVipController, BaseVipController>().WithId(CropVipController::ID);
  container.Single<FishVipController, BaseVipController>().WithId(FishVipController::ID);
}

}  // namespace ambervine::liveops
