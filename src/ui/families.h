/*
 * Declares the entry points through which each family of screens joins the program: one set of
 * functions takes the container and the UI system, the other takes the gallery. They are free
 * functions that share no state here, so whoever starts the UI or the gallery has to call each one
 * it wants. A declaration alone adds nothing.
 */
#pragma once

namespace ambervine {
// Named only, as the functions below take it by reference; the files that define them need its
// full header.
class Container;
}

namespace ambervine::ui {

class AmbervineUISystem;
class Gallery;

// Screens that belong together are a family with a folder of its own. Its `..._screens.cpp` binds
// its services and adds its menus; its `..._gallery.cpp` shows each of them, in all states, with
// samples.

void InstallZoneScreens(Container& services, AmbervineUISystem& system);
// A new family needs a line here and one among the gallery functions below, a definition for both,
// and a call to each where the others are called.
void InstallProductScreens(Container& services, AmbervineUISystem& system);
void InstallAmountScreens(Container& services, AmbervineUISystem& system);
void InstallKitchenScreens(Container& services, AmbervineUISystem& system);
void InstallStaffScreens(Container& services, AmbervineUISystem& system);
void InstallStorageScreens(Container& services, AmbervineUISystem& system);
void InstallFarmScreens(Container& services, AmbervineUISystem& system);
void InstallOrderScreens(Container& services, AmbervineUISystem& system);
void InstallResearchScreens(Container& services, AmbervineUISystem& system);
void InstallQuestScreens(Container& services, AmbervineUISystem& system);
void InstallDialogScreens(Container& services, AmbervineUISystem& system);
void InstallShopScreens(Container& services, AmbervineUISystem& system);
void InstallSaleScreens(Container& services, AmbervineUISystem& system);
void InstallGiftScreens(Container& services, AmbervineUISystem& system);
void InstallCardScreens(Container& services, AmbervineUISystem& system);

// This one and AddWidgets have no installing counterpart above; the rest pair up with it by name
// and order.
void AddGeneralScreens(Gallery& gallery);
void AddWidgets(Gallery& gallery);
void AddZoneScreens(Gallery& gallery);
void AddProductScreens(Gallery& gallery);
void AddAmountScreens(Gallery& gallery);
void AddKitchenScreens(Gallery& gallery);
void AddStaffScreens(Gallery& gallery);
void AddStorageScreens(Gallery& gallery);
void AddFarmScreens(Gallery& gallery);
void AddOrderScreens(Gallery& gallery);
void AddResearchScreens(Gallery& gallery);
void AddQuestScreens(Gallery& gallery);
void AddDialogScreens(Gallery& gallery);
void AddShopScreens(Gallery& gallery);
void AddSaleScreens(Gallery& gallery);
void AddGiftScreens(Gallery& gallery);
void AddCardScreens(Gallery& gallery);

}  // namespace ambervine::ui
