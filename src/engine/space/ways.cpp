/*
 * Builds navigation meshes from the ground and obstacles in the scenes, one for land and one for
 * water, and finds ways on them. LayoutOf copies what matters out of the scenes, PolygonsOf and
 * MeshOf turn that into a mesh with Recast and Detour, and a Ground keeps both for Find. Scan does
 * this at once, while ScanSoon leaves the building to another thread and TakeScanned picks up the
 * result. Update calls TakeScanned first and then answers some of the queued requests.
 */
#include "engine/space/ways.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <map>
#include <utility>

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

#include "engine/base/log.h"
#include "engine/objects/scenes.h"
#include "engine/space/ground.h"
#include "engine/space/path_seeker.h"

namespace ambervine {

namespace {

constexpr float kCell = 0.2f;           // metres, the ground's resolution
constexpr float kCellHeight = 0.2f;     // metres
constexpr float kBodyRadius = 0.3f;     // metres, kept free around obstacles
constexpr float kBodyHeight = 1.8f;     // metres
constexpr float kStep = 0.4f;           // metres that a body climbs
constexpr float kReach = 5;             // metres from which a point is drawn to the ground
constexpr int kPatch = 8;               // cells, the side of the largest polygon
constexpr int kMaxPolygons = 2048;      // of a way
constexpr std::uint16_t kWalkable = 1;  // polygon flag
constexpr unsigned char kSoft = 1;      // polygon area
constexpr float kSoftCost = 30;         // metres that one rather walks than a metre over a bed
constexpr float kSlimBody = 0.2f;       // metres, kept free around fences

// Recast and Detour allocate by their own functions, so what they hand out has to go back through
// the matching free function and not through delete.
template <class T, void (*Free)(T*)>
struct Freeing {
  void operator()(T* value) const { Free(value); }
};
template <class T, void (*Free)(T*)>
using Owned = std::unique_ptr<T, Freeing<T, Free>>;

using Corners = std::array<Vector3, 4>;

/// The corners of a rectangle around an object, in turning order.
Corners CornersOf(const SceneObject& object, const Vector2& size) {
  // The order matters to HeightAt: from corner 0 to corner 1 runs the z side, from corner 0 to
  // corner 3 the x side.
  Transform place = object.World();
  float x = size.x / 2, z = size.y / 2;
  return {place.Apply(Vector3(-x, 0, -z)), place.Apply(Vector3(-x, 0, z)),
          place.Apply(Vector3(x, 0, z)), place.Apply(Vector3(x, 0, -z))};
}

// A copy without ties to the scenes, so another thread may build from it. Ground::Of compares
// whole layouts to tell whether anything changed; whatever influences the mesh has to be in here.
struct Layout {
  std::vector<Corners> grounds;
  std::map<Barrier, std::vector<Corners>> obstacles;
  Vector3 lowest{0, 0, 0}, highest{0, 0, 0};
  friend bool operator==(const Layout&, const Layout&) = default;
};

Layout LayoutOf(const Scenes& scenes, Surface surface) {
  Layout layout;
  for (const auto& ground : scenes.FindAll<WalkableGround>()) {
    if (ground->surface == surface && ground->IsActiveAndEnabled()) {
      layout.grounds.push_back(CornersOf(ground->Object(), ground->size));
    }
  }
  for (const auto& obstacle : scenes.FindAll<Obstacle>()) {
    if (surface == Surface::Land && obstacle->IsActiveAndEnabled()) {
      // Only what covers the middle of a cell is seen.
      const Vector2 size = glm::max(obstacle->size, Vector2(1.01f * kCell));
      // Fences are marked after the erosion that keeps room around blocks, so they bring their own
      // room. One of 0.1 by 2 metres is first widened to 0.202 by 2, then grows by 0.2 on each
      // side to 0.602 by 2.4.
      const float room = obstacle->kind == Barrier::Fence ? kSlimBody : 0;
      layout.obstacles[obstacle->kind].push_back(
          CornersOf(obstacle->Object(), size + Vector2(2 * room)));
    }
  }
  if (layout.grounds.empty()) return layout;
  // Starts at a real corner; from the zeros it was made with, the box would always stretch to the
  // world's origin.
  layout.lowest = layout.highest = layout.grounds[0][0];
  for (const Corners& corners : layout.grounds) {
    for (const Vector3& corner : corners) {
      layout.lowest = glm::min(layout.lowest, corner);
      layout.highest = glm::max(layout.highest, corner);
    }
  }
  // Headroom for a body on the highest ground; level ground alone would give a box without any
  // height.
  layout.highest.y += kBodyHeight;
  return layout;
}

/// Cuts the ground into patches like a chessboard. Ways are chosen by the middles of the polygons'
/// sides, so that large polygons would lead to long detours.
void CutIntoPatches(rcCompactHeightfield& field) {
  for (int z = 0; z < field.height; ++z) {
    for (int x = 0; x < field.width; ++x) {
      // A patch is 8 cells or 1.6 metres wide. Cell (9, 3) lies in patch (1, 0), an odd sum, and
      // gets the other area.
      if ((x / kPatch + z / kPatch) % 2 == 0) continue;
      const rcCompactCell& cell = field.cells[x + z * field.width];
      for (unsigned int n = 0; n < cell.count; ++n) {
        unsigned char& area = field.areas[cell.index + n];
        // Regions don't grow across different areas, so this second value alone makes the cut. It
        // costs as much to cross as the first, since the filter raises only kSoft. Blocked cells
        // stay blocked.
        if (area != RC_NULL_AREA) area = RC_WALKABLE_AREA - 1;
      }
    }
  }
}

/// The walkable polygons of a layout, or none when nothing can be walked on.
Owned<rcPolyMesh, rcFreePolyMesh> PolygonsOf(const Layout& layout) {
  rcContext context(false);
  int width = 0, depth = 0;
  rcCalcGridSize(&layout.lowest.x, &layout.highest.x, kCell, &width, &depth);
  Owned<rcHeightfield, rcFreeHeightField> field(rcAllocHeightfield());
  Owned<rcCompactHeightfield, rcFreeCompactHeightfield> compact(rcAllocCompactHeightfield());
  Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
  Owned<rcPolyMesh, rcFreePolyMesh> mesh(rcAllocPolyMesh());
  // Climbing is rounded down and height up, so that cells never allow more than the body can do:
  // 0.4 / 0.2 gives 2 cells, 1.8 / 0.2 gives 9.
  const int climb = static_cast<int>(kStep / kCellHeight);
  const int height = static_cast<int>(std::ceil(kBodyHeight / kCellHeight));

  if (!rcCreateHeightfield(&context, *field, width, depth, &layout.lowest.x, &layout.highest.x,
                           kCell, kCellHeight)) {
    return nullptr;
  }
  // Recast reads the corners as bare floats, three for each, so Vector3 has to stay tightly
  // packed.
  for (const Corners& corners : layout.grounds) {
    const int indices[] = {0, 1, 2, 0, 2, 3};
    const unsigned char areas[] = {RC_WALKABLE_AREA, RC_WALKABLE_AREA};
    if (!rcRasterizeTriangles(&context, &corners[0].x, 4, indices, areas, 2, *field, climb)) {
      return nullptr;
    }
  }
  if (!rcBuildCompactHeightfield(&context, height, climb, *field, *compact)) return nullptr;
  auto mark = [&](Barrier kind, unsigned char area) {
    const auto obstacles = layout.obstacles.find(kind);
    if (obstacles == layout.obstacles.end()) return;
    for (const Corners& corners : obstacles->second) {
      // The obstacle's own height isn't used: it is marked from below the lowest ground to above
      // the highest, and so on every floor at that place.
      rcMarkConvexPolyArea(&context, &corners[0].x, 4, layout.lowest.y - 1, layout.highest.y + 1,
                           area, *compact);
    }
  };
  // Rounded up to whole cells: 0.3 / 0.2 is 1.5, which becomes 2 cells or 0.4 metres.
  const int radius = static_cast<int>(std::ceil(kBodyRadius / kCell));
  // The order counts. Blocks come before the erosion, which then keeps the radius free around
  // them. Soft obstacles come after the patches, which would overwrite their area. Fences come
  // after the erosion, so that only their own slim room is kept.
  mark(Barrier::Block, RC_NULL_AREA);
  CutIntoPatches(*compact);
  if (!rcErodeWalkableArea(&context, radius, *compact)) return nullptr;
  mark(Barrier::Soft, kSoft);
  mark(Barrier::Fence, RC_NULL_AREA);
  bool isBuilt = rcBuildRegionsMonotone(&context, *compact, 0, 8, 20) &&
                 rcBuildContours(&context, *compact, 0.9f, 0, *contours) &&
                 rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *mesh);
  return isBuilt && mesh->npolys > 0 ? std::move(mesh) : nullptr;
}

Owned<dtNavMesh, dtFreeNavMesh> MeshOf(const Layout& layout) {
  auto polygons = PolygonsOf(layout);
  if (!polygons) return nullptr;
  // A filter passes only polygons that have one of its flags, and Recast leaves them all at 0;
  // without this no polygon would be found.
  std::fill_n(polygons->flags, polygons->npolys, kWalkable);
  dtNavMeshCreateParams settings{};
  settings.verts = polygons->verts;
  settings.vertCount = polygons->nverts;
  settings.polys = polygons->polys;
  settings.polyAreas = polygons->areas;
  settings.polyFlags = polygons->flags;
  settings.polyCount = polygons->npolys;
  settings.nvp = polygons->nvp;
  settings.walkableHeight = kBodyHeight;
  settings.walkableRadius = kBodyRadius;
  settings.walkableClimb = kStep;
  settings.cs = kCell;
  settings.ch = kCellHeight;
  settings.buildBvTree = true;
  rcVcopy(settings.bmin, polygons->bmin);
  rcVcopy(settings.bmax, polygons->bmax);

  unsigned char* data = nullptr;
  int size = 0;
  if (!dtCreateNavMeshData(&settings, &data, &size)) return nullptr;
  Owned<dtNavMesh, dtFreeNavMesh> mesh(dtAllocNavMesh());
  // The mesh takes over the data only when init succeeds; after a failure it still has to be freed
  // here.
  if (dtStatusFailed(mesh->init(data, size, DT_TILE_FREE_DATA))) {
    dtFree(data);
    return nullptr;
  }
  return mesh;
}

}  // namespace

