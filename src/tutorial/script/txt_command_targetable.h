#pragma once

#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "tutorial/script/txt_command_base.h"

namespace ambervine {
class SceneObject;
}

namespace ambervine::tutorial {

class TargetFinderService;

/// A command that does something to an object, which its line names. A name with spaces stands in
/// double quotes; only the first such text counts, and it is one field, "_".
class TxtCommandTargetable : public TxtCommandBase {
 public:
  /// Whoever overrides it calls this first.
  void Parse(const std::string& line) override;

 protected:
  std::vector<std::string> GetParsedLine(const std::string& line) const override;
  /// Looks for the `Target`, by the text in quotes if there is one, else by this name. Without any,
  /// it says so in the log.
  void ParseTarget(const std::string& name);
  /// The same answer, for those who look more than once. See `TargetFinderService`.
  Ref<SceneObject> FindTarget(const std::string& name) const;

  Ref<SceneObject> Target;
  std::string _quotedName;  // with its quotes

 private:
  Inject<TargetFinderService> _finder;
};

}  // namespace ambervine::tutorial
