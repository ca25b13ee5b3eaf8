#pragma once

namespace vettle {

// Where a model's messages arrive: the client's event hub, or a test.
class MessageReceiver {
public:
    virtual ~MessageReceiver() = default;
    virtual void Receive(std::type_index type, const void* message) = 0;
};

// What a model tells the outside. While a rule runs, its messages wait: a subscriber may run a rule of its own, which
// must not find the model in the middle of another. Without a receiver nothing is kept.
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
    void Deliver(); // what was held, in its order; from now on messages leave at once
    void Drop();    // the rule failed halfway, so nobody hears of it

private:
    MessageReceiver* _receiver = nullptr;
    std::vector<std::function<void(MessageReceiver&)>> _held;
    bool _isHeld = false;
};

} // namespace vettle
