using Google.Protobuf;
using Qingshi.Client.Battle;
using Qingshi.Client.Equipment;
using Qingshi.Client.Formations;
using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;

namespace Qingshi.Client.Social;

/// <summary>A fight, a hero or a piece of gear that somebody showed in the chat.</summary>
/// <param name="Caption">Its name in brackets, coloured for a dark ground.</param>
/// <param name="Open">Shows it.</param>
public sealed record ChatShare(string Caption, Action Open)
{
    public const string Yellow = "FFFF00";

    /// <summary>More of anything than a hero or a piece can have.</summary>
    const int MostEntries = 16, GearSlots = 8;

    public static bool IsIn(ChatText line) => (ShareKind)line.ShareType is ShareKind.Fight or ShareKind.Hero or ShareKind.Gear;

    /// <summary>Null for what is broken, unknown to the tables or larger than it can be.</summary>
    public static ChatShare? Read(ChatText line, string sender)
    {
        try
        {
            return (ShareKind)line.ShareType switch
            {
                ShareKind.Fight => OfFight(Msg.RecordInfo.Parser.ParseFrom(line.ShareData), line.Content, sender),
                ShareKind.Hero => OfHero(PlayerShareData.Parser.ParseFrom(line.ShareData)),
                ShareKind.Gear => OfGear(Msg.EquipMsg.Parser.ParseFrom(line.ShareData)),
                _ => null,
            };
        }
        catch (InvalidProtocolBufferException) { return null; }
    }

    static ChatShare OfFight(Msg.RecordInfo record, string peakedness, string sender) =>
        new(Named(Expand.Foreign($"{sender} VS {record.Name}"), Yellow),
            () =>
            {
                if (!Fights.Instance.Forbids()) ChatModule.GetSiongleton().Replay(record, peakedness, sender);
            });

    static ChatShare? OfHero(PlayerShareData share)
    {
        if (share is not
            {
                ShareHeroData: { Equips.Count: <= GearSlots, Totems.Count: <= MostEntries, SkillInfo.Count: <= MostEntries },
                ShareEquipData.Count: <= GearSlots, ShareTotemData.Count: <= MostEntries,
            }) return null;
        if (!share.ShareEquipData.All(IsSound) || !share.ShareTotemData.All(IsSound)) return null;
        return HeroData.Read(share.ShareHeroData) is not { } hero ? null : new(Named(hero.JsonData.name, Yellow), () =>
        {
            foreach (var piece in share.ShareEquipData) EquipMgr.Instance.AddShowEquip(new(piece));
            TotemMgr.Instance.AddShowTotem(share.ShareTotemData.Select(totem => new TotemData(totem)));
            JourneyMathcInfoCtrl.Open([hero], 0, HeroShowType.Show);
        });
    }

    static ChatShare? OfGear(Msg.EquipMsg share)
    {
        if (!IsSound(share)) return null;
        var piece = new EquipData(share);
        string colour = ColorMgr.Colors[Math.Clamp(piece.ItemData.rare, 1, ColorMgr.Colors.Length) - 1];
        return new(Named(piece.ItemData.name, colour),
            () => EquipTipCtrl.Open(piece));
    }

    static bool IsSound(Msg.EquipMsg piece) =>
        piece is { RandomWish.Count: <= MostEntries, Diamond.Count: <= MostEntries }
        && JsonMgr.GetSingleton().GetEquipByID(piece.EquipID) != null;

    static bool IsSound(Msg.TotemMsg totem) => JsonMgr.GetSingleton().GetTotemByID(totem.ItemID) != null;

    static string Named(string name, string colour) => Expand.AddColorLabel($"[{name}]", colour);
}
