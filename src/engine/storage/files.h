#pragma once

#include <array>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace ambervine {

using Path = std::filesystem::path;

/// The whole file, or none, with the reason in `errno`, when it can't be read.
std::optional<std::string> ReadFile(const Path& path);
/// Whether a file that wasn't read for this reason is there, and may be whole: too many files are
/// open, say, or the right to read it is missing. It must not be replaced.
bool IsUnreadableForNow(int reason);

/// Replaces the file in one step: whatever happens meanwhile, the old or the new content is there,
/// whole. Answers false, with an error in the log and the reason in `errno`, when the disk refuses.
/// Without `isFlushed` that doesn't hold for a power cut.
bool WriteFile(const Path& path, std::string_view content, bool isFlushed = true);

/// Keeps a file that can't be used for a later look: renames it to "<name>.damaged".
void SetAside(const Path& path);

/// The path of a name that came from outside, below a folder. None when the name is empty or would
/// lead out of the folder.
std::optional<Path> PathWithin(const Path& folder, std::string_view name);

/// Where this user's program data live by the desktop's convention.
Path UserDataFolder();

/// Claims a folder for one program, which would else lose what another writes there.
class FolderLock {
 public:
  explicit FolderLock(const Path& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;
  /// Another program, or another lock, has the folder.
  bool IsRefused() const { return _isRefused; }

 private:
  std::array<int, 2> _locks;
  bool _isRefused;
};

/// A folder of its own for as long as the object lives.
class TemporaryFolder {
 public:
  TemporaryFolder();
  ~TemporaryFolder();
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;
  const Path& GetPath() const { return _path; }

 private:
  Path _path;
};

}  // namespace ambervine
