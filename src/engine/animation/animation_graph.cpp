/*
 * Lists the fields by which the animation types take part in the record system. AnimationBehaviour
 * lists none, because the base type holds no data.
 */
#include "engine/animation/animation_graph.h"

#include "engine/records/fields.h"

namespace ambervine {

RECORD_FIELDS(AnimationClip::Event, time, name)
RECORD_FIELDS(AnimationClip, length, loops, events)
RECORD_FIELDS(AnimationBehaviour)
RECORD_FIELDS(AnimationCondition, parameter, mode, value)
RECORD_FIELDS(AnimationTransition, to, conditions, exitTime, fadeSeconds)
RECORD_FIELDS(AnimationState, clip, speed, transitions, behaviours)
RECORD_FIELDS(AnimationGraph, clips, parameters, states, fromAnyState)

}  // namespace ambervine
