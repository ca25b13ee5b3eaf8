#pragma once

namespace vettle {

// Receives the messages of a model: the client's event hub, or a test.
class MessageReceiver {
public:
    virtual ~MessageReceiver() = default;
    virtual void Receive(std::type_index type, const void* message) = 0;
};

// Sends a model's messages to its receiver. Messages are held back while a rule runs, since a subscriber may run
// another rule, which must not see the model half changed. Without a receiver, messages are dropped.
class Outbox {
public:
    void ConnectTo(MessageReceiver* receiver) { _receiver = receiver; }

    template <class Message> void Add(Message message) {
        if (!_receiver) return;
        if (!_isHeld) return _receiver->Receive(typeid(Message), &message);
        _held.push_back(
            [message = std::move(message)](MessageReceiver& receiver) { receiver.Receive(typeid(Message), &message); });
    }

    void Hold() { _isHeld = true; }
    void Deliver(); // sends the held messages in order; later messages are sent immediately
    void Drop();    // deletes the held messages, because the rule failed

private:
    MessageReceiver* _receiver = nullptr;
    std::vector<std::function<void(MessageReceiver&)>> _held;
    bool _isHeld = false;
};

} // namespace vettle
