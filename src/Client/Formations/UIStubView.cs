using Qingshi.Client.Heroes;
using Qingshi.Client.Players;
using Qingshi.Tables;

namespace Qingshi.Client.Formations;

/// <summary>A line-up to look at: heads on 25 places, the front line at the right, or for an enemy at the left.</summary>
public sealed class UIStubView : UIStubViewBase
{
    readonly Dictionary<int, Node> _stubui = [];
    readonly List<HeroHeadView> _heroList = [];

    /// <summary>A click on a head shows that hero. On the journey heads show what strength is left, and the fallen are missing.</summary>
    public void SetInfo(StubType type, IReadOnlyDictionary<int, HeroData> stubData, bool isEnemy)
    {
        if (_stubui.Count == 0) MakePlaces();
        foreach (var head in _heroList) head.Node.Active = false;
        var heroes = stubData.Values.ToList();
        var residues = isEnemy ? Role.Instance.Journey?.MonsterRemain : Role.Instance.Journey?.HeroRemain;
        foreach (var (i, (place, hero)) in stubData.Index())
        {
            if (!_stubui.TryGetValue(isEnemy ? FormationRules.Mirrored(place) : place, out var image))
            {
                Log.Error($"UIStubView has no place {place}");
                continue;
            }
            while (_heroList.Count <= i) _heroList.Add(Layouts.Make<HeroHeadView>(image));
            var head = _heroList[i];
            (head.Node.Parent, head.Node.Box.Position, head.Node.Scale) = (image, new(0, type == StubType.March ? 8 : 0), new(.7f));
            head.SetHeroInfo(hero.HeroId, hero.Rare, hero.Star, hero.Level);
            head.Button.Clicked = () => JourneyMathcInfoCtrl.Open(heroes, i);
            head.Node.Active = type != StubType.March || head.ShowResidue(residues);
        }
    }

    void MakePlaces()
    {
        foreach (int place in FormationRules.Places.OrderBy(FormationRules.Row))
        {
            var image = _stubui[place] = stubpos.Clone(stubpos.Parent);
            (image.Name, image.Active) = ($"stubpos_{place}", true);
        }
    }
}
