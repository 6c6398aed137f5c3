using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Tests.Lockstep;

[Collection(nameof(LogCapture))]
public class PropertyTests
{
    private readonly EntityViewModel _values = new();

    [Fact]
    public void ValuesStayBetweenZeroAndTheirMaximum()
    {
        _values.Set("Hp", 50, isAllowRefreshData: true);
        _values.Set("Hp", 80, isAllowRefreshData: true);
        Expect("Hp", 50, 50);
        Assert.Equal(20, _values.AdditionProperty("Hp", -30));
        Assert.Equal(0, _values.AdditionProperty("Hp", -30));
        _values.SetCurrentValueAndMaxValue("Hp", 120, isAllowRefreshData: true);
        Expect("Hp", 120, 120);
        _values.ResetMax("Hp", 10);
        Expect("Hp", 120, 10);
        Assert.Equal(0, _values.AdditionProperty("Mp", 5));
        Assert.False(_values.HasProperty("Mp"));
    }

    [Fact]
    public void OnlyRefreshableValuesAreReset()
    {
        _values.Set("Hp", 50, 100);
        _values.SetCurrentAndMaxValue("Armour", 50, 100, isAllowRefreshData: false);
        foreach (var key in _values.BattleList.Keys)
            _values.ResetProperty(key, toMax: true);
        Expect("Hp", 100, 100);
        Expect("Armour", 50, 100);
        _values.ResetAll();
        Expect("Hp", 50, 100);
    }

    [Fact]
    public void ListenersHearOfChangesOnly()
    {
        var heard = new List<string?>();
        _values.PropertyAdded += (key, value) => value.PropertyChanged += (_, change) => heard.Add(change.PropertyName);
        _values.Set("Hp", 50, isAllowRefreshData: true);
        _values.Set("Hp", 50, isAllowRefreshData: true);
        _values.SetCurrentValueAndMaxValue("Hp", 60, isAllowRefreshData: true);
        _values.ResetMax("Hp", 70);
        Assert.Equal(["CurValue", "MaxValue"], heard);
    }

    [Fact]
    public void AListenerThatThrowsStopsNoChange()
    {
        using var log = new LogCapture();
        _values.PropertyAdded += (_, _) => throw new InvalidOperationException("broken");
        _values.Set("Hp", 50, isAllowRefreshData: true);
        Expect("Hp", 50, 50);
        Assert.Contains("broken", Assert.Single(log.Lines), StringComparison.Ordinal);
    }

    private void Expect(string key, int current, int maximum)
    {
        var value = _values.GetPropertyData(key)!;
        Assert.Equal((current, maximum), (value.CurValue.AsInt(), value.MaxValue.AsInt()));
    }
}
