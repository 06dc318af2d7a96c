#pragma once

#include "Shell/WebRequest.h"

namespace tables {

// Fields of a web reply. A missing one reads as an empty text or 0.
std::string textOf(const WebRequest::Fields& fields, const std::string& name);
std::int64_t numberOf(const WebRequest::Fields& fields, const std::string& name);
// Seconds to wait: at least one, at most a day.
double waitOf(const WebRequest::Fields& fields, const std::string& name);

}  // namespace tables
