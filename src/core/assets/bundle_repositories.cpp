/*
 * Downloads bundles from addresses of their own and hands out their contents by bundle name.
 * BundleRepositories creates and keeps one BundleRepository for each name; the caller then runs
 * its InitializeRepositoryTask, which fills in the bundle. Until that has succeeded, lookups give
 * null or empty lists.
 */
#include "core/assets/bundle_repositories.h"

#include <stdexcept>

#include "engine/objects/component.h"
#include "engine/objects/scenes.h"
#include "engine/objects/templates.h"

namespace ambervine::core {

std::shared_ptr<Promise> BundleRepository::InitializeRepositoryTask() {
  // The task needs a valid monoB to run on. The captured self holds the repository while the
  // function object exists, even if UnloadRepository drops it from the table; shared_from_this
  // requires that a shared_ptr owns it.
  return MicroTaskFactory::CreateCoroutineMicroTask(
      *_config.monoB,
      [self = shared_from_this()](MicroTask::ErrorAction onError) {
        return self->DownloadBundle(std::move(onError));
      },
      _config.taskOnError);
}

Routine BundleRepository::DownloadBundle(MicroTask::ErrorAction onError) {
  // _www is shared with Progress only while the download runs; the local pointer keeps the request
  // alive after _www is reset below.
  auto request = _www = _bundles.Fetch(_config.url, _config.hash, _config.crc);
  while (!request->isDone) co_await NextFrame();
  _www = nullptr;
  // _error begins as true, so Initialized also says no before the first download has ended.
  _error = !request->error.empty();
  if (!_error) {
    _assetBundle = request->bundle;
  } else if (onError) {
    onError(std::make_exception_ptr(std::runtime_error(
        "WWW download had an error:" + request->error + " (url:" + _config.url + ")")));
  }
}

std::vector<std::string> BundleRepository::GetAssetNames() const {
  return _assetBundle ? _assetBundle->AssetNames() : std::vector<std::string>();
}

const Template* BundleRepository::GetResourceByName(const std::string& name) const {
  auto asset = GetResourceByType<TemplateAsset>(name);
  // The asset in the bundle holds only a path; the template itself comes from Templates.
  return asset ? _templates.Find(asset->templatePath) : nullptr;
}

std::vector<const Template*> BundleRepository::GetTemplates(
    const std::function<bool(const SceneObject& root)>& condition) const {
  std::vector<const Template*> found;
  // Without monoB there is no scene to build the trial objects in.
  if (!_config.monoB) return found;
  Scene& scene = _config.monoB->Object().GetScene();
  Scenes::Assembly assembly(scene.Owner());  // the call-backs of what is built here wait...
  for (const auto& asset : GetResourcesByType<TemplateAsset>()) {
    const Template* named = _templates.Find(asset->templatePath);
    if (!named) continue;
    // The condition asks for components of a real object, so each template is built for a moment
    // in the scene of monoB.
    SceneObject& root = named->Instantiate(scene);
    if (condition(root)) found.push_back(named);
    // Parts of inactive children have to go too, hence Inactive::Include.
    for (const auto& part : root.GetAllInChildren<Component>(Inactive::Include)) part->Destroy();
    root.SetActive(false);  // ...until it has gone
    root.Destroy();
  }
  return found;
}

const BundleRepository* BundleRepositories::Find(const std::string& name) const {
  auto* found = _repositories.Find(name);
  return found ? found->get() : nullptr;
}

std::shared_ptr<BundleRepository> BundleRepositories::CreateNewBundleRepositoryWithConfig(
    RepositoryConfig config) {
  // Copied before config is moved into the repository, since it serves as the key afterwards.
  std::string name = config.bundleName;
  if (Find(name)) return nullptr;
  return _repositories[name] =
             std::make_shared<BundleRepository>(std::move(config), *_bundles, *_templates);
}

const Template* BundleRepositories::GetResourceFromBundle(const std::string& bundleName,
                                                          const std::string& assetName) const {
  const BundleRepository* repository = Find(bundleName);
  return repository ? repository->GetResourceByName(assetName) : nullptr;
}

bool BundleRepositories::IsRepositoryInitializated(const std::string& name) const {
  const BundleRepository* repository = name.empty() ? nullptr : Find(name);
  return repository && repository->Initialized();
}

void BundleRepositories::FreeBundleResourcesByName(const std::string& bundleName) {
  // Only the bundle is let go. The repository stays in the table, so its name remains taken until
  // UnloadRepository.
  if (auto* found = _repositories.Find(bundleName)) (*found)->FreeResources();
}

void BundleRepositories::FreeBundlesResources() {
  for (auto& [name, repository] : _repositories) repository->FreeResources();
}

float BundleRepositories::GetBundleProgress(const std::string& bundleName) const {
  const BundleRepository* repository = Find(bundleName);
  return repository ? repository->Progress() : 0;
}

}  // namespace ambervine::core
