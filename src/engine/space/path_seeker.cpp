/*
 * Queues requests; each new number makes the seeker's earlier ones stale.
 */
#include "engine/space/path_seeker.h"

namespace ambervine {

void PathSeeker::Seek(const Vector3& from, const Vector3& to) {
  _ways->_requests.push_back({this, ++_request, from, to, _surface});
}

}  // namespace ambervine
