using System.Numerics;
using Qingshi.Client.Players;
using Qingshi.Protocol;
using Qingshi.Tables;
using SkiaSharp;

namespace Qingshi.Client.Formations;

// The board: its tiles, the figures on them, and opening a locked place.
partial class StubView
{
    const int AskToOpen = 9;

    /// <summary>The board's units for one of the figures', and the figures' size on the farthest and the nearest row.</summary>
    const float FigureUnit = 100, FarScale = .66f, NearScale = .84f, RiderScale = .86f;

    /// <summary>Figures look at the player, a little aside, and are seen from slightly above.</summary>
    static readonly Quaternion s_facing =
        Quaternion.CreateFromAxisAngle(Vector3.UnitX, float.DegreesToRadians(-12)) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, 3.4f);

    readonly Dictionary<int, StubNodeView> _stubPosDic = [];
    readonly Dictionary<int, Node> _stubHeroDic = [];

    public StubNodeView NodeAt(int place) => _stubPosDic[place];

    public void UpdateStubNode()
    {
        foreach (int place in _stubPosDic.Keys) ShowState(place);
    }

    void ShowState(int place) => NodeAt(place).SetStubState(
        place == _selectNode && IsOpen(place) ? StubState.Select
        : StubData.ContainsKey(place) && place != _dragPos ? StubState.Stubed
        : IsOpen(place) ? StubState.Open : StubState.Locked);

    static bool IsOpen(int place) => Role.Instance.StubOpen[place];

    // The front line lies far away and comes first, so that what is nearer covers it.
    void _initStubNode()
    {
        var board = new TileBoard(SKRect.Create(StubPos_obj.Box.Width, StubPos_obj.Box.Height));
        foreach (int place in FormationRules.Places.Reverse())
        {
            var node = _stubPosDic[place] = StubNode.Copy();
            node.SetStubPos(place, board);
            var pointer = EventListener.Get(node);
            pointer.BegineDragEvent = _ => _startDrag(StubData.GetValueOrDefault(place), place);
            pointer.DragEvent = _onDrag;
            pointer.EndDragEvent = _ => _endDrag();
            pointer.PointerEnter = _ => Hover(place, true);
            pointer.PointerExit = _ => Hover(place, false);
            pointer.OnClick = _ => OfferPlace(place);
        }
    }

    static void OfferPlace(int place)
    {
        if (IsOpen(place) || Tables.GetStubDataById(Role.Instance.GetStubCnt() + 1) is not { } next) return;
        TipCtrl.Ask(AskToOpen, () => Client.GetSiongleton().Send(MsgId.CCMD_BUY_FORMAT_POS, subId: place, openWait: true), null,
            $"{next.cost}", StubTexts.Bonus(next.attrerty[0]));
    }

    /// <summary>Stands a hero's figure on a place instead of the one that is there; 0 for nobody.</summary>
    void _setStubHero(int place, int hero)
    {
        if (_stubHeroDic.Remove(place, out var old) && old.Exists()) old.DestroyNow();
        ShowState(place);
        NodeAt(place).ShowName(Owned(hero));
        if (MakeFigure(hero) is not { } figure) return;
        float farness = (FormationRules.Column(place) - 1f) / (FormationRules.Side - 1);
        var feet = StubShow_bb.Node.FromWorld(NodeAt(place).Feet) / FigureUnit;
        figure.Scale = new(float.Lerp(NearScale, FarScale, farness) * (figure.Children.Count > 0 ? RiderScale : 1));
        StubShow_bb.OrthoSize = StubShow_bb.Node.Box.Height / 2 / FigureUnit;
        StubShow_bb.Stand(figure, feet with { Z = 10 + 20 * farness });
        _stubHeroDic[place] = figure;
    }

    static Node? MakeFigure(int hero)
    {
        if (Tables.GetHeroByID(hero) is not { } row) return null;
        if (ResourceMgr.Instance.Place(row.resid, NodeTree.Scene) is not { } figure)
        {
            Log.Error($"StubView._setStubHero error, load heroGo failed, heroId:{hero}");
            return null;
        }
        if (row.horseid != 0) ResourceMgr.Instance.Place(row.horseid, figure);
        figure.Rotation = s_facing;
        return figure;
    }
}
