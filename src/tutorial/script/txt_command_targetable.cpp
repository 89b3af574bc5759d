/*
 * Lets the name of a target contain spaces although lines are split at spaces. `Parse` remembers
 * the quoted text, `GetParsedLine` puts "_" in its place, and `FindTarget` takes it up again
 * instead of the name it is given. Hence the base `Parse` must run before the fields are read.
 */
#include "tutorial/script/txt_command_targetable.h"

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "tutorial/script/target_finder_service.h"

namespace ambervine::tutorial {

void TxtCommandTargetable::Parse(const std::string& line) {
  auto start = line.find('"');
  // Without a closing quote the name stays empty, and the line is split as it is.
  auto end = start == std::string::npos ? start : line.find('"', start + 1);
  _quotedName = end == std::string::npos ? "" : line.substr(start, end + 1 - start);
}

std::vector<std::string> TxtCommandTargetable::GetParsedLine(const std::string& line) const {
  std::string fields = line;
  if (!_quotedName.empty()) {
    // `LOCK "Old Mill" 2` becomes `LOCK _ 2`, so the 2 keeps its place whatever the number of
    // words in the name.
    for (std::size_t at = 0; (at = fields.find(_quotedName, at)) != std::string::npos; ++at) {
      fields.replace(at, _quotedName.size(), "_");
    }
  }
  return TxtCommandBase::GetParsedLine(fields);
}

void TxtCommandTargetable::ParseTarget(const std::string& name) {
  Target = FindTarget(name);
  if (Target) return;
  Log::Error("Command targetable: target not found " +
             (_quotedName.empty() ? name : _quotedName.substr(1, _quotedName.size() - 2)));
}

Ref<SceneObject> TxtCommandTargetable::FindTarget(const std::string& name) const {
  return _finder->FindTarget(_quotedName.empty() ? name
                                                 : _quotedName.substr(1, _quotedName.size() - 2));
}

}  // namespace ambervine::tutorial
