using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vineyard.Client.Tests;

public sealed class ClientLifeTests
{
    [Fact]
    public void TheNextClientFindsOnlyWhatWasWrittenToTheDisk()
    {
        using (new Headless())
        {
            (AnimationManager.TimeScale, ParameterHolder.Instance.ParentalLockOn) = (3, true);
            Preferences.ProfileName.Value = "Marta";
        }
        using var next = new Headless();
        Assert.Equal((1, false, "Marta"), (AnimationManager.TimeScale, ParameterHolder.Instance.ParentalLockOn, Preferences.ProfileName.Value));
    }

    [Fact]
    public void NoStaticFieldCanBeAssigned() => Assert.Empty(
        from type in typeof(Screens).Assembly.GetTypes()
        where !type.IsDefined(typeof(CompilerGeneratedAttribute)) && type != typeof(Db)        // the log is the process's
        from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        where !field.IsInitOnly && !field.IsLiteral
        select $"{type.Name}.{field.Name} would outlive its client: keep it in a PerClient or a singleton");
}
