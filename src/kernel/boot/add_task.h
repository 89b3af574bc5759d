#pragma once

#include <initializer_list>

#include "engine/objects/scene_object.h"
#include "kernel/boot/task.h"

namespace ambervine::kernel {

/// Adds a task to a group, to start when the given ones have completed.
template <class T>
T& AddTask(SceneObject& group, std::initializer_list<Ref<Task>> dependencies = {}) {
  T& task = group.AddChild(std::string(KeyOf<T>()->name)).template Add<T>();
  task.dependencies = dependencies;
  return task;
}

}  // namespace ambervine::kernel
