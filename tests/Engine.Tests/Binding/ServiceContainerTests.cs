using Hexbond.Engine.Binding;

namespace Hexbond.Engine.Tests.Binding;

public sealed class ServiceContainerTests
{
    [Fact]
    public void AServiceIsFoundByItsInterfaceAndCanBeReplaced()
    {
        ServiceContainer services = new();
        services.Register<IComparer<string>>(StringComparer.Ordinal);
        services.Register<IComparer<string>>(StringComparer.OrdinalIgnoreCase);
        Assert.Same(StringComparer.OrdinalIgnoreCase, services.Resolve<IComparer<string>>());
        services.Unregister<IComparer<string>>();
        Assert.Contains(
            "IComparer", Assert.Throws<InvalidOperationException>(services.Resolve<IComparer<string>>).Message);
    }
}
