/*
 * Lists the fields that make up the records of scenes and kernel settings, and looks scenes up by
 * a linear search in list order.
 */
#include "kernel/boot/kernel_settings.h"

#include <algorithm>

#include "engine/records/fields.h"

namespace ambervine::kernel {

RECORD_FIELDS(SceneModel, sceneName, id, sceneControllerName, loadType)
RECORD_FIELDS(KernelSettings, scenes, initialSceneId, defaultLoadingScreenName,
              maxMinimizedDuration, maxInactivityDuration, _blockCallOnInvalidSession,
              forcedLanguage)

SceneModel* KernelSettings::GetSceneById(int id) {
  // The result points into `scenes` itself, so it holds only until that vector grows or is
  // replaced.
  auto found = std::find_if(scenes.begin(), scenes.end(),
                            [id](const SceneModel& scene) { return scene.id == id; });
  return found == scenes.end() ? nullptr : &*found;
}

SceneModel* KernelSettings::GetSceneByName(const std::string& name) {
  auto found = std::find_if(scenes.begin(), scenes.end(),
                            [&](const SceneModel& scene) { return scene.sceneName == name; });
  return found == scenes.end() ? nullptr : &*found;
}

int KernelSettings::GetSceneIndexById(int id) const {
  auto found = std::find_if(scenes.begin(), scenes.end(),
                            [id](const SceneModel& scene) { return scene.id == id; });
  // The first scene has index 0 as well: with the ids 5, 7 and 9, id 9 gives 2, while 5 and an
  // unknown 4 both give 0.
  return found == scenes.end() ? 0 : static_cast<int>(found - scenes.begin());
}

}  // namespace ambervine::kernel