// One surface as it was scanned, never changed afterwards, so that _grounds and a running scan can
// share it. Searching writes to the query's inner nodes even though it is const, so two threads
// must not search one Ground at the same time.
struct Ways::Ground {
  explicit Ground(Layout looked) : layout(std::move(looked)) {
    filter.setAreaCost(kSoft, kSoftCost);
    if (!layout.grounds.empty()) mesh = MeshOf(layout);
    if (mesh && dtStatusFailed(query->init(mesh.get(), kMaxPolygons))) mesh = nullptr;
  }
  /// What hasn't changed leads where it led before.
  static std::shared_ptr<const Ground> Of(Layout layout, std::shared_ptr<const Ground> before) {
    // An unchanged layout spares the whole build and keeps the very same Ground.
    if (before && before->layout == layout) return before;
    return std::make_shared<const Ground>(std::move(layout));
  }

  const Layout layout;
  Owned<dtNavMesh, dtFreeNavMesh> mesh;  // none where nothing leads anywhere
  Owned<dtNavMeshQuery, dtFreeNavMeshQuery> query{dtAllocNavMeshQuery()};
  dtQueryFilter filter;

  /// The nearest place within reach, and the polygon that it lies on; 0 when there is none.
  dtPolyRef Nearest(const Vector3& point, Vector3& place) const {
    // Most are so near that there is no need to look further: whatever is nearer lies in there.
    for (float reach : {0.5f, kReach}) {
      // Half the sides of the search box. Height always gets the full reach, as points may float
      // well above the ground.
      const float sides[] = {reach, kReach, reach};
      dtPolyRef polygon = 0;
      query->findNearestPoly(&point.x, sides, &filter, &polygon, &place.x);
      // The small box reaches about 0.7 metres into its corners. A place found there at 0.6 could
      // be beaten by one at 0.55 outside the box, so only what is nearer than 0.5 counts at once.
      if (polygon && (reach == kReach || glm::distance(point, place) < reach)) return polygon;
    }
    return 0;
  }

