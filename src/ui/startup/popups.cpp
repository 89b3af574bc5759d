#include "ui/startup/popups.h"

#include "core/text/string_extensions.h"
#include "engine/objects/scene.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/element.h"
#include "engine/view/view.h"
#include "kernel/server/error_codes.h"
#include "kernel/settings/game_settings.h"
#include "ui/menus/button.h"
#include "ui/menus/ui_animations.h"

namespace ambervine::ui {

namespace {

constexpr float kSeconds = 0.2f, kBounciness = 1.7f;

Label& AddLine(SceneObject& content, const char* name, float y, float height) {
  Label& label = content.AddChild(name).Add<Label>();
  label.anchorMin = {0, 0};
  label.anchorMax = {1, 0};
  label.position = {0, y};
  label.size = {0, 30};
  label.height = height;
  label.color = {0.25f, 0.18f, 0.14f, 1};
  return label;
}

}  // namespace

SceneObject& Popup::AddTo(Scene& scene, const char* name) {
  SceneObject& root = scene.Create(name);
  Panel& shade = root.Add<Panel>();
  shade.Stretch();
  shade.color = {0, 0, 0, 0.5f};
  shade.order = 1100;
  root.Add<ElementGroup>();
  SceneObject& content = root.AddChild("Content");
  Panel& plate = content.Add<Panel>();
  plate.anchorMin = plate.anchorMax = plate.pivot = {0.5f, 0.5f};
  plate.size = {420, 180};
  plate.color = {1, 0.97f, 0.9f, 1};
  plate.radius = 18;
  content.Add<ElementGroup>();
  return root;
}

Tween Popup::ShowInternal() {
  UIAnimations animations(*_tweens);
  return _tweens->Sequence()
      .Append(animations.FadeIn(_canvasGroup, kSeconds))
      .Join(animations.BouncyScaleIn(contentArea, kBounciness, kSeconds));
}

Tween Popup::HideInternal() {
  UIAnimations animations(*_tweens);
  return _tweens->Sequence()
      .Append(animations.FadeOut(_canvasGroup, kSeconds))
      .Join(animations.BouncyScaleOut(contentArea, kBounciness, kSeconds));
}

void Popup::ShowInstantlyInternal() {
  Object().SetActive(true);
  _canvasGroup->opacity = 1;
  contentArea->Object().SetActive(true);
  contentArea->Object().SetLocal({});
}

void Popup::HideInstantlyInternal() {
  Object().SetActive(false);
  _canvasGroup->opacity = 0;
}

LoginErrorPopup& LoginErrorPopup::AddTo(Scene& scene) {
  SceneObject& root = Popup::AddTo(scene, "LoginErrorPopup");
  auto& popup = root.Add<LoginErrorPopup>();
  SceneObject& content = *root.Child(0);
  popup.contentArea = content.Get<ElementGroup>();
  popup.errorMessageLabel = AddLine(content, "Message", 50, 18);
  popup.errorCodeLabel = AddLine(content, "Code", 100, 14);
  root.SetActive(false);
  return popup;
}

void LoginErrorPopup::SetData(int errorCode) {
  bool isProxy = errorCode == kernel::ErrorCodes::ProxyError;
  errorMessageLabel->text =
      _texts->Get(isProxy ? "UI_PROXY_ERROR" : "UI_LOGIN_ERROR_MESSAGE", "UI");
  errorCodeLabel->text = core::StringExtensions::Fill(_texts->Get("UI_LOGIN_ERROR_FORMAT", "UI"),
                                                      std::to_string(errorCode));
}

NewVersionPopup& NewVersionPopup::AddTo(Scene& scene) {
  SceneObject& root = Popup::AddTo(scene, "NewVersionPopup");
  auto& popup = root.Add<NewVersionPopup>();
  SceneObject& content = *root.Child(0);
  popup.contentArea = content.Get<ElementGroup>();
  popup.messageLabel = AddLine(content, "Message", 40, 18);
  SceneObject& button = content.AddChild("DownloadButton");
  Panel& face = button.Add<Panel>();
  face.anchorMin = face.anchorMax = {0.5f, 1};
  face.pivot = {0.5f, 1};
  face.position = {0, -24};
  face.size = {200, 48};
  face.color = {0.95f, 0.7f, 0.25f, 1};
  face.radius = 14;
  popup.buttonLabel = AddLine(button, "Text", 9, 18);
  popup.downloadButton = button.Add<Button>();
  root.SetActive(false);
  return popup;
}

void NewVersionPopup::PreShow() {
  messageLabel->text = _texts->Get("UI_NEW_VERSION_MESSAGE", "UI");
  buttonLabel->text = _texts->Get("UI_NEW_VERSION_BUTTON", "UI");
}

void NewVersionPopup::SubscribeToEventsInternal() {
  _downloadClicked = downloadButton->onClick.Subscribe([this] { OnDownloadButtonClicked(); });
}

void NewVersionPopup::OnDownloadButtonClicked() {
  _view->OpenPage(_gameSettings->URL_GOOGLE_PLAY);
}

}  // namespace ambervine::ui
