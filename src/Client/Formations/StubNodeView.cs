using System.Numerics;
using Qingshi.Client.Heroes;
using Qingshi.Tables;
using SkiaSharp;

namespace Qingshi.Client.Formations;

public enum StubState { None, Locked, Open, Select, Stubed }

/// <summary>One tile of the formation's board.</summary>
public sealed class StubNodeView : StubNodeViewBase
{
    public int StubPos { get; private set; }

    public StubState State { get; private set; }

    /// <summary>Where a figure on this tile has its feet.</summary>
    public Vector3 Feet => feet_obj.WorldPosition;

    /// <summary>While a hero is dragged only the tile counts; at other times its figure can be grasped, too.</summary>
    public bool IsTarget { set => grip_obj.Active = !value; }

    /// <summary>The node is the upright rectangle that no other tile's shares; the slanted tile is drawn around it.</summary>
    public void SetStubPos(int place, TileBoard board)
    {
        (StubPos, Node.Name) = (place, $"stubnode_{place}");
        int across = FormationRules.Row(place) - 1, back = FormationRules.Side - FormationRules.Column(place);
        int tile = back * TileBoard.Side + across;
        var own = new SKRect(
            board.At(across, back + .5f).X, board.At(0, back).Y, board.At(across + 1, back + .5f).X, board.At(0, back + 1).Y);
        Put(Node, own, default);
        foreach (var (look, state) in (ReadOnlySpan<(Node, ControlState)>)
            [
                (StubOpen_obj, ControlState.Empty), (StubEffect_obj, ControlState.Normal), (Locked_obj, ControlState.Locked),
                (StubSelect_obj, ControlState.Empty | ControlState.Selected),
            ])
        {
            Put(look, board.TileArea(tile), own.Location);
            var surface = look.Get<Surface>()!;
            (surface.State, surface.Traits, surface.TakesHits) = (state, new() { Count = tile }, false);
        }
        Put(feet_obj, SKRect.Create(board.At(across + .5f, back + .62f), SKSize.Empty), own.Location);
        SetStubState(StubState.Locked);
    }

    public void SetStubState(StubState state)
    {
        if (state == StubState.None) return;
        State = state;
        Locked_obj.Active = state == StubState.Locked;
        StubOpen_obj.Active = state == StubState.Open;
        StubSelect_obj.Active = state == StubState.Select;
        StubEffect_obj.Active = state == StubState.Stubed;
    }

    public void ShowLoeketPress(bool press) => LockedPress_obj.Active = press;

    /// <summary>Who stands here, or nobody.</summary>
    public void ShowName(HeroData? hero)
    {
        feet_obj.Active = hero != null;
        if (hero == null) return;
        (name_txt.Text, name_txt.Colour) = (hero.JsonData.name, Palette.NameOnLacquer(HeroHeadView.RankColour(hero.Rare)));
    }

    static void Put(Node node, SKRect area, SKPoint origin)
    {
        var box = node.Box;
        box.AnchorMin = box.AnchorMax = new(0, 1);
        (box.Pivot, box.Size, box.Position) = (new(.5f), new(area.Width, area.Height), new(area.MidX - origin.X, origin.Y - area.MidY));
    }
}
