/*
 * Keeps bindings, makes their instances on request and takes them down in reverse order. A request
 * goes through FindBinding, which walks from this container up through its parents, and then to
 * InstanceOf on the container that owns the binding, so a parent's service is made and kept by the
 * parent. During a construction, innermost tells new dependencies which container and consumer
 * they belong to. Start makes the eager services and fills the list that Tick runs through, and
 * Close empties it.
 */
#include "engine/container/container.h"

#include <algorithm>

#include "engine/base/log.h"

namespace ambervine {

namespace {

// Top of a stack of nested constructions, linked through _outer: if making A makes B, the end of
// B's scope puts A's back. It is one plain global for all containers, so constructions must not
// run on two threads at once.
Container::Construction* innermost = nullptr;

std::string Describe(TypeKey type, const BindingId& id, TypeKey consumer = nullptr) {
  std::string text(type->name);
  if (!id.IsEmpty()) text += " with the id " + id.ToText();
  if (consumer) text += ", needed by " + std::string(consumer->name);
  return text;
}

}  // namespace

Binding& Binding::WithId(BindingId id) {
  _id = std::move(id);
  return *this;
}

Binding& Binding::AsDefault() {
  _isDefault = true;
  return *this;
}

// The address of an object as one of its bases can differ from its address as the made class, so
// the stored cast has to run before anybody reads the pointer as this type.
void* Binding::As(TypeKey type, void* instance) const {
  for (const Offer& offer : _offers) {
    if (offer.type == type) return offer.cast(instance);
  }
  return nullptr;
}

Container::Construction::Construction(Container& container, TypeKey consumer)
    : _container(container), _consumer(consumer), _outer(innermost) {
  innermost = this;
}

Container::Construction::~Construction() {
  innermost = _outer;
}

namespace detail {

Dependency::Dependency(TypeKey wanted, BindingId id, Need need)
    : wanted(wanted), consumer(nullptr), id(std::move(id)), need(need), _container(nullptr) {
  if (!innermost) return;
  consumer = innermost->_consumer;
  _container = &innermost->_container;
  // Set only while MissingBindings runs. It reads these pointers after its pass, so a recorded
  // dependency must still exist then.
  if (_container->_recordedNeeds) _container->_recordedNeeds->push_back(this);
}

void* Dependency::Find() const {
  if (_container) _found = _container->Find(wanted, id);
  return _found;
}

void* Dependency::FindRequired() const {
  if (!_container) {
    throw MissingBinding("The user of " + Describe(wanted, id, consumer) +
                         " was not made by a container");
  }
  return _found = _container->FindRequired(wanted, id, consumer);
}

const std::vector<void*>& ListenersOfType::All() const {
  // As long as there is nobody, somebody may still be bound.
  if (_found.empty() && _container) _found = _container->ListenersOf(_type);
  return _found;
}

ListenersOfType::ListenersOfType(TypeKey type)
    : _type(type), _container(innermost ? &innermost->_container : nullptr) {}

Container& ContainerUnderConstruction() {
  if (!innermost) throw MissingBinding("A factory was made outside of a container");
  return innermost->_container;
}

}  // namespace detail

Container::Container(Container* parent) : _parent(parent) {
  // A container is a service of itself: a lookup of Container without an id ends here and doesn't
  // reach the parent's.
  Instance(*this);
}

Container::~Container() {
  Close();
}

Binding& Container::AddBinding(TypeKey made) {
  _bindings.push_back(std::make_unique<Binding>());
  _bindings.back()->_made = made;
  return *_bindings.back();
}

void Container::Offer(Binding& binding, TypeKey type, void* (*cast)(void*)) {
  binding._offers.push_back({type, cast});
  _byType[type].push_back(&binding);
}

Binding* Container::FindBinding(TypeKey type, const BindingId& id, Container** owner) {
  // Nearer containers win over their parents, except that a default here gives way to a real
  // binding there.
  Binding* fallback = nullptr;
  for (Container* container = this; container; container = container->_parent) {
    auto found = container->_byType.find(type);
    if (found == container->_byType.end()) continue;
    // Walking backwards lets the latest matching binding win. A default is only remembered: with a
    // default here and a real binding in the parent, the search goes on and returns the parent's.
    // With defaults in both, this one stays, together with its owner.
    for (auto it = found->second.rbegin(); it != found->second.rend(); ++it) {
      Binding* binding = *it;
      if (binding->_isOneOfMany || !(binding->_id == id)) continue;
      if (binding->_isDefault && fallback) continue;
      *owner = container;
      if (!binding->_isDefault) return binding;
      fallback = binding;
    }
  }
  return fallback;
}

void* Container::Find(TypeKey type, const BindingId& id) {
  Container* owner = nullptr;
  Binding* binding = FindBinding(type, id, &owner);
  if (!binding) return nullptr;
  return binding->As(type, owner->InstanceOf(*binding));
}

void* Container::FindRequired(TypeKey type, const BindingId& id, TypeKey consumer) {
  void* found = Find(type, id);
  if (found) return found;
  std::string problem = "Nothing is bound as " + Describe(type, id, consumer);
  // Single<Impl, Port>() offers the object as Port alone, so a request for Impl fails although a
  // binding makes one. The message then says so.
  for (const Container* container = this; container; container = container->_parent) {
    if (std::ranges::any_of(container->_bindings, [&](auto& one) { return one->_made == type; })) {
      problem += ". It is bound under other types only: name it among them, too";
      break;
    }
  }
  throw MissingBinding(problem);
}

void* Container::InstanceOf(Binding& binding) {
  if (binding._instance) return binding._instance;
  // Tested after the instance, so that a destructor run by Close can still reach shared services
  // that aren't destroyed yet, while nothing new is made.
  if (_isClosed) {
    throw MissingBinding(std::string(binding._made->name) + " was asked for after the end");
  }
  // Catches cycles: if A's constructor asks for B and B's asks for A, the second request for A
  // ends here instead of recursing without end.
  if (binding._isBeingMade) {
    throw MissingBinding(std::string(binding._made->name) + " is used inside a constructor");
  }
  binding._isBeingMade = true;
  void* made = nullptr;
  try {
    made = binding._make(*this);
  } catch (...) {
    binding._isBeingMade = false;
    throw;
  }
  binding._isBeingMade = false;
  // Whatever the constructor asked for has been entered already, so a service stands behind those
  // it needs and Close, going backwards, destroys it before them.
  _made.push_back({made, &binding});
  if (binding._isSingle) binding._instance = made;
  return made;
}

std::vector<BindingId> Container::IdsOf(TypeKey type) const {
  std::vector<BindingId> ids;
  auto found = _byType.find(type);
  if (found == _byType.end()) return ids;
  for (const Binding* binding : found->second) ids.push_back(binding->_id);
  return ids;
}

std::vector<void*> Container::ListenersOf(TypeKey type) {
  std::vector<void*> listeners;
  if (_parent) listeners = _parent->ListenersOf(type);
  auto found = _byType.find(type);
  if (found == _byType.end()) return listeners;
  for (std::size_t i = 0; i < found->second.size(); ++i) {
    Binding& binding = *found->second[i];
    if (binding._isOneOfMany) listeners.push_back(binding.As(type, InstanceOf(binding)));
  }
  return listeners;
}

void Container::ReportDoubles() const {
  // Both bindings of a pair have to count, so one marked AsDefault or Instead is enough to allow
  // it. Three plain bindings with the same id give three reports, one for each pair.
  auto counts = [](const Binding& binding) {
    return !binding._isDefault && !binding._isInstead && !binding._isOneOfMany;
  };
  for (const auto& [type, bindings] : _byType) {
    for (auto one = bindings.begin(); one != bindings.end(); ++one) {
      for (auto other = one + 1; other != bindings.end(); ++other) {
        if (counts(**one) && counts(**other) && (*one)->_id == (*other)->_id) {
          Log::Error(Describe(type, (*one)->_id) + " is bound twice, to " +
                     std::string((*one)->_made->name) + " and to " +
                     std::string((*other)->_made->name));
        }
      }
    }
  }
}

void Container::Start() {
  ReportDoubles();
  // Aliases from Role and Listener have a _make but no _destroy, as they don't own the object. A
  // Part has the same shape but is offered as the very type it makes, which the type comparison
  // leaves out.
  for (const auto& binding : _bindings) {
    // A further role borrows the object that its class is bound to.
    bool isRole =
        binding->_make && !binding->_destroy && binding->_offers[0].type != binding->_made;
    // The alias fetches its object with Get<T>() and no id, so this search uses the empty id, too.
    Container* owner = nullptr;
    if (!isRole || FindBinding(binding->_made, {}, &owner)) continue;
    Log::Error(Describe(binding->_offers[0].type, binding->_id, nullptr) + " is a role of " +
               std::string(binding->_made->name) + ", which nobody has bound");
  }
  // By index, because making a service may bind more and let the vector grow; bindings added that
  // way are reached by this loop as well.
  for (std::size_t i = 0; i < _bindings.size(); ++i) {
    Binding& binding = *_bindings[i];
    if (!binding._isSingle ||
        !(binding._isAtOnce || binding._asInitializable || binding._asTickable)) {
      continue;
    }
    Guarded(binding._made->name, [&] {
      void* instance = InstanceOf(binding);
      // Entered before Initialize is called, so an exception there doesn't keep the service out of
      // Tick.
      if (binding._asTickable) _ticked.push_back({instance, &binding});
      if (binding._asInitializable) binding._asInitializable(instance)->Initialize();
    });
  }
}

void Container::Tick() {
  for (std::size_t i = 0; i < _ticked.size(); ++i) {
    // A copy, since the called service may change _ticked. If it closes the container, the list is
    // empty and the loop ends.
    Made ticked = _ticked[i];
    Guarded(ticked.binding->_made->name,
            [&] { ticked.binding->_asTickable(ticked.instance)->Tick(); });
  }
}

void Container::Close() {
  if (_isClosed) return;
  _ticked.clear();
  // All Dispose calls come before the first destruction, so a service can still use the others in
  // its own. Objects bound with Instance never enter _made and are neither disposed nor destroyed
  // here.
  for (std::size_t i = _made.size(); i-- > 0;) {
    Made made = _made[i];
    if (!made.binding->_asDisposable) continue;
    Guarded(made.binding->_made->name,
            [&] { made.binding->_asDisposable(made.instance)->Dispose(); });
  }
  // Set only now, so that Dispose may still ask for a service that wasn't made before.
  _isClosed = true;
  while (!_made.empty()) {
    Made made = _made.back();
    _made.pop_back();
    if (made.binding->_destroy) made.binding->_destroy(made.instance);
    // Without this, a later request would return the destroyed object; now InstanceOf throws.
    made.binding->_instance = nullptr;
  }
}

std::vector<std::string> Container::MissingBindings() {
  std::vector<const detail::Dependency*> needs;
  std::vector<std::string> missing;
  _recordedNeeds = &needs;
  for (std::size_t i = 0; i < _bindings.size(); ++i) {
    Binding& binding = *_bindings[i];
    // Constructors really run here, and what they make stays until Close. Transient bindings never
    // hold an instance, so each gets a fresh one.
    if (binding._make && !binding._instance) InstanceOf(binding);
  }
  _recordedNeeds = nullptr;
  for (const detail::Dependency* need : needs) {
    Container* owner = nullptr;
    // FindBinding tells whether something is bound without making it.
    if (need->need == Need::Required && !FindBinding(need->wanted, need->id, &owner)) {
      missing.push_back(Describe(need->wanted, need->id, need->consumer));
    }
  }
  return missing;
}

}  // namespace ambervine
