#pragma once

#include <memory>
#include <stdexcept>

namespace zorvane {

// Records hold their lists and inner records by value, so a plain copy of one is a deep one.
namespace Cloner {

template <class Record>
std::shared_ptr<Record> Process(const Record* record) {
    return record ? std::make_shared<Record>(*record) : nullptr;
}

template <class Record>
std::shared_ptr<Record> DeepCopy(const Record* record) {
    if (!record) throw std::invalid_argument("Object cannot be null");
    return Process(record);
}

}  // namespace Cloner

}  // namespace zorvane
