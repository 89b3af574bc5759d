#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/assets.h"
#include "engine/base/table.h"

namespace ambervine {

class Http;
class HttpExchange;

/// Names a template of the program. Its file ends with ".template" and has the template's path,
/// such as "People/Client".
struct TemplateAsset {
  std::string templatePath;
};

/// Assets that are delivered together: a JSON object of file paths and Base64 contents.
class AssetBundle {
 public:
  /// Null when the text is no bundle. The name tells its assets from those of others.
  static std::shared_ptr<const AssetBundle> Read(std::string_view text, const std::string& name);

  /// The asset whose file has this name, in any letter case, with or without folders and ending;
  /// null when there is none of that type.
  template <class T>
  std::shared_ptr<const T> Load(std::string_view name) const;
  template <class T>
  std::vector<std::shared_ptr<const T>> LoadAll() const;
  std::vector<std::string> AssetNames() const;  // the paths

  static std::string BareName(std::string_view path);

 private:
  std::string _name;
  Table<std::string, std::string> _files;  // path to content
};

/// A bundle on its way.
struct BundleRequest {
  bool isDone = false;
  std::string error;  // empty when all went well
  std::shared_ptr<const AssetBundle> bundle;
  std::weak_ptr<const HttpExchange> download;  // while it lasts
  std::int64_t size = 0;                       // in bytes, once it is here

  /// From 0 to 1.
  float Progress() const;
  /// How many bytes are here.
  std::int64_t Arrived() const;
};

/// Gets bundles by HTTP, and keeps each under its hash, so that none is downloaded twice.
class AssetBundles {
 public:
  AssetBundles(Http& http, Path cacheFolder) : _http(http), _cacheFolder(std::move(cacheFolder)) {}

  /// A checksum (CRC-32) of 0 is not compared. An address may also be a local file's:
  /// "file:///...".
  std::shared_ptr<const BundleRequest> Fetch(const std::string& url, const std::string& hash,
                                             std::uint32_t crc);
  /// The same, holding up the frame until it is done or the seconds are over.
  std::shared_ptr<const AssetBundle> FetchAtOnce(const std::string& url, const std::string& hash,
                                                 std::uint32_t crc, int seconds);

 private:
  std::shared_ptr<const BundleRequest> Fetch(Http& http, const std::string& url,
                                             const std::string& hash, std::uint32_t crc,
                                             double seconds);

  Http& _http;
  Path _cacheFolder;
};

}  // namespace ambervine
