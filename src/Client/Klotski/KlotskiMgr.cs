using JsonData;
using Qingshi.Client.Items;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Klotski;

/// <summary>The player's puzzle. He moves here, and the server keeps what he saves.</summary>
public sealed class KlotskiMgr : Singleton<KlotskiMgr>
{
    public DifficultyType _type { get; set; } = DifficultyType.Easy;

    /// <summary>What he chose for the next reset.</summary>
    public DifficultyType CheckedType { get; set; }

    public int stepcount { get; private set; }
    public bool isKlotskiPass { get; set; }

    /// <summary>The pieces as they stand; a piece's key is its place in the list.</summary>
    public List<Chess> ChesskeyValues { get; private set; } = [];

    /// <summary>The same pieces as they stood at first.</summary>
    public List<Chess> InitialChesskey { get; private set; } = [];

    /// <summary>Then only a reset changes the difficulty.</summary>
    public bool IsBegun => isKlotskiPass || ChesskeyValues.Count > 0 || CheckedType != DifficultyType.None;

    public bool IsWon => KlotskiRules.IsWon(ChesskeyValues.Select(piece => piece.Block));

    public KlotskiAeward Prices => JsonMgr.GetSingleton().GetKlotskiAewardArray((int)_type)!;

    public List<Item> AwardItems => [.. Prices.reward.Select(award => new Item { ItemID = award.item, ItemNum = award.num })];

    public void Begin(IEnumerable<Chess> layout)
    {
        InitialChesskey = [.. layout];
        Clear(ison: false);
    }

    /// <summary>Moves a piece by one cell, if that is free.</summary>
    public bool isMove(int key, Direction direction)
    {
        var moved = ChesskeyValues[key].Moved(direction);
        if (!KlotskiRules.Fit(ChesskeyValues.Select((piece, i) => (i == key ? moved : piece).Block))) return false;
        ChesskeyValues[key] = moved;
        stepcount++;
        return true;
    }

    /// <param name="ison">The layout goes as well; otherwise its pieces return to where they began.</param>
    public void Clear(bool ison)
    {
        if (ison) InitialChesskey = [];
        (ChesskeyValues, stepcount) = ([.. InitialChesskey], 0);
    }

    public void ResetType()
    {
        Clear(ison: true);
        (_type, CheckedType, isKlotskiPass) = (DifficultyType.Easy, DifficultyType.None, false);
    }

    /// <summary>Goes again on a new line, for the player may have left the board by then.</summary>
    public void SendData() => NumberedRequests.GetSiongleton().Ask(MsgId.CCMD_SAVE_KLOTSKI, new klotski_collect
    {
        Type = (int)_type, StepNumber = stepcount, OpenKlotski = isKlotskiPass ? 1 : 0,
        Klotskis = { ChesskeyValues.Select(piece => piece.ToMessage()) },
        Initialklotskis = { InitialChesskey.Select(piece => piece.ToMessage()) },
    });

    public void SynchronizationKlotski(klotski_collect saved)
    {
        (_type, stepcount, isKlotskiPass) = ((DifficultyType)saved.Type, saved.StepNumber, saved.OpenKlotski == 1);
        if (!isKlotskiPass)
        {
            if (saved.Klotskis.Count == 0) CheckedType = _type;
            (ChesskeyValues, InitialChesskey) = ([.. saved.Klotskis.Select(Chess.Of)], [.. saved.Initialklotskis.Select(Chess.Of)]);
        }
        ZEventSystem.Dispatch(EventConst.KLOTSKIRESET, _type, true);
    }

    public void Acquisition() => ItemMgr.Instance.OpenAcquisition(AwardItems);
}
