/*
 * Sends save documents to the game server and fetches copies from it or, by plain HTTP, from the
 * bucket. Documents are compressed on the way out and unpacked on the way in. The uploads of one
 * data name share an `Upload` that each `Save` overwrites, and `CallSaveData` reads it when it is
 * about to be sent. Results arrive through call-backs, an error as a text that callers compare
 * with `kNoCopy` and `kNothingKept`.
 */
#include "kernel/save/save_remote_service.h"

#include <chrono>
#include <stdexcept>
#include <utility>

#include "core/log/debug.h"
#include "engine/net/http.h"
#include "engine/records/injected_fields.h"
#include "kernel/save/save_encoders.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/server/error_codes.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {

DERIVED_RECORD_FIELDS(CallSaveData, SessionCall)
DERIVED_RECORD_FIELDS(CallLoadData, SessionCall, body)

void CallSaveData::Data(const std::string& name, std::shared_ptr<const Upload> newest) {
  // The time and the body get their values in `IsReady`, when the compression is done.
  AddParameter("data_time", "");  // comes back with every login as the record's `data_save_time`
  AddParameter("data_name", name);
  AddParameter("body", "");
  _newest = std::move(newest);
}

bool CallSaveData::IsReady() {
  if (!_newest) return true;
  // Asks without waiting. A timeout means that another thread is still compressing; a deferred
  // task reports `deferred` instead, and `get` below then does the work on the spot.
  if (_newest->compressed.wait_for(std::chrono::seconds(0)) == std::future_status::timeout) {
    return false;
  }
  AddParameter("data_time", std::to_string(_newest->sequence));
  // The future is a shared one, so that `get` can be called again when the request is repeated.
  AddParameter("body", _newest->compressed.get());
  return true;
}

void SaveRemoteServiceCore::Save(const std::string& dataName, const std::string& content,
                                 int sequence, std::function<void()> onSuccess, OnError onError) {
  // Changed in place and not replaced, since earlier calls hold the same pointer and are to see
  // the newer document.
  auto& newest = _newest[dataName];
  if (!newest) newest = std::make_shared<Upload>();
  // That takes longer than a frame has. A headless run does it when it sends the request.
  newest->compressed = std::async(
      _http->WaitsForReplies() ? std::launch::deferred : std::launch::async | std::launch::deferred,
      ZipWrapper::CompressString, content);
  newest->sequence = sequence;
  auto call = _callFactory->Create<CallSaveData>();
  call->Data(dataName, newest);
  call->Call([onSuccess](CallBase&) { onSuccess(); },
             [onError](CallBase& reply) {
               // This code is the server's answer that it keeps nothing, so it gets an error of
               // its own that `SaveService` can tell from a passing failure.
               if (reply.errorCode == ErrorCodes::UnexpectedException) return onError(kNothingKept);
               onError("#Save# SAVE CALL ERROR CODE: " + std::to_string(reply.errorCode));
             });
}

void SaveRemoteServiceCore::LoadServerCall(const std::string& dataName, OnText onSuccess,
                                           OnError onError) {
  auto call = _callFactory->Create<CallLoadData>();
  call->DataName(dataName);
  call->Call(
      [onSuccess, onError](CallBase& reply) {
        const std::string& body = static_cast<CallLoadData&>(reply).body;
        // The call went well, but there is no copy: an error that makes further tries pointless.
        if (body.empty()) return onError(kNoCopy);
        onSuccess(ZipWrapper::DecompressToString(body));
      },
      [onError](CallBase& reply) {
        onError("#Save# LOAD CALL ERROR CODE: " + std::to_string(reply.errorCode));
      });
}

// The entry point's length is cut off the front of the id, and the first four characters of the
// rest make nested folders. With the entry point "eu" and the id "eu12345" the path is
// "eu/user_data/1/12/123/1234/eu12345/" and the data name.
std::string SaveRemoteServiceCore::GetLoadUrl(const std::string& dataName) const {
  const std::string& entryPoint = _serverSettings->EntryPoint();
  const std::string& id = _userModel->id_user;
  // With fewer than four characters left the folders would repeat: "12" would give "1/12/12/12/".
  if (id.size() < entryPoint.size() + 4) throw std::runtime_error("The user id is too short");
  std::string suffix = id.substr(entryPoint.size());
  std::string url = _serverSettings->S3URL() + entryPoint +
                    (core::Debug::isDebugBuild() ? "/test_user_data/" : "/user_data/");
  for (int length = 1; length <= 4; ++length) url += suffix.substr(0, length) + "/";
  return url + id + "/" + dataName;
}

void SaveRemoteServiceCore::LoadWebRequest(const std::string& dataName, OnText onSuccess,
                                           OnError onError) {
  std::string url;
  try {
    url = GetLoadUrl(dataName);
  } catch (const std::exception& error) {
    // The exception becomes an ordinary error, which reaches the caller before this method
    // returns.
    return onError(error.what());
  }
  _http->Send(HttpRequest::Get(url), [onSuccess, onError](const HttpReply& reply) {
    if (reply.IsSuccess()) {
      onSuccess(ZipWrapper::DecompressToString(reply.body));
    } else {
      // A file missing from the bucket comes out as an HTTP status and not as `kNoCopy`; whether
      // there is a copy is for the game server to say.
      onError(reply.HasArrived() ? "HTTP status " + std::to_string(reply.status) : reply.error);
    }
  });
}

}  // namespace ambervine::kernel
