#pragma once

// Which records an operation carries: Operation<Protocol::EquipItemLock>::Request and ::Response. Each family of
// records has its list of operations in a file of its own, since the many who only read records need no numbers.

#include "game/net/protocol/vocabulary.h"

namespace zorvane {

template <Protocol>
struct Operation;

}  // namespace zorvane

#define OPERATION(Name, Req, Res)      \
    template <>                        \
    struct Operation<Protocol::Name> { \
        using Request = Req;           \
        using Response = Res;          \
    };
#define OPERATION_OF_ITS_NAME(context, Name) OPERATION(Name, Req##Name, Res##Name)

// Operations whose records are called like them.
#define OPERATIONS(...) ENGINE_EACH(OPERATION_OF_ITS_NAME, , __VA_ARGS__)
