/*
 * Sorts subscriptions by when they are made: those from the two hooks that SubscribeToEvents runs
 * go at the next unsubscribe, the others stay as long as the object.
 */
#include "ui/menus/event_subscriber.h"

#include "ui/kit/button.h"

namespace ambervine::ui {

void EventSubscriber::SubscribeToEvents() {
  UnSubscribeToEvents();
  _isSubscribing = true;
  SubscribeToCommonEvents();
  SubscribeToEventsInternal();
  _isSubscribing = false;
  _isSubscribedToEvents = true;
}

void EventSubscriber::UnSubscribeToEvents() {
  // The flag falls before the hook runs, so a nested call returns here.
  if (!std::exchange(_isSubscribedToEvents, false)) return;
  UnSubscribeToEventsInternal();
  _untilUnsubscribed.clear();
}

void EventSubscriber::Listen(Button& button, std::function<void()> act) {
  Listen(button.onClick, std::move(act));
}

void EventSubscriber::Keep(Subscription subscription) {
  (_isSubscribing ? _untilUnsubscribed : _untilTheEnd).push_back(std::move(subscription));
}

}  // namespace ambervine::ui
