#pragma once

namespace ambervine::server {

/// Under this the server keeps a player's accounts at game services, by the service's name.
inline constexpr const char* kLinks = "links";

}  // namespace ambervine::server
