namespace Hexbond.Game.App;

/// <summary>One of the client's own components: it registers when it is created, and the entry starts it.</summary>
public abstract class KeystoneComponent : AppComponent
{
    public virtual void Init() { }

    public virtual void Shutdown() { }

    protected override void OnCreate() => GameEntry.Registry.RegisterComponent(this);
}