  /// Polygons know heights only to a cell; the pieces of ground know them exactly.
  float HeightAt(const Vector3& point) const {
    float height = point.y;
    // Of the pieces above or below the point the nearest in height wins, if it is within 0.6
    // metres. With floors at 0 and 0.3, a point at 0.2 gets 0.3. Where none fits, the point keeps
    // its height.
    float nearest = 3 * kCellHeight;
    for (const Corners& area : layout.grounds) {
      Vector3 across = area[3] - area[0], along = area[1] - area[0], there = point - area[0];
      float u = glm::dot(there, across) / glm::dot(across, across);
      float v = glm::dot(there, along) / glm::dot(along, along);
      float surface = area[0].y + u * across.y + v * along.y;
      if (u < 0 || u > 1 || v < 0 || v > 1 || std::abs(surface - point.y) > nearest) continue;
      nearest = std::abs(surface - point.y);
      height = surface;
    }
    return height;
  }
};

Ways::Ways(const Scenes& scenes) : _scenes(scenes) {}
Ways::~Ways() = default;

bool Ways::HasGround() const {
  return !_scenes.FindAll<WalkableGround>().empty();
}

void Ways::Scan() {
  // Drops a scan still under way, whose older result would otherwise replace this one. As it came
  // from std::async, this waits until that thread is done.
  _next = {};
  _grounds = {Ground::Of(LayoutOf(_scenes, Surface::Land), _grounds.land),
              Ground::Of(LayoutOf(_scenes, Surface::Water), _grounds.water)};
  scanned.Notify();
}

