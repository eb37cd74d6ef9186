#pragma once

// How a request to the game server is written. Most are one call that names the record, the callback and what the
// reply does to the account:
//
//     void RequestGachaList(OnStatus done) {
//         ask<Protocol::GatchaList>({}, done, [](const ResGatchaList& reply) { game().GachaInfo = reply.gatchaList; });
//     }
//
// Those that answer in a way of their own take the reply from `send`. Handlers run on a later frame, also when the
// screen that asked is gone, and never when no answer comes. Protocol ids and their records belong together: include
// the family's operations.

#include <optional>

#include "engine/base/json.h"
#include "game/net/protocol/operation.h"
#include "game/net/requests/answers.h"

namespace zorvane {

template <Protocol protocol>
using RequestOf = typename Operation<protocol>::Request;
template <Protocol protocol>
using ReplyOf = typename Operation<protocol>::Response;

constexpr int idOf(Protocol protocol) { return static_cast<int>(protocol); }
constexpr bool operator==(int result, ResponseResult code) { return result == static_cast<int>(code); }

// Tells the player of an error. True when there was none.
bool checkResult(int result);
// For `sendUnchecked`, where the caller wants nothing but the result.
PhotonCallBack resultOnly(OnResult done);

// None for a body that holds nothing.
template <Protocol protocol>
std::optional<ReplyOf<protocol>> readReply(const std::string& body) {
    return engine::fromJson<ReplyOf<protocol>>(body, engine::Keys::IgnoreCase);
}

namespace detail {

void send(Protocol protocol, std::string body, bool needsReply, PhotonCallBack onReply);

struct NoChange {
    void operator()(const auto&) const {}
};

inline void tell(const engine::Action<>& done, Protocol, int, const void*) { done(); }
inline void tell(const OnSuccess& done, Protocol, int result, const void*) { done(result == 0); }
inline void tell(const OnResult& done, Protocol, int result, const void*) { done(result); }
inline void tell(const OnStatus& done, Protocol protocol, int result, const void*) { done(idOf(protocol), result); }
template <class T>
void tell(const OnReply<T>& done, Protocol, int, const T* reply) {
    done(reply);
}
template <class T>
void tell(const OnValue<T>& done, Protocol, int result, const T* reply) {
    done(result == 0, reply);
}
template <class T>
void tell(const OnResultAndReply<T>& done, Protocol, int result, const T* reply) {
    done(result, reply);
}
template <class T>
void tell(const OnStatusAndReply<T>& done, Protocol protocol, int result, const T* reply) {
    done(idOf(protocol), result, reply);
}

}  // namespace detail

// Hands on result, protocol id and body as they arrive: nothing is checked, and the player hears nothing of an error.
// Only of a success that holds nothing, where something was due, is the player always told: no screen could show it.
template <Protocol protocol>
void sendUnchecked(const RequestOf<protocol>& request, PhotonCallBack onReply) {
    detail::send(protocol, engine::toJson(request), !std::is_empty_v<ReplyOf<protocol>>, std::move(onReply));
}

// The player hears nothing of an error either. `onReply` takes the result and whatever the body holds.
template <Protocol protocol, class Handler>
void sendQuietly(const RequestOf<protocol>& request, Handler onReply) {
    sendUnchecked<protocol>(request, [onReply = std::move(onReply)](int result, int, const std::string& body) {
        auto reply = readReply<protocol>(body);
        onReply(result, reply ? &*reply : nullptr);
    });
}

// `onReply` takes the result, which the player has been told of if it is an error, and the reply: none after an error,
// and none for a body that holds nothing. It is the handler's own, to change as it likes.
template <Protocol protocol, class Handler>
void send(const RequestOf<protocol>& request, Handler onReply) {
    sendQuietly<protocol>(request, [onReply = std::move(onReply)](int result, ReplyOf<protocol>* reply) {
        onReply(result, checkResult(result) ? reply : nullptr);
    });
}

// `apply` takes the reply, if there is one. Then `done` hears what its type asks for, after an error too.
template <Protocol protocol, class Done, class Apply = detail::NoChange>
void ask(const RequestOf<protocol>& request, Done done, Apply apply = {}) {
    send<protocol>(request, [done = std::move(done), apply = std::move(apply)](int result, ReplyOf<protocol>* reply) {
        if (reply) apply(*reply);
        detail::tell(done, protocol, result, reply);
    });
}

// The same where only a reply that can be read counts as a success.
template <Protocol protocol, class Done, class Apply = detail::NoChange>
void askForBody(const RequestOf<protocol>& request, Done done, Apply apply = {}) {
    send<protocol>(request, [done = std::move(done), apply = std::move(apply)](int, ReplyOf<protocol>* reply) {
        if (reply) apply(*reply);
        if constexpr (std::is_same_v<Done, OnSuccess>)
            done(reply != nullptr);
        else
            done(reply != nullptr, reply);
    });
}

// Likewise, and `done` hears what `apply` answers: after a failure false and none.
template <Protocol protocol, class Value, class Apply>
void askForValue(const RequestOf<protocol>& request, engine::Action<bool, Value> done, Apply apply) {
    send<protocol>(request, [done = std::move(done), apply = std::move(apply)](int, ReplyOf<protocol>* reply) {
        if (reply)
            done(true, apply(*reply));
        else
            done(false, {});
    });
}

// For the end of a match: `apply` takes its share of the reply, then `done` hears the answer as it arrived.
template <Protocol protocol, class Apply = detail::NoChange>
void askAndHandOn(const RequestOf<protocol>& request, PhotonCallBack done, Apply apply = {}) {
    sendUnchecked<protocol>(request, [done, apply](int result, int protocolId, const std::string& body) {
        if (const auto reply = readReply<protocol>(body); checkResult(result) && reply) apply(*reply);
        done(result, protocolId, body);
    });
}

// A record of a reply for a callback: none when it is absent.
template <class T>
const T* present(const engine::Nested<T>& record) {
    return record ? &*record : nullptr;
}

}  // namespace zorvane
