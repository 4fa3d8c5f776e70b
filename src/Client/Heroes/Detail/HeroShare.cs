using Google.Protobuf;
using Qingshi.Client.Equipment;
using Qingshi.Client.Players;
using Qingshi.Protocol;

namespace Qingshi.Client.Heroes;

/// <summary>Showing a hero with all that he wears to everybody in the chat.</summary>
public static class HeroShare
{
    const int Question = 50, AsHero = 2;

    public static void Ask(HeroData hero) => Sharing.Ask(Question, AsHero, new PlayerShareData
    {
        ShareHeroData = hero.ToMsg(),
        ShareEquipData = { (hero.GetEquip() ?? []).OfType<EquipData>().Select(piece => piece.ToMsg()) },
        ShareTotemData = { (hero.GetTotem() ?? []).OfType<TotemData>().Select(totem => totem.ToMsg()) },
    }.ToByteString());
}
