using Qingshi.Server.Heroes;
using Qingshi.Server.Rivals;
using Qingshi.Tables;

namespace Qingshi.Server.Core;

partial class Player : IContender
{
    public string Name => Role.Nickname;
    public int Level => Role.Level;
    public int Camp => Role.Camp;
    public int HeadId => Role.HeadID;
    public int FrameId => Role.FrameId;
    public int VipLevel => Role.Viplevel;
    public bool IsRival => false;
    public IEnumerable<Msg.HeroMsg> OwnedHeroes => this.Heroes().Owned;

    /// <summary>A line-up that was never saved is that of the campaign, and without that one the strongest heroes stand in.</summary>
    public IReadOnlyList<Msg.StubNode> LineUp(LineUpKind kind)
    {
        Msg.StubNode[] saved =
        [
            .. World.Features.OfType<ILineUps>().SelectMany(keeper => keeper.LineUp(this, kind))
                .Where(seat => this.Heroes().Find(seat.Heroid) != null),
        ];
        return saved.Length > 0 ? saved
            : kind != LineUpKind.Pve ? LineUp(LineUpKind.Pve)
            : Seating.Strongest(World.Tables, OwnedHeroes);
    }

    public IReadOnlyList<Msg.FightUnit> Fighters(LineUpKind kind, IReadOnlyList<Msg.StubNode>? seats = null) =>
        [.. (seats ?? LineUp(kind)).Select(seat => Server.Heroes.Fighters.Unit(this, this.Hero(seat.Heroid), kind))];

    public Msg.ArenaObj Card(LineUpKind kind = LineUpKind.Defence) =>
        Contenders.CardOf(World, this, kind, Role.Imageid, id => Server.Heroes.Fighters.Card(this, this.Hero(id), PowerIn(kind, id)));

    public int Power(LineUpKind kind) => LineUp(kind).Sum(seat => PowerIn(kind, seat.Heroid));

    /// <summary>A hero's power with what his lieutenants of this kind of fight add.</summary>
    int PowerIn(LineUpKind kind, int hero) =>
        FormationRules.Power(this.Hero(hero).Fighting, [.. this.Heroes().DeputiesOf(kind, hero).Select(deputy => deputy.Fighting)]);
}
