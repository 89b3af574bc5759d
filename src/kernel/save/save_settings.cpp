/*
 * Lists the members of the save settings and of the base save document that go through the record
 * system.
 */
#include "kernel/save/save_settings.h"

#include "engine/records/fields.h"

namespace ambervine::kernel {

RECORD_FIELDS(SaveSettings, minSecondsBetweenRemoteSaves, localSaveFilePath, remoteSaveFilePath,
              encodeType, encodeKey, encodeSalt)

RECORD_DESCRIPTION(GamePersistentModelBase) {
  ADD_RECORD_FIELDS(GamePersistentModelBase, timestamp)
  record.FieldLeftOutWhenNone<&GamePersistentModelBase::sequence>("sequence");
  // An unowned document is written without this member.
  record.FieldLeftOutWhenNone<&GamePersistentModelBase::playerId>("playerId");
}

}  // namespace ambervine::kernel
