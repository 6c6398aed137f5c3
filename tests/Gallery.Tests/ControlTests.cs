using System.Numerics;
using Hexbond.Driver;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Input;
using Hexbond.Engine.UI.Controls;
using Hexbond.Gallery.Controls;

namespace Hexbond.Gallery.Tests;

public sealed class ControlTests : IDisposable
{
    private readonly UIDriver _visitor = new();

    [Fact]
    public void ButtonsCountClicksButNotWhenSwitchedOffOrLeftBeforeTheEnd()
    {
        _visitor.Open<ButtonsPage>();
        _visitor.Press("Gold");
        Assert.Equal("1: Gold", _visitor.Read("Report"));
        _visitor.Press("Off");
        _visitor.Drag(_visitor.PositionOf("Plain"), _visitor.PositionOf("Red"));
        Assert.Equal("1: Gold", _visitor.Read("Report"));
    }

    [Fact]
    public void TogglesStandAloneOrExcludeEachOther()
    {
        _visitor.Open<TogglesPage>();
        _visitor.Press("Music");
        _visitor.Press("Shadows");
        _visitor.Press("Fast");
        _visitor.Press("Fast");
        Assert.Equal("Shadows, Fast", _visitor.Read("Report"));
    }

    [Fact]
    public void SlidersFollowTheFinger()
    {
        var page = _visitor.Open<SlidersPage>();
        var middle = _visitor.PositionOf("Volume");
        _visitor.Drag(middle - new Vector2(200, 0), middle + new Vector2(135, 30));
        Assert.Equal(0.75f, page.Volume.Value, 0.01f);
        _visitor.Drag(middle, middle + new Vector2(900, 0));
        Assert.Equal(1, page.Volume.Value);
    }

    [Fact]
    public void InputsTakeTheKeysWhileTheyAreFocused()
    {
        var page = _visitor.Open<InputsPage>();
        _visitor.Type("nobody listens");
        _visitor.Press("PlayerName");
        _visitor.Type("骑士 Bob");
        _visitor.Press(Key.Home);
        _visitor.Press(Key.Delete);
        _visitor.Press(Key.End);
        _visitor.Press(Key.Left);
        _visitor.Press(Key.Backspace);
        Assert.Equal("士 Bb", page.PlayerName.Value);

        _visitor.Press("Password");
        _visitor.Type("more than twelve signs");
        Assert.Equal("more than tw", page.Password.Value);
        Assert.Equal("••••••••••••", page.Password.Label!.Content);
        _visitor.Screenshot("Inputs").Dispose();
        _visitor.Press(Key.Enter);
        Assert.Equal("Welcome, 士 Bb (12)", _visitor.Read("Report"));

        _visitor.Press("Report");
        _visitor.Type("!");
        Assert.Equal("more than tw", page.Password.Value);
    }

    [Fact]
    public void OnlyTheHoleOfAMaskLetsTouchesThrough()
    {
        _visitor.Open<MasksPage>();
        _visitor.Press("Second");
        Assert.Equal("", _visitor.Read("Report"));
        _visitor.Press("First");
        Assert.Equal("First", _visitor.Read("Report"));
        _visitor.Press("Second");
        Assert.Equal("Second", _visitor.Read("Report"));
    }

    [Fact]
    public void GroupsFreezeOrLetTouchesThrough()
    {
        var page = _visitor.Open<GroupsPage>();
        _visitor.Press("Below");
        Assert.Equal("The button", _visitor.Read("Report"));
        page.Report.Content = "";
        _visitor.Press("Usable");
        _visitor.Press("Below");
        Assert.Equal("", _visitor.Read("Report"));
        _visitor.Press("Solid");
        _visitor.Press("Below");
        Assert.Equal("The panel behind it", _visitor.Read("Report"));
    }

    [Fact]
    public void ACardDroppedOnASeatChangesPlacesAndADragIsNoClick()
    {
        var page = _visitor.Open<DraggingPage>();
        _visitor.Wait(1);
        Vector2 first = _visitor.PositionOf("Seat 1"), last = _visitor.PositionOf("Seat 6");
        _visitor.Drag(first, last);
        _visitor.Wait(1);
        Assert.Equal("Swords and Wolf", _visitor.Read("Report"));
        Assert.True(Vector2.Distance(_visitor.PositionOf("Swords"), last) < 1);
        Assert.True(Vector2.Distance(_visitor.PositionOf("Wolf"), first) < 1);

        _visitor.Drag(first, new Vector2(375, 1500));
        _visitor.Wait(1);
        Assert.True(Vector2.Distance(_visitor.PositionOf("Wolf"), first) < 1);
        Assert.Same(page.Seats, _visitor.Find("Seat 1").Parent);
    }

    [Fact]
    public void HitsComeFrontToBack()
    {
        _visitor.Open<DraggingPage>();
        _visitor.Wait(1);
        List<Graphic> hits = [];
        _visitor.Host.UI.FindHits(_visitor.PositionOf("Seat 2"), hits);
        Assert.Equal(["Shield", "Seat 2", "Dragging", "Background"], hits.Select(hit => hit.Owner.Name));
    }

    [Fact]
    public void AFrameWithoutChangesPaintsNothingAndNeedsNoMemory()
    {
        _visitor.Open<ButtonsPage>();
        _visitor.Wait(1);
        var versions = CountPaintedVersions();
        var before = GC.GetAllocatedBytesForCurrentThread();
        _visitor.Wait(1);
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / 60, 0, 500);
        Assert.Equal(versions, CountPaintedVersions());
    }

    public void Dispose()
    {
        Assert.Empty(_visitor.Log);
        _visitor.Dispose();
    }

    private int CountPaintedVersions()
    {
        var versions = 0;
        foreach (var command in _visitor.Host.UI.DrawList.Commands)
            versions += (command.Texture as Bitmap)?.Version ?? 0;
        return versions;
    }
}
