/*
 * Checks that a scene singleton registers itself when added, that a second one is logged and
 * removed together with its object, and that destroying the first makes room for another.
 */
namespace Vineyard.Client.Tests;

public sealed class SceneSingletonTests : IDisposable
{
    readonly Headless host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void OneIsRegisteredAndASecondGoesWithItsObject()
    {
        Assert.Null(Lamp.InstanceOrNull);
        Assert.Throws<InvalidOperationException>(() => Lamp.Instance);

        var first = host.Stage.Content.Add("First").Add<Lamp>();
        host.Expect("woke while another");
        // Added while the object is being built, so the object is already destroyed when Add
        // returns it.
        var second = host.Stage.Content.Add("Second", o => o.Add<Lamp>());
        Assert.Same(first, Lamp.Instance);
        Assert.True(first.IsSetUp);
        Assert.False(second.Exists());
        Assert.EndsWith("Second", Assert.Single(host.Errors).Text);

        first.Object.Destroy();
        Assert.Null(Lamp.InstanceOrNull);
        var third = host.Stage.Content.Add("Third").Add<Lamp>();
        Assert.Same(third, Lamp.Instance);
        Assert.Single(host.Errors);
    }

    [Fact]
    public void OneThatIsBuiltHiddenIsFoundAndSetUp()
    {
        // The object is hidden before the lamp is added, so registration and SetUp can't depend on
        // its being active.
        host.Stage.Content.Add("Cupboard").Hidden().Add<Lamp>();
        Assert.True(Lamp.Instance.IsSetUp);
    }

    sealed class Lamp : qvSceneSingleton<Lamp>
    {
        public bool IsSetUp { get; private set; }
        protected override void SetUp() => IsSetUp = true;
    }
}
