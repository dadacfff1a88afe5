using korvo.Logic.QLN;
using Vineyard.Client.Session;
using static korvo.Logic.QLN.SpecificCardType;

namespace Vineyard.Client.Cards;

/// <summary>Makes the cards, pictures and figures that all screens show, so that they look the same everywhere.</summary>
public static class TemplateHolder
{
    public static Card GetCard(SpecificCardType card) => IsUnknown(card) ? new VisitorCard(card) { Hidden = true } : KindOf(card) switch
    {
        CardType.VineCard      => new VineCard(card),
        CardType.OrderCard     => new OrderCard(card),
        CardType.StructureCard => new StructureCardController(card),
        _                      => new VisitorCard(card),
    };

    public static Picture GetCardSprite(SpecificCardType card) => Pictures.Get("cards/" + card);
    /// <summary>The card's picture has been read. Reading all of them takes a second: <see cref="Prepare"/> does it ahead of need.</summary>
    public static bool IsReady(SpecificCardType card) => Pictures.IsReady("cards/" + card);

    public static Task Prepare() => Pictures.Prepare(ShownGame.Current.AllCards
        .Select(card => IsUnknown(card.SpecificCardType) ? "backs/" + card.CardType : "cards/" + card.SpecificCardType));

    /// <summary>The id stands for a card that may not be seen.</summary>
    public static bool IsUnknown(SpecificCardType card) => card is >= V_Unknown and <= T_Unknown;

    public static Picture GetParentSprite(ParentCardType parent) => Pictures.Get("parents/" + parent);

    public static VineFieldInfo GetVineInfo(int red, int white, bool selected) => new VineFieldInfo().With(info => info.Setup(red, white, selected));

    /// <summary>The figure of a worker in the shown game.</summary>
    public static WorkerController GetWorker(Worker worker)
    {
        var game = ShownGame.Current;
        return GetWorker(worker.WorkerType, worker.Owner,
            isSpecialWorkerB: game.SpecialWorkerTypes is [_, var second, ..] && second == worker.WorkerType,
            isFemale: IsFemale(game.Id, worker.Owner));
    }

    public static WorkerController GetWorker(WorkerType type, Guid owner, bool isSpecialWorkerB, bool isFemale) =>
        new(type, owner, ShownGame.ColourOf(owner), isSpecialWorkerB, isFemale);

    /// <summary>A player's workers look the same for the whole game on every device, and differ between games.</summary>
    public static bool IsFemale(Guid game, Guid player) => (Hash(game) + Hash(player)) % 2 == 0;

    static CardType KindOf(SpecificCardType card) => ShownGame.Current.AllCards[(int)card].CardType;

    // The hash that .NET gives ids has changed over the years; this one stays.
    static int Hash(Guid id)
    {
        var bytes = id.ToByteArray();
        var (data2, data3) = (BitConverter.ToInt16(bytes, 4), BitConverter.ToInt16(bytes, 6));
        return BitConverter.ToInt32(bytes, 0) ^ (data2 << 16 | (ushort)data3) ^ (bytes[10] << 24 | bytes[15]);
    }
}
