/*
 * Names the fields of the records about people, so that content can be read into them.
 */
#include "engine/scenery/people_record.h"

#include "engine/records/fields.h"

namespace ambervine {

// These lists are kept by hand beside the structs in the header: a field that is added or renamed
// there has to change here too.
RECORD_FIELDS(PersonPartRecord, ellipse, line, limb, box, shape, color, light, opacity, view, fixed,
              shift, follows)
RECORD_FIELDS(PersonBodyRecord, people, clothes, trousers, accent, hat, gender, parts, hair, face)
RECORD_FIELDS(PersonComplementRecord, behind, parts)
RECORD_FIELDS(PersonLimbsRecord, ahead, behind)
RECORD_FIELDS(PersonPoseRecord, hip, lean, seat, rise, feet, legs, hands, held, tool, load, mood)
RECORD_FIELDS(PersonAnimationRecord, pose, moving)
RECORD_FIELDS(PeopleRecord, skins, hairColors, shoes, bodies, torso, clothes, hats, layers,
              skipChances, genders, complements, moods, poses, animations, heads)
RECORD_FIELDS(PersonHeadRecord, body, skin, hair, face)

}  // namespace ambervine
