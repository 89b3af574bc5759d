#include "world/city/city_view.h"

#include <algorithm>

namespace ambervine::world {

const CameraViewData* CityView::GetCameraViewData(const std::string& id) const {
  auto found = std::ranges::find(_camerasViewData, id, &CameraViewData::id);
  if (found == _camerasViewData.end()) found = _camerasViewData.begin();
  return found == _camerasViewData.end() ? nullptr : &*found;
}

}  // namespace ambervine::world