void Ways::ScanSoon() {
  if (_scansAtOnce) return Scan();
  // One scan runs at a time. Calls during it only leave this mark, so that many changes lead to a
  // single further scan, which TakeScanned starts.
  _isOutdated = _next.valid();
  if (_isOutdated) return;
  // Both layouts are read here, on the calling thread, before the other one starts; that one works
  // on copies and doesn't touch the scenes.
  _next =
      std::async(std::launch::async, [before = _grounds, land = LayoutOf(_scenes, Surface::Land),
                                      water = LayoutOf(_scenes, Surface::Water)] {
        return Grounds{Ground::Of(land, before.land), Ground::Of(water, before.water)};
      });
}

void Ways::TakeScanned() {
  if (!_next.valid() || _next.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
    return;
  // Taking the result leaves _next invalid, and only then does ScanSoon start another scan instead
  // of marking this one outdated.
  _grounds = _next.get();
  if (_isOutdated) ScanSoon();
  scanned.Notify();
}

Way Ways::Find(const Vector3& from, const Vector3& to, Surface surface) const {
  const Ground* ground = (surface == Surface::Water ? _grounds.water : _grounds.land).get();
  if (!ground || !ground->mesh) return {{}, "There is no ground to walk on."};
  const dtNavMeshQuery& query = *ground->query;
  Vector3 start, end;
  const dtPolyRef first = ground->Nearest(from, start), last = ground->Nearest(to, end);
  if (!first) return {{}, "The start is off the walkable ground."};
  if (!last) return {{}, "The end is off the walkable ground."};

  std::array<dtPolyRef, kMaxPolygons> polygons;
  int count = 0;
  dtStatus status = query.findPath(first, last, &start.x, &end.x, &ground->filter, polygons.data(),
                                   &count, kMaxPolygons);
  // When the end can't be reached, Detour still succeeds with a way to the nearest polygon it came
  // to. Only a list that ends in the last polygon is a whole way.
  if (dtStatusFailed(status) || count == 0 || polygons[count - 1] != last) {
    return {{}, "No way leads there."};
  }
  Way way;
  way.points.resize(count + 2);
  int points = 0;
  query.findStraightPath(&start.x, &end.x, polygons.data(), count, &way.points[0].x, nullptr,
                         nullptr, &points, count + 2);
  way.points.resize(points);
  // Has to come before stand and target are made, since they take their heights from the first and
  // last point.
  for (Vector3& point : way.points) point.y = ground->HeightAt(point);
  if (surface == Surface::Water) return way;
  // Hides the outer kStep of 0.4 metres for the rest of this method.
  constexpr float kStep = 0.05f;  // metres; what is shorter isn't seen
  // The mesh ends short of edges and obstacles, so a body may stand beside it. A start 0.3 metres
  // off gets a point of its own in front; one 0.03 off doesn't. Ways over water stay on the mesh.
  const Vector3 stand(from.x, way.points.front().y, from.z);
  const Vector3 target(to.x, way.points.back().y, to.z);
  if (glm::distance(stand, way.points.front()) > kStep) {
    way.points.insert(way.points.begin(), stand);
  }
  if (glm::distance(way.points.back(), target) > kStep) way.points.push_back(target);
  return way;
}

void Ways::Update() {
  TakeScanned();
  // Without any ground the requests aren't held back: Find answers them with its reason.
  if (_requests.empty() || (!_grounds.land && HasGround())) return;  // the first scan still runs
  auto count = std::min<std::ptrdiff_t>(kAnswersPerFrame, std::ssize(_requests));
  // Taken out of the queue before anybody is told, because a listener may call Seek, which adds to
  // _requests and could move what is being walked through. Such a new request waits for a later
  // Update.
  std::vector<Request> answered(_requests.begin(), _requests.begin() + count);
  _requests.erase(_requests.begin(), _requests.begin() + count);
  for (const Request& request : answered) {
    // An answer may cancel the requests behind it, or end their bodies.
    if (!request.seeker || request.seeker->_request != request.number) continue;
    Guarded("a path request", [&] {
      request.seeker->pathCompleted.Notify(Find(request.from, request.to, request.surface));
    });
  }
}

}  // namespace ambervine
