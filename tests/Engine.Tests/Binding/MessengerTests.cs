using Hexbond.Engine.Binding;

namespace Hexbond.Engine.Tests.Binding;

public sealed class MessengerTests
{
    private readonly Messenger _messenger = new();
    private readonly List<string> _heard = [];

    [Fact]
    public void MessagesGoByTypeAndChannelInTheOrderOfSubscription()
    {
        _messenger.Subscribe<string>(text => _heard.Add($"1 {text}"));
        _messenger.Subscribe<string>(text => _heard.Add($"2 {text}"));
        _messenger.Subscribe<string>(text => _heard.Add($"socket {text}"), "Socket");
        _messenger.Subscribe<object>(_ => _heard.Add("other type"));
        _messenger.Publish("all");
        _messenger.Publish("lost", "Socket");
        Assert.Equal(["1 all", "2 all", "socket lost"], _heard);
    }

    [Fact]
    public void SubscriptionsCanEndAndBeginWhileAMessageIsOnItsWay()
    {
        IDisposable? second = null;
        _messenger.Subscribe<int>(_ =>
        {
            second!.Dispose();
            _messenger.Subscribe<int>(number => _heard.Add($"new {number}"));
        });
        second = _messenger.Subscribe<int>(_ => _heard.Add("ended"));
        _messenger.Publish(1);
        Assert.Empty(_heard);
        _messenger.Publish(2);
        Assert.Equal(["new 2"], _heard);
    }
}
