#pragma once

#include <string>
#include <vector>

#include "engine/records/record.h"

namespace ambervine::kernel {

/// A scene that the kernel can enter.
struct SceneModel {
  enum class LOAD_TYPE {
    SYNC = 0,            // in place of the loaded scenes, at once
    ADDITIVE_SYNC = 1,   // beside them, at once
    ASYNC = 2,           // in place of them, over several frames
    ADDITIVE_ASYNC = 3,  // beside them, over several frames
  };
  std::string sceneName;
  int id = 0;
  std::string sceneControllerName;  // the object with the scene's controller; empty: it has none
  LOAD_TYPE loadType = LOAD_TYPE::ASYNC;
  float loadProgress = 0;  // of the load that runs, from 0 to 1

  bool isAdditive() const {
    return loadType == LOAD_TYPE::ADDITIVE_SYNC || loadType == LOAD_TYPE::ADDITIVE_ASYNC;
  }
  bool isAsync() const {
    return loadType == LOAD_TYPE::ASYNC || loadType == LOAD_TYPE::ADDITIVE_ASYNC;
  }
};
RECORD(SceneModel);

/// The application's scenes and how long it may be left alone: `content/settings/kernel.json`.
struct KernelSettings {
  /// After DISABLED, the codes of the texts' languages.
  enum class LANGUAGE_CODE { DISABLED, ES, EN, DE, PT, RU, IT, FR, ZH, ZH_TW, JA };

  std::vector<SceneModel> scenes;
  int initialSceneId = 0;
  std::string defaultLoadingScreenName;
  float maxMinimizedDuration = 60;   // seconds in the background after which it restarts
  float maxInactivityDuration = 60;  // seconds without a touch after which the inactivity tasks run
  /// A request that is refused because the session belongs to another device just ends.
  bool _blockCallOnInvalidSession = true;
  LANGUAGE_CODE forcedLanguage = LANGUAGE_CODE::DISABLED;  // in builds for developers only

  bool BlockCallOnInvalidSession() const { return _blockCallOnInvalidSession; }
  // The first scene that fits, or null.
  SceneModel* GetSceneById(int id);
  SceneModel* GetSceneByName(const std::string& name);
  /// 0 when there is none.
  int GetSceneIndexById(int id) const;
};
RECORD(KernelSettings);

}  // namespace ambervine::kernel
