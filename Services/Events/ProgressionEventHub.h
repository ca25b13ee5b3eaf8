#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Model/Messages.h"
#include "Services/Events/SafeListeners.h"

namespace vettle {

// Delivers the messages of the player model to their listeners. `Publish` returns after all listeners have run.
// Subscriptions stay valid when a new session starts.
class ProgressionEventHub : public Service, public MessageReceiver {
public:
    // The message type is the type of the function's parameter:
    //     hub.Listen<&CurrencyBar::OnCurrencyUpdated>(*this)
    template <auto Member, class Object> Subscription Listen(Object& object) {
        return Listen<MessageOf<decltype(Member)>, Member>(object);
    }
    // For functions that do not need the message itself:
    //     hub.Listen<NotificationsUpdatedMessage, &ShopTab::Refresh>(*this)
    template <class Message, auto Member, class Object> Subscription Listen(Object& object) {
        return Add(typeid(Message), ListenerOf<Member>(object), [&object](const void* message) {
            if constexpr (std::invocable<decltype(Member), Object&>)
                (object.*Member)();
            else
                (object.*Member)(*static_cast<const Message*>(message));
        });
    }
    template <class Message, class Function>
        requires std::invocable<Function, const Message&> || std::invocable<Function>
    Subscription Listen(Function function) {
        return Add(typeid(Message), {nullptr, &NameOfFunction<Function>},
                   [function = std::move(function)](const void* message) {
                       if constexpr (std::invocable<Function>)
                           function();
                       else
                           function(*static_cast<const Message*>(message));
                   });
    }

    template <class Message> void Publish(const Message& message) { Receive(typeid(Message), &message); }
    void Receive(std::type_index type, const void* message) override;

private:
    template <class Member> struct ParameterOf;
    template <class Class, class Parameter> struct ParameterOf<void (Class::*)(Parameter)> {
        using Type = std::remove_cvref_t<Parameter>;
    };
    template <class Member> using MessageOf = ParameterOf<Member>::Type;

    Subscription Add(const std::type_info& type, Listener listener, SafeListeners::Function function);

    // Only message types that have had a listener.
    std::unordered_map<std::type_index, std::shared_ptr<SafeListeners>> _listeners;
};

} // namespace vettle
