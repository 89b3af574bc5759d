#pragma once

namespace ambervine {
class RecordType;
}

/// Says that a struct is a record: plain data whose fields are listed once, for everything that
/// reads or writes them. Stands after the struct, in its namespace; the list is in the struct's
/// .cpp file:
///
///     struct BuildJobSaveModel {                                   // build_job_save_model.h
///       float duration = 0;
///       int speedLevel = 0;
///     };
///     RECORD(BuildJobSaveModel);
///
///     RECORD_FIELDS(BuildJobSaveModel, duration, speedLevel)       // build_job_save_model.cpp
///
/// See engine/records/fields.h for the other ways to list fields, and engine/records/json.h for
/// reading and writing.
#define RECORD(T) const ::ambervine::RecordType& DescribeRecord(const T*)
