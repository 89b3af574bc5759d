/*
 * Reads and replaces whole files, and names or claims folders, through the system's own calls.
 * `ReadFile` and `WriteFile` leave the reason of a failure in `errno`, and `IsUnreadableForNow`
 * sorts the reasons for reading into those that may pass and those that last. New content is
 * written beside the old file and then renamed over it, so the old one stays whole until the new
 * one is complete.
 */
#include "engine/storage/files.h"

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdlib>
#include <cstring>

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/base/log.h"

namespace ambervine {

namespace {

constexpr off_t kLargest = 1 << 30;  // bytes; a damaged disk may name any size

class Descriptor {
 public:
  explicit Descriptor(int number) : _number(number) {}
  ~Descriptor() {
    // `close` may change `errno`, which callers ask for after the descriptor has gone.
    int reason = errno;
    if (_number >= 0) ::close(_number);
    errno = reason;
  }
  Descriptor(const Descriptor&) = delete;
  Descriptor& operator=(const Descriptor&) = delete;
  explicit operator bool() const { return _number >= 0; }
  int Number() const { return _number; }

 private:
  int _number;
};

bool WriteAll(int file, std::string_view content) {
  while (!content.empty()) {
    ssize_t written = ::write(file, content.data(), content.size());
    // A signal may interrupt `write` before it took anything; then the same rest is tried again.
    // It may also take only a part, and the loop goes on behind that.
    if (written < 0 && errno == EINTR) continue;
    if (written <= 0) return false;
    content.remove_prefix(static_cast<std::size_t>(written));
  }
  return true;
}

}  // namespace

std::optional<std::string> ReadFile(const Path& path) {
  // Without `O_NONBLOCK`, opening a pipe would wait until somebody writes to it.
  Descriptor file(::open(path.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK));
  if (!file) return std::nullopt;
  std::string content;
  struct stat about {};
  if (::fstat(file.Number(), &about) == 0) {
    if (!S_ISREG(about.st_mode)) {  // a pipe or a device may have no end
      errno = EISDIR;
      return std::nullopt;
    }
    if (about.st_size > kLargest) {
      errno = EFBIG;
      return std::nullopt;
    }
    // Only saves copying: the loop below reads until `read` answers 0, also when the file has
    // grown since.
    content.reserve(static_cast<std::size_t>(about.st_size));
  }
  std::array<char, 1 << 16> part;
  while (true) {
    ssize_t length = ::read(file.Number(), part.data(), part.size());
    if (length == 0) return content;
    if (length > 0) {
      content.append(part.data(), static_cast<std::size_t>(length));
    } else if (errno != EINTR) {
      return std::nullopt;
    }
  }
}

bool IsUnreadableForNow(int reason) {
  // These reasons last: there is no such file, or another try isn't expected to help. Others, such
  // as `EACCES` or `EMFILE`, count as passing.
  return reason != ENOENT && reason != ENOTDIR && reason != EISDIR && reason != EIO &&
         reason != EFBIG;
}

bool WriteFile(const Path& path, std::string_view content, bool isFlushed) {
  std::error_code error;
  Path folder = path.has_parent_path() ? path.parent_path() : Path(".");
  std::filesystem::create_directories(folder, error);
  Path fresh = path;
  // In the same folder, because `rename` can't move a file to another file system.
  fresh += ".new";
  bool isWritten = false;
  {
    Descriptor file(::open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600));
    // Flushed before the rename, or a power cut could leave the final name with content that never
    // reached the disk. The descriptor is closed by then, too.
    isWritten =
        file && WriteAll(file.Number(), content) && (!isFlushed || ::fsync(file.Number()) == 0);
  }
  if (!isWritten || std::rename(fresh.c_str(), path.c_str()) != 0) {
    int reason = errno;
    Log::Error("Unable to write " + path.string() + ": " + std::strerror(reason));
    std::filesystem::remove(fresh, error);
    errno = reason;
    return false;
  }
  if (!isFlushed) return true;
  // The new name is an entry of the folder, which needs a flush of its own to outlast a power cut.
  Descriptor directory(::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
  if (directory) ::fsync(directory.Number());
  return true;
}

void SetAside(const Path& path) {
  std::error_code error;
  Path damaged = path;
  damaged += ".damaged";
  // Looks for a free name, so that files set aside earlier stay: first "a.damaged", then
  // "a.damaged2", "a.damaged3".
  for (int number = 2; std::filesystem::exists(damaged, error); ++number) {
    damaged = path;
    damaged += ".damaged" + std::to_string(number);
  }
  std::filesystem::rename(path, damaged, error);
  if (error) {
    Log::Error("Unable to set aside " + path.string() + ": " + error.message());
  } else {
    Log::Warning("Set aside as " + damaged.string());
  }
}

std::optional<Path> PathWithin(const Path& folder, std::string_view name) {
  // "a/../b" becomes "b" and passes, while "a/../../b" becomes "../b" and is refused. The test for
  // an empty name must come before `*relative.begin()`, since an empty path has no first part.
  Path relative = Path(name).lexically_normal();
  if (name.empty() || name.find('\0') != std::string_view::npos || relative.is_absolute() ||
      relative == "." || *relative.begin() == "..") {
    return std::nullopt;
  }
  return folder / relative;
}

Path UserDataFolder() {
  const char* data = std::getenv("XDG_DATA_HOME");
  // A relative path in the variable is passed over, as it would depend on the working directory.
  if (data && *data == '/') return Path(data) / "ambervine";
  const char* home = std::getenv("HOME");
  return Path(home && *home ? home : "/tmp") / ".local/share/ambervine";
}

FolderLock::FolderLock(const Path& folder) {
  std::error_code error;
  std::filesystem::create_directories(folder, error);
  // Somebody may remove the file, and network drives keep others only from files.
  _locks = {::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC),
            ::open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)};
  // Only a lock that somebody else holds is a refusal; a file that can't be opened, or a file
  // system without locks, is none. The descriptors stay open, since closing them gives up the
  // locks.
  _isRefused = std::ranges::any_of(_locks, [](int lock) {
    return lock >= 0 && ::flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
  });
}

FolderLock::~FolderLock() {
  for (int lock : _locks) {
    if (lock >= 0) ::close(lock);
  }
}

TemporaryFolder::TemporaryFolder() {
  std::string pattern = (std::filesystem::temp_directory_path() / "ambervine-XXXXXX").string();
  if (!::mkdtemp(pattern.data())) throw std::runtime_error("No temporary folder can be made");
  _path = pattern;
}

TemporaryFolder::~TemporaryFolder() {
  std::error_code error;
  std::filesystem::remove_all(_path, error);
}

}  // namespace ambervine
