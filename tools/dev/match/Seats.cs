using System.Reflection;
using korvo.Logic.QLN.AI;

namespace Vineyard.Dev;

/// <summary>Asks each seat's own computer player.</summary>
public class Seats : DispatchProxy
{
    Dictionary<Guid, IQLNAI> players = [];
    Action asked = () => { };

    /// <param name="players">By player id.</param>
    /// <param name="asked">Told before each question.</param>
    public static IQLNAI Of(Dictionary<Guid, IQLNAI> players, Action asked)
    {
        var proxy = Create<IQLNAI, Seats>();
        (((Seats)proxy).players, ((Seats)proxy).asked) = (players, asked);
        return proxy;
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        asked();
        return targetMethod!.Invoke(players[(Guid)args![2]!], BindingFlags.DoNotWrapExceptions, null, args, null);
    }
}
